/*
 * Turns PNG data into Color32 pixels and back. Reading walks the chunks, gathers header, palette,
 * transparency and packed data, and only after the last chunk unpacks the joined data through a
 * PixelReader, which undoes the row filters and brings each sample to eight bits. Writing knows
 * one form: RGBA of eight bits in a single pass, with the same filter on each row. PNG stores the
 * top row first and the engine the bottom row, so both directions turn the rows over.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Reads every kind of PNG file, and writes them with eight bits for each of red, green, blue and alpha.</summary>
internal static class Png
{
    /// <summary>
    /// Also keeps width * height at 2^28 or less, so the product can't overflow before it is
    /// compared with MaxPixels.
    /// </summary>
    private const int MaxSide = 16384;

    // Those of the largest screens. A file of some kilobytes may claim any number.
    private const int MaxPixels = 1 << 25;
    private const int HeaderLength = 13;
    private static readonly byte[] Signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    // First column, first row, column step, row step of each pass.
    private static readonly (int X, int Y, int StepX, int StepY)[] WholePass = [(0, 0, 1, 1)];

    /// <summary>
    /// In each block of 8 by 8 the passes take 1, 1, 2, 4, 8, 16 and 32 pixels, 64 together, so
    /// each pixel is set exactly once.
    /// </summary>
    private static readonly (int X, int Y, int StepX, int StepY)[] InterlacedPasses =
    [
        (0, 0, 8, 8), (4, 0, 8, 8), (0, 4, 4, 8), (2, 0, 4, 4), (0, 2, 2, 4), (1, 0, 2, 2), (0, 1, 1, 2),
    ];

    /// <summary>The pixels of a file, the bottom row first. A corrupt file ends in an <see cref="InvalidDataException"/>.</summary>
    public static (int Width, int Height, Color32[] Pixels) Read(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith(Signature))
            throw new InvalidDataException("This is not a PNG file.");
        Header header = default;
        byte[] palette = [];
        byte[] transparency = [];
        // The IDAT chunks are pieces of one packed stream, cut at any byte, so they are joined
        // before unpacking.
        using var packed = new MemoryStream();
        for (int at = Signature.Length; ;)
        {
            // A chunk has 12 bytes besides its data: length, kind and checksum. Only IEND ends the
            // loop, so a file that stops before it fails here.
            if (file.Length - at < 12)
                throw new InvalidDataException("The PNG file ends too early.");
            uint length = BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
            // The two sides are compared as long, so a length above int.MaxValue is refused here
            // and the casts below can't turn negative.
            if (length > file.Length - at - 12)
                throw new InvalidDataException("The PNG file ends too early.");
            uint kind = BinaryPrimitives.ReadUInt32BigEndian(file[(at + 4)..]);
            ReadOnlySpan<byte> data = file.Slice(at + 8, (int)length);
            // Steps over the whole chunk at once, so kinds that no branch below knows are skipped.
            at += (int)length + 12;
            if (kind == Kind("IHDR"))
                header = Header.Read(data);
            else if (kind == Kind("PLTE"))
                palette = data.ToArray();
            else if (kind == Kind("tRNS"))
                transparency = data.ToArray();
            else if (kind == Kind("IDAT"))
                packed.Write(data);
            else if (kind == Kind("IEND"))
                break;
        }
        // Header.Read lets no width of 0 through, so 0 means that no IHDR chunk came.
        if (header.Width == 0)
            throw new InvalidDataException("The PNG file has no header.");
        // The writes left the position at the end, where the unpacker would find nothing.
        packed.Position = 0;
        using var stream = new ZLibStream(packed, CompressionMode.Decompress);
        try
        {
            return (header.Width, header.Height, new PixelReader(header, palette, transparency).Read(stream));
        }
        catch (EndOfStreamException)
        {
            // ReadExactly reports missing data in its own way; callers need to expect only
            // InvalidDataException.
            throw new InvalidDataException("The PNG file lacks some of its pixels.");
        }
    }

    /// <summary>A file of pixels that are given the bottom row first.</summary>
    public static byte[] Write(int width, int height, ReadOnlySpan<Color32> pixels)
    {
        using var file = new MemoryStream();
        file.Write(Signature);
        Span<byte> header = stackalloc byte[HeaderLength];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        // Eight bits and colour type 6 (Header.Rgba) match the bytes of Color32, so rows can be
        // taken as they lie in memory.
        header[8] = 8;
        header[9] = 6;
        // Compression, filter method and interlacing are 0, the last meaning a single pass.
        header[10..].Clear();
        WriteChunk(file, "IHDR", header);

        using var packed = new MemoryStream();
        // Disposing the stream writes out its last packed bytes, so the chunk must wait until
        // after this block; leaveOpen keeps the buffer readable by then.
        using (var stream = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            // Each row is stored as its difference to the row above, which packs flat areas well.
            byte[] row = new byte[width * 4 + 1];
            row[0] = 2;
            // The top row has none above it, and the format counts the missing one as zeros.
            ReadOnlySpan<byte> above = new byte[width * 4];
            for (int y = height - 1; y >= 0; y--)
            {
                ReadOnlySpan<byte> line = MemoryMarshal.AsBytes(pixels.Slice(y * width, width));
                // The difference wraps at 256: 10 below 250 is stored as 16, and on reading 250 +
                // 16 = 266 wraps back to 10.
                for (int i = 0; i < line.Length; i++)
                    row[i + 1] = (byte)(line[i] - above[i]);
                stream.Write(row);
                above = line;
            }
        }
        // The buffer may be longer than what was written, hence the cut to Length.
        WriteChunk(file, "IDAT", packed.GetBuffer().AsSpan(0, (int)packed.Length));
        WriteChunk(file, "IEND", []);
        return file.ToArray();
    }

    private static void WriteChunk(MemoryStream file, string kind, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        // The checksum covers kind and data but not the length, so it starts here.
        int start = (int)file.Position;
        BinaryPrimitives.WriteUInt32BigEndian(number, Kind(kind));
        file.Write(number);
        file.Write(data);
        // The buffer is fetched only after the writes, since a growing stream replaces it.
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(file.GetBuffer().AsSpan(start, (int)file.Position - start)));
        file.Write(number);
    }

    /// <summary>
    /// Gives the number that the four letters make when read big-endian, so kinds compare as
    /// integers: "IHDR" is 0x49484452.
    /// </summary>
    private static uint Kind(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    /// <summary>
    /// The CRC-32 that PNG asks for, worked out bit by bit from the lowest, with the polynomial in
    /// reversed bit order.
    /// </summary>
    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        uint sum = uint.MaxValue;
        foreach (byte value in bytes)
        {
            sum ^= value;
            for (int bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
        }
        return ~sum;
    }

    private readonly record struct Header(int Width, int Height, int Depth, int ColorType, bool IsInterlaced)
    {
        public const int Grey = 0;
        public const int Rgb = 2;
        public const int Indexed = 3;
        public const int GreyAlpha = 4;
        public const int Rgba = 6;

        public int Channels => ColorType switch { Rgb => 3, GreyAlpha => 2, Rgba => 4, _ => 1 };

        public static Header Read(ReadOnlySpan<byte> data)
        {
            if (data.Length < HeaderLength)
                throw new InvalidDataException("The PNG header is too short.");
            int width = BinaryPrimitives.ReadInt32BigEndian(data);
            int height = BinaryPrimitives.ReadInt32BigEndian(data[4..]);
            var header = new Header(width, height, data[8], data[9], data[12] == 1);
            // The pairs that PNG allows. Samples smaller than a byte occur only with a single
            // channel.
            bool isKnown = header.ColorType switch
            {
                Grey => header.Depth is 1 or 2 or 4 or 8 or 16,
                Indexed => header.Depth is 1 or 2 or 4 or 8,
                Rgb or GreyAlpha or Rgba => header.Depth is 8 or 16,
                _ => false,
            };
            // A side with its top bit set reads as negative and is refused too. The order matters:
            // the product is taken only once both sides are in range.
            if (!isKnown || width is <= 0 or > MaxSide || height is <= 0 or > MaxSide || width * height > MaxPixels || data[12] > 1)
                throw new InvalidDataException($"A PNG picture of {width} by {height}, kind {data[9]}, {data[8]} bits can't be read.");
            return header;
        }
    }

    private sealed class PixelReader(Header header, byte[] palette, byte[] transparency)
    {
        private readonly Color32[] _pixels = new Color32[header.Width * header.Height];

        public Color32[] Read(Stream stream)
        {
            int pixelBits = header.Channels * header.Depth;
            // Filters look back by a whole pixel, but by at least one byte: 1 for one-bit grey, 6
            // for RGB of 16 bits.
            int pixelBytes = Math.Max(1, pixelBits / 8);
            foreach ((int x0, int y0, int stepX, int stepY) in header.IsInterlaced ? InterlacedPasses : WholePass)
            {
                // Rounds up: with x0 = 4 and a step of 8, a width of 5 gives one column and a
                // width of 4 none. An empty pass has no bytes in the stream, not even filter
                // bytes, so it must be skipped.
                int count = (header.Width - x0 + stepX - 1) / stepX;
                if (count <= 0)
                    continue;
                byte[] row = new byte[(count * pixelBits + 7) / 8];
                // Each pass starts with a fresh row of zeros, as its filters don't reach into the
                // pass before.
                byte[] above = new byte[row.Length];
                for (int y = y0; y < header.Height; y += stepY)
                {
                    // At the end of the data this is -1, but ReadExactly then throws before the
                    // filter is looked at.
                    int filter = stream.ReadByte();
                    stream.ReadExactly(row);
                    // Works in place, so after the swap below the next row finds true values above
                    // it, not differences.
                    Restore(filter, row, above, pixelBytes);
                    int line = (header.Height - 1 - y) * header.Width;
                    // Such a row already has the layout of Color32 and covers all columns, so it
                    // is copied whole.
                    if (header is { ColorType: Header.Rgba, Depth: 8, IsInterlaced: false })
                        MemoryMarshal.Cast<byte, Color32>(row).CopyTo(_pixels.AsSpan(line));
                    else
                        for (int i = 0; i < count; i++)
                            _pixels[line + x0 + i * stepX] = GetPixel(row, i);
                    (row, above) = (above, row);
                }
            }
            return _pixels;
        }

        /// <summary>Rows are stored as differences to their left and upper neighbours.</summary>
        private static void Restore(int filter, byte[] row, byte[] above, int pixelBytes)
        {
            if (filter is < 0 or > 4)
                throw new InvalidDataException("The PNG file has a corrupt row.");
            // The game's own pictures know these two alone.
            if (filter == 0)
                return;
            if (filter == 2)
            {
                for (int i = 0; i < row.Length; i++)
                    row[i] += above[i];
                return;
            }
            // Must run from left to right, because the bytes to the left have to be restored
            // already.
            for (int i = 0; i < row.Length; i++)
            {
                int left = i >= pixelBytes ? row[i - pixelBytes] : 0;
                int corner = i >= pixelBytes ? above[i - pixelBytes] : 0;
                // Sums are made as int and only the result is cut to a byte: the mean of 200 and
                // 100 is 150, not that of a wrapped sum.
                row[i] += (byte)(filter switch
                {
                    1 => left,
                    3 => (left + above[i]) / 2,
                    _ => Nearest(left, above[i], corner),
                });
            }
        }

        /// <summary>
        /// Picks the neighbour closest to left + up - corner. For 10, 20 and 12 that is 18, with
        /// distances 8, 2 and 6, so up wins. Ties go to left, then up; another order would restore
        /// wrong bytes.
        /// </summary>
        private static int Nearest(int left, int up, int corner)
        {
            int toLeft = Math.Abs(up - corner);
            int toUp = Math.Abs(left - corner);
            int toCorner = Math.Abs(left + up - 2 * corner);
            if (toLeft <= toUp && toLeft <= toCorner)
                return left;
            return toUp <= toCorner ? up : corner;
        }

        /// <summary>
        /// The index counts pixels within the row of the pass, not columns of the picture.
        /// </summary>
        private Color32 GetPixel(byte[] row, int index)
        {
            int first = index * header.Channels;
            switch (header.ColorType)
            {
                case Header.Indexed:
                    int entry = GetValue(row, first);
                    // Checks the last of the entry's three bytes, which also catches a file
                    // without a palette.
                    if (entry * 3 + 2 >= palette.Length)
                        throw new InvalidDataException("The PNG file names a colour that it doesn't have.");
                    // The transparency list may be shorter than the palette; the entries beyond it
                    // are opaque.
                    byte alpha = entry < transparency.Length ? transparency[entry] : (byte)255;
                    return new Color32(palette[entry * 3], palette[entry * 3 + 1], palette[entry * 3 + 2], alpha);
                case Header.Grey:
                    return Color32.Grey(GetByte(row, first)) with { A = IsClear(row, first) ? (byte)0 : (byte)255 };
                case Header.GreyAlpha:
                    return Color32.Grey(GetByte(row, first)) with { A = GetByte(row, first + 1) };
                case Header.Rgb:
                    return new Color32(GetByte(row, first), GetByte(row, first + 1), GetByte(row, first + 2),
                        IsClear(row, first) ? (byte)0 : (byte)255);
                default:
                    return new Color32(GetByte(row, first), GetByte(row, first + 1), GetByte(row, first + 2), GetByte(row, first + 3));
            }
        }

        /// <summary>True when the pixel has the one colour that the file declares as transparent.</summary>
        private bool IsClear(byte[] row, int first)
        {
            if (transparency.Length < header.Channels * 2)
                return false;
            // The file gives this colour as 16 bits per channel at the picture's own depth, so raw
            // values are compared, not those cut or stretched to a byte.
            for (int i = 0; i < header.Channels; i++)
                if (GetValue(row, first + i) != BinaryPrimitives.ReadUInt16BigEndian(transparency.AsSpan(i * 2)))
                    return false;
            return true;
        }

        /// <summary>
        /// Of 16 bits the upper byte is kept. Smaller depths are stretched to the full range: with
        /// two bits, 2 becomes 2 * 255 / 3 = 170.
        /// </summary>
        private byte GetByte(byte[] row, int sample) => header.Depth switch
        {
            8 => row[sample],
            16 => row[sample * 2],
            _ => (byte)(GetValue(row, sample) * 255 / ((1 << header.Depth) - 1)),
        };

        private int GetValue(byte[] row, int sample)
        {
            if (header.Depth == 16)
                return row[sample * 2] << 8 | row[sample * 2 + 1];
            // Small samples fill a byte from its highest bit. With two bits, sample 5 starts at
            // bit 10: byte 1, shifted right by 8 - 2 - 2 = 4 and masked with 3.
            int bit = sample * header.Depth;
            return row[bit / 8] >> 8 - header.Depth - bit % 8 & (1 << header.Depth) - 1;
        }
    }
}
