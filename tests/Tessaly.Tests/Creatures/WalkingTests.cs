/*
 * Checks how creatures move: along paths, through water, up steps, past fences and doors, and
 * towards food. Each test shapes a fresh Pasture with Fill and Clear, whose heights count from the
 * ground (0 is the first layer above it, -1 the top layer of the ground itself), then places
 * creatures and lets the land tick. Those from PutMindless are steered by the test, while those
 * from Put act by themselves, often lured by what Hold puts into the player's hand. Whole numbers
 * are the middles of cells, so a wall at z 0 reaches from -0.5 to 0.5.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class WalkingTests : IDisposable
{
    private readonly Pasture _land = new();

    public void Dispose() => _land.Dispose();

    [Fact]
    public void A_path_is_the_one_cell_of_its_goal_and_the_creature_walks_there_face_first()
    {
        Pig pig = _land.PutMindless<Pig>(4f, 3f);
        Assert.True(pig.PathNavigate.TryMoveToXYZ(new Vector3(10f, 64f, -3f), 0.25f));
        PathEntity path = pig.PathNavigate.CurrentPath;
        // A path point keeps the sign of world x, unlike a block position, whose X is negated.
        Assert.Equal((1, new PathPoint(10, 64, -3)), (path.PathLength, path.GetPathPointFromIndex(0)));
        var waypoint = new Vector3(10f, 64f, -3f);
        Assert.True(path.GetVectorFromIndex(0).EqualToByPrecision(waypoint, 0.001f));

        _land.Tick(60);
        Assert.True(pig.Model.IsPlaying(Mob.WalkAnimation));
        // A dot product of 0.98 allows about 11 degrees between the way the pig faces and the way
        // to its goal.
        Assert.True(Vector3.Dot(pig.Model.SceneObject.Forward, Vector3.Normalize(waypoint - pig.Position)) > 0.98f);
        _land.TickUntil(() => pig.PathNavigate.NoPath);
        Assert.InRange(Vector3.Distance(pig.Position, waypoint), 0f, 1.2f);
        Assert.False(pig.Model.IsPlaying(Mob.WalkAnimation));
    }

    [Theory]
    [InlineData("Chicken")]
    [InlineData("Horse")]
    public void Strolls_lead_to_all_sides_alike(string kind)
    {
        Mob mob = _land.Put(kind, -8f, 8f);
        _land.Tick(3);
        const int Strolls = 5000;
        Vector3 sum = Vector3.Zero;
        for (int i = 0; i < Strolls; i++)
        {
            // No tick runs in this loop, so the creature never walks; it is only set back. The
            // start varies within the cell, so that a lean to one side from rounding isn't judged
            // from one spot alone.
            mob.SetPosition(mob.Chunk!, new Vector3(-8f + Chance.Value, Pasture.Ground, 8f + Chance.Value));
            mob.PathNavigate.TryMoveToXYZ(RandomPositionGenerator.FindRandomTarget(mob, 10, 7)!.Value, 0.2f);
            sum += mob.PathNavigate.CurrentPath.GetVectorFromIndex(0) - mob.Position;
        }
        // The offsets of even strolls cancel out. The bound allows a mean drift of 0.4 cells for
        // each stroll, 2000 over all 5000.
        Assert.InRange(MathF.Abs(sum.X) + MathF.Abs(sum.Z), 0f, 0.4f * Strolls);
    }

    [Theory]
    [InlineData(BlockSet.SLAB_ID, 1, 0.5f)]
    [InlineData(BlockSet.STONE_ID, 1, 1f)]
    [InlineData(BlockSet.STONE_ID, 2, 0f)]
    public void A_ledge_of_one_block_is_climbed_and_a_higher_wall_ends_the_walk(byte block, int height, float climbed)
    {
        _land.Fill(block, (2, 8), (0, height - 1), (4, 12));
        Pig pig = _land.PutMindless<Pig>(5f, 3f);
        pig.PathNavigate.TryMoveToXYZ(new Vector3(4f, 64f, 11f), 0.25f);
        _land.Tick(100);
        // Before the wall of two blocks the pig still has its path after 100 ticks and must have
        // lost it after the next one. On the ledges the path is still there at that moment.
        Assert.False(pig.PathNavigate.NoPath);
        _land.Tick();
        Assert.Equal((climbed, climbed == 0f), (pig.NextPosition.Y - Pasture.Ground, pig.PathNavigate.NoPath));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_point_is_skipped_when_the_way_to_the_next_is_straight(bool hasWall, int index)
    {
        // The wall lies across the straight line from the pig at z 3 to the second point at z 11,
        // so the first point, off to the side at x 10, has to be kept.
        if (hasWall)
            _land.Fill(BlockSet.STONE_ID, (5, 7), (0, 0), (7, 7));
        Pig pig = _land.PutMindless<Pig>(5f, 3f);
        pig.PathNavigate.SetPath(new PathEntity(new PathPoint(10, 64, 6), new PathPoint(5, 64, 11)), 0.25f);
        _land.Tick();
        Assert.Equal(index, pig.PathNavigate.CurrentPath.CurrentPathIndex);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(45)]
    [InlineData(60)]
    public void An_even_walk_looks_even(int framesPerSecond)
    {
        Cow cow = _land.PutMindless<Cow>(0f, -10f);
        cow.PathNavigate.TryMoveToXYZ(new Vector3(0f, 64f, 4f), 0.25f);
        _land.Tick(30);
        // These frames let the new frame length settle before anything is measured.
        _land.World.Step(5, 1d / framesPerSecond);
        List<float> steps = [];
        for (int frame = 0; frame < 20; frame++)
        {
            // Position must move in each frame, so it is measured here and not NextPosition. Each
            // of the 20 steps may differ from their average by one percent.
            Vector3 before = cow.Position;
            _land.World.Step(1, 1d / framesPerSecond);
            steps.Add(Vector3.Distance(before, cow.Position));
        }
        Assert.All(steps, step => Assert.InRange(step / steps.Average(), 0.99f, 1.01f));
    }

    [Fact]
    public void Only_who_attacks_moves_the_player()
    {
        _land.MakeNight();
        Vector3 start = _land.Player.NextPosition;
        Cow cow = _land.PutMindless<Cow>(0.4f, 0f);
        _land.Tick(20);
        // Cow and player overlap at the start. The cow has to yield, and the player has to stay
        // exactly where he was.
        Assert.True(cow.NextPosition.X > 0.8f);
        Assert.Equal(start, _land.Player.NextPosition);
        _land.PutMindless<Zombie>(0.4f, 0f);
        _land.Tick(20);
        Assert.True(_land.Player.NextPosition.X < -0.1f);
    }

    [Fact]
    public void An_animal_climbs_no_ladder()
    {
        _land.Fill(BlockSet.STONE_ID, (-1, 1), (0, 3), (6, 6));
        for (int y = 0; y < 3; y++)
            _land.World.Map.SetBlock(new BlockData(BlockSet.LADDER_ID, 2, 1, 1), new Vector3i(0, TestWorld.GroundHeight + y, 5));
        Pig pig = _land.PutMindless<Pig>(0f, 3f);
        pig.PathNavigate.TryMoveToXYZ(new Vector3(0f, 64f, 12f), 0.25f);
        _land.Tick(60);
        // Shows that the pig did reach the wall; without this, one that never walked would pass
        // the check of its height.
        Assert.True(pig.IsCollidedHorizontally);
        Assert.Equal(Pasture.Ground, pig.NextPosition.Y);
    }

    [Fact]
    public void A_creature_that_shuns_the_sun_does_not_leave_its_roof()
    {
        _land.Fill(BlockSet.STONE_ID, (3, 9), (3, 3), (3, 9));
        Pig pig = _land.PutMindless<Pig>(4f, 4f);
        pig.PathNavigate.IsAvoidSun = true;
        // The roof covers x and z from 3 to 9. A goal at x 12 lies in the sun and gets no path at
        // all, while one at 8, 8 does.
        pig.PathNavigate.TryMoveToXYZ(new Vector3(12f, 64f, 4f), 0.25f);
        Assert.True(pig.PathNavigate.NoPath);
        pig.PathNavigate.TryMoveToXYZ(new Vector3(8f, 64f, 8f), 0.25f);
        Assert.False(pig.PathNavigate.NoPath);
    }

    [Fact]
    public void A_creature_that_was_switched_off_in_a_turn_goes_on_with_it()
    {
        Pig pig = _land.PutMindless<Pig>(5f, 5f);
        pig.PathNavigate.TryMoveToXYZ(new Vector3(5f, 64f, -8f), 0.25f);
        _land.Tick(3);
        pig.Disable();
        _land.Tick(3);
        pig.Enable();
        _land.Tick(100);
        // The goal is at z -8 and the start at z 5, so 2 as the upper bound asks for real progress
        // after the pause.
        Assert.InRange(pig.Position.Z, -8f, 2f);
    }

    [Theory]
    [InlineData(0.01)]
    [InlineData(0.05)]
    [InlineData(0.2)]
    public void A_creature_that_walks_into_hidden_land_is_back_when_that_is_shown(double frame)
    {
        Pig pig = _land.PutMindless<Pig>(-5f, 5f);
        // The chunk to the north begins at z -1, so the pig crosses into it on its way from z 5 to
        // z -8.
        Chunklet beyond = _land.World.Map.GetChunk(new Vector2i(0, -1)).Chunklets[TestWorld.GroundHeight / Chunklet.SizeY];
        beyond.Disable();
        pig.PathNavigate.TryMoveToXYZ(new Vector3(-5f, 64f, -8f), 0.48f);
        for (int i = 0; i < 1200 && pig.Enabled; i++)
            _land.World.Step(1, frame);
        // Also fails if the loop ran out with the pig still enabled. Showing the land must bring
        // the pig back at once, since no tick follows.
        Assert.False(pig.IsLive);
        beyond.Enable();
        Assert.True(pig.IsLive);
    }

    [Fact]
    public void A_worker_that_hides_land_takes_nobody_along_who_has_just_left_it()
    {
        Pig pig = _land.PutMindless<Pig>(5f, 5f);
        // Has to be read before the pit is dug, while the pig still stands in this chunklet. The
        // pit then drops it into the one below.
        Chunklet left = pig.Chunk!.Chunklets[pig.Position3i.Y / Chunklet.SizeY];
        _land.Clear((4, 6), (-6, 0), (4, 6));
        // Stops at the first tick that finds the pig across the border, which is when hiding the
        // old chunklet could still take it along.
        _land.TickUntil(() => Chunklet.ToChunkletPosition(pig.Position3i) != left.Position);
        var worker = new Thread(left.Disable);
        worker.Start();
        worker.Join();
        _land.World.WaitForWorkers();
        Assert.True(pig.Enabled && pig.IsLive);
    }

    [Fact]
    public void Every_creature_swims_up_and_stays_there()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (2, 12), (-4, -1), (2, 12));
        foreach (MobTemplate kind in MobTemplates.All)
        {
            Mob swimmer = _land.Put(kind.Id, 7f, 7f, height: -4f);
            _land.Tick(120);
            for (int tick = 0; tick < 40; tick++)
            {
                _land.Tick();
                // A monster burns at the surface, and dives when it hops.
                float draught = Pasture.Ground - swimmer.NextPosition.Y;
                // The draught is how far the feet are below the ground beside the lake. An animal
                // 1 high may sink 0.75 at most, and nobody may rise a whole block above the
                // ground.
                Assert.True(draught > -1f && draught < (swimmer is EntityMob ? 3f : 0.75f * kind.Height), $"{kind.Id} at {swimmer.NextPosition}");
            }
            // Frees the water, so that the next kind isn't pushed about by this one.
            swimmer.Dispose();
        }
    }

    [Fact]
    public void A_cow_that_rested_in_a_pond_comes_ashore()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (-10, -4), (-3, -1), (4, 10));
        Cow cow = _land.Put<Cow>(-7f, 7f, height: -1f);
        _land.TickUntil(() => cow is { IsGrounded: true, IsInWater: false }, limit: 6000);
    }

    [Fact]
    public void A_pig_swims_through_a_deep_lake_for_a_carrot()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (-3, 2), (-5, -1), (-12, 12));
        _land.Player.SetPosition(new Vector3(5f, Pasture.Ground, 0f));
        Pasture.Hold(BlockSet.Carrot);
        Pig pig = _land.Put<Pig>(-4f, 0f);
        // The water ends at x 2.5, the far side of cell 2, so the pig must stand on the other
        // shore and not only swim near it.
        _land.TickUntil(() => pig is { IsGrounded: true, NextPosition.X: > 2.5f }, limit: 600);
    }

    [Fact]
    public void A_pig_comes_out_of_a_lake_for_a_carrot()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (2, 12), (-4, -1), (-4, 4));
        _land.Player.SetPosition(new Vector3(-2f, Pasture.Ground, 0f));
        Pasture.Hold(BlockSet.Carrot);
        Pig pig = _land.Put<Pig>(6f, 0f, height: -4f);
        // The near shore is at x 1.5. The pig starts on the bottom, so it has to rise, swim and
        // climb out.
        _land.TickUntil(() => pig is { IsGrounded: true, NextPosition.X: < 1.5f }, limit: 400);
    }

    [Theory]
    [InlineData("Sheep", 4)]
    [InlineData("Cow", 4)]
    [InlineData("Cow", 6)]
    public void Animals_follow_their_food_through_the_open_door_of_a_fence(string kind, byte openDoor)
    {
        LureThroughDoor(openDoor);
        for (int x = -3; x <= 3; x++)
        {
            Mob animal = _land.Put(kind, x, -4f);
            _land.TickUntil(() => animal.NextPosition.Z > 1f);
            // One animal at a time, so that the doorway is free for the next.
            animal.Dispose();
        }
    }

    [Theory]
    [InlineData("Cow", 0f, 0f)]
    [InlineData("Horse", 0f, 0f)]
    [InlineData("Sheep", -1.5f, -3.5f)]
    public void Animals_come_through_a_gateway_of_two_cells_also_when_their_food_is_beside_it(string kind, float x, float foodX)
    {
        _land.Fill(BlockSet.STONE_ID, (-12, 12), (0, 2), (0, 0));
        // The opening reaches from x -1.5 to 0.5. For the sheep the straight line from x -1.5 to
        // the food at -3.5 meets the wall at x -2.5, so it can't just walk towards the food.
        _land.Clear((-1, 0), (0, 2), (0, 0));
        _land.Player.SetPosition(new Vector3(foodX, Pasture.Ground, 4f));
        Pasture.Hold(BlockSet.Wheat);
        Mob animal = _land.Put(kind, x, -4f);
        _land.TickUntil(() => animal.NextPosition.Z > 1f);
    }

    [Theory]
    [InlineData(0f, -1f, -1)]
    [InlineData(0f, 1f, 1)]
    [InlineData(0.4f, 0f, 1)]
    [InlineData(0.4f, -1f, -1)]
    public void An_animal_that_meets_the_post_between_two_stalls_goes_the_shorter_way_to_its_food(float start, float foodX, int side)
    {
        _land.Fill(BlockSet.FenceId, (-2, 2), (0, 0), (0, 4));
        // Leaves posts at x -2, 0 and 2 and a closed row at z 4, so the stalls open only towards
        // the animal. With the food in the middle the start at 0.4 decides for the right; food at
        // x -1 turns the same start to the left.
        foreach (int x in new[] { -1, 1 })
            _land.Clear((x, x), (0, 0), (0, 3));
        _land.Player.SetPosition(new Vector3(foodX, Pasture.Ground, 5f));
        Pasture.Hold(BlockSet.Wheat);
        Mob animal = _land.Put("Sheep", start, -1.5f);
        _land.TickUntil(() => animal.NextPosition.Z > 1f);
        Assert.Equal(side, MathF.Sign(animal.NextPosition.X));
    }

    [Fact]
    public void A_horse_comes_over_a_half_slab_into_a_stable_with_a_raised_floor()
    {
        _land.Fill(BlockSet.STONE_ID, (-3, 2), (0, 0), (0, 6));
        _land.Fill(BlockSet.STONE_ID, (-3, 2), (1, 3), (0, 0));
        // Leaves the top layer of the wall as a lintel. The way in is a half block up to the slab,
        // another half to the floor, and then two cells of height.
        _land.Clear((-1, 0), (1, 2), (0, 0));
        _land.Fill(BlockSet.SLAB_ID, (-1, 0), (0, 0), (-1, -1));
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground + 1f, 5f));
        Pasture.Hold(BlockSet.Wheat);
        Mob horse = _land.Put("Horse", 1f, -4f);
        _land.TickUntil(() => horse.NextPosition.Z > 1f);
    }

    [Theory]
    [InlineData("Cow", 2, BlockSet.FenceId, 1)]
    [InlineData("Sheep", 3, BlockSet.STONE_ID, 3)]
    [InlineData("Pig", 3, BlockSet.STONE_ID, 3, 1)]
    [InlineData("Sheep", 2, BlockSet.STONE_ID, 4, 1)]
    public void A_herd_that_comes_abreast_passes_a_gap_one_after_the_other(string kind, int count, byte wall, int height, int step = 0)
    {
        // A body moves along x first, so there a push to the side can keep it from the step.
        _land.Fill(wall, (0, 0), (0, height - 1), (-12, 12));
        // With a step of 1 the lowest block stays in the gap, so the herd has to climb as well as
        // line up.
        _land.Clear((0, 0), (step, height - 1), (0, 0));
        _land.Player.SetPosition(new Vector3(5f, Pasture.Ground, 0f));
        Pasture.Hold(kind == "Pig" ? BlockSet.Carrot : BlockSet.Wheat);
        // Places the herd evenly about the gap at z 0: two animals at -0.7 and 0.7, three at -1.4,
        // 0 and 1.4.
        Mob[] herd = [.. Enumerable.Range(0, count).Select(i => _land.Put(kind, -4f, 1.4f * (i - (count - 1) / 2f)))];
        _land.TickUntil(() => herd.All(static animal => animal.NextPosition.X > 0f));
    }

    [Theory]
    [InlineData(0, BlockSet.SLAB_ID)]
    [InlineData(2, BlockSet.SLAB_ID)]
    [InlineData(0, BlockSet.PUMPKIN_ID)]
    public void A_closed_door_with_a_step_before_it_keeps_animals_in(byte closedDoor, byte step)
    {
        LureThroughDoor(closedDoor);
        foreach (int z in new[] { -1, 1 })
            _land.Fill(step, (-1, 1), (0, 0), (z, z));
        Mob animal = _land.Put("Sheep", 0f, -4f);
        _land.Tick(200);
        // The lower bound shows that the sheep did come to the door, the upper one that it didn't
        // get through.
        Assert.InRange(animal.NextPosition.Z, -2f, 0f);
    }

    [Theory]
    [InlineData(BlockSet.SLAB_ID, 1)]
    [InlineData(BlockSet.STONE_ID, 1)]
    [InlineData(BlockSet.STONE_ID, 3)]
    public void A_fence_also_holds_animals_that_stand_higher(byte step, int height)
    {
        _land.Fill(BlockSet.FenceId, (-12, 12), (0, 0), (0, 0));
        _land.Fill(step, (-12, 12), (0, height - 1), (-3, -1));
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground, 4f));
        Pasture.Hold(BlockSet.Wheat);
        // From three blocks up the sheep stands well above the cell of the fence and must still
        // not go over it. On the slab it starts half a block too high and drops.
        Mob animal = _land.Put("Sheep", 0f, -2f, height);
        _land.Tick(200);
        Assert.InRange(animal.NextPosition.Z, -1f, 0f);
    }

    [Fact]
    public void A_crowd_that_presses_towards_its_food_stands_still()
    {
        _land.Fill(BlockSet.FenceId, (-12, 12), (0, 0), (0, 0));
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground, 4f));
        Pasture.Hold(BlockSet.Wheat);
        // Two rows of four, with x -4, -2, 0 and 2 in each; i / 4 is a whole-number division, so
        // the rows are at z -3 and -5.
        Mob[] crowd = [.. Enumerable.Range(0, 8).Select(i => _land.Put("Sheep", -4f + i % 4 * 2f, -3f - i / 4 * 2f))];
        _land.Tick(500);
        Vector3[] places = [.. crowd.Select(static mob => mob.NextPosition)];
        _land.Tick(5);
        Assert.All(crowd.Zip(places), static pair => Assert.InRange(Vector3.Distance(pair.First.NextPosition, pair.Second), 0f, 0.01f));
    }

    [Theory]
    [InlineData(BlockSet.FenceId, 1)]
    [InlineData(BlockSet.STONE_ID, 2)]
    public void A_herd_behind_a_fence_or_a_terrace_that_runs_in_steps_stands_still(byte block, int height)
    {
        for (int x = -8; x <= 8; x++)
            _land.Fill(block, (x, x), (0, height - 1), (x, x + 1));
        _land.Player.SetPosition(new Vector3(-2f, Pasture.Ground, 3f));
        Pasture.Hold(BlockSet.Wheat);
        Mob[] herd = [.. Enumerable.Range(0, 4).Select(i => _land.Put("Sheep", i, -4f + i % 2))];
        _land.Tick(400);
        Vector3[] places = [.. herd.Select(static mob => mob.NextPosition)];
        for (int tick = 0; tick < 40; tick++)
        {
            _land.Tick();
            // Each tick is compared with the same first places, so a slow drift shows as well as a
            // jitter.
            Assert.All(herd.Zip(places), static pair => Assert.InRange(Vector3.Distance(pair.First.NextPosition, pair.Second), 0f, 0.1f));
        }
    }

    [Fact]
    public void A_cow_before_a_terrace_with_a_half_slab_in_its_rim_stands_still()
    {
        _land.Fill(BlockSet.STONE_ID, (-12, 12), (0, 0), (0, 8));
        // Replaces one stone of the rim, so there the terrace can be climbed in two halves, while
        // the rest of the rim is a full step.
        _land.Fill(BlockSet.SLAB_ID, (0, 0), (0, 0), (0, 0));
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground + 1f, 4f));
        Pasture.Hold(BlockSet.Wheat);
        Cow cow = _land.Put<Cow>(1f, -4f);
        _land.Tick(400);
        Vector3 place = cow.NextPosition;
        _land.Tick();
        Assert.InRange(Vector3.Distance(place, cow.NextPosition), 0f, 0.01f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Animals_climb_stairs_that_have_a_fence_on_both_sides(bool hasSlabs)
    {
        int foot = hasSlabs ? -2 : 0;
        // The terrace is two blocks high. Without slabs one stone leads up to it; with them the
        // heights are 0.5, 1, 1.5 and 2.
        _land.Fill(BlockSet.STONE_ID, (-8, 8), (0, 1), (1, 6));
        _land.Fill(BlockSet.FenceId, (-1, 1), (0, 0), (foot, 0));
        // Must follow the fence, since it replaces the middle post by the step.
        _land.Fill(BlockSet.STONE_ID, (0, 0), (0, 0), (foot, 0));
        if (hasSlabs)
        {
            _land.Fill(BlockSet.SLAB_ID, (0, 0), (0, 0), (foot, foot));
            _land.Fill(BlockSet.SLAB_ID, (0, 0), (1, 1), (0, 0));
        }
        _land.Player.SetPosition(new Vector3(2f, Pasture.Ground + 2f, 4f));
        Pasture.Hold(BlockSet.Wheat);
        Sheep[] herd = [_land.Put<Sheep>(0.5f, -4f), _land.Put<Sheep>(-0.5f, -5f)];
        _land.TickUntil(() => herd.All(static sheep => sheep.NextPosition.Y > Pasture.Ground + 1.9f));
    }

    [Theory]
    [InlineData("Zombie")]
    [InlineData("Sheep")]
    public void Who_comes_to_the_corner_of_a_house_stands_still_there(string kind)
    {
        _land.MakeNight();
        _land.Fill(BlockSet.STONE_ID, (-2, 2), (0, 3), (-2, 2));
        _land.Clear((-1, 1), (0, 2), (-1, 1));
        Pasture.Hold(BlockSet.Wheat);
        // A little off the diagonal of the house, whose corner lies between the creature and the
        // player inside.
        Mob mob = _land.Put(kind, -5f, -5.2f);
        _land.Tick(400);
        Vector3 place = mob.NextPosition;
        for (int tick = 0; tick < 20; tick++)
        {
            _land.Tick();
            Assert.InRange(Vector3.Distance(place, mob.NextPosition), 0f, 0.01f);
        }
    }

    [Theory]
    [InlineData(6, -6f)]
    [InlineData(8, 0f)]
    public void A_cow_comes_down_to_its_food_where_that_leaves_it_half_its_health(int drop, float height)
    {
        _land.Clear((-4, 6), (-drop, -1), (-4, 6));
        _land.Player.SetPosition(new Vector3(-1f, Pasture.Ground - drop, 1f));
        Pasture.Hold(BlockSet.Wheat);
        Cow cow = _land.Put<Cow>(-6f, 1f);
        _land.Tick(300);
        // The cow takes the drop of 6 for its food but stays on top at 8.
        Assert.Equal(Pasture.Ground + height, cow.NextPosition.Y);
    }

    [Theory]
    [InlineData(3, -3f)]
    [InlineData(4, 0f)]
    [InlineData(4, 0f, true)]
    [InlineData(6, 0f, true)]
    public void A_cow_walks_down_a_slope_but_off_no_cliff(int drop, float height, bool isFenced = false)
    {
        _land.Clear((6, 14), (-drop, -1), (-2, 14));
        // The fence fills the lowest cell, so a pit of 4 leaves only 3 above it, a depth the cow
        // accepts on bare ground. It must stay up nevertheless.
        if (isFenced)
            _land.Fill(BlockSet.FenceId, (6, 6), (-drop, -drop), (-2, 14));
        Cow cow = _land.PutMindless<Cow>(4f, 5f);
        cow.PathNavigate.TryMoveToXYZ(new Vector3(11f, 64f, 5f), 0.5f);
        _land.Tick(100);
        Assert.Equal(Pasture.Ground + height, cow.NextPosition.Y);
    }

    [Fact]
    public void A_cow_that_pushes_against_a_wall_doesnt_slide_along_it_over_a_cliff()
    {
        _land.Clear((-2, 6), (-10, -1), (8, 14));
        _land.Fill(BlockSet.STONE_ID, (7, 7), (0, 2), (0, 14));
        Cow cow = _land.PutMindless<Cow>(5.5f, 4f);
        cow.PathNavigate.TryMoveToXYZ(new Vector3(9f, 64f, 13f), 0.25f);
        _land.Tick(90);
        // The ground ends at z 7.5. The lower bound shows that the cow did slide along the wall to
        // the rim, the upper one that it stopped there.
        Assert.InRange(cow.NextPosition.Z, 7f, 8.1f);
        Assert.Equal(Pasture.Ground, cow.NextPosition.Y);
    }

    [Fact]
    public void A_head_follows_the_players_eyes_and_comes_back()
    {
        Cow cow = _land.PutMindless<Cow>(2f, -4f);
        cow.HeadRotor.Target = _land.Player;
        _land.Tick(20);
        // The head looks along its negative right axis. A dot product of 0.999 allows less than 3
        // degrees.
        Assert.True(Vector3.Dot(-cow.Head.Right, Vector3.Normalize(_land.Player.EyePosition - cow.Head.Position)) > 0.999f);
        cow.HeadRotor.Target = null;
        _land.Tick(20);
        Assert.Equal(Quaternion.Identity, cow.Head.LocalRotation);
    }

    [Fact]
    public void Searches_find_a_block_in_sight_but_not_through_walls()
    {
        _land.Fill(BlockSet.STONE_ID, (6, 8), (0, 1), (4, 6));
        _land.Fill(BlockSet.MELON_ID, (7, 7), (0, 0), (5, 5));
        // The melon at x 7 is nearer, but stone encloses it, so the one at x 1 must be found. Its
        // block position has X -1.
        _land.Fill(BlockSet.MELON_ID, (1, 1), (0, 0), (5, 5));
        Pig pig = _land.PutMindless<Pig>(5f, 5f);
        Assert.Equal(new Vector3i(-1, 64, 5), pig.FindBlockFloodFill(BlockSet.MELON_ID));
        Assert.Null(pig.FindBlockFloodFill(BlockSet.WOOL_ID));
        Assert.Equal(BlockSet.STONE_ID, _land.World.Map.GetBlockData(pig.FindBlockRandom(BlockSet.STONE_ID)!.Value).Id);
    }

    [Fact]
    public void Bodies_are_found_along_a_ray_and_tell_once_who_enters_them()
    {
        Pig near = _land.PutMindless<Pig>(5f, 5f);
        Cow far = _land.PutMindless<Cow>(5f, 8f);
        Assert.Same(near, BodyTrigger.Raycast(new Ray(new Vector3(5f, 63.7f, 3f), Vector3.UnitZ)));
        // The same ray a little higher passes over the pig and meets the cow behind it.
        Assert.Same(far, BodyTrigger.Raycast(new Ray(new Vector3(5f, 64.4f, 3f), Vector3.UnitZ)));

        List<BodyTrigger> entered = [];
        // Must be attached before the pig is put into the cow. Three ticks with the bodies
        // together may report it only once.
        far.SceneObject.GetInChildren<BodyTrigger>()!.ColliderTriggered += entered.Add;
        near.SetPosition(far.Chunk!, far.Position);
        _land.Tick(3);
        Assert.Same(near, Assert.Single(entered).SceneObject.GetInParents<Entity>());
    }

    [Fact]
    public void Creatures_that_wander_make_no_garbage()
    {
        _land.MakeNight();
        _land.Player.SetPosition(new Vector3(0f, 100f, 0f));
        _land.Player.IsGravity = false;
        foreach (MobTemplate kind in MobTemplates.All)
            _land.Put(kind.Id, Chance.Range(-20, 5), Chance.Range(-5, 20));
        // Lists and pools grow to their size first, and still do now and then. One object for each walk or each crossed border
        // would show each time.
        _land.Tick(2000);
        Vector3[] places = [.. Pasture.All<Cow>().Select(static cow => cow.Position)];
        Assert.InRange(Garbage.Measure(() => _land.Tick(1000)), 0, 1000);
        // Without movement the measurement would prove nothing, so the cows must have changed
        // places.
        Assert.NotEqual(places, Pasture.All<Cow>().Select(static cow => cow.Position));
    }

    /// <summary>Puts a door into a fence, and wheat behind it.</summary>
    private void LureThroughDoor(byte door)
    {
        _land.Fill(BlockSet.FenceId, (-12, 12), (0, 0), (0, 0));
        _land.Clear((0, 0), (0, 0), (0, 0));
        // The upper half carries the value of the lower one plus 8: an open door of 4 gives 4
        // below and 12 above.
        for (int half = 0; half < 2; half++)
            _land.World.Map.SetBlockAndRecompute(
                new BlockData(BlockSet.CLOSED_WOOD_DOOR_ID, (byte)(door | half << 3), 1, 1), new Vector3i(0, TestWorld.GroundHeight + half, 0), true);
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground, 4f));
        Pasture.Hold(BlockSet.Wheat);
    }
}
