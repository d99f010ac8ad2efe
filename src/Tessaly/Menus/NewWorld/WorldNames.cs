using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>Explains why a name can't be that of a world.</summary>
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
}
