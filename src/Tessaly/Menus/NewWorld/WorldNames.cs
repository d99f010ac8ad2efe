using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>Finds the world that a player means by a name, and explains why a name can't be that of one.</summary>
public static class WorldNames
{
    /// <summary>What is wrong with a name, or null.</summary>
    public static string? FindFault(string name)
    {
        if (name.Length == 0)
            return LangResources.Messages.PleaseEnterWorldName;
        if (!Tools.IsASCIIString(name))
            return LangResources.Messages.EnglishOnly;
        if (!Tools.IsAllowedName(name))
            return LangResources.Messages.SpecialCharacter;
        if (name.EndsWith('.'))
            return Language.Get("Front_NAME_ENDS_IN_DOT");
        if (!WorldFolders.IsAllowedName(name))
            return Language.Format("Front_NAME_RESERVED", name);
        return Places(name).Any(WorldFolders.IsPlayersOwn) ? Language.Format("Front_FOLDER_TAKEN", name) : null;
    }

    /// <summary>
    /// The world that the home page opens: one of that name in either mode, or else a new one, which lies directly in the data folder.
    /// </summary>
    public static SavedGame FindToOpen(string name, GameType mode)
    {
        var own = SavedGame.Inspect(Places(name)[0], name);
        return SavedGame.FindAll(name).Prepend(own).MaxBy(world => (world.LevelFile.Exists, world.GameType == mode))!;
    }

    /// <summary>
    /// The world that a new one of the chosen mode takes the place of, or else the new one. Those of the other mode may share its name.
    /// </summary>
    public static SavedGame FindToReplace(string name)
    {
        var own = SavedGame.Inspect(Places(name)[1], name);
        return own.IsCorrect ? own : SavedGame.FindAll(name).FirstOrDefault(static world => world.GameType == Globals.GameType, own);
    }

    /// <summary>This name, numbered where it is taken.</summary>
    public static string FindFree(string name)
    {
        // Rooms may end in blanks and dots, folders can't.
        string free = name = name.Trim(' ', '.');
        for (int i = 2; Directory.Exists(Places(free)[0]) || FindToReplace(free).Exists; i++)
            free = $"{name[..Math.Min(name.Length, Constants.InputMaxLengths.RoomName - $" {i}".Length)]} {i}";
        return free;
    }

    /// <summary>Where a new world of that name goes: one of the home page, and one of the list.</summary>
    private static string[] Places(string name) =>
        [$"{OptionsStorage.PersistentDataPath}/{name}", string.Format(Constants.SavePathMap, OptionsStorage.PersistentDataPath, name)];
}
