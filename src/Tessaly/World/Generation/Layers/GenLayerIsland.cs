namespace Tessaly.World;

/// <summary>Land in one cell of ten, and always at the origin. The biomes above it stand everywhere and don't ask.</summary>
public sealed class GenLayerIsland(long baseValue) : GenLayer(baseValue, null)
{
    private int[] _cells = [];

    public override int[] GetInts(int x, int y, int width, int height)
    {
        int[] cells = Fit(ref _cells, width * height);
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                InitChunkSeed(x + column, y + row);
                cells[column + row * width] = NextInt(10) == 0 ? 1 : 0;
            }
        if (x <= 0 && x > -width && y <= 0 && y > -height)
            cells[-x - y * width] = 1;
        return cells;
    }
}
