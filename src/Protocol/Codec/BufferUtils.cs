using System.Text;

namespace Protocol;

/// <summary>Texts that are counted in characters. Only ASCII survives being written and read back.</summary>
public static class BufferUtils
{
    private const int LongestCharacter = 4;

    /// <summary>Writes the low byte of each character, after their count.</summary>
    public static void WriteStr(BEBinaryWriter writer, string? text, bool prependLength = true)
    {
        text ??= "";
        if (prependLength)
            writer.Write((short)text.Length);
        foreach (char character in text)
            writer.Write((byte)character);
    }

    /// <summary>Reads a count and that many characters of UTF-8; null for a count of 0 or less.</summary>
    public static string? ReadStr(BEBinaryReader reader)
    {
        int count = reader.ReadInt16();
        if (count <= 0)
            return null;
        char[] text = new char[count];
        for (int done = 0; done < count && reader.Remaining > 0;)
        {
            if (!ReadCharacter(reader).TryEncodeToUtf16(text.AsSpan(done), out int written))
            {
                ProtocolLog.LogError($"buf size {count}, stream lenght {reader.Remaining}");
                throw new ArgumentException("The text ends within a character.", nameof(reader));
            }
            done += written;
        }
        return new string(text);
    }

    // Looks ahead and then consumes just the character's bytes, so that a parser counts bytes and not characters.
    private static Rune ReadCharacter(BEBinaryReader reader)
    {
        Span<byte> ahead = stackalloc byte[Math.Min(LongestCharacter, reader.Remaining)];
        reader.BaseStream.ReadExactly(ahead);
        reader.BaseStream.Position -= ahead.Length;
        Rune.DecodeFromUtf8(ahead, out Rune character, out int length);
        reader.ReadBytes(length);
        return character;
    }
}
