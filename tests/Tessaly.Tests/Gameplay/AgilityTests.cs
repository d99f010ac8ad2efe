/*
 * Walks, jumps, climbs and swims a player through small courses and checks where the feet end up.
 * Each test builds its course with Fill and Clear, where later calls replace earlier blocks, then
 * moves the player tick by tick through Walk or the land's own ticks. Ranges are given as x, y and
 * z, with layer 0 lying directly on the ground. Walking at yaw 0 leads towards larger z, and a
 * positive yaw turns towards larger x.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Gameplay;

/// <summary>Ordinary movements at walls, slabs, ladders and shores.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class AgilityTests : IDisposable
{
    private readonly Pasture _land = new();

    private Player Player => _land.Player;

    /// <summary>
    /// Measured from the ground, so a player standing on one full block has Y = 1 and one in a pool
    /// has a negative Y.
    /// </summary>
    private Vector3 Feet => Player.NextPosition - new Vector3(0f, Pasture.Ground, 0f);

    public void Dispose() => _land.Dispose();

    [Fact]
    public void A_jump_is_as_high_beside_a_wall_as_in_the_open()
    {
        _land.Fill(BlockSet.STONE_ID, (-3, 3), (0, 3), (1, 1));
        Player.SetStrafingAndForward(1f, 0f);
        _land.Tick(5);
        Player.IsJumping = true;
        // Max evaluates the sequence one element at a time, so each element walks one tick and the
        // highest point of the jump is found.
        Assert.Equal(1.25f, Enumerable.Range(0, 12).Max(_ => Walk(1).Y), 0.01f);
    }

    [Fact]
    public void No_jump_leads_over_a_fence()
    {
        // A jump rises 1.25, enough for a full block, so the fence has to stop the player higher
        // than the single layer it fills.
        _land.Fill(BlockSet.FenceId, (-9, 9), (0, 0), (2, 2));
        for (int tick = 0; tick < 60; tick++)
        {
            Player.IsJumping = true;
            Assert.InRange(Walk(1, yaw: 10f).Z, 0f, 2f);
        }
    }

    [Fact]
    public void Stairs_of_slabs_that_are_let_into_a_hillside_are_walked_up_without_a_stop()
    {
        for (int step = 0; step < 6; step++)
        {
            _land.Fill(BlockSet.STONE_ID, (-3, 3), (step, step), (step + 2, 12));
            // Replaces the middle of the stone step just laid, so it must come second. The last
            // slab ends at 5.5 and the stone behind it at 6, the height expected at the end.
            _land.Fill(BlockSet.SLAB_ID, (0, 0), (step, step), (step + 2, step + 2));
        }
        Assert.Equal(6f, Walk(50, yaw: 5f).Y);
    }

    [Fact]
    public void The_view_glides_up_stairs_also_for_who_jumps_there()
    {
        for (int step = 0; step < 9; step++)
            _land.Fill(BlockSet.STONE_ID, (-1, 1), (step, step), (2 + 3 * step, 30));
        float last = Player.Head!.Position.Y;
        for (int tick = 0; tick < 150; tick++)
        {
            Player.IsJumping = true;
            Walk(1);
            // A view that snapped up a whole step would rise by 1 in a single tick, beyond the
            // allowed 0.7.
            Assert.InRange(Player.Head.Position.Y - last, -1f, 0.7f);
            last = Player.Head.Position.Y;
        }
        // Shows that the player really climbed, without which the check of the view would prove
        // little.
        Assert.InRange(Feet.Y, 5f, 9f);
    }

    [Fact]
    public void Who_sneaks_down_half_a_block_stays_on_the_wall()
    {
        _land.Fill(BlockSet.STONE_ID, (0, 0), (0, 3), (0, 1));
        _land.Fill(BlockSet.SLAB_ID, (0, 0), (3, 3), (2, 9));
        Put(4f, 0f);
        Player.Crouch();
        // The wall ends at 4 and the slabs at 3.5, with nothing beneath them. The yaw of 30 pushes
        // towards the open side, where a fall would end at 0.
        Assert.Equal(3.5f, Walk(80, yaw: 30f).Y);
    }

    [Fact]
    public void A_ladder_leads_up_to_a_floor_of_slabs_also_for_who_looks_aside()
    {
        _land.Fill(BlockSet.STONE_ID, (0, 0), (0, 9), (2, 2));
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 9), (1, 1));
        _land.Fill(BlockSet.SLAB_ID, (0, 0), (10, 10), (2, 2));
        // The condition itself walks a tick each time it is asked. The slab in layer 10 ends at
        // 10.5, so this height means standing on it.
        _land.TickUntil(() => Walk(1, yaw: 10f).Y == 10.5f, limit: 200);
    }

    [Fact]
    public void Whoever_is_at_the_end_of_a_ladder_hangs_still()
    {
        _land.Fill(BlockSet.STONE_ID, (0, 0), (0, 9), (2, 2));
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 3), (1, 1));
        float end = Walk(80).Y;
        // The ladder ends at 4, so the player hangs a little above it, and must then stay at
        // exactly that height while still pushing ahead.
        Assert.InRange(end, 4.5f, 4.65f);
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(end, Walk(1).Y));
    }

    [Fact]
    public void A_ladder_leads_through_a_ceiling_for_who_stands_beside_its_middle_and_is_left_there_with_a_second_key()
    {
        _land.Fill(BlockSet.STONE_ID, (-3, 3), (0, 9), (2, 2));
        _land.Fill(BlockSet.STONE_ID, (-3, 3), (3, 3), (-3, 1));
        // Also replaces one block of the ceiling, which makes the hole to climb through; laid
        // before the ceiling, the ladder would be overwritten.
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 9), (1, 1));
        Player.SetPosition(new Vector3(0.3f, Pasture.Ground, 1f));
        _land.TickUntil(() => Walk(1, yaw: -10f).Y > 4.2f, limit: 60);
        // Adds a sideways push to the one ahead. The goal is the top of the ceiling, at height 4.
        Player.SetStrafingAndForward(1f, -1f);
        _land.TickUntil(() => Feet is { X: > 1f, Y: 4f }, limit: 40);
    }

    [Fact]
    public void A_ladder_that_leads_past_a_side_tunnel_can_be_left_there()
    {
        _land.Fill(BlockSet.STONE_ID, (-1, 4), (0, 9), (0, 2));
        _land.Clear((1, 4), (3, 4), (1, 1));
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 9), (1, 1));
        Put(0f, 1f);
        _land.TickUntil(() => Walk(1).Y > 3.5f);
        // The tunnel's floor is at 3, so the player has to leave the ladder sideways and stand
        // there.
        _land.TickUntil(() => Walk(1, yaw: 80f) is { X: > 1f, Y: 3f }, limit: 50);
    }

    [Fact]
    public void A_niche_beside_a_ladder_holds_up_nobody_who_looks_at_it()
    {
        _land.Fill(BlockSet.STONE_ID, (-1, 4), (0, 9), (0, 2));
        // Only one block high, too low to enter, so the climb must go on past it to 6.
        _land.Clear((1, 1), (3, 3), (1, 1));
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 9), (1, 1));
        Put(0f, 1f);
        _land.TickUntil(() => Walk(1, yaw: 80f).Y > 6f, limit: 80);
    }

    [Fact]
    public void A_ladder_that_reaches_into_the_water_leads_out_of_it()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (-3, 3), (-4, -1), (-3, 1));
        _land.Fill(BlockSet.STONE_ID, (-3, 3), (0, 4), (2, 4));
        // The lowest rung replaces the top layer of water, so a swimmer can reach it.
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (-1, 4), (1, 1));
        Put(-3f, 0f);
        Player.IsJumping = true;
        _land.TickUntil(() => Walk(1).Y > 4f, limit: 160);
    }

    [Fact]
    public void Who_backs_off_a_wall_slides_down_its_ladder()
    {
        _land.Fill(BlockSet.STONE_ID, (0, 0), (0, 9), (2, 4));
        _land.Fill(BlockSet.LADDER_ID, (0, 0), (0, 9), (1, 1));
        Put(10f, 4f);
        Player.SetStrafingAndForward(-1f, 0f);
        _land.TickUntil(() => Feet.Y < 9.5f);
        // Releases the push, which would otherwise stay set and drive the player further back off
        // the ladder.
        Player.SetStrafingAndForward(0f, 0f);
        _land.TickUntil(() => Player.IsGrounded, limit: 100);
        // Full health after ten blocks shows a slide and not a fall, and the range of Z shows that
        // the player stayed at the ladder.
        Assert.Equal((0f, 20), (Feet.Y, Player.Health));
        Assert.InRange(Feet.Z, 0.5f, 1.5f);
    }

    [Theory]
    [InlineData(0.15f)]
    [InlineData(-0.15f)]
    public void An_open_door_holds_up_nobody_who_would_fit_through_its_gap(float x)
    {
        _land.Fill(BlockSet.STONE_ID, (-1, 1), (0, 1), (2, 2));
        for (int half = 0; half < 2; half++)
            _land.World.Map.SetBlock(
                new BlockData(BlockSet.CLOSED_WOOD_DOOR_ID, (byte)(half * 8 | 6), 1, 1), new Vector3i(0, TestWorld.GroundHeight + half, 2));
        Player.SetPosition(new Vector3(x, Pasture.Ground, 0f));
        Assert.InRange(Walk(20).Z, 3f, 9f);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_swimmer_gets_onto_a_bank_that_is_one_block_high(int height, bool getsOut)
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (-3, 3), (-4, -1), (-3, 3));
        _land.Fill(BlockSet.STONE_ID, (-5, 5), (0, height - 1), (4, 6));
        Put(-2f, 0f);
        // Ends early once the player stands on something; where the bank is too high, the attempt
        // goes on for up to 120 ticks.
        for (int tick = 0; tick < 120 && !Player.IsGrounded; tick++)
        {
            Player.IsJumping = true;
            Walk(1);
        }
        Assert.Equal(getsOut, Feet.Y >= height);
    }

    [Fact]
    public void Water_slows_no_flight()
    {
        _land.Fill(BlockSet.STILL_WATER_ID, (-1, 1), (0, 12), (-1, 1));
        Player.IsGravity = false;
        Player.IsJumping = true;
        _land.Tick(20);
        // The water reaches up to 13, so the whole rise takes place inside it.
        Assert.InRange(Feet.Y, 7f, 9f);
    }

    private void Put(float height, float z)
    {
        Player.SetPosition(new Vector3(0f, Pasture.Ground + height, z));
        _land.Tick(2);
    }

    /// <summary>Pushes ahead for so many ticks, and returns where that led.</summary>
    private Vector3 Walk(int ticks, float yaw = 0f)
    {
        Player.Rotation = Rotations.FromEuler(0f, yaw, 0f);
        // The first argument pushes ahead and the second sideways. The push outlasts this method
        // until another call changes it.
        Player.SetStrafingAndForward(1f, 0f);
        _land.Tick(ticks);
        return Feet;
    }
}
