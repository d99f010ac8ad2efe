using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>Fills the ground of a chunk with ores, then lets its biome grow. The order of the draws is part of the world.</summary>
public sealed class BiomeDecorator(byte biome, DecoratorsPerChunk[] decorations)
{
    private static readonly (WorldGenMinable Vein, int Attempts, int HeightLimit)[] Veins =
    [
        (new(BlockSet.DIRT_ID, 32), 20, 128),
        (new(BlockSet.GRAVEL_ID, 32), 10, 128),
        (new(BlockSet.SAND_ID, 24), 10, 128),
        (new(BlockSet.COAL_ORE_ID, 16), 20, 128),
        (new(BlockSet.IRON_ORE_ID, 8), 20, 64),
        (new(BlockSet.GOLD_ORE_ID, 8), 2, 32),
        (new(BlockSet.DIAMOND_ORE_ID, 7), 1, 16),
    ];

    public void Decorate(ChunkCanvas chunk)
    {
        SeededRandom random = chunk.Random;
        foreach ((WorldGenMinable vein, int attempts, int heightLimit) in Veins)
            for (int i = 0; i < attempts; i++)
            {
                int x = random.Next(Chunk.SizeX);
                int z = random.Next(Chunk.SizeZ);
                int y = random.Next(0, Math.Min(heightLimit, chunk.GetHeight(x, z)));
                vein.Decorate(chunk, chunk.ChunkX + x, y, chunk.ChunkZ + z);
            }

        foreach (DecoratorsPerChunk decoration in decorations)
            for (int i = random.Next(decoration.Attempts.Minimum, decoration.Attempts.Limit); i > 0; i--)
            {
                int x = random.Next(Chunk.SizeX);
                int z = random.Next(Chunk.SizeZ);
                // A chunk grows what its own biome has, and only where that reaches.
                if (chunk.GetBiome(x, z) == biome)
                    decoration.Decorator.Decorate(chunk, x, chunk.GetHeight(x, z), z);
            }
    }
}
