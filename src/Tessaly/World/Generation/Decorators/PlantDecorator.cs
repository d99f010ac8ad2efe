namespace Tessaly.World;

/// <summary>One plant on the ground of its biome, in place of whatever stood there.</summary>
public abstract class PlantDecorator(byte block) : IDecorator
{
    private readonly BlockData _cell = GeneratedCells.Plant(block);

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        if (y >= 2 && chunk.IsTopBlock(x, y - 1, z, chunk.GetBiome(x, z)))
            chunk.Blocks[Chunk.Index(x, y, z)] = _cell;
    }
}
