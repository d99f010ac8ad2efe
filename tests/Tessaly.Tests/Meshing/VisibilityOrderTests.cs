/*
 * Checks the order in which chunklets are visited around the player: those in view first, those
 * behind last, and none lost or repeated. GetVisibleChunklets gives the whole order, while
 * GetDominantAxis and GetPlane are tested as its parts. AssertWhole compares an order with the
 * full contents of its box.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.Tests.Meshing;

public sealed class VisibilityOrderTests
{
    private static readonly Vector3i Origin = new(10, 4, 10);

    [Fact]
    public void What_the_player_looks_at_comes_first_and_what_is_behind_comes_last()
    {
        Matrix4x4 view = Matrix4x4.CreateLookToLeftHanded(
            Vector3i.Map2ScenePosition(Origin * 16 + new Vector3i(8, 8, 8)), Vector3.UnitZ, Vector3.UnitY);
        // Half the angle is 1 radian, whose tangent is about 1.56. The chunklet beside starts 24
        // to the side and ends 8 ahead, a ratio of 3, so it is out of view.
        Frustum frustum = Frustum.Of(view * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(2f, 1f, 0.05f, 1000f));
        var box = new ChunkletsBounds3i(Origin, 2);
        List<Vector3i> order = VisibilityOrder.GetVisibleChunklets(Origin, Quaternion.Identity, frustum, box);

        int ahead = order.IndexOf(Origin + new Vector3i(0, 0, 2));
        int beside = order.IndexOf(Origin + new Vector3i(2, 0, 0));
        int behind = order.IndexOf(Origin + new Vector3i(0, 0, -1));
        Assert.True(order.IndexOf(Origin) < ahead && ahead < beside && beside < behind);
        Assert.All(order[behind..], chunklet => Assert.True(chunklet.Z < Origin.Z));

        AssertWhole(box, order);
    }

    [Fact]
    public void Nothing_is_left_out_however_steep_the_look()
    {
        // The origin stays inside the box at each of the eight heights.
        for (int height = 0; height < 8; height++)
            for (int pitch = -90; pitch <= 90; pitch += 15)
                for (int yaw = 0; yaw < 360; yaw += 20)
                {
                    Vector3i origin = Origin with { Y = height };
                    var box = new ChunkletsBounds3i(new Vector3i(8, 0, 8), new Vector3i(12, 7, 12));
                    AssertWhole(box, VisibilityOrder.GetVisibleChunklets(origin, Rotations.FromEuler(pitch, yaw, 0f), frustum: null, box));
                }
    }

    [Fact]
    public void A_look_between_two_axes_takes_x()
    {
        Assert.Equal(0, VisibilityOrder.GetDominantAxis(Vector3.Normalize(new Vector3(1f, 0f, -1f))));
        // Here y and z tie, and z is taken.
        Assert.Equal(2, VisibilityOrder.GetDominantAxis(Vector3.Normalize(new Vector3(0.5f, 1f, 1f))));
    }

    [Fact]
    public void Rings_grow_around_the_middle_of_a_layer()
    {
        List<Vector3i> layer = [];
        VisibilityOrder.GetPlane(Origin, 1, axis: 2, new ChunkletsBounds3i(Origin, 1), layer);
        // The middle comes first, then the two rows along x in pairs, and last the two cells left
        // at the sides.
        Assert.Equal(
            [(0, 0), (-1, -1), (-1, 1), (0, -1), (0, 1), (1, -1), (1, 1), (-1, 0), (1, 0)],
            layer.ConvertAll(chunklet => (chunklet.X - Origin.X, chunklet.Y - Origin.Y)));
    }

    /// <summary>Every chunklet of the box comes once.</summary>
    private static void AssertWhole(ChunkletsBounds3i box, List<Vector3i> order)
    {
        List<Vector3i> all = [];
        box.GetVectorsIntoList(all);
        Assert.Equal(all.ToHashSet(), order.ToHashSet());
        // The sets ignore repeats, so equal counts are needed to rule them out.
        Assert.Equal(all.Count, order.Count);
    }
}
