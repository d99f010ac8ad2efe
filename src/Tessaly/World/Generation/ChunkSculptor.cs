using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// Makes the land of one world, chunk by chunk, from nothing but its seed and the chunk's position. One thread at a time
/// uses it; several of them make the same world.
/// </summary>
internal sealed class ChunkSculptor(int seed)
{
    private static readonly StandardTerrainMediumCaves Terrain = new();

    private readonly GenLayer _biomes = GenLayer.InitAllBiomeGenerators(seed);
    private readonly ChunkCanvas _canvas = new();

    /// <summary>Fills cells, heights and biomes of a content as it comes from the pool.</summary>
    public void Fill(Vector2i position, ChunkContent content)
    {
        int[] biomes = _biomes.GetInts(position.X * Chunk.SizeX, position.Z * Chunk.SizeZ, Chunk.SizeX, Chunk.SizeZ);
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
                content.Biomes[x << Chunk.SizeZBits | z] = (byte)biomes[x + Chunk.SizeX * z];
        Terrain.GenerateTerrain(position, seed, content);

        // One biome decorates the whole chunk: that of the column with the chunk's own numbers.
        BiomeGenBase biome = content.GetBiome(position.X & Chunk.SizeX - 1, position.Z & Chunk.SizeZ - 1);
        _canvas.Start(content, position, Chunk.GenerateChunkSeed(seed, position));
        biome.Decorate(_canvas);
    }
}
