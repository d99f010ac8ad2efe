namespace Tessaly.Saves;

/// <summary>Everything that one save writes, as it was at one moment of the game. A later one holds all that an earlier one does.</summary>
public sealed class WorldSnapshot
{
    internal WorldSnapshot(long number, ChunkSnapshot[] chunks, byte[] level, bool isWhole) =>
        (Number, Chunks, Level, IsWhole) = (number, chunks, level, isWhole);

    internal long Number { get; }

    internal ChunkSnapshot[] Chunks { get; }

    internal byte[] Level { get; }

    /// <summary>All chunks of the world are in its region files, so it needs no list of them.</summary>
    internal bool IsWhole { get; }
}
