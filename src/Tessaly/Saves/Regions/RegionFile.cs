using System.Buffers.Binary;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>
/// The packed records of 32 × 32 chunks. The file is a row of sectors: a table of where each record lies, a table of when it
/// was written, then the records. It is read whole, changed in memory, and written beside the old one, so that whatever ends
/// the program leaves either all of the last save or all of this one.
/// </summary>
internal sealed class RegionFile
{
    public const int Width = 32;

    private const int SectorBytes = 4096;
    private const int SectorInts = SectorBytes / sizeof(int);
    private const int HeaderSectors = 2;
    private const int MaxRecordSectors = 255;

    // The length, which counts the byte behind it, and the kind of compression.
    private const int ChunkHeaderSize = 5;
    private const byte VersionDeflate = 2;

    private static readonly Lock FileLocker = new();

    private readonly List<int> _sectorUsers;
    private byte[] _bytes;

    public RegionFile(byte[] contents)
    {
        _bytes = contents;
        int sectors = Math.Max(HeaderSectors, (contents.Length + SectorBytes - 1) / SectorBytes);
        Array.Resize(ref _bytes, sectors * SectorBytes);
        _sectorUsers = [.. new int[sectors]];
        Use(0, HeaderSectors, 1);
        for (int i = 0; i < SectorInts; i++)
            if (FindSectors(i) is var (sector, count))
                Use(sector, count, 1);
    }

    public static RegionFile? Load(string path)
    {
        lock (FileLocker)
            return File.Exists(path) ? new RegionFile(File.ReadAllBytes(path)) : null;
    }

    public void Save(string path)
    {
        lock (FileLocker)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            SafeFile.Write(path, stream => stream.Write(_bytes, 0, _sectorUsers.Count * SectorBytes));
        }
    }

    /// <summary>The packed record of a chunk, or null when it has none.</summary>
    /// <exception cref="InvalidDataException">The tables or the record's length are damaged.</exception>
    public Stream? Read(Vector2i chunk)
    {
        int index = IndexOf(chunk);
        if (GetOffset(index) == 0)
            return null;
        if (FindSectors(index) is not var (sector, _))
            throw new InvalidDataException($"The record of the chunk {chunk} lies outside of its region file.");
        int start = sector * SectorBytes;
        int length = BinaryPrimitives.ReadInt32BigEndian(_bytes.AsSpan(start)) - 1;
        start += ChunkHeaderSize;
        if (length < 0 || length > _sectorUsers.Count * SectorBytes - start)
            throw new InvalidDataException($"The record of the chunk {chunk} has a damaged length.");
        return new MemoryStream(_bytes, start, length, writable: false);
    }

    /// <summary>Stores the packed record of a chunk, where the older one was if it fits there.</summary>
    /// <returns>False when it is too large to be stored.</returns>
    public bool Write(Vector2i chunk, ReadOnlySpan<byte> record)
    {
        // Files have always had one sector more than needed where a record fills its last one.
        int needed = (record.Length + ChunkHeaderSize) / SectorBytes + 1;
        if (needed > MaxRecordSectors)
            return false;
        int index = IndexOf(chunk);
        int sector = Allocate(index, needed);
        WriteInt(index, sector << 8 | needed);
        WriteInt(SectorInts + index, (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        Span<byte> target = _bytes.AsSpan(sector * SectorBytes);
        BinaryPrimitives.WriteInt32BigEndian(target, record.Length + 1);
        target[ChunkHeaderSize - 1] = VersionDeflate;
        record.CopyTo(target[ChunkHeaderSize..]);
        return true;
    }

    private static int IndexOf(Vector2i chunk) => (chunk.X & Width - 1) + (chunk.Z & Width - 1) * Width;

    /// <summary>Finds room for a record and marks it as used.</summary>
    private int Allocate(int index, int needed)
    {
        if (FindSectors(index) is var (old, count))
        {
            // In a damaged file two records may share sectors. Writing here would then destroy the other one.
            if (count == needed && !_sectorUsers.GetRange(old, count).Exists(static users => users > 1))
                return old;
            Use(old, count, -1);
        }
        int sector = FindFreeRun(needed);
        if (sector + needed > _sectorUsers.Count)
            Append(sector + needed - _sectorUsers.Count);
        Use(sector, needed, 1);
        return sector;
    }

    /// <summary>The first run of so many free sectors, or the end of the file.</summary>
    private int FindFreeRun(int needed)
    {
        int length = 0;
        for (int i = HeaderSectors; i < _sectorUsers.Count; i++)
        {
            length = _sectorUsers[i] == 0 ? length + 1 : 0;
            if (length == needed)
                return i - needed + 1;
        }
        return _sectorUsers.Count;
    }

    private void Append(int sectors)
    {
        _sectorUsers.AddRange(new int[sectors]);
        int size = _sectorUsers.Count * SectorBytes;
        if (size > _bytes.Length)
            Array.Resize(ref _bytes, Math.Max(size, _bytes.Length * 2));
    }

    private void Use(int sector, int count, int change)
    {
        for (int i = sector; i < sector + count; i++)
            _sectorUsers[i] += change;
    }

    /// <summary>Where a record lies, or null when it has none or its entry points out of the file or into the tables.</summary>
    private (int Sector, int Count)? FindSectors(int index)
    {
        int offset = GetOffset(index);
        int sector = offset >>> 8;
        int count = offset & 0xFF;
        return sector >= HeaderSectors && count > 0 && sector + count <= _sectorUsers.Count ? (sector, count) : null;
    }

    private int GetOffset(int index) => BinaryPrimitives.ReadInt32BigEndian(_bytes.AsSpan(index * sizeof(int)));

    private void WriteInt(int index, int value) => BinaryPrimitives.WriteInt32BigEndian(_bytes.AsSpan(index * sizeof(int)), value);
}
