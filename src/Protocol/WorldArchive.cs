using System.Buffers.Binary;
using System.Formats.Tar;
using System.IO.Compression;

namespace Protocol;

/// <summary>The package in which a world travels: a gzipped tar archive of exactly two files.</summary>
public static class WorldArchive
{
    public const string Level = "level.dat";
    public const string Region = "region/r.0.0.mcr";
    public const int MaxBytes = 32 << 20;
    public const int MaxUnpackedBytes = 128 << 20;
    public const int MaxHeaderBytes = 64 << 10;

    /// <summary>Packs the two files of a world's folder. Nothing else of them travels, such as their owner's name.</summary>
    public static void Write(Stream package, string world)
    {
        using var tar = new TarWriter(new GZipStream(package, CompressionLevel.Fastest, leaveOpen: true), TarEntryFormat.Ustar);
        foreach (string name in (string[])[Level, Region])
        {
            using FileStream file = File.OpenRead(Path.Combine(world, name));
            tar.WriteEntry(new UstarTarEntry(TarEntryType.RegularFile, name) { DataStream = file });
        }
    }

    /// <summary>Hands over each file with its name, but only once the whole package has been found in order.</summary>
    /// <exception cref="InvalidDataException">It is too large, corrupt, or holds anything but the two files of a world.</exception>
    public static void Read(Stream package, Action<string, Stream> takeFile)
    {
        Scan(package, static (_, _) => { });
        Scan(package, takeFile);
    }

    /// <summary>Shows each file with its name as it comes by. What follows it may still be refused.</summary>
    /// <inheritdoc cref="Read" path="/exception"/>
    public static void Scan(Stream package, Action<string, Stream> showFile)
    {
        package.Position = 0;
        using var unpacked = new MeteredStream(new GZipStream(package, CompressionMode.Decompress, leaveOpen: true));
        try
        {
            ReadEntries(unpacked, showFile);
            unpacked.Limit = MaxUnpackedBytes;
            unpacked.CopyTo(Stream.Null);
            // GZipStream takes a stream that breaks off for a complete one.
            if (unpacked.Position != AnnouncedLength(package))
                throw new EndOfStreamException();
        }
        catch (Exception failure) when (failure is EndOfStreamException or FormatException or OverflowException or ArgumentException
            or InvalidOperationException or NotSupportedException)
        {
            throw new InvalidDataException("The package is corrupt.", failure);
        }
    }

    private static void ReadEntries(MeteredStream unpacked, Action<string, Stream> showFile)
    {
        using var tar = new TarReader(unpacked, leaveOpen: true);
        HashSet<string> missing = [Level, Region];
        while (NextEntry(tar, unpacked) is { } entry)
        {
            if (entry.EntryType is not (TarEntryType.RegularFile or TarEntryType.V7RegularFile) || !missing.Remove(entry.Name))
                throw new InvalidDataException("The package holds more than a world.");
            unpacked.Limit = MaxUnpackedBytes;
            Stream content = entry.DataStream ?? Stream.Null;
            showFile(entry.Name, content);
            content.CopyTo(Stream.Null);
        }
        if (missing.Count > 0)
            throw new InvalidDataException("The package lacks a file.");
    }

    // The reader takes a header into memory whole, however long it says it is.
    private static TarEntry? NextEntry(TarReader tar, MeteredStream unpacked)
    {
        unpacked.Limit = unpacked.Position + MaxHeaderBytes;
        return tar.GetNextEntry();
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
