using System.IO.Compression;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>
/// Reads and writes trees: one in a compressed file of its own, or those of many chunks in a region. Each owner has a
/// processor for itself and uses it from one thread at a time.
/// </summary>
public sealed class NbtFileProcessor
{
    // A whole region's worth of chunks, and more than a hundred times what one chunk takes.
    private const int MaxUnpackedSize = 1 << 26;
    private const int FirstBufferSize = 1 << 17;

    private static readonly ZLibCompressionOptions ChunkCompression = new() { CompressionLevel = 9 };

    private readonly NbtWriter _writer = new();
    private readonly MemoryStream _packed = new();
    private byte[] _unpacked = [];

    /// <summary>The trees by the chunk that they name, in the order in which they were read or made.</summary>
    public OrderedDictionary<Vector2i, NbtFile> NbtFiles { get; } = [];

    /// <summary>Adds an empty tree.</summary>
    public NbtFile CreateFile(Vector2i coords)
    {
        var file = new NbtFile();
        NbtFiles.Add(coords, file);
        return file;
    }

    /// <summary>Reads the single tree of a compressed file.</summary>
    public NbtFile LoadFile(string fileName)
    {
        NbtFiles.Clear();
        using var file = new GZipStream(File.OpenRead(fileName), CompressionMode.Decompress);
        return AddTree(file);
    }

    /// <summary>Reads the trees of those chunks that the region has a record of.</summary>
    internal void LoadFile(RegionFile region, IEnumerable<Vector2i> positions)
    {
        NbtFiles.Clear();
        foreach (Vector2i position in positions)
            if (region.Read(position) is { } record)
                AddTree(new ZLibStream(record, CompressionMode.Decompress));
    }

    /// <summary>Writes the single tree. Until that is done, the old file stays as it was.</summary>
    public void SaveCompressedFile(string fileName)
    {
        Write(NbtFiles[Vector2i.Zero]);
        Directory.CreateDirectory(Path.GetDirectoryName(fileName)!);
        SafeFile.Write(fileName, stream =>
        {
            using var packer = new GZipStream(stream, CompressionLevel.Optimal, leaveOpen: true);
            packer.Write(_writer.Written.Span);
        });
    }

    /// <summary>Stores a chunk's tree in the region.</summary>
    /// <returns>False when it is too large; then the region keeps the older record.</returns>
    internal bool SaveFile(RegionFile region, Vector2i position)
    {
        Write(NbtFiles[position]);
        _packed.SetLength(0);
        using (var packer = new ZLibStream(_packed, ChunkCompression, leaveOpen: true))
            packer.Write(_writer.Written.Span);
        return region.Write(position, _packed.GetBuffer().AsSpan(0, (int)_packed.Length));
    }

    private void Write(NbtFile file)
    {
        _writer.Clear();
        _writer.Write(file.RootTag);
    }

    private NbtFile AddTree(Stream packed)
    {
        var file = new NbtFile(new NbtReader(Unpack(packed)).ReadRoot());
        return NbtFiles[file.Coords] = file;
    }

    private ReadOnlySpan<byte> Unpack(Stream packed)
    {
        int length = 0;
        while (true)
        {
            if (length == MaxUnpackedSize)
                throw new InvalidDataException($"The data unpacks to more than {MaxUnpackedSize >> 20} MB.");
            if (length == _unpacked.Length)
                Array.Resize(ref _unpacked, Math.Max(FirstBufferSize, length * 2));
            int count = packed.Read(_unpacked, length, _unpacked.Length - length);
            if (count == 0)
                return _unpacked.AsSpan(0, length);
            length += count;
        }
    }
}
