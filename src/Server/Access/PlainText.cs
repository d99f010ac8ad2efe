namespace Server.Access;

/// <summary>Keeps what players write fit for other players' screens and for the log.</summary>
internal static class PlainText
{
    /// <summary>Only ASCII makes it to the server and back unchanged.</summary>
    public static bool IsName(string text) => !string.IsNullOrWhiteSpace(text) && !text.ContainsAnyExceptInRange(' ', '~');

    /// <summary>Cuts the text short and blanks its control characters, with which it could pose as somebody else's line.</summary>
    public static string OneLine(string text, int maxLength) =>
        string.Concat(text.Take(maxLength).Select(character => char.IsControl(character) ? ' ' : character));
}
