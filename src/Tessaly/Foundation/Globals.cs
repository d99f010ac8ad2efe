using Tessaly.Saves;

namespace Tessaly.Foundation;

/// <summary>The game that is being started or played. The menus write it, the game scene corrects it, everyone reads it.</summary>
public static class Globals
{
    static Globals() => Application.Stopped += Reset;

    public static MapType MapType { get; set; } = MapType.Random;

    public static MobType MobType { get; set; } = MobType.Normal;

    public static GameType GameType { get; set; } = GameType.Survival;

    /// <summary>The game is an online room.</summary>
    public static bool IsMultiplayerMode { get; set; }

    /// <summary>The world folder that the game loads and saves.</summary>
    public static SavedGame? SavedGame { get; set; }

    /// <summary>The name of the world or of the online room.</summary>
    public static string? WorldName { get; set; }

    /// <summary>True while the game scene runs.</summary>
    public static bool IsGameMode { get; set; }

    public static bool IsSurvival => GameType == GameType.Survival;

    public static bool IsGenerated => MapType switch
    {
        MapType.Random or MapType.Flat => true,
        MapType.Saved => false,
        _ => throw new ArgumentOutOfRangeException(nameof(MapType), MapType, null),
    };

    /// <summary>The seconds that it takes to break a block, before its hardness and the tool count.</summary>
    public static float DigTime => (GameType, IsMultiplayerMode) switch
    {
        (GameType.Creative, true) => 2.2f,
        (GameType.Creative, false) => 0.3f,
        _ => 0.75f,
    };

    /// <summary>How many blocks away the player can reach.</summary>
    public static float InteractionDistance => GameType == GameType.Creative ? 10f : 6f;

    /// <summary>As at the start of the program.</summary>
    public static void Reset()
    {
        (MapType, MobType, GameType) = (MapType.Random, MobType.Normal, GameType.Survival);
        IsMultiplayerMode = IsGameMode = false;
        SavedGame = null;
        WorldName = null;
    }
}
