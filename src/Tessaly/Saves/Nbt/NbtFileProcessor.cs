using System.IO.Compression;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>
/// Reads and writes trees: those that have a compressed file of their own, and those of chunks in a region. Each owner has
/// a processor for itself and uses it from one thread at a time.
/// </summary>
public sealed class NbtFileProcessor
{
    // Some hundred times what a chunk takes, or that of one with ten thousand full chests.
    private const int MaxUnpackedSize = 1 << 24;

    // Five times what a chunk takes. A room's world is a stranger's, and its thousand records could unpack for minutes.
    private const int MaxRoomChunkSize = 1 << 19;

    private const int FirstBufferSize = 1 << 17;

    private static readonly ZLibCompressionOptions ChunkCompression = new() { CompressionLevel = 9 };

    private readonly NbtWriter _writer = new();
    private readonly MemoryStream _packed = new();
    private byte[] _unpacked = [];

    /// <summary>All that was unpacked so far, whether it was a tree or not.</summary>
    public long UnpackedBytes { get; private set; }

    /// <summary>Reads the tree of a compressed file.</summary>
    /// <exception cref="InvalidDataException">The file is corrupt.</exception>
    public NbtFile LoadFile(string fileName) => LoadFile(Disk.Read(() => File.OpenRead(fileName)));

    /// <inheritdoc cref="LoadFile(string)"/>
    public NbtFile LoadFile(Stream file)
    {
        using var packed = new GZipStream(file, CompressionMode.Decompress);
        return Read(packed, MaxUnpackedSize);
    }

    /// <summary>Writes the tree of a compressed file. Until that is done, the old file stays as it was.</summary>
    public void SaveCompressedFile(string fileName, NbtFile file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(fileName)!);
        SafeFile.WriteAllBytes(fileName, Pack(file));
    }

    /// <summary>The contents of a compressed file with this tree.</summary>
    public byte[] Pack(NbtFile file)
    {
        Write(file);
        _packed.SetLength(0);
        using (var packer = new GZipStream(_packed, CompressionLevel.Optimal, leaveOpen: true))
            packer.Write(_writer.Written.Span);
        return _packed.ToArray();
    }

    /// <summary>Reads the tree of a chunk, or null when the region has none.</summary>
    /// <exception cref="InvalidDataException">The record is corrupt.</exception>
    internal NbtFile? LoadFile(RegionFile region, Vector2i position) => region.Read(position) is { } record ? LoadRecord(record) : null;

    /// <summary>Reads the tree of a packed record.</summary>
    /// <exception cref="InvalidDataException">It is corrupt.</exception>
    internal NbtFile LoadRecord(Stream record)
    {
        try
        {
            using var packed = new ZLibStream(record, CompressionMode.Decompress, leaveOpen: true);
            return Read(packed, Globals.IsMultiplayerMode ? MaxRoomChunkSize : MaxUnpackedSize);
        }
        catch (IOException error)
        {
            // The record lies in memory, so this is no failure of the disk: the codec reports some bad headers that way.
            throw new InvalidDataException(error.Message, error);
        }
    }

    /// <summary>Stores the tree of a chunk in the region.</summary>
    /// <returns>False when it is too large; then the region keeps the older record.</returns>
    internal bool SaveFile(RegionFile region, Vector2i position, NbtFile file, int? time = null)
    {
        Write(file);
        _packed.SetLength(0);
        using (var packer = new ZLibStream(_packed, ChunkCompression, leaveOpen: true))
            packer.Write(_writer.Written.Span);
        return region.Write(position, _packed.GetBuffer().AsSpan(0, (int)_packed.Length), time);
    }

    private void Write(NbtFile file)
    {
        _writer.Clear();
        _writer.Write(file.RootTag);
    }

    private NbtFile Read(Stream packed, int maxSize) => new(new NbtReader(Unpack(packed, maxSize)).ReadRoot());

    private ReadOnlySpan<byte> Unpack(Stream packed, int maxSize)
    {
        int length = 0;
        while (true)
        {
            if (length >= maxSize)
                throw new InvalidDataException($"The data unpacks to more than {maxSize >> 10} KB.");
            if (length == _unpacked.Length)
                Array.Resize(ref _unpacked, Math.Max(FirstBufferSize, length * 2));
            int count = packed.Read(_unpacked, length, _unpacked.Length - length);
            if (count == 0)
                return _unpacked.AsSpan(0, length);
            length += count;
            UnpackedBytes += count;
        }
    }
}
