using System.Collections.Concurrent;

namespace Tessaly.Texts;

/// <summary>
/// The texts that several parts of the game share, in groups, in the current language. Only the names of blocks and items are
/// always English, because things are found by them: <see cref="Translate"/> them for the player.
/// </summary>
public static partial class LangResources
{
    private static readonly ConcurrentDictionary<string, string> KeysOfNames = new();
    private static readonly Lazy<TextSheet> English = new(static () => Language.Load(Language.First));

    /// <summary>The name of a block or an item as the player reads it now.</summary>
    public static string Translate(string name) => KeysOfNames.TryGetValue(name, out string? key) ? Get(key) : name;

    private static string Get(string key) => Language.Get(key);

    private static string GetName(string key)
    {
        string name = English.Value.Get(key);
        KeysOfNames.TryAdd(name, key);
        return name;
    }
}
