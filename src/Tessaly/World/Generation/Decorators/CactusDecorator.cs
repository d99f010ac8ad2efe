using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>Up to three cells of cactus.</summary>
public sealed class CactusDecorator : IDecorator
{
    private static readonly BlockData Cactus = GeneratedCells.Plant(BlockSet.CACTUS_ID);

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        if (y < 2)
            return;
        // Drawn before the ground is looked at: the draw counts either way.
        int height = chunk.Random.Next(4);
        if (!chunk.IsTopBlock(x, y - 1, z, chunk.GetBiome(x, z)))
            return;
        for (int i = 0; i < height; i++)
            chunk.Blocks[Chunk.Index(x, y + i, z)] = Cactus;
    }
}
