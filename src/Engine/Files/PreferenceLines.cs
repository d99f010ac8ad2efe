using System.Text;

namespace Engine;

/// <summary>
/// The text of the preferences: a line for each value, and before them a sum that tells damage. To earlier versions the sum is one
/// more value, which they write back in its place by the alphabet, where it counts no more.
/// </summary>
internal static class PreferenceLines
{
    private const string SumKey = "~ Delete this line when you change another";

    // No value has a NUL, so that one marks what is no text. The mark that decoders like to put there may be somebody's own.
    private static readonly Encoding Stored =
        Encoding.GetEncoding("utf-8", EncoderFallback.ReplacementFallback, new DecoderReplacementFallback("\0"));

    public static string Write(IReadOnlyDictionary<string, string> values)
    {
        string[] lines = [.. values.Select(static pair => $"{Escape(pair.Key)}={Escape(pair.Value)}")];
        return string.Concat(lines.Prepend(GetSum(lines)).Select(static line => line + '\n'));
    }

    /// <summary>The text begins with its sum, and that is right.</summary>
    public static bool IsWhole(ReadOnlySpan<byte> stored) => Split(Stored.GetString(stored)) is [var sum, .. var lines] && sum == GetSum(lines);

    /// <summary>Takes the value of every line that can be read. False when something is damaged or missing.</summary>
    public static bool Read(ReadOnlySpan<byte> stored, IDictionary<string, string> values)
    {
        string text = Stored.GetString(stored);
        string[] lines = Split(text);
        if (lines.Length == 0)
            return false;
        bool isWhole = !IsSum(lines[0]) || lines[0] == GetSum(lines[1..]);
        // Without its end, the last line of a damaged file may be half of one.
        int count = isWhole || text.EndsWith('\n') ? lines.Length : lines.Length - 1;
        foreach (string line in lines[..count])
            isWhole &= IsSum(line) || TryRead(line, values);
        return isWhole;
    }

    private static string[] Split(string text) =>
        text.TrimStart('\uFEFF').Replace("\r\n", "\n").Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static bool TryRead(string line, IDictionary<string, string> values)
    {
        int split = line.IndexOf('=');
        if (split <= 0 || line.Contains('\0'))
            return false;
        values[Unescape(line[..split])] = Unescape(line[(split + 1)..]);
        return true;
    }

    private static bool IsSum(string line) => line.StartsWith(SumKey, StringComparison.Ordinal);

    private static string GetSum(IEnumerable<string> lines) => $"{SumKey}={ShortSum.Of(string.Join('\n', lines))}";

    private static string Escape(string text) =>
        text.Replace("%", "%25").Replace("=", "%3D").Replace("\n", "%0A").Replace("\r", "%0D").Replace("\0", "%00");

    private static string Unescape(string text) => Uri.UnescapeDataString(text);
}
