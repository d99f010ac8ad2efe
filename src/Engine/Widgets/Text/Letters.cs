using System.Globalization;
using System.Text;

namespace Engine.Widgets;

/// <summary>Letters as people see them. An accent, an emoji or a flag can take several characters, and goes or stays as a whole.</summary>
public static class Letters
{
    /// <summary>The gap between two letters that lies at an index, or else last before it.</summary>
    public static int GapAt(string text, int index)
    {
        int gap = 0;
        while (gap < text.Length)
        {
            int next = gap + StringInfo.GetNextTextElementLength(text.AsSpan(gap));
            if (next > index)
                break;
            gap = next;
        }
        return gap;
    }

    /// <summary>The first gap behind an index.</summary>
    public static int GapAfter(string text, int index)
    {
        int gap = GapAt(text, index);
        return gap + StringInfo.GetNextTextElementLength(text.AsSpan(gap));
    }

    /// <summary>As many whole letters as fit into a number of characters.</summary>
    public static string Cut(string text, int length) => text.Length <= length ? text : text[..GapAt(text, Math.Max(0, length))];

    /// <summary>Leaves out half characters and control characters. Line breaks stay, or become a space between two words.</summary>
    public static string Clean(string text, bool keepsLines)
    {
        if (!text.Any(static character => char.IsControl(character) || char.IsSurrogate(character)))
            return text;
        var clean = new StringBuilder(text.Length);
        bool isBroken = false;
        for (int i = 0; i < text.Length; i++)
        {
            char character = text[i];
            bool isPair = char.IsSurrogatePair(text, i);
            if (character == '\n' && keepsLines)
            {
                clean.Append(character);
                isBroken = false;
                continue;
            }
            if (char.IsControl(character) || (char.IsSurrogate(character) && !isPair))
            {
                isBroken |= char.IsWhiteSpace(character);
                continue;
            }
            if (isBroken && clean.Length > 0 && clean[^1] != ' ' && character != ' ')
                clean.Append(' ');
            isBroken = false;
            clean.Append(character);
            if (isPair)
                clean.Append(text[++i]);
        }
        return clean.ToString();
    }
}
