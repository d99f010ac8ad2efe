using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.World;

/// <summary>The arrays of one chunk. The generator or the loader fills them, then a chunk adopts them.</summary>
public sealed class ChunkContent : IPoolable
{
    // Filled on worker threads and emptied on others, so the pool's own lock guards it.
    private static readonly PoolOfGame<ObjectPool<ChunkContent>> Pool = new(static () =>
    {
        uint lookRadius = (uint)OptionsStorage.ChunkletLookRadius;
        return new ObjectPool<ChunkContent>(lookRadius + 4, 2 * lookRadius + 8);
    });

    public ChunkContent() => ResetColumns();

    public static ObjectPool<ChunkContent> Cache => Pool.Current;

    /// <summary>The cells; local (x, y, z) lies at x &lt;&lt; 11 | y &lt;&lt; 4 | z.</summary>
    public BlockData[] Blocks { get; } = new BlockData[Chunk.BlocksCount];

    /// <summary>For each column, at x &lt;&lt; 4 | z, one above its highest opaque cell; 0 where there is none.</summary>
    public byte[] HeightMap { get; } = new byte[Chunk.ColumnsCount];

    /// <summary>For each column, at x &lt;&lt; 4 | z, the id of its biome.</summary>
    public byte[] Biomes { get; } = new byte[Chunk.ColumnsCount];

    /// <summary>Takes arrays from the pool: air without light, height 0 and plains everywhere.</summary>
    public static ChunkContent Create()
    {
        ObjectPool<ChunkContent> cache = Cache;
        lock (cache)
            return cache.Get();
    }

    public static void Dispose(ChunkContent content)
    {
        ObjectPool<ChunkContent> cache = Cache;
        lock (cache)
            cache.Put(content);
    }

    public BiomeGenBase GetBiome(int x, int z) => BiomeGenBase.FromId(Biomes[x << Chunk.SizeZBits | z]);

    void IPoolable.OnGetFromPool() => Array.Clear(Blocks);

    void IPoolable.OnPutToPool() => ResetColumns();

    private void ResetColumns()
    {
        Array.Clear(HeightMap);
        Array.Fill(Biomes, BiomeGenBase.PlainsId);
    }
}
