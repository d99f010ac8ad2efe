namespace Tessaly.Foundation;

public static class StringUtils
{
    public static bool IsStringAlphanumeric(string text) => text.All(char.IsAsciiLetterOrDigit);

    public static bool IsASCIIString(string text) => Tools.IsASCIIString(text);
}
