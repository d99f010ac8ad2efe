using System.Buffers.Binary;
using System.Formats.Tar;
using System.IO.Compression;
using Server.Rooms;

namespace Server.Web;

/// <summary>Looks into an uploaded world before any other player's game unpacks it.</summary>
internal static class WorldPackage
{
    private const string Level = "level.dat";
    private const string Region = "region/r.0.0.mcr";

    /// <summary>Returns the size of the package's world.</summary>
    /// <exception cref="InvalidDataException">It is too large, corrupt, or holds anything but the two files of a world.</exception>
    public static WorldSize Inspect(Stream package)
    {
        package.Position = 0;
        using var unpacked = new MeteredStream(new GZipStream(package, CompressionMode.Decompress, leaveOpen: true));
        try
        {
            WorldSize size = ReadEntries(unpacked);
            unpacked.Limit = Limits.UnpackedBytes;
            unpacked.CopyTo(Stream.Null);
            // GZipStream takes a stream that breaks off for a complete one; a game's own reader may not.
            return unpacked.Position == AnnouncedLength(package) ? size : throw new EndOfStreamException();
        }
        catch (Exception failure) when (failure is EndOfStreamException or FormatException or OverflowException or ArgumentException
            or InvalidOperationException or NotSupportedException)
        {
            throw new InvalidDataException("The package is corrupt.", failure);
        }
    }

    private static WorldSize ReadEntries(MeteredStream unpacked)
    {
        using var tar = new TarReader(unpacked, leaveOpen: true);
        HashSet<string> missing = [Level, Region];
        WorldSize size = default;
        while (NextEntry(tar, unpacked) is { } entry)
        {
            if (entry.EntryType is not (TarEntryType.RegularFile or TarEntryType.V7RegularFile) || !missing.Remove(entry.Name))
                throw new InvalidDataException("The package holds more than a world.");
            unpacked.Limit = Limits.UnpackedBytes;
            Stream content = entry.DataStream ?? Stream.Null;
            if (entry.Name == Region)
                size = ReadSize(content);
            content.CopyTo(Stream.Null);
        }
        return missing.Count == 0 ? size : throw new InvalidDataException("The package lacks a file.");
    }

    // The reader takes a header into memory whole, however long it says it is.
    private static TarEntry? NextEntry(TarReader tar, MeteredStream unpacked)
    {
        unpacked.Limit = unpacked.Position + Limits.TarHeaderBytes;
        return tar.GetNextEntry();
    }

    // A region file starts with the offsets of its chunks, row by row; 0 stands for a chunk that isn't there.
    private static WorldSize ReadSize(Stream region)
    {
        const int Side = WorldSize.MostChunks;
        byte[] table = new byte[Side * Side * sizeof(int)];
        region.ReadAtLeast(table, table.Length, throwOnEndOfStream: false);
        int[] chunks = [.. Enumerable.Range(0, Side * Side).Where(index => BitConverter.ToInt32(table, index * sizeof(int)) != 0)];
        // Whether the files make a playable world is for the game to say.
        return chunks is [] ? new WorldSize(Side, Side) : new WorldSize(chunks.Max(index => index % Side) + 1, chunks[^1] / Side + 1);
    }

    // A gzip stream ends with the length of what it holds.
    private static uint AnnouncedLength(Stream package)
    {
        Span<byte> length = stackalloc byte[sizeof(uint)];
        package.Seek(-length.Length, SeekOrigin.End);
        package.ReadExactly(length);
        return BinaryPrimitives.ReadUInt32LittleEndian(length);
    }
}
