/*
 * Writes an icon file: a 6-byte header, one 16-byte entry for each picture, then the PNG bytes in
 * the same order. The pictures are encoded before any entry is written, because an entry states
 * the length and position of data that follows later.
 */
namespace Art.Drawing;

/// <summary>The sizes of one icon in a file, as Windows wants it for a program.</summary>
public static class Ico
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    public static void Save(IReadOnlyList<Picture> sizes, string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        file.Write((ushort)0);
        file.Write((ushort)1);
        file.Write((ushort)sizes.Count);
        byte[][] pictures = [.. sizes.Select(Png.ToBytes)];
        // Offsets count from the start of the file: with three sizes the first picture begins at 6
        // + 16 * 3 = 54.
        int offset = HeaderLength + EntryLength * sizes.Count;
        for (int i = 0; i < sizes.Count; i++)
        {
            // 256 is written as 0.
            file.Write((byte)sizes[i].Width);
            file.Write((byte)sizes[i].Height);
            file.Write((ushort)0);
            file.Write((ushort)1);
            file.Write((ushort)32);
            file.Write(pictures[i].Length);
            file.Write(offset);
            offset += pictures[i].Length;
        }
        foreach (byte[] picture in pictures)
            file.Write(picture);
    }
}
