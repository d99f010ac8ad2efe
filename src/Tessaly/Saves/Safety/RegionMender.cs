using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>
/// Puts region files together again whose tables are damaged. Each record names its chunk, so it can be found without them; what
/// can't be found is marked as corrupt, so that the game misses it.
/// </summary>
internal sealed class RegionMender(string world)
{
    // Five times what a whole region unpacks to. The strays of a made-up file could go on for minutes.
    private const long MaxUnpackedStrays = 1 << 29;

    private readonly NbtFileProcessor _files = new();

    /// <summary>Only for whoever has the world to themselves.</summary>
    /// <returns>Whether a file was damaged. A copy of it is kept.</returns>
    public static bool Mend(string world)
    {
        string folder = Path.Combine(world, Constants.RegionDirName);
        var mender = new RegionMender(world);
        bool wasDamaged = false;
        foreach (string path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            wasDamaged |= RegionFile.ParseName(path) is { } region && mender.Mend(path, region);
        return wasDamaged;
    }

    private static T? TryRead<T>(Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private bool Mend(string path, Vector2i region)
    {
        RegionFile file = Disk.Read(() => RegionFile.Load(path))!;
        Dictionary<Vector2i, byte[]> strays = FindStrays(file, region);
        // Where a chunk once lay there may still be an older record of it, which is no damage.
        if (!file.IsSuspect && strays.Keys.All(chunk => FindSound(file, chunk) != null))
            return false;
        Dictionary<Vector2i, byte[]?> records = file.Places.Select(place => ChunkProcessor.ToChunk(region, place)).Union(strays.Keys)
            .ToDictionary(static chunk => chunk, chunk => FindSound(file, chunk) ?? strays.GetValueOrDefault(chunk));
        // Whoever can make something of such a file shall find it as it is.
        if (records.Values.All(static record => record == null))
            return false;
        EngineLog.Warning($"{path} is damaged and is put together again.");
        var mended = new RegionFile([]);
        foreach ((Vector2i chunk, byte[]? record) in records)
            mended.Write(chunk, record);
        Salvage.KeepCopy(world, path);
        SafeFile.WriteAllBytes(path, mended.Contents);
        return true;
    }

    private Dictionary<Vector2i, byte[]> FindStrays(RegionFile file, Vector2i region)
    {
        var strays = new Dictionary<Vector2i, byte[]>();
        long end = _files.UnpackedBytes + MaxUnpackedStrays;
        foreach (MemoryStream record in file.FindStrays().TakeWhile(_ => _files.UnpackedBytes < end))
            if (TryRead(() => _files.LoadRecord(record)) is { } tree && FileBase.GetFileCoords(tree.Coords) == region)
                strays[tree.Coords] = CopyRead(record);
        return strays;
    }

    /// <summary>The packed record that the table gives for a chunk, or null when that is not the chunk's.</summary>
    public byte[]? FindSound(RegionFile file, Vector2i chunk) =>
        TryRead(() => file.Read(chunk) is { } record && _files.LoadRecord(record).Coords == chunk ? CopyRead(record) : null);

    /// <summary>What the tree took of its record. A corrupt length may claim all that follows.</summary>
    private static byte[] CopyRead(MemoryStream record)
    {
        byte[] packed = new byte[record.Position];
        record.Position = 0;
        record.ReadExactly(packed);
        return packed;
    }
}
