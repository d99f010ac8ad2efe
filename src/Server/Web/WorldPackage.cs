using Server.Rooms;

namespace Server.Web;

/// <summary>Looks into an uploaded world before any other player's game unpacks it.</summary>
internal static class WorldPackage
{
    /// <summary>Returns the size of the package's world.</summary>
    /// <exception cref="InvalidDataException">It is too large, corrupt, or holds anything but the two files of a world.</exception>
    public static WorldSize Inspect(Stream package)
    {
        WorldSize size = default;
        WorldArchive.Scan(package, (name, contents) =>
        {
            if (name == WorldArchive.Region)
                size = ReadSize(contents);
        });
        return size;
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
}
