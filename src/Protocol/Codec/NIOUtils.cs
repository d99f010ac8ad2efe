using System.Text;

namespace Protocol;

/// <summary>Texts and arrays that are counted in bytes.</summary>
public static class NIOUtils
{
    /// <summary>Reads a count and that many bytes of UTF-8; null for a count of 0 or less.</summary>
    public static string? GetStr(BEBinaryReader reader)
    {
        int count = reader.ReadInt16();
        return count > 0 ? IOUtils.GetString(reader, count) : null;
    }

    /// <exception cref="OverflowException">The text is too long for a signed 16-bit count.</exception>
    public static void PutStr(BEBinaryWriter writer, string? text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text ?? "");
        writer.Write(checked((short)bytes.Length));
        writer.Write(bytes);
    }

    public static void PutByteArray(BEBinaryWriter writer, byte[]? bytes)
    {
        writer.Write(bytes?.Length ?? 0);
        writer.Write(bytes ?? []);
    }

    /// <summary>Reads a count and that many bytes; null for a count of 0.</summary>
    public static byte[]? GetByteArray(BEBinaryReader reader)
    {
        int count = reader.ReadInt32();
        return count == 0 ? null : reader.ReadBytes(Math.Min(count, reader.Remaining));
    }
}
