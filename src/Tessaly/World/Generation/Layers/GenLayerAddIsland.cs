/*
 * Reads the parent's window with one extra cell on each side, then decides each cell from its
 * middle and four diagonal neighbours. Raise may turn sea into land, and Flood land into sea.
 * Draws restart from each cell's world place, so the window asked for doesn't change the result.
 */
namespace Tessaly.World;

/// <summary>Lets land and sea eat into each other at the shores. Where all is land it changes nothing.</summary>
public sealed class GenLayerAddIsland(long baseValue, GenLayer parent) : GenLayer(baseValue, parent)
{
    private const int Sea = 0;
    private const int Forest = BiomeGenBase.ForestId;

    private int[] _cells = [];

    public override int[] GetInts(int x, int y, int width, int height)
    {
        int parentWidth = width + 2;
        int[] below = Parent!.GetInts(x - 1, y - 1, parentWidth, height + 2);
        int[] cells = Fit(ref _cells, width * height);
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                int place = column + row * parentWidth;
                ReadOnlySpan<int> corners =
                    [below[place], below[place + 2], below[place + 2 * parentWidth], below[place + 2 * parentWidth + 2]];
                int middle = below[place + parentWidth + 1];
                InitChunkSeed(x + column, y + row);
                cells[column + row * width] = middle == Sea ? Raise(corners) : Flood(middle, corners);
            }
        return cells;
    }

    private int Raise(ReadOnlySpan<int> corners)
    {
        int lands = 0;
        int land = 1;
        // The first land corner is always taken, the second replaces it one time in two, the third
        // one in three, so all land corners have equal chances.
        foreach (int corner in corners)
            if (corner != Sea && NextInt(++lands) == 0)
                land = corner;
        if (lands == 0)
            return Sea;
        // Land wins one time in three, but forest always does.
        return NextInt(3) == 0 || land == Forest ? land : Sea;
    }

    private int Flood(int middle, ReadOnlySpan<int> corners)
    {
        // Only a sea corner puts the cell at risk, one time in five, and forest withstands even
        // that.
        if (!corners.Contains(Sea) || NextInt(5) != 0)
            return middle;
        return middle == Forest ? middle : Sea;
    }
}
