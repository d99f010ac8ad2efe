/*
 * Checks integer boxes of cells: intersection, listing order, refusal of reversed corners, and
 * conversion to and from scene boxes. Both corners belong to a box, so Box(0, 0, 1, 1) holds four
 * cells. The map's X axis runs against that of the scene, which swaps low and high ends in
 * conversions.
 */
using Tessaly.Foundation;
using BoxInScene = Engine.Bounds;

namespace Tessaly.Tests.Foundation;

public sealed class BoundsTests
{
    private static readonly Bounds2i Window = Box(0, 0, 3, 2);

    /// <summary>
    /// X from 3 to 5 shares only column 3 with the window, since both ends count. Boxes without a
    /// common cell give the box from zero to zero.
    /// </summary>
    [Theory]
    [InlineData(3, -1, 5, 1, 3, 0, 3, 1)]
    [InlineData(3, 1, 5, 3, 3, 1, 3, 2)]
    [InlineData(1, 1, 2, 1, 1, 1, 2, 1)]
    [InlineData(4, 0, 4, 1, 0, 0, 0, 0)]
    public void Boxes_share_their_common_part(int x0, int z0, int x1, int z1, int rx0, int rz0, int rx1, int rz1) =>
        Assert.Equal(Box(rx0, rz0, rx1, rz1), Window.Intersect(Box(x0, z0, x1, z1)));

    [Fact]
    public void Positions_come_in_one_fixed_order()
    {
        var list = new List<Vector2i> { Vector2i.One };
        // The list is emptied before it is filled, so the vector already in it does not appear
        // twice. X is the outer loop and Z the inner one.
        Box(0, 0, 1, 1).GetVectorsIntoList(list);
        Assert.Equal([new(0, 0), new(0, 1), new(1, 0), new(1, 1)], list);
        Box(0, 0, 2, 0).Substract(Box(1, -5, 1, 5), list);
        Assert.Equal([new(0, 0), new(2, 0)], list);
        Assert.Equal(
            [new(0, 0, 0), new(0, 1, 0), new(1, 0, 0), new(1, 1, 0)],
            new Bounds3i(Vector3i.Zero, new Vector3i(1, 1, 0)));
    }

    [Fact]
    public void Corners_the_wrong_way_round_are_refused()
    {
        Assert.Equal(
            "Min point Vector2i(0, 0) greater then Max Vector2i(-1, 5) ",
            Assert.Throws<ArgumentException>(() => Box(0, 0, -1, 5)).Message);
        var bounds = new Bounds3i(Vector3i.Zero, Vector3i.One);
        // The setter checks the order as the constructor does: 5 lies beyond the maximum of 1.
        Assert.Throws<ArgumentException>(() => bounds.Min = new Vector3i(5, 0, 0));
    }

    [Fact]
    public void Cells_and_boxes_of_the_scene_cover_each_other()
    {
        // Cells 2 and 3 are centred on -2 and -3 in the scene and reach half a unit further on
        // each side.
        BoxInScene box = Bounds3i.MapToSceneBounds(new Bounds3i(new Vector3i(2, 0, 0), new Vector3i(3, 0, 0)));
        Assert.Equal((-3.5f, -1.5f), (box.Min.X, box.Max.X));
        Assert.Equal(new Vector3(-2.5f, 0f, 0f), box.Center);

        Assert.Equal(
            new Bounds3i(new Vector3i(2, 0, 0), new Vector3i(3, 0, 0)),
            Bounds3i.SceneToMapBounds(new BoxInScene(new Vector3(-2.5f, 0f, 0f), new Vector3(0.9f, 0.4f, 0.4f))));
        // The results fit a second argument of half sizes: 0.9 spans -3.4 to -1.6, cells 3 and 2,
        // while 1 reaches -1.5, which rounds up to -1 and brings in cell 1.
        Assert.Equal(
            new Bounds3i(new Vector3i(1, 0, 0), new Vector3i(3, 0, 0)),
            Bounds3i.SceneToMapBounds(new BoxInScene(new Vector3(-2.5f, 0f, 0f), new Vector3(1f, 0.4f, 0.4f))));
    }

    [Fact]
    public void Chunklets_lie_within_the_height_of_the_world()
    {
        var list = new List<Vector3i>();
        // The radius would take Y down to -2; it is cut off at 0.
        var low = new ChunkletsBounds3i(Vector3i.Zero, 2);
        Assert.Equal((new Vector3i(-2, 0, -2), new Vector3i(2, 2, 2)), (low.Min, low.Max));
        new ChunkletsBounds3i(new Vector3i(0, 10, 0), 1).GetVectorsIntoList(list);
        Assert.Empty(list);
    }

    private static Bounds2i Box(int x0, int z0, int x1, int z1) => new(new Vector2i(x0, z0), new Vector2i(x1, z1));
}
