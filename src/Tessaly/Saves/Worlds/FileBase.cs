using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>A part of the game scene that reads and writes files of the world being played.</summary>
public abstract class FileBase : Component
{
    private const int RegionBits = 5;

    /// <summary>The world being played.</summary>
    public static SavedGame SavedGame { get => field ?? throw NoWorld(); private set; }

    public static void Init(SavedGame savedGame) => SavedGame = savedGame;

    /// <summary>The region of a chunk.</summary>
    public static Vector2i GetFileCoords(Vector2i chunk) => new(chunk.X >> RegionBits, chunk.Z >> RegionBits);

    /// <summary>The name of a region's file, with a slash before it.</summary>
    public static string GetFileName(Vector2i region) => string.Format(Constants.McrName, region.X, region.Z);

    /// <summary>The file of a chunk, as the player finds it in the folder of the world.</summary>
    public static string GetFileOf(Vector2i chunk) => GetFileName(GetFileCoords(chunk))[1..];

    internal static InvalidOperationException NoWorld() => new("No world has been opened yet.");
}
