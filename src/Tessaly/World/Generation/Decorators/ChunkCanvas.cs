using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// A chunk while it is decorated, with the one source of its draws. What grows there writes into this chunk alone.
/// </summary>
public sealed class ChunkCanvas
{
    private const uint SkyLightMask = 0xFu << BlockData.SkyLightShift;

    private BlockData[] _blocks = [];
    private byte[] _heightMap = [];
    private byte[] _biomes = [];

    public SeededRandom Random { get; } = new(0);

    /// <summary>The world's x of the chunk's first column.</summary>
    public int ChunkX { get; private set; }

    /// <summary>The world's z of the chunk's first column.</summary>
    public int ChunkZ { get; private set; }

    public Span<BlockData> Blocks => _blocks;

    /// <summary>For each column one above its ground, or its leaves.</summary>
    public Span<byte> Heights => _heightMap;

    public void Start(ChunkContent content, Vector2i position, int seed)
    {
        _blocks = content.Blocks;
        _heightMap = content.HeightMap;
        _biomes = content.Biomes;
        ChunkX = position.X * Chunk.SizeX;
        ChunkZ = position.Z * Chunk.SizeZ;
        Random.Reseed(seed);
    }

    public int GetHeight(int x, int z) => _heightMap[x << Chunk.SizeZBits | z];

    public void SetHeight(int x, int z, int height) => _heightMap[x << Chunk.SizeZBits | z] = (byte)height;

    public byte GetBiome(int x, int z) => _biomes[x << Chunk.SizeZBits | z];

    /// <summary>Whether the cell holds the block that the biome of a column has on top.</summary>
    public bool IsTopBlock(int x, int y, int z, byte biome) =>
        _blocks[Chunk.Index(x, y, z)].Id == BiomeGenBase.BiomeList[biome].TopBlock;

    /// <summary>A straight trunk from y up, both ends included.</summary>
    public void PlaceTrunk(int x, int y, int z, int height)
    {
        for (int i = 0; i <= height; i++)
            _blocks[Chunk.Index(x, y + i, z)] = GeneratedCells.Wood;
    }

    /// <summary>Puts leaves into an empty cell.</summary>
    public bool TryPlaceLeaves(int x, int y, int z)
    {
        ref BlockData cell = ref _blocks[Chunk.Index(x, y, z)];
        if (!cell.IsAir)
            return false;
        cell = GeneratedCells.Leaves;
        return true;
    }

    /// <summary>Leaves at this height take the sky from what is below them, down to the column's old top.</summary>
    public void Shade(int x, int y, int z) => Shade(x, y, z, GetHeight(x, z));

    /// <summary>The same for a column whose top was looked up before.</summary>
    public void Shade(int x, int y, int z, int top)
    {
        if (top > y)
            return;
        for (int i = top; i < y; i++)
        {
            ref BlockData cell = ref _blocks[Chunk.Index(x, i, z)];
            cell = new BlockData(cell.Word & ~SkyLightMask);
        }
        SetHeight(x, z, y + 1);
    }

    /// <summary>Whether a tree has room: nothing but air, leaves and wood around it, two cells each way.</summary>
    public bool HasRoom(int x, int y, int z, int height)
    {
        for (int i = x - 2; i <= x + 2; i++)
            for (int j = y + 1; j <= y + height; j++)
                foreach (BlockData cell in _blocks.AsSpan(Chunk.Index(i, j, z - 2), 5))
                    if (!cell.IsAir && cell.Id != GeneratedCells.Leaves.Id && cell.Id != GeneratedCells.Wood.Id)
                        return false;
        return true;
    }
}
