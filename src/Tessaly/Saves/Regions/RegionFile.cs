using System.Buffers.Binary;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>
/// The packed records of 32 × 32 chunks. The file is a row of sectors: a table of where each record lies, a table of when it
/// was written, then the records. It is read whole, changed in memory, and written whole.
/// </summary>
internal sealed class RegionFile
{
    public const int Width = 32;

    private const int SectorBytes = 4096;
    private const int SectorInts = SectorBytes / sizeof(int);
    private const int HeaderSectors = 2;
    private const int MaxRecordSectors = 255;
    private const int SavePeriod = 10;

    // The length, which counts the byte behind it, and the kind of compression.
    private const int ChunkHeaderSize = 5;
    private const byte VersionDeflate = 2;

    /// <summary>Held while a region file is read or replaced: some systems can't do both at once.</summary>
    public static readonly Lock FileLocker = new();

    private readonly List<int> _sectorUsers;
    private byte[] _bytes;

    // A file that was cut off ends inside its last sector.
    private int _length;

    public RegionFile(byte[] contents)
    {
        _bytes = contents;
        _length = contents.Length;
        int sectors = Math.Max(HeaderSectors, (contents.Length + SectorBytes - 1) / SectorBytes);
        Array.Resize(ref _bytes, sectors * SectorBytes);
        _sectorUsers = [.. new int[sectors]];
        Use(0, HeaderSectors, 1);
        for (int i = 0; i < SectorInts; i++)
            if (FindSectors(i) is var (sector, count))
            {
                Use(sector, count, 1);
                IsSuspect |= (uint)ReadInt(sector * SectorBytes) > count * SectorBytes - sizeof(int);
            }
            else
            {
                IsSuspect |= GetOffset(i) != 0 || HadRecord(i);
            }
        bool hasRecords = _sectorUsers.FindLastIndex(static users => users > 0) >= HeaderSectors;
        IsSuspect |= _length % SectorBytes != 0 || _sectorUsers.Exists(static users => users > 1) || (sectors > HeaderSectors && !hasRecords);
    }

    /// <summary>The table and the sectors did not agree when the file was read, so writing to it may destroy what could be rescued.</summary>
    public bool IsSuspect { get; }

    /// <summary>The places in the region whose chunks were stored once, as far as the tables can tell.</summary>
    public IEnumerable<Vector2i> Places => Enumerable.Range(0, SectorInts).Where(HadRecord).Select(ToPlace);

    /// <summary>The whole file as it is now.</summary>
    public ReadOnlySpan<byte> Contents => _bytes.AsSpan(0, _sectorUsers.Count * SectorBytes);

    public static RegionFile? Load(string path)
    {
        lock (FileLocker)
        {
            Logger.Log(Logger.LogComponents.IO, "ChunkProcessor LoadFile fileName - locked:", path);
            byte[]? contents = File.Exists(path) ? File.ReadAllBytes(path) : null;
            Logger.Log(Logger.LogComponents.IO, "ChunkProcessor LoadFile fileName - released:", path);
            return contents == null ? null : new RegionFile(contents);
        }
    }

    /// <summary>
    /// Whether a file holds the same records, but for animals. Its tables tell, since whatever is built has another time. Null while
    /// another program holds it.
    /// </summary>
    public bool? IsStoredIn(string path)
    {
        try
        {
            return Contents.StartsWith(ReadTables(path)) && new FileInfo(path).Length == Contents.Length;
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            return Disk.IsHeld(error) ? null : File.Exists(path);
        }
    }

    /// <summary>Moves a finished file over the one that loads read.</summary>
    public static void Replace(string path, string finished)
    {
        lock (FileLocker)
        {
            Logger.Log(Logger.LogComponents.IO, "SaveFile GetSaveStream fileName - locked: ", path);
            Disk.Rename(finished, path);
            Logger.Log(Logger.LogComponents.IO, "SaveFile GetSaveStream fileName - released: ", path);
        }
    }

    public static bool IsRegionName(string name) => name.EndsWith(".mcr", StringComparison.Ordinal);

    /// <summary>The places that the table of a file has an entry for, sound or not. Only the tables are read.</summary>
    public static List<Vector2i> ReadTable(string path)
    {
        byte[] table = Disk.Read(() => ReadTables(path));
        return [.. Enumerable.Range(0, SectorInts).Where(i => BitConverter.ToInt32(table, i * sizeof(int)) != 0).Select(ToPlace)];
    }

    /// <summary>The region that a file is named after, or null.</summary>
    public static Vector2i? ParseName(string path) =>
        Path.GetFileName(path).Split('.') is ["r", var x, var z, "mcr"] && short.TryParse(x, out short regionX) && short.TryParse(z, out short regionZ)
            ? new Vector2i(regionX, regionZ)
            : null;

    /// <summary>When somebody has last built in a chunk, in seconds since 1970; 0 where nobody knows, or there is no record.</summary>
    public int GetTime(Vector2i chunk) => GetTimestamp(IndexOf(chunk));

    public bool HasSame(RegionFile other, Vector2i chunk) => SectorsOf(chunk).SequenceEqual(other.SectorsOf(chunk));

