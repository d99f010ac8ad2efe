using System.Text;

namespace Protocol;

/// <summary>Texts in UTF-8.</summary>
public static class IOUtils
{
    public static string? GetStr(BEBinaryReader reader) => NIOUtils.GetStr(reader);

    /// <summary>Reads a text whose length in bytes is known; empty if there are not that many.</summary>
    public static string GetString(BEBinaryReader reader, int length)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        byte[] bytes = new byte[length];
        return Encoding.UTF8.GetString(bytes, 0, reader.Read(bytes, 0, length));
    }
}
