namespace Server.Rooms;

/// <summary>How many chunks a world reaches from its corner.</summary>
internal readonly record struct WorldSize(int ChunksX, int ChunksZ)
{
    public const int MostChunks = 32;
    public const int Height = 128;

    public bool Contains(BlockInfo block) =>
        (uint)block.WorldX < ChunksX * BlockInfo.BLOCKS_PER_CHUNK && (uint)block.WorldZ < ChunksZ * BlockInfo.BLOCKS_PER_CHUNK && block.Y is >= 0 and < Height;
}
