namespace Protocol;

/// <summary>One changed cell: <paramref name="X"/> and <paramref name="Z"/> count within the chunk.</summary>
public readonly record struct BlockInfo(short X, short Y, short Z, short ChunkX, short ChunkZ, byte BlockType, byte BlockData)
{
    public const int MIN_CHUNK_X_POS = 0;
    public const int MAX_CHUNK_X_POS = 31;
    public const int MIN_CHUNK_Z_POS = 0;
    public const int MAX_CHUNK_Z_POS = 31;
    public const int BLOCKS_PER_CHUNK = 16;
    public const byte EMPTY_BLOCK_ID = 0;
    public const byte LAST_BLOCK_ID = 118;
    public const byte UnknownBlockId = 255;

    /// <summary>Only requests carry the previous block.</summary>
    public byte PrevBlockType { get; init; } = UnknownBlockId;

    public byte PrevBlockData { get; init; }

    public int WorldX => ChunkX * BLOCKS_PER_CHUNK + X;

    public int WorldZ => ChunkZ * BLOCKS_PER_CHUNK + Z;

    /// <summary>The game has blocks beyond <see cref="LAST_BLOCK_ID"/>: don't refuse an edit by this.</summary>
    public bool IsValid =>
        InRange((short)(ChunkX + X / BLOCKS_PER_CHUNK), MIN_CHUNK_X_POS, MAX_CHUNK_X_POS)
        && InRange((short)(ChunkZ + Z / BLOCKS_PER_CHUNK), MIN_CHUNK_Z_POS, MAX_CHUNK_Z_POS)
        && BlockType <= LAST_BLOCK_ID;

    /// <summary>The block at a cell of the world.</summary>
    public static BlockInfo At(int x, int y, int z, byte type, byte data) =>
        new((short)(x & 15), (short)y, (short)(z & 15), (short)(x >> 4), (short)(z >> 4), type, data);

    public static bool InRange(int value, int min, int max) => min <= value && value <= max;
}
