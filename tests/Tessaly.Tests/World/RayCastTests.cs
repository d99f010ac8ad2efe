/*
 * Shoots rays at blocks and checks which cell, face and point they hit. Cast gives the full hit,
 * while Raycast, Intersection and GetBlockSide each give a part of it, and the tests check that
 * these parts agree. Rays and points are in scene coordinates, where x has the opposite sign of
 * the map's, while cells are in map coordinates.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class RayCastTests : IDisposable
{
    /// <summary>
    /// High above the ground, so that only the blocks a test places can be hit.
    /// </summary>
    private const int Y = 80;
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_ray_finds_the_block_its_face_and_the_cell_before_it()
    {
        _world.Place(BlockSet.STONE_ID, -1, Y, 0);
        var ray = new Ray(new Vector3(-2f, Y, 0f), Vector3.UnitX);
        Assert.Equal(
            new BlockHit(new Vector3i(-1, Y, 0), CardinalDirections.West, new Vector3(0.5f, Y, 0f)),
            RayBoxCollision.Cast(_world.Map, ray, 6f));
        Assert.Equal(new Vector3i(0, Y, 0), RayBoxCollision.Raycast(_world.Map, inside: false, ray));

        // The face is exactly 2.5 away, and the reach is exclusive: a hit at just that distance
        // does not count.
        Assert.Null(RayBoxCollision.Cast(_world.Map, ray, 2.5f));
        Assert.NotNull(RayBoxCollision.Cast(_world.Map, ray, 2.51f));
        // Turned round, the ray meets nothing, which is reported as None and not as an error.
        Assert.Equal(CardinalDirections.None, RayBoxCollision.GetBlockSide(_world.Map, ray with { Direction = -Vector3.UnitX }));
    }

    [Fact]
    public void One_cast_gives_both_cells_and_a_point_whose_face_can_be_found_again()
    {
        var cell = new Vector3i(3, Y, 0);
        _world.Map.SetBlock(TestWorld.Cell(BlockSet.FenceId), cell);
        // Comes down at a slant from the side of map x = 2, so it meets an upright face of the
        // fence.
        var ray = new Ray(new Vector3(-1f, Y + 1f, 0f), Vector3.Normalize(new Vector3(-2f, -1f, 0f)));
        RayBoxCollision.Raycast(_world.Map, ray, out Vector3i? inside, out Vector3i? outside, out Vector3? point);
        Assert.Equal((cell, new Vector3i(2, Y, 0)), (inside, outside));
        // The point is in the scene, but this overload expects map coordinates, hence the flipped
        // x.
        Assert.Equal(CardinalDirections.East, RayBoxCollision.GetBlockSide(point!.Value.InvertXCoord(), cell, _world.Map));

        Assert.Equal(point, RayBoxCollision.Intersection(_world.Map, ray, 6f, lockY: false));
        // With lockY the same hit on an upright face yields no point.
        Assert.Null(RayBoxCollision.Intersection(_world.Map, ray, 6f, lockY: true));
    }

    [Fact]
    public void Rays_pass_through_fluids()
    {
        _world.Place(BlockSet.STILL_WATER_ID, 0, Y, 1);
        _world.Place(BlockSet.STONE_ID, 0, Y, 2);
        var ray = new Ray(new Vector3(0f, Y, 0f), Vector3.UnitZ);
        // With inside: true the answer is the block that was hit, not the free cell before it; the
        // water at z = 1 counts as neither.
        Assert.Equal(new Vector3i(0, Y, 2), RayBoxCollision.Raycast(_world.Map, inside: true, ray));
    }

    /// <summary>Blocks that are smaller than their cell, from each side and also far from the middle of the world.</summary>
    [Theory]
    [InlineData(BlockSet.FenceId, 0)]
    [InlineData(BlockSet.BED_ID, 2)]
    [InlineData(BlockSet.IronTrapDoorId, 0)]
    [InlineData(BlockSet.SLAB_ID, 0)]
    [InlineData(BlockSet.STONE_ID, 0)]
    public void Every_face_of_every_shape_is_recognised(byte id, byte data)
    {
        var cell = new Vector3i(3, Y, -5);
        _world.Map.SetBlock(TestWorld.Cell(id, data), cell);
        // Size and offset come from the block itself, since a bed or a slab neither fills its cell
        // nor sits in its middle.
        Vector3 size = BlockSet.Instance[id]!.GetSize(TestWorld.Cell(id, data), _world.Map, cell);
        Vector3 center = Vector3i.Map2ScenePosition(cell)
            + BlockSet.Instance[id]!.GetCenterOffset(TestWorld.Cell(id, data), _world.Map, cell);
        // The order of Directions must match the values of CardinalDirections, because i serves as
        // both.
        for (int i = 0; i < 6; i++)
        {
            Vector3 outwards = Vector3i.Map2ScenePosition(Vector3i.Directions[i]);
            // Starts three away from the middle and a fifth of the size off the axis. The last
            // factor is 0 along the ray and 1 across it, so for the top face only x and z move. A
            // fifth stays within the face, whose edge is half the size away.
            Vector3 origin = center + outwards * 3f + size * 0.2f * (Vector3.One - Vector3.Abs(outwards));
            BlockHit? hit = RayBoxCollision.Cast(_world.Map, new Ray(origin, -outwards), 6f);
            Assert.Equal((cell, (CardinalDirections)i), (hit!.Value.Cell, hit.Value.Side));
        }
    }
}
