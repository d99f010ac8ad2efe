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
        return WorldFolders.IsAllowedName(name) ? null : Language.Format("Front_NAME_RESERVED", name);
    }

    /// <summary>
    /// The world that the home page opens: one of that name in either mode, or else a new one, which lies directly in the data folder.
    /// </summary>
    public static SavedGame FindToOpen(string name, GameType mode)
    {
        var own = SavedGame.Inspect($"{OptionsStorage.PersistentDataPath}/{name}", name);
        return own.LevelFile.Exists ? own : SavedGame.FindAll(name).OrderByDescending(world => world.GameType == mode).FirstOrDefault(own);
    }

    /// <summary>
    /// The world that a new one of the chosen mode takes the place of, or else the new one. Those of the other mode may share its name.
    /// </summary>
    public static SavedGame FindToReplace(string name)
    {
        var own = SavedGame.Inspect(string.Format(Constants.SavePathMap, OptionsStorage.PersistentDataPath, name), name);
        return own.Exists ? own : SavedGame.FindAll(name).FirstOrDefault(static world => world.GameType == Globals.GameType, own);
    }
}
