using System.Text.RegularExpressions;
using Server.Storage;

namespace Server.Access;

/// <summary>The words that names and chat may not hold.</summary>
internal sealed partial class Words(DataFolder folder, ILogger<Words> log)
{
    private readonly OperatorFile<string[]> _file = new(folder.WordsPath, lines => [.. lines], log);

    public bool AreIn(string text)
    {
        // Nobody sees a colour tag: it neither spells a word nor hides one.
        string visible = ColorTag().Replace(text, "");
        return _file.Read().Any(word => visible.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    [GeneratedRegex(@"\[([0-9A-Fa-f]{6}|-)\]")]
    private static partial Regex ColorTag();
}
