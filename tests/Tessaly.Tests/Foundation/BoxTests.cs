/*
 * Checks axis-aligned boxes as used for collision: clipping a motion, stepping up, overlap and
 * segment hits, and the pool that recycles them. In the offset methods the box called upon is the
 * obstacle, the argument is the mover, and the result is the part of the motion that remains.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Foundation;

public sealed class BoxTests
{
    private static readonly AABB Unit = AABB.NewBoundingBox(0, 0, 0, 1, 1, 1);

    [Fact]
    public void An_obstacle_clips_a_motion_towards_it()
    {
        AABB obstacle = AABB.NewBoundingBox(2, 0, 0, 3, 1, 1);
        // The gap between the mover's face at 1 and the obstacle's at 2 leaves 1 of 5. Motion away
        // from the obstacle, or passing above it, is untouched.
        Assert.Equal(1f, obstacle.CalculateXOffset(Unit, 5f));
        Assert.Equal(-5f, obstacle.CalculateXOffset(Unit, -5f));
        Assert.Equal(5f, obstacle.CalculateXOffset(AABB.NewBoundingBox(0, 2, 0, 1, 3, 1), 5f));
    }

    [Fact]
    public void A_step_ends_at_the_top_of_any_obstacle_offered_and_a_jump_does_not()
    {
        AABB mover = AABB.NewBoundingBox(2, 0.5f, 0, 3, 1.5f, 1);
        // The step rises from 0.5 to the obstacle's top at 1 although the boxes do not overlap in
        // X, so the caller must offer only obstacles that matter. CalculateYOffset does check that
        // overlap and leaves 2.
        Assert.Equal(0.5f, Unit.CalculateStepOffset(mover, 2f));
        Assert.Equal(2f, Unit.CalculateYOffset(mover, 2f));
        Assert.Equal(-3f, Unit.CalculateStepOffset(mover, -3f));
    }

    [Fact]
    public void Touching_boxes_do_not_intersect()
    {
        AABB beside = AABB.NewBoundingBox(1, 0, 0, 2, 1, 1);
        Assert.False(Unit.IntersectWith(beside));
        Assert.True(Unit.IntersectWith(beside.Offset(-0.001f, 0, 0)));
    }

    [Fact]
    public void A_segment_meets_the_nearest_face()
    {
        Assert.Equal((4, new Vector3(0f, 0.5f, 0.5f)), Hit(new(-1f, 0.5f, 0.5f), new(2f, 0.5f, 0.5f)));
        Assert.Equal((1, new Vector3(0.5f, 1f, 0.5f)), Hit(new(0.5f, 2f, 0.5f), new(0.5f, -1f, 0.5f)));
        // This segment meets the box exactly on an edge, where side 0 is reported rather than side
        // 4.
        Assert.Equal((0, new Vector3(0f, 0f, 0.5f)), Hit(new(-1f, -1f, 0.5f), new(1f, 1f, 0.5f)));
        Assert.Null(Unit.CalculateIntercept(new(-1f, 0.5f, 0.5f), new(-0.5f, 0.5f, 0.5f)));
    }

    /// <summary>
    /// A trim removes at most 2000 boxes and keeps as many as the busiest frame since the last trim
    /// took: 2600 falls to 600, 1500 only to 10.
    /// </summary>
    [Theory]
    [InlineData(2600, 600)]
    [InlineData(1500, 10)]
    public void The_pool_serves_each_frame_anew_and_is_trimmed_now_and_then(int busiest, int left)
    {
        var pool = new AABBPool(300, 2000);
        AABB first = Take(pool, busiest);
        for (int i = 0; i < 301; i++)
            pool.CleanPool();
        // The busiest frame counts for this trim; the next one sees ten boxes a frame.
        Assert.Equal(busiest, pool.Count);
        for (int i = 0; i < 301; i++)
        {
            // CleanPool hands the same instances out again, so a box must not be kept beyond its
            // frame.
            Assert.Same(first, Take(pool, 10));
            pool.CleanPool();
        }
        Assert.Equal(left, pool.Count);
    }

    private static AABB Take(AABBPool pool, int count)
    {
        AABB first = pool.GetAABB(0, 0, 0, 1, 1, 1);
        for (int i = 1; i < count; i++)
            pool.GetAABB(0, 0, 0, 1, 1, 1);
        return first;
    }

    private static (int Side, Vector3 Point) Hit(Vector3 from, Vector3 to)
    {
        MovingObjectPosition hit = Unit.CalculateIntercept(from, to)!;
        return (hit.SideHit, hit.HitVec);
    }
}
