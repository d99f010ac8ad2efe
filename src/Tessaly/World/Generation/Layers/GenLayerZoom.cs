/*
 * Turns each cell of the parent layer into a block of two by two, whose three new cells are drawn
 * from the old one and its neighbours. GetInts fetches the coarse window, fills the doubled grid
 * in _work and cuts the asked window out into _cells. Both arrays are kept between calls, so one
 * layer can't serve two threads at once.
 */
namespace Tessaly.World;

/// <summary>Doubles the resolution and frays the borders.</summary>
public sealed class GenLayerZoom(long baseValue, GenLayer parent) : GenLayer(baseValue, parent)
{
    private int[] _work = [];
    private int[] _cells = [];

    /// <summary>Puts so many zooms on a layer, each with the next base value.</summary>
    public static GenLayer Magnify(long baseValue, GenLayer layer, int count)
    {
        for (int i = 0; i < count; i++)
            layer = new GenLayerZoom(baseValue + i, layer);
        return layer;
    }

    public override int[] GetInts(int x, int y, int width, int height)
    {
        int left = x >> 1;
        int top = y >> 1;
        // One cell more for the neighbour and one for an odd start: with x = 3 and width = 5, four
        // parent cells give six fine ones, of which the last five are taken.
        int parentWidth = (width >> 1) + 2;
        int parentHeight = (height >> 1) + 2;
        int[] coarse = Parent!.GetInts(left, top, parentWidth, parentHeight);

        int workWidth = (parentWidth - 1) * 2;
        int[] work = Fit(ref _work, workWidth * (parentHeight - 1) * 2);
        for (int row = 0; row < parentHeight - 1; row++)
            for (int column = 0; column < parentWidth - 1; column++)
            {
                int place = column + row * parentWidth;
                int a = coarse[place];
                int b = coarse[place + 1];
                int c = coarse[place + parentWidth];
                int d = coarse[place + parentWidth + 1];
                Span<int> upper = work.AsSpan(2 * column + 2 * row * workWidth, 2);
                Span<int> lower = work.AsSpan(2 * column + (2 * row + 1) * workWidth, 2);
                upper[0] = a;
                if (a == b && a == c && a == d)
                {
                    // Every draw would give the same, and the next cell starts its draws anew.
                    upper[1] = lower[0] = lower[1] = a;
                    continue;
                }
                // Seeded with the block's place in the fine grid, so its draws don't depend on the
                // window asked for. They share one sequence, so their order counts too.
                InitChunkSeed((left + column) * 2, (top + row) * 2);
                lower[0] = SelectRandom(a, c);
                upper[1] = SelectRandom(a, b);
                lower[1] = SelectModeOrRandom(a, b, c, d);
            }

        int[] cells = Fit(ref _cells, width * height);
        for (int row = 0; row < height; row++)
            work.AsSpan((x & 1) + (row + (y & 1)) * workWidth, width).CopyTo(cells.AsSpan(row * width));
        return cells;
    }
}
