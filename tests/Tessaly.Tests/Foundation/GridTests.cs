/*
 * Checks that a Grid can slide its window over the plane, in which order an in-place shift visits
 * its cells, and which sizes and positions are refused. Filled gives each cell its own position as
 * text, so a value that lands in the wrong cell shows at once.
 */
using Tessaly.Foundation;

namespace Tessaly.Tests.Foundation;

public sealed class GridTests
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(-1, -1)]
    [InlineData(-2, 1)]
    [InlineData(5, 0)]
    public void A_sliding_window_keeps_what_stays_inside(int x, int z)
    {
        Grid<string> grid = Filled(3);
        Bounds2i before = grid.Bounds;
        // A copy taken before Resize, compared at the end to show that the old grid keeps its
        // values.
        string?[] values = [.. grid];
        var after = new Bounds2i(new Vector2i(x, z), 3, 3);
        Grid<string> slid = grid.Resize(after);

        Assert.Equal(after, slid.Bounds);
        var positions = new List<Vector2i>();
        after.GetVectorsIntoList(positions);
        // For the shift (-2, 1) the window covers x -2 to 0 and z 1 to 3, so only (0, 1) and (0,
        // 2) keep their text; the shift by 5 keeps nothing.
        foreach (Vector2i position in positions)
            Assert.Equal(before.Contains(position) ? position.ToString() : null, slid.Get(position));
        Assert.Equal(values, grid);
    }

    [Fact]
    public void The_order_for_a_shift_in_place_runs_against_each_negative_axis()
    {
        var order = new List<Vector2i> { Vector2i.One };
        Filled(2).SafeGetVector2IList(new Vector2i(-1, 1), order);
        // The entry put in beforehand is gone. X runs down and z runs up, so a cell that takes its
        // value from its position plus the shift reads it before that source is overwritten.
        Assert.Equal([new(1, 0), new(1, 1), new(0, 0), new(0, 1)], order);
    }

    [Fact]
    public void Another_size_is_refused_and_so_is_a_place_outside()
    {
        Grid<string> grid = Filled(3);
        Assert.Throws<NotSupportedException>(() => grid.Resize(new Bounds2i(Vector2i.Zero, new Vector2i(3, 2))));
        Assert.Throws<IndexOutOfRangeException>(() => grid.Get(3, 0));
    }

    private static Grid<string> Filled(int size)
    {
        var grid = new Grid<string>(Vector2i.Zero, new Vector2i(size - 1, size - 1));
        var positions = new List<Vector2i>();
        grid.Bounds.GetVectorsIntoList(positions);
        foreach (Vector2i position in positions)
            grid.Set(position.ToString(), position);
        return grid;
    }
}
