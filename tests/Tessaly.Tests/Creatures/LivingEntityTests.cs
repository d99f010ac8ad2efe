/*
 * Checks how bodies move in a ticking world: how they push each other, slow down and climb. Each
 * case places a Body, gives it a motion or a strafing wish, lets the world of its own TestPlayer
 * tick, and reads Motion or NextPosition. xUnit builds a new instance for each case, so every one
 * begins with a new TestPlayer and disposes it at the end.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class LivingEntityTests : IDisposable
{
    private const float Ground = TestWorld.GroundHeight - 0.5f;
    private readonly TestPlayer _test = new();

    public void Dispose() => _test.Dispose();

    [Fact]
    public void Bodies_that_overlap_push_each_other_apart()
    {
        Body left = Body.Place(8f, Ground, 8f);
        // Only 0.3 apart on X and level on Z, so the push must be equal and opposite on X and
        // leave Z at zero.
        Body right = Body.Place(8.3f, Ground, 8f);
        left.ApplyEntityCollision(right);
        Assert.Equal(-0.05f, left.Motion.X, 4);
        Assert.Equal(0.05f, right.Motion.X, 4);
        Assert.Equal(0f, left.Motion.Z);
    }

    [Theory]
    [InlineData(0f, 0.546f)]
    [InlineData(10f, 0.91f)]
    public void A_body_without_a_wish_slows_down(float height, float kept)
    {
        Body body = Body.Place(8f, Ground + height, 8f);
        // The low body gets three ticks to settle on the ground, while the one that starts 10
        // higher is still falling. On the ground 0.546 of the speed is left, which is 0.91 × 0.6,
        // and in the air 0.91. Motion.Y is kept, so that only the sideways speed is set.
        _test.Tick(3);
        body.Motion = new Vector3(0.1f, body.Motion.Y, 0f);
        _test.Tick();
        Assert.Equal(0.1f * kept, body.Motion.X, 3);
    }

    [Fact]
    public void A_body_climbs_a_ladder_and_falls_slowly_from_it()
    {
        for (int y = 64; y < 70; y++)
        {
            _test.World.Place(BlockSet.STONE_ID, 8, y, 10);
            _test.World.Map.SetBlock(new BlockData(BlockSet.LADDER_ID, 2, 1, 1), new Vector3i(8, y, 9));
        }
        // Bodies and map cells count X with opposite signs, so -8 here is the ladder's cell 8.
        Body body = Body.Place(-8f, Ground, 9f);
        body.SetStrafingAndForward(1f, 0f);
        _test.Tick(15);
        Assert.InRange(body.NextPosition.Y, Ground + 1f, Ground + 3.5f);
        body.SetStrafingAndForward(0f, 0f);
        float height = body.NextPosition.Y;
        _test.Tick(4);
        // Four ticks may cost at most 0.8 of height, or 0.2 a tick on average.
        Assert.InRange(body.NextPosition.Y, height - 0.8f, height + 0.3f);
    }

    /// <summary>
    /// The values are 4 plus 0 to 3, so the trapdoor is open to each of the four sides.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void An_open_trapdoor_over_a_ladder_lets_the_climber_out(byte openedToSide)
    {
        for (int y = 64; y < 68; y++)
            for (int z = 10; z < 14; z++)
                _test.World.Place(BlockSet.STONE_ID, 8, y, z);
        for (int y = 64; y < 67; y++)
            _test.World.Map.SetBlock(new BlockData(BlockSet.LADDER_ID, 2, 1, 1), new Vector3i(8, y, 9));
        _test.World.Map.SetBlock(new BlockData(BlockSet.WoodenTrapDoorId, openedToSide, 1, 1), new Vector3i(8, 67, 9));
        Body body = Body.Place(-8.1f, Ground, 9f);
        body.SetStrafingAndForward(1f, 0f);
        _test.Tick(40);
        // The stone fills the layers 64 to 67, so its top is at Ground + 4. Standing there means
        // that the body has passed the trapdoor in layer 67, above the last ladder.
        Assert.Equal(Ground + 4f, body.NextPosition.Y, 3);
    }
}
