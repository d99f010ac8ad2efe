using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Art.Drawing;

/// <summary>Writes pictures as PNG files, 8 bits a channel with alpha.</summary>
public static class Png
{
    private static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(CrcEntry)];

    public static void Save(Picture picture, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using FileStream file = File.Create(path);
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);

        byte[] header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), picture.Height);
        header[8] = 8;
        header[9] = 6;
        WriteChunk(file, "IHDR", header);
        WriteChunk(file, "IDAT", Compress(Rows(picture)));
        WriteChunk(file, "IEND", []);
    }

    /// <summary>Reads a picture that <see cref="Save"/> wrote.</summary>
    public static Picture Load(string path)
    {
        byte[] file = File.ReadAllBytes(path);
        var picture = new Picture(BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(16)), BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(20)));
        int stride = picture.Width * 4;
        using var zlib = new ZLibStream(new MemoryStream(file, 41, BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(33))), CompressionMode.Decompress);
        byte[] above = new byte[stride], row = new byte[stride];
        for (int y = 0; y < picture.Height; y++)
        {
            int filter = zlib.ReadByte();
            zlib.ReadExactly(row);
            for (int i = 0; i < stride; i++)
                row[i] += (byte)Guess(filter, row, above, i);
            for (int x = 0; x < picture.Width; x++)
                picture[x, y] = new(row[x * 4] / 255f, row[x * 4 + 1] / 255f, row[x * 4 + 2] / 255f, row[x * 4 + 3] / 255f);
            (above, row) = (row, above);
        }
        return picture;
    }

    private static int Guess(int filter, byte[] row, byte[] above, int i)
    {
        int left = i >= 4 ? row[i - 4] : 0, up = above[i], corner = i >= 4 ? above[i - 4] : 0;
        return filter switch
        {
            1 => left,
            2 => up,
            3 => (left + up) / 2,
            4 => Paeth(left, up, corner),
            _ => 0,
        };
    }

    private static byte[] Rows(Picture picture)
    {
        int stride = picture.Width * 4 + 1;
        byte[] raw = new byte[stride * picture.Height];
        byte[] previous = new byte[stride - 1], current = new byte[stride - 1];
        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
            {
                Colour c = picture[x, y];
                current[x * 4] = Byte(c.R);
                current[x * 4 + 1] = Byte(c.G);
                current[x * 4 + 2] = Byte(c.B);
                current[x * 4 + 3] = Byte(c.A);
            }
            WriteRow(raw.AsSpan(y * stride, stride), current, previous);
            (previous, current) = (current, previous);
        }
        return raw;
    }

    // The filter with the smallest sum of differences usually compresses best.
    private static void WriteRow(Span<byte> target, byte[] row, byte[] above)
    {
        long best = long.MaxValue;
        Span<byte> attempt = new byte[row.Length];
        for (byte filter = 0; filter <= 4; filter++)
        {
            long sum = 0;
            for (int i = 0; i < row.Length; i++)
            {
                attempt[i] = (byte)(row[i] - Guess(filter, row, above, i));
                sum += Math.Abs((int)(sbyte)attempt[i]);
            }
            if (sum >= best)
                continue;
            best = sum;
            target[0] = filter;
            attempt.CopyTo(target[1..]);
        }
    }

    private static int Paeth(int left, int up, int corner)
    {
        int guess = left + up - corner;
        int toLeft = Math.Abs(guess - left), toUp = Math.Abs(guess - up), toCorner = Math.Abs(guess - corner);
        if (toLeft <= toUp && toLeft <= toCorner)
            return left;
        return toUp <= toCorner ? up : corner;
    }

    private static byte[] Compress(byte[] data)
    {
        using var buffer = new MemoryStream();
        using (var zlib = new ZLibStream(buffer, CompressionLevel.SmallestSize))
            zlib.Write(data);
        return buffer.ToArray();
    }

    private static void WriteChunk(Stream file, string type, byte[] data)
    {
        byte[] chunk = [.. Encoding.ASCII.GetBytes(type), .. data];
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(chunk);
        BinaryPrimitives.WriteUInt32BigEndian(number, Crc(chunk));
        file.Write(number);
    }

    private static uint Crc(byte[] data)
    {
        uint crc = uint.MaxValue;
        foreach (byte b in data)
            crc = CrcTable[(byte)(crc ^ b)] ^ crc >> 8;
        return ~crc;
    }

    private static uint CrcEntry(int index)
    {
        uint value = (uint)index;
        for (int bit = 0; bit < 8; bit++)
            value = (value & 1) != 0 ? 0xEDB88320u ^ value >> 1 : value >> 1;
        return value;
    }

    private static byte Byte(float part) => (byte)Math.Clamp((int)MathF.Round(part * 255), 0, 255);
}
