using System.Text.RegularExpressions;
using Server.Storage;

namespace Server.Access;

/// <summary>The words that names and chat may not hold.</summary>
internal sealed partial class Words(DataFolder folder, ILogger<Words> log)
{
    private readonly OperatorFile<string[]> _file = new(folder.WordsPath, lines => [.. lines], log);

    /// <summary>A name is shown with its tags, and a word is still easily read around them.</summary>
    public bool AreInName(string name) => AreIn(name) || AreInChat(name);

    /// <summary>Nobody sees the tags of a line: they neither spell a word nor hide one.</summary>
    public bool AreInChat(string line) => AreIn(Tag().Replace(line, ""));

    private bool AreIn(string text) => _file.Read().Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    // All that the game's labels take for a tag. Like them, this reads a line once: what is left around a tag makes no new one.
    [GeneratedRegex(@"\[([0-9A-Fa-f]{6}|/?s)\]")]
    private static partial Regex Tag();
}
