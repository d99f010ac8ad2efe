namespace Tessaly.World;

/// <summary>
/// One step from a few coarse cells to the biome of each column. A cell depends on its place and the seed alone, never on
/// the window that is asked for. A chain of layers serves one thread at a time.
/// </summary>
public abstract class GenLayer(long baseValue, GenLayer? parent)
{
    /// <summary>How many times the land is magnified after the first two.</summary>
    public const int BiomeSize = 6;

    private long _worldGenSeed;
    private long _chunkSeed;

    public long BaseSeed { get; } = Mix(Mix(Mix(baseValue, baseValue), baseValue), baseValue);

    protected GenLayer? Parent { get; } = parent;

    /// <summary>Builds the chain of a world and returns its top, which holds one cell for each column of blocks.</summary>
    public static GenLayer InitAllBiomeGenerators(long seed)
    {
        GenLayer layer = new GenLayerBiome(200, new GenLayerIsland(1));
        layer = GenLayerZoom.Magnify(1000, layer, 2);
        for (int i = 0; i < BiomeSize; i++)
        {
            layer = new GenLayerZoom(1000 + i, layer);
            if (i == 0)
                layer = new GenLayerAddIsland(3, layer);
        }
        layer.InitWorldGenSeed(seed);
        return layer;
    }

    /// <summary>The cells of a window, row after row. The array is reused by the next call.</summary>
    public abstract int[] GetInts(int x, int y, int width, int height);

    public void InitWorldGenSeed(long seed)
    {
        Parent?.InitWorldGenSeed(seed);
        _worldGenSeed = Mix(Mix(Mix(seed, BaseSeed), BaseSeed), BaseSeed);
    }

    /// <summary>Starts the draws of one cell.</summary>
    protected void InitChunkSeed(long x, long y) =>
        _chunkSeed = Mix(Mix(Mix(Mix(_worldGenSeed, x), y), x), y);

    /// <summary>A whole number from 0 up to, but not including, the limit.</summary>
    protected int NextInt(int limit)
    {
        int value = (int)((_chunkSeed >> 24) % limit);
        _chunkSeed = Mix(_chunkSeed, _worldGenSeed);
        return value < 0 ? value + limit : value;
    }

    protected int SelectRandom(int a, int b) => NextInt(2) == 0 ? a : b;

    /// <summary>The value that most of the four share. Where two pairs or four values stand against each other, a draw decides.</summary>
    protected internal int SelectModeOrRandom(int a, int b, int c, int d)
    {
        if (b == c && c == d)
            return b;
        if (a == b && (a == c || a == d || c != d))
            return a;
        if (a == c && (a == d || b != d))
            return a;
        if (a == d && b != c)
            return a;
        if (b == c && a != d)
            return b;
        if (b == d && a != c)
            return b;
        if (c == d && a != b)
            return c;
        return NextInt(4) switch
        {
            0 => a,
            1 => b,
            2 => c,
            _ => d,
        };
    }

    protected static int[] Fit(ref int[] cells, int count)
    {
        if (cells.Length < count)
            cells = new int[count];
        return cells;
    }

    private static long Mix(long value, long salt) =>
        value * (value * 6364136223846793005L + 1442695040888963407L) + salt;
}
