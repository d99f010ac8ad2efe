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
        CheckUnpackedLength(package);
        try
        {
            return ReadEntries(package);
        }
        catch (Exception failure) when (failure is EndOfStreamException or FormatException or OverflowException or ArgumentException
            or InvalidOperationException or NotSupportedException)
        {
            throw new InvalidDataException("The package is corrupt.", failure);
        }
    }

    private static void CheckUnpackedLength(Stream package)
    {
        using Stream unpacked = Unpack(package);
        byte[] buffer = new byte[64 << 10];
        for (long total = 0, count; (count = unpacked.Read(buffer)) > 0;)
        {
            if ((total += count) > Limits.UnpackedBytes)
                throw new InvalidDataException("The world is too large.");
        }
    }

    private static WorldSize ReadEntries(Stream package)
    {
        using var tar = new TarReader(Unpack(package));
        HashSet<string> missing = [Level, Region];
        WorldSize size = default;
        while (tar.GetNextEntry() is { } entry)
        {
            if (entry.EntryType is not (TarEntryType.RegularFile or TarEntryType.V7RegularFile) || !missing.Remove(entry.Name))
                throw new InvalidDataException("The package holds more than a world.");
            if (entry.Name == Region)
                size = ReadSize(entry.DataStream ?? Stream.Null);
        }
        return missing.Count == 0 ? size : throw new InvalidDataException("The package lacks a file.");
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

    private static GZipStream Unpack(Stream package)
    {
        package.Position = 0;
        return new GZipStream(package, CompressionMode.Decompress, leaveOpen: true);
    }
}
