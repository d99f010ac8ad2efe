namespace Tessaly.Foundation;

public static class StringUtils
{
    public static bool IsStringAlphanumeric(string text) => text.All(char.IsAsciiLetterOrDigit);

    /// <summary>True for what a player's name may be made of: English letters, digits and blanks.</summary>
    public static bool IsPlayerName(string text) => IsStringAlphanumeric(text.Replace(" ", ""));

    public static bool IsASCIIString(string text) => Tools.IsASCIIString(text);
}
