using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tessaly.Saves;

/// <summary>Which version of the game wrote a world, and on what kind of device.</summary>
public sealed class VersionPlatform
{
    private const float OldestVersion = 1.2f;
    private const float FirstVersionOfJ = 2.8f;

    /// <param name="version">Such as "2.9"; every point but the first one is passed over.</param>
    /// <param name="platform">A letter.</param>
    public VersionPlatform(string? version, string platform) => Set(version, platform);

    /// <summary>This game.</summary>
    public static VersionPlatform Current => new("2.9", "u");

    public float Version { get; private set; }

    public string Platform { get; private set; }

    /// <summary>The level file holds the player's rotation and the kind of game.</summary>
    public bool HasNewerLevelFile => Platform == "J" || (Platform == "u" && Version > OldestVersion);

    [MemberNotNull(nameof(Platform))]
    public void Set(string? version, string platform)
    {
        Platform = platform;
        if (string.IsNullOrEmpty(version))
        {
            Version = platform.Equals("j", StringComparison.OrdinalIgnoreCase) ? FirstVersionOfJ : OldestVersion;
            return;
        }
        string[] parts = version.Split('.');
        Version = float.Parse($"{parts[0]}.{string.Concat(parts[1..])}", CultureInfo.InvariantCulture);
    }
}
