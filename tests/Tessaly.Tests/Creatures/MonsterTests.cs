/*
 * Plays out encounters between monsters and a player in a Pasture: hunts, throws, doors, sunlight
 * and sleep. A test prepares night, walls and doors, puts creatures down, lets the land tick, and
 * reads health, blocks or positions. Creatures from Put act on their own, while those from
 * PutMindless do only what a test gives or calls, which isolates a single task or blow. Health
 * starts at 20 and a blow of a zombie or a thrown head takes 3, so 17 means exactly one hit.
 * Twenty ticks make a second.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class MonsterTests : IDisposable
{
    private readonly Pasture _land = new();

    public void Dispose() => _land.Dispose();

    [Theory]
    [InlineData(0f, 0f, 6f, 0f)]
    [InlineData(0.3f, 0.3f, 5f, 5f)]
    [InlineData(0.29f, 0.29f, -5f, -5f)]
    public void A_zombie_reaches_a_player_who_stands_anywhere_in_a_cell(float playerX, float playerZ, float x, float z)
    {
        _land.MakeNight();
        _land.Player.SetPosition(new Vector3(playerX, Pasture.Ground, playerZ));
        _land.Put<Zombie>(x, z);
        // Stops in the first tick that hurts the player, so 17 shows the strength of a single
        // blow.
        _land.TickUntil(() => _land.Player.Health < 20, limit: 200);
        Assert.Equal(17, _land.Player.Health);
    }

    [Theory]
    [InlineData(1.3f, 3)]
    [InlineData(1.34f, 0)]
    public void A_zombie_strikes_once_a_second_as_far_as_its_arm_goes(float distance, int blows)
    {
        _land.MakeNight();
        Zombie zombie = _land.PutMindless<Zombie>(0f, -distance);
        zombie.AttackTarget = _land.Player;
        // With speed 0 the zombie can't come closer, so the distance alone decides. In 60 ticks,
        // or three seconds, it lands three blows from 1.3 away and none from 1.34.
        zombie.Tasks.AddTask(0, new EntityAiAttackOnCollide(zombie, speed: 0f, findIfCantSeen: true));
        Assert.Equal(blows, WatchBlows(60).Count);
    }

    [Theory]
    [InlineData(7.5f, 40)]
    [InlineData(10f, 46)]
    public void A_pumpkin_head_throws_the_more_often_the_nearer_it_is(float distance, int period)
    {
        _land.MakeNight();
        PumpkinHead thrower = _land.Put<PumpkinHead>(0f, distance);
        // Turned to face the player, who stands in the direction of minus Z.
        thrower.Rotation = new Vector3(0f, 180f, 0f);
        _land.TickUntil(static () => Pasture.All<PumpkinHeadHead>().Count > 0);
        // While the thrown head is in the air the thrower has none on its shoulders. It gets the
        // head back within ten ticks, by which time the throw has landed.
        Assert.False(thrower.Head.IsActive);
        _land.TickUntil(() => thrower.Head.IsActive, limit: 10);
        Assert.Equal(17, _land.Player.Health);

        List<int> blows = WatchBlows(200);
        // The mean of the last two gaps: hits in ticks 100, 140 and 180 give (180 - 100) / 2 = 40.
        // At least three hits are needed. One tick either way allows for rounding to whole ticks.
        Assert.InRange((blows[^1] - blows[^3]) / 2f, period - 1, period + 1);
    }

    [Fact]
    public void No_flock_dies_by_heads_that_are_thrown_at_a_player_behind_a_wall()
    {
        _land.MakeNight();
        _land.Fill(BlockSet.STONE_ID, x: (-3, 3), y: (0, 3), z: (2, 2));
        // The cow stands between the wall at 2 and the thrower at 9, where it would catch heads
        // that are thrown at the wall.
        Cow cow = _land.PutMindless<Cow>(0f, 5f);
        _land.Put<PumpkinHead>(0f, 9f);
        _land.Tick(300);
        Assert.Equal((20, cow.MaxHealth), (_land.Player.Health, cow.Health));
        // Without the wall a head must fly, which proves that the wall held the thrower back, and
        // not some other cause.
        _land.Clear(x: (-3, 3), y: (0, 3), z: (2, 2));
        _land.TickUntil(static () => Pasture.All<PumpkinHeadHead>().Count > 0);
    }

    [Theory]
    [InlineData("Zombie")]
    [InlineData("Wolf")]
    [InlineData("Spider")]
    [InlineData("PumpkinHead")]
    public void A_hunter_is_heard_over_the_players_steps_before_its_first_blow(string kind)
    {
        _land.MakeNight();
        AudioSource mouth = _land.Put(kind, -15f, 0f).SceneObject.Get<AudioSource>()!;
        _land.TickUntil(() => mouth.IsPlaying);
        const float stepVolume = 0.2f;
        // At least twice as loud as a step: with a sound volume of 1, between 0.4 and 1. The full
        // health afterwards shows that the sound came before any blow.
        Assert.InRange(mouth.Volume, 2f * stepVolume * OptionsStorage.SoundVolume, OptionsStorage.SoundVolume);
        Assert.Equal(20, _land.Player.Health);
    }

    [Fact]
    public void Neither_a_blow_in_a_jump_nor_several_at_once_throw_anybody_onto_a_roof()
    {
        Wolf wolf = _land.PutMindless<Wolf>(3f, 0f);
        Assert.InRange(FindTop(_land.Player, wolf), 1.3f, 2f);
        Assert.InRange(FindTop(wolf, _land.Player), 1.3f, 2f);

        // Returns how high the victim gets above the ground when it is struck three times in each
        // of two ticks during a jump. A result of at least 1.3 proves that it did jump, and at
        // most 2 that the blows don't add up.
        float FindTop(LivingEntity victim, LivingEntity attacker)
        {
            victim.Motion.Y = 0.4f;
            float top = 0f;
            for (int tick = 0; tick < 30; tick++)
            {
                if (tick is 1 or 5)
                    for (int i = 0; i < 3; i++)
                        victim.DamageEntity(1, attacker);
                _land.Tick();
                top = MathF.Max(top, victim.NextPosition.Y - Pasture.Ground);
            }
            return top;
        }
    }

    [Fact]
    public void A_blow_is_heard_also_in_the_middle_of_a_growl()
    {
        Zombie zombie = _land.PutMindless<Zombie>(3f, 0f);
        AudioSource mouth = zombie.SceneObject.Get<AudioSource>()!;
        zombie.PlayIdleSound();
        Assert.True(mouth.IsPlaying);
        zombie.DamageEntity(1, _land.Player);
        // Creature sounds share one source, so the growl that is still playing has to give way to
        // the new clip.
        Assert.Contains(mouth.Clip, Voices.Of("Zombie").Hurt);
        Spider spider = _land.PutMindless<Spider>(3f, 3f);
        mouth = spider.SceneObject.Get<AudioSource>()!;
        spider.PlayIdleSound();
        spider.AttackEntityAsMob(_land.Player);
        Assert.Contains(mouth.Clip, Voices.Of("Spider").Attack);
    }

    [Fact]
    public void A_head_still_lands_when_its_thrower_is_gone()
    {
        _land.MakeNight();
        PumpkinHead thrower = _land.Put<PumpkinHead>(0f, 12f);
        _land.TickUntil(static () => Pasture.All<PumpkinHeadHead>().Count > 0);
        // The head is in the air at this moment and must finish its flight and do its damage
        // without its thrower.
        thrower.Dispose();
        _land.Tick(10);
        Assert.Empty(Pasture.All<PumpkinHeadHead>());
        Assert.Equal(17, _land.Player.Health);
    }

    [Fact]
    public void Behind_the_pause_window_no_blow_lands_and_no_head_flies()
    {
        Zombie zombie = _land.PutMindless<Zombie>(1f, 0f);
        PumpkinHead thrower = _land.PutMindless<PumpkinHead>(-5f, 0f);
        // Both attacks begin before the pause, but their effects come later. During the pause
        // neither may arrive; afterwards both must, and 20 - 3 - 3 leaves 14.
        zombie.AttackEntityAsMob(_land.Player);
        thrower.AttackEntityWithRangedAttack(_land.Player);
        TimeController.PauseTime(this);
        _land.World.Step(300);
        Assert.Equal((20, 0), (_land.Player.Health, Pasture.All<PumpkinHeadHead>().Count));
        TimeController.ResumeTime(this);
        _land.TickUntil(() => _land.Player.Health == 14, limit: 60);
    }

    /// <summary>
    /// Side tells from which side of the door the zombie comes, and facing where the panel sits in
    /// its cell. The iron door has to stay whole and silent.
    /// </summary>
    [Theory]
    [InlineData(BlockSet.CLOSED_WOOD_DOOR_ID, 0, 1, true)]
    [InlineData(BlockSet.CLOSED_WOOD_DOOR_ID, 2, 1, true)]
    [InlineData(BlockSet.CLOSED_WOOD_DOOR_ID, 0, -1, true)]
    [InlineData(BlockSet.CLOSED_WOOD_DOOR_ID, 2, -1, true)]
    [InlineData(BlockSet.CLOSED_IRON_DOOR_ID, 0, 1, false)]
    public void A_zombie_breaks_a_wooden_door_in_twelve_seconds_and_can_be_heard(byte door, byte facing, int side, bool breaks)
    {
        new SceneObject("Audio").Add<Audio>();
        List<string> heard = [];
        Audio.Played += heard.Add;
        _land.MakeNight();
        int z = 4 * side;
        BuildDoor(door, facing, z);
        Zombie zombie = _land.Put<Zombie>(0f, z + 2 * side);
        zombie.Rotation = new Vector3(0f, side > 0 ? 180f : 0f, 0f);
        _land.TickUntil(() => zombie.IsCollidedHorizontally);
        // Twelve seconds are 240 ticks, counted from the first touch. After 239 the door must
        // still stand, and 20 ticks later both halves must be gone.
        _land.Tick(239);
        Assert.Equal(door, _land.World[0, 64, z].Id);
        _land.Tick(20);
        // Played belongs to the class and outlives the test, so the listener has to be taken off
        // again. A second heard.Add equals the first, because delegates compare by target and
        // method.
        Audio.Played -= heard.Add;
        Assert.Equal((breaks, breaks), (_land.World[0, 64, z].IsAir, _land.World[0, 65, z].IsAir));
        Assert.Equal(breaks ? 1 : 0, heard.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_zombie_breaks_a_door_on_a_hunt_and_not_on_a_stroll(bool hunts)
    {
        _land.MakeNight();
        BuildDoor(BlockSet.CLOSED_WOOD_DOOR_ID, 0, 4);
        Zombie zombie = _land.PutMindless<Zombie>(0f, 6f);
        zombie.Tasks.AddTask(0, new EntityAiBreakDoor(zombie));
        // The target is the only difference between the two cases: the task and the path through
        // the door are the same.
        zombie.AttackTarget = hunts ? _land.Player : null;
        for (int i = 0; i < 30; i++)
        {
            // The path is renewed every 10 ticks for 300 ticks in all, more than the 240 that a
            // door withstands.
            zombie.PathNavigate.TryMoveToXYZ(new Vector3(0f, Pasture.Ground, 0f), zombie.MoveSpeed);
            _land.Tick(10);
        }
        Assert.Equal(hunts, _land.World[0, 64, 4].IsAir);
    }

    [Fact]
    public void A_zombie_breaks_both_wings_of_a_double_door()
    {
        _land.MakeNight();
        _land.Fill(BlockSet.STONE_ID, (-3, 4), (0, 2), (4, 4));
        // The upper half of a door has 8 added to its data, so the wings are 2 with 10 and 5 with
        // 13. Map cells count X against the sign of positions: the wing in cell -1 is the one at X
        // 1, where player and zombie stand.
        foreach ((int x, byte data) in new[] { (0, (byte)2), (-1, (byte)5) })
            foreach (int half in new[] { 0, 1 })
                _land.World.Map.SetBlock(new BlockData(BlockSet.CLOSED_WOOD_DOOR_ID, (byte)(data | half * 8), 15, 1), x, 64 + half, 4);
        _land.Player.SetPosition(new Vector3(1f, Pasture.Ground, 0f));
        _land.Put<Zombie>(1f, 6f);
        _land.TickUntil(() => _land.World[0, 64, 4].IsAir && _land.World[-1, 64, 4].IsAir, limit: 800);
    }

    [Theory]
    [InlineData(0, 0.8f)]
    [InlineData(0, 0.9f)]
    [InlineData(0, 1.4f)]
    [InlineData(2, 0.8f)]
    [InlineData(2, 1.1f)]
    public void A_door_shields_who_stands_right_behind_it_until_it_is_broken(byte facing, float distance)
    {
        _land.MakeNight();
        BuildDoor(BlockSet.CLOSED_WOOD_DOOR_ID, facing, 0);
        _land.Player.SetPosition(new Vector3(0f, Pasture.Ground, distance));
        _land.Put<Zombie>(0f, -2f);
        // The player must be unhurt at the moment the door breaks and hurt within 60 ticks after
        // it. With facing 0 the panel sits at about 0.44, so a player at 0.8 is only 0.36 behind
        // it.
        _land.TickUntil(() => _land.World[0, 64, 0].IsAir, limit: 350);
        Assert.Equal(20, _land.Player.Health);
        _land.TickUntil(() => _land.Player.Health < 20, limit: 60);
    }

    [Theory]
    [InlineData(0, 0.44f)]
    [InlineData(2, -0.44f)]
    public void A_door_that_is_shut_in_the_face_of_a_zombie_keeps_it_out(byte facing, float panel)
    {
        _land.MakeNight();
        // Adding 4 to the facing builds the door open.
        BuildDoor(BlockSet.CLOSED_WOOD_DOOR_ID, (byte)(facing | 4), 2);
        Zombie zombie = _land.Put<Zombie>(0f, 6f);
        // Waits until the zombie is within 0.2 of the panel's plane, for facing 0 below 2.64, and
        // then shuts the door by its upper half. The zombie's centre must stay beyond 2.44.
        _land.TickUntil(() => zombie.NextPosition.Z < 2f + panel + 0.2f);
        _land.World.Map.GetBlock(0, 65, 2)!.OnBlockActivated(_land.World.Map, new Vector3i(0, 65, 2), 0);
        _land.Tick(60);
        Assert.True(zombie.NextPosition.Z > 2f + panel);
    }

    [Fact]
    public void Monsters_burn_in_the_sun_and_not_for_a_moment_under_a_roof()
    {
        _land.Fill(BlockSet.STONE_ID, (-12, -6), (3, 3), (18, 24));
        Zombie outside = _land.PutMindless<Zombie>(10f, 20f);
        Zombie inside = _land.PutMindless<Zombie>(-9f, 21f);
        _land.Tick(90);
        Assert.Equal((15, 20), (outside.Health, inside.Health));

        // The game makes them in the middle of a frame.
        Zombie? newcomer = null;
        // The handler runs in every tick, but ??= lets it make only one zombie. Full health after
        // five ticks shows that the newcomer didn't burn before its roof was noticed.
        TimeController.Instance!.Tick += () => newcomer ??= _land.Put<Zombie>(-9f, 19f);
        _land.Tick(5);
        Assert.Equal(20, newcomer!.Health);
    }

    [Theory]
    [InlineData("Wolf", true)]
    [InlineData("Spider", false)]
    public void Wild_animals_leave_the_player_alone_by_day_unless_they_are_hurt(string kind, bool rallies)
    {
        var hurt = (PassiveMob)_land.Put(kind, 5f, 5f);
        var other = (PassiveMob)_land.Put(kind, -5f, 5f);
        _land.Tick(30);
        Assert.Equal((false, false), (hurt.IsAngry, other.IsAngry));
        hurt.DamageEntity(1, _land.Player);
        _land.TickUntil(() => _land.Player.Health < 20, limit: 200);
        // A hurt animal strikes back in both cases, but only wolves draw in others of their kind.
        // At night the second one turns angry without being hurt.
        Assert.Equal((true, rallies), (hurt.IsAngry, other.IsAngry));

        _land.MakeNight();
        _land.TickUntil(() => other.IsAngry, limit: 10);
    }

    [Fact]
    public void A_spider_comes_over_a_wall()
    {
        _land.MakeNight();
        _land.Fill(BlockSet.STONE_ID, (-6, 6), (0, 2), (5, 5));
        _land.Put<Spider>(0f, 9f);
        _land.TickUntil(() => _land.Player.Health < 20, limit: 300);
    }

    [Fact]
    public void A_leap_at_a_target_straight_above_goes_straight_up()
    {
        Wolf wolf = _land.PutMindless<Wolf>(5f, 5f);
        // The pig has the same X and Z as the wolf, so the way to it has no horizontal length, and
        // dividing by that length would give NaN instead of zero.
        wolf.AttackTarget = _land.Put<Pig>(5f, 5f, height: 3f);
        // Takes chance out of ShouldExecute, so that the leap is certain to be chosen.
        Chance.Source = new LowDice();
        var leap = new EntityAiLeapAtTarget(wolf, 0.4f);
        Assert.True(leap.ShouldExecute());
        leap.StartExecuting();
        Assert.Equal(new Vector3(0f, 0.4f, 0f), wolf.Motion);
    }

    [Fact]
    public void Nobody_sleeps_in_sight_of_a_monster_and_one_from_afar_may_come_to_the_bed()
    {
        _land.MakeNight();
        Zombie near = _land.PutMindless<Zombie>(0f, -10f);
        Assert.False(_land.Player.CanSleep);
        // The wall hides the near zombie, and a tick later it no longer keeps the player awake.
        // The one at 28 doesn't count even without a wall.
        _land.Fill(BlockSet.STONE_ID, (-1, 1), (0, 2), (-5, -5));
        _land.Tick();
        Assert.True(_land.Player.CanSleep);

        Zombie far = _land.PutMindless<Zombie>(0f, 28f);
        Assert.True(_land.Player.CanSleep);
        Chance.Source = new LowDice();
        Assert.True(NightVisit.NeedToWakeUp(_land.World.Map, _land.Player));
        // The visitor is hidden at first and reappears 3 to 9 from the player on X and Z. The near
        // zombie must not have been the one that was moved.
        Assert.False(far.SceneObject.IsActive);
        _land.Tick(50);
        Assert.True(far is { Enabled: true, Position: { X: >= 3f and <= 9f, Z: >= 3f and <= 9f } });
        Assert.Equal(-10f, near.Position.Z);
    }

    /// <summary>Closes a gap in a wall.</summary>
    private void BuildDoor(byte door, byte facing, int z)
    {
        _land.Fill(BlockSet.STONE_ID, (-3, -1), (0, 2), (z, z));
        _land.Fill(BlockSet.STONE_ID, (1, 3), (0, 2), (z, z));
        // The lower half goes into layer 64, which is layer 0 for Fill, and the upper half above
        // it carries the extra 8.
        _land.World.Map.SetBlock(new BlockData(door, facing, 15, 1), 0, 64, z);
        _land.World.Map.SetBlock(new BlockData(door, (byte)(facing | 8), 15, 1), 0, 65, z);
    }

    /// <summary>The ticks in which a player who stands firm is hurt.</summary>
    private List<int> WatchBlows(int ticks)
    {
        List<int> blows = [];
        for (int tick = 0; tick < ticks; tick++)
        {
            // Health, motion and place are restored before each tick. Each blow thus shows as a
            // loss within its own tick, and no knockback changes the distance. Ticks are counted
            // from 0 at the start of the call.
            _land.Player.Health = 20;
            _land.Player.Motion = Vector3.Zero;
            _land.Player.SetPosition(new Vector3(0f, Pasture.Ground, 0f));
            _land.Tick();
            if (_land.Player.Health < 20)
                blows.Add(tick);
        }
        return blows;
    }
}