    /// <summary>The packed records that no entry of the table leads to. Those of a suspect file are all strays: its entries may be mixed up.</summary>
    public IEnumerable<MemoryStream> FindStrays()
    {
        HashSet<int?> known = IsSuspect ? [] : [.. Enumerable.Range(0, SectorInts).Select(i => FindSectors(i)?.Sector)];
        for (int sector = HeaderSectors; sector < _sectorUsers.Count; sector++)
        {
            bool isPacked = _bytes[sector * SectorBytes + ChunkHeaderSize - 1] == VersionDeflate;
            if (isPacked && !known.Contains(sector) && FindRecord(sector) is { Length: > 0 } record)
                yield return record;
        }
    }

    /// <summary>The packed record of a chunk, or null when it has none.</summary>
    /// <exception cref="InvalidDataException">The tables or the record's length are corrupt.</exception>
    public MemoryStream? Read(Vector2i chunk)
    {
        int index = IndexOf(chunk);
        if (GetOffset(index) == 0)
            return null;
        if (FindSectors(index) is not var (sector, _))
            throw new InvalidDataException($"The record of the chunk {chunk} lies outside of its region file.");
        return FindRecord(sector) ?? throw new InvalidDataException($"The record of the chunk {chunk} has a corrupt length.");
    }

    /// <summary>Stores the packed record of a chunk, where the older one was if it fits there. Without a time of its own it is from now.</summary>
    /// <returns>False when it is too large to be stored.</returns>
    public bool Write(Vector2i chunk, ReadOnlySpan<byte> record, int? time = null)
    {
        Logger.Log(Logger.LogComponents.IO, "NBT - Write - begin");
        // Files have always had one sector more than needed where a record fills its last one.
        int needed = (record.Length + ChunkHeaderSize) / SectorBytes + 1;
        if (needed > MaxRecordSectors)
            return false;
        int index = IndexOf(chunk);
        int sector = Allocate(index, needed);
        SetOffset(index, sector << 8 | needed);
        SetTimestamp(index, time ?? GetTimeAfter(GetTimestamp(index)));
        WriteArray(sector, record);
        _length = Math.Max(_length, (sector + needed) * SectorBytes);
        Logger.Log(Logger.LogComponents.IO, "NBT - Write - _saveStream.Close();");
        return true;
    }

    /// <summary>Now, and always later than the time before by that between two saves, whatever the clock says.</summary>
    public static int GetTimeAfter(int time) => Math.Max((int)DateTimeOffset.UtcNow.ToUnixTimeSeconds(), time + SavePeriod);

    /// <summary>What a file that was cut off lacks is zero.</summary>
    private static byte[] ReadTables(string path)
    {
        var tables = new byte[HeaderSectors * SectorBytes];
        lock (FileLocker)
        {
            using FileStream file = File.OpenRead(path);
            file.ReadAtLeast(tables, tables.Length, throwOnEndOfStream: false);
        }
        return tables;
    }

    private static int IndexOf(Vector2i chunk) => (chunk.X & Width - 1) + (chunk.Z & Width - 1) * Width;

    private static Vector2i ToPlace(int index) => new(index % Width, index / Width);

    /// <summary>Null when its length can't be true.</summary>
    private MemoryStream? FindRecord(int sector)
    {
        int start = sector * SectorBytes + ChunkHeaderSize;
        int length = ReadInt(sector * SectorBytes) - 1;
        return length < 0 || length > _length - start ? null : new MemoryStream(_bytes, start, length, writable: false);
    }

    private ReadOnlySpan<byte> SectorsOf(Vector2i chunk) =>
        FindSectors(IndexOf(chunk)) is var (sector, count) ? _bytes.AsSpan(sector * SectorBytes, count * SectorBytes) : [];

    /// <summary>Finds room for a record and marks it as used.</summary>
    private int Allocate(int index, int needed)
    {
        if (FindSectors(index) is var (old, count))
        {
            // In a corrupt file two records may share sectors. Writing here would then destroy the other one.
            if (count == needed && !_sectorUsers.GetRange(old, count).Exists(static users => users > 1))
                return old;
            Use(old, count, -1);
            // Were the table ever lost, this would pass for the chunk's record.
            if (_sectorUsers[old] == 0)
                _bytes.AsSpan(old * SectorBytes, ChunkHeaderSize).Clear();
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
            Array.Resize(ref _bytes, Math.Max(size, _bytes.Length / 4 * 5));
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

    /// <summary>No entry is ever taken back, so either table may tell. A single bit is an empty entry with a fault.</summary>
    private bool HadRecord(int index) => BitOperations.PopCount((uint)GetOffset(index)) + BitOperations.PopCount((uint)GetTimestamp(index)) > 1;

    private int GetOffset(int index) => ReadInt(index * sizeof(int));

    private int GetTimestamp(int index) => ReadInt(SectorBytes + index * sizeof(int));

    private void SetOffset(int index, int offset) => WriteInt(index, offset);

    private void SetTimestamp(int index, int seconds) => WriteInt(SectorInts + index, seconds);

    private void WriteArray(int sector, ReadOnlySpan<byte> record)
    {
        Span<byte> target = _bytes.AsSpan(sector * SectorBytes);
        BinaryPrimitives.WriteInt32BigEndian(target, record.Length + 1);
        target[ChunkHeaderSize - 1] = VersionDeflate;
        record.CopyTo(target[ChunkHeaderSize..]);
    }

    private int ReadInt(int position) => BinaryPrimitives.ReadInt32BigEndian(_bytes.AsSpan(position));

    private void WriteInt(int index, int value) => BinaryPrimitives.WriteInt32BigEndian(_bytes.AsSpan(index * sizeof(int)), value);
}
