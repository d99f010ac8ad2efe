using System.Security.Cryptography;

namespace Tessaly.Foundation;

/// <summary>
/// What whoever runs or publishes the game may set: addresses, keys and pass phrases, one "name = value" a line. The file
/// settings.txt in the player's data folder wins over the one that comes with the game.
/// </summary>
public static class GameSettings
{
    private const string FileName = "settings.txt";
    private const int SecretLength = 16;

    public static string Get(string name, string fallback = "") =>
        Find(OwnFile, name) ?? Find(Path.Combine(AppContext.BaseDirectory, "data", FileName), name) ?? fallback;

    /// <summary>True when a switch is set to "true".</summary>
    public static bool IsOn(string name) => Get(name).Equals("true", StringComparison.OrdinalIgnoreCase);

    /// <summary>A port number. Whatever is no port counts as not set.</summary>
    public static int Port(string name, int fallback) => ushort.TryParse(Get(name), out ushort port) && port > 0 ? port : fallback;

    /// <summary>A key of sixteen letters. One that nobody has set is made up on first use and kept in the data folder.</summary>
    public static string Secret(string name) => MadeUpValues.Get(name,
        read: () => Get(name),
        make: static () => RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZ", SecretLength),
        write: secret => Keep(name, secret));

    private static string OwnFile => Path.Combine(Application.DataFolder, FileName);

    private static void Keep(string name, string secret)
    {
        string others = File.Exists(OwnFile) ? File.ReadAllText(OwnFile) : "";
        // The first line of a name counts, and there may be one without a value.
        SafeFile.WriteAllText(OwnFile, $"{name} = {secret}\n{others}");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(OwnFile, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    private static string? Find(string path, string name)
    {
        if (!File.Exists(path))
            return null;
        foreach (string line in Disk.Read(() => File.ReadAllLines(path)))
            if (line.Split('=', 2) is [var key, var value] && key.Trim() == name)
                return value.Trim();
        return null;
    }
}
