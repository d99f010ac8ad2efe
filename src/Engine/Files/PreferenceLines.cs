using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// The text of the preferences: a line for each value, behind a mark that only the line as it was written matches. Lines without
/// a mark come from earlier versions or from somebody's editor, and count as they stand.
/// </summary>
internal static class PreferenceLines
{
    // A file that was cut off lacks it.
    private const string End = "[end] Whoever changes a line by hand also deletes its mark.";
    private static readonly int MarkLength = AddMark("").Length;

    public static string Write(IReadOnlyDictionary<string, string> values)
    {
        var text = new StringBuilder();
        foreach ((string key, string value) in values)
            text.Append(AddMark($"{Escape(key)}={Escape(value)}")).Append('\n');
        return text.Append(End).Append('\n').ToString();
    }

    /// <summary>Takes the value of every line that can be read. False when something is damaged or missing.</summary>
    public static bool Read(string text, IDictionary<string, string> values)
    {
        string[] lines = text.TrimStart('\uFEFF').Replace("\r\n", "\n").Split('\n');
        bool isWhole = text.Length > 0 && (!text.StartsWith('[') || lines.Contains(End));
        foreach (string line in lines)
            isWhole &= line is "" or End || TryRead(line, values);
        return isWhole;
    }

    private static bool TryRead(string line, IDictionary<string, string> values)
    {
        string setting = line[Math.Min(MarkLength, line.Length)..];
        if (AddMark(setting) != line)
        {
            if (!IsPlain(line))
                return false;
            setting = line;
        }
        int split = setting.IndexOf('=');
        values[Unescape(setting[..split])] = Unescape(setting[(split + 1)..]);
        return true;
    }

    /// <summary>The line never had a mark. What is left of a damaged one has a bracket or a space before its value.</summary>
    private static bool IsPlain(string line)
    {
        int split = line.IndexOf('=');
        return split > 0 && line.AsSpan(0, split).IndexOfAny("[] ") < 0 && line.AsSpan().IndexOfAny('\0', '\uFFFD') < 0;
    }

    private static string AddMark(string setting) =>
        $"[{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(setting)), 0, 4)}] {setting}";

    private static string Escape(string text) =>
        text.Replace("%", "%25").Replace("=", "%3D").Replace("\n", "%0A").Replace("\r", "%0D").Replace("\0", "%00");

    private static string Unescape(string text) => Uri.UnescapeDataString(text);
}
