/*
 * Checks where, when and in what numbers creatures come into the land and leave it again. Many
 * tests build a MobGenerator after the settings it depends on, call Decorate thousands of times on
 * the chunk at zero and count what stands there; others set the clock and let the land tick.
 * Settings, clock and creature counts are static, so the tests share one xUnit collection, which
 * keeps them from running side by side. World x and block X have opposite signs: a creature at x
 * -4 stands in the cell with X 4.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class SpawningTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each case, so each one starts on its own land.
    /// </summary>
    private readonly Pasture _land = new();

    public void Dispose() => _land.Dispose();

    /// <summary>The spawner passes over an id that it doesn't know, so a kind that is missing in one list would just never come.</summary>
    [Fact]
    public void The_lists_of_kinds_models_and_spawns_agree()
    {
        // Both sides are sorted and compared as whole sequences, so an id that is missing or
        // doubled on one side fails. The spawn lists are checked in one direction: an entry must
        // name a known kind.
        string[] kinds = [.. MobTemplates.All.Select(static kind => kind.Id).Order()];
        Assert.Equal(kinds, CreatureModels.Kinds.Order());
        foreach (CreatureType type in new[] { CreatureType.Creature, CreatureType.Monster })
            Assert.All(BiomeGenBase.Plains.GetSpawnableList(type)!, entry => Assert.Contains(entry.MobId, kinds));
    }

    [Theory]
    [InlineData(2, MobType.Normal, 6, 20)]
    [InlineData(3, MobType.Normal, 8, 28)]
    [InlineData(4, MobType.Normal, 9, 33)]
    [InlineData(5, MobType.Normal, 13, 46)]
    [InlineData(6, MobType.Normal, 18, 62)]
    [InlineData(6, MobType.Peaceful, 18, 0)]
    public void The_caps_follow_the_view_radius(int radius, MobType mobType, int creatures, int monsters)
    {
        OptionsStorage.ChunkletLookRadius = radius;
        Globals.MobType = mobType;
        // The settings must stand before the constructor runs. The caps are then read through
        // static methods, so the object isn't kept.
        _ = new MobGenerator();
        Assert.Equal(
            (creatures, monsters),
            (MobGenerator.GetMaxMobCountOnMap(CreatureType.Creature), MobGenerator.GetMaxMobCountOnMap(CreatureType.Monster)));
    }

    /// <summary>
    /// Sixteen animals come although the creature cap at radius 2 is 6, so that cap doesn't bound
    /// all kinds together; the pairs in All_kinds_come_back_to_a_land_full_of_one show a limit for
    /// each kind. The 20 monsters are just the cap.
    /// </summary>
    [Theory]
    [InlineData(CreatureType.Creature, false, 16)]
    [InlineData(CreatureType.Creature, true, 0)]
    [InlineData(CreatureType.Monster, false, 0)]
    [InlineData(CreatureType.Monster, true, 20)]
    public void Animals_come_by_day_and_monsters_by_night_far_from_the_player_up_to_their_caps(CreatureType type, bool isNight, int count)
    {
        if (isNight)
            _land.MakeNight();
        MobGenerator generator = MakeGenerator();
        Chunk chunk = _land.World.Map.GetChunk(Vector2i.Zero);
        // Far more calls than creatures expected, so the equality below shows a limit that was
        // reached and not a number still growing.
        for (int i = 0; i < 50_000; i++)
            generator.Decorate(chunk, chunk.Randomizer, type);

        Assert.Equal(count, MobGenerator.GetMobCountOnMap(type));
        // 256 is 16 squared, so a creature exactly 16 cells from the player would already fail.
        Assert.All(Pasture.All<Mob>(), mob =>
            Assert.True(mob.Position3i.Y == 64 && Vector3i.DistanceSquared(mob.Position3i, _land.Player.Position3i) > 256));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_clock_brings_creatures_until_the_generator_is_disposed_of(bool isDisposed)
    {
        _land.World.Map.GetChunk(Vector2i.Zero).Chunklets[0].NearPlayer = true;
        var generator = new MobGenerator();
        if (isDisposed)
            generator.Dispose();
        // Ends at the first creature. With a disposed generator all 1000 passes run and the count
        // must still be 0. Each pass sets the clock to 24399, 48399 and so on, and two ticks carry
        // it past the next hundred.
        for (int pass = 1; pass <= 1000 && MobGenerator.GetMobCountOnMap(CreatureType.Creature) == 0; pass++)
        {
            TimeController.Instance!.Init(pass * 24000 + 399);
            _land.Tick(2);
        }
        Assert.Equal(isDisposed, MobGenerator.GetMobCountOnMap(CreatureType.Creature) == 0);
    }

    /// <summary>Hunters spare sheep, farmers keep cows, nobody eats cats, and nobody gets to the edge of the land, which is switched off.</summary>
    [Theory]
    [InlineData("Sheep")]
    [InlineData("Cow")]
    [InlineData("Cat")]
    [InlineData("Wolf")]
    public void All_kinds_come_back_to_a_land_full_of_one(string spared)
    {
        MobGenerator generator = MakeGenerator();
        string[] kinds = [.. BiomeGenBase.Plains.SpawnableCreatureList.Select(static entry => entry.MobId).Where(kind => kind != spared)];
        // These twenty and the pairs below stand at z 20, outside the chunk at zero, which ends at
        // z 15. The pairs are switched off and must not hold back newcomers of their kind.
        for (int i = 0; i < 20; i++)
            _land.Put(spared, -i % 10, 20f);
        foreach (string kind in kinds)
            for (int i = 0; i < 2; i++)
                _land.Put(kind, -i, 20f).Disable();
        Chunk chunk = _land.World.Map.GetChunk(Vector2i.Zero);
        for (int day = 0; day < 3; day++)
        {
            for (int i = 0; i < 50_000; i++)
                generator.Decorate(chunk, chunk.Randomizer, CreatureType.Creature);
            // Only enabled creatures count, so the pairs placed above stay out. The herd then
            // vanishes, and the next day has to bring the same kinds again.
            List<Mob> herd = Pasture.All<Mob>().FindAll(mob => mob.Enabled && mob.Id != spared);
            Assert.Equal(kinds.SelectMany(static kind => new[] { kind, kind }).Order(), herd.Select(static mob => mob.Id).Order());
            herd.ForEach(static mob => mob.Vanish());
            _land.Tick();
        }
        Assert.Equal(20, Pasture.All<Mob>().Count(mob => mob.Id == spared));
    }

    /// <summary>No sun clears them away, so without an end of their own they would fill the land.</summary>
    [Fact]
    public void Wolves_and_spiders_take_a_third_of_the_monsters_cap()
    {
        MobGenerator generator = MakeGenerator();
        Chunk chunk = _land.World.Map.GetChunk(Vector2i.Zero);
        for (int i = 0; i < 50_000; i++)
            generator.Decorate(chunk, chunk.Randomizer, CreatureType.Monster);
        // A third of the cap of 20, rounded down, is 6. The same calls by day leave the Monster
        // count at 0 in the test of day and night, so GetMobCountOnMap doesn't count these for
        // that type.
        Assert.Equal(6, Pasture.All<PassiveMob>().Count);
    }

    /// <summary>The edge of the loaded land is switched off, and whoever gets there would keep others from coming. They go on all sides.</summary>
    [Fact]
    public void At_the_edge_of_the_land_the_sun_burns_monsters_too_and_few_of_the_others_stay()
    {
        _ = MakeGenerator();
        _land.MakeNight();
        for (int i = 0; i < 30; i++)
            foreach (string kind in new[] { "Zombie", "Wolf" })
                _land.Put(kind, -20f - i % 10, i < 15 ? -10f : 20f).Disable();
        // By night 30 zombies and 30 wolves each shrink to 6, a third of the cap of 20. The two z
        // values show that the zombies left come from both sides.
        Assert.Equal((6, 6), CountAfterPass(15_000));
        Assert.Equal(2, Pasture.All<Zombie>().Select(static zombie => zombie.Position.Z).Distinct().Count());
        Assert.Equal((0, 6), CountAfterPass(30_000));

        (int Monsters, int Hunters) CountAfterPass(long time)
        {
            // The clock is set one short, so that the single tick reaches the given time. The
            // light is set by hand to match that time of day.
            TimeController.Instance!.Init(time - 1);
            SunLightController.CurrentLightLevelOffset = SunLightController.GetLightOffset((int)(time % TimeDate.TicksPerDay));
            _land.Tick();
            return (Pasture.All<EntityMob>().Count, Pasture.All<PassiveMob>().Count);
        }
    }

    /// <summary>They came in from above, and no sun would end them. At night those at the player's door stay.</summary>
    [Theory]
    [InlineData(15_000, 8)]
    [InlineData(30_000, 6)]
    public void Of_the_monsters_in_caves_a_third_of_the_cap_is_left_without_loot(long time, int left)
    {
        _ = MakeGenerator();
        _land.Fill(BlockSet.STONE_ID, (-16, 8), (3, 3), (2, 24));
        _land.Fill(BlockSet.STONE_ID, (-16, 8), (0, 2), (2, 2));
        _land.MakeNight();
        // Rows of eight at z 5 and z 21 make 16 zombies under the roof. By night eight are left,
        // by day only the 6 of a third of the cap.
        for (int i = 0; i < 8; i++)
            foreach (float z in new[] { 5f, 21f })
                _land.PutMindless<Zombie>(-i, z);
        TimeController.Instance!.Init(time - 1);
        _land.Tick(20);
        Assert.Equal((left, 0), (Pasture.All<Zombie>().Count, Pasture.All<DroppableItem>().Count));
    }

    /// <summary>Whoever is looked at, or was struck a moment ago, must not vanish before the player's eyes.</summary>
    [Theory]
    [InlineData(BlockSet.STONE_ID, 0, 16)]
    [InlineData(BlockSet.GLASS_ID, 2, 16)]
    [InlineData(BlockSet.FenceId, 2, 16)]
    [InlineData(BlockSet.STONE_ID, 2, 8)]
    public void Monsters_that_the_player_sees_or_has_hit_stay(byte wall, int top, int left)
    {
        _ = MakeGenerator();
        _land.Fill(BlockSet.STONE_ID, (-16, 8), (3, 3), (-8, 24));
        // Only this wall differs between the cases. One layer of stone, glass and fence leave the
        // view open and keep all 16, while three layers of stone close it.
        _land.Fill(wall, (-16, 8), (0, top), (2, 2));
        for (int i = 0; i < 16; i++)
        {
            // The minus binds first, so x runs from 0 to -7, and i / 8 divides whole numbers: the
            // first eight stand at z 5, the rest at z 6. The first eight are struck, which
            // accounts for the 8 left behind the closed wall.
            Zombie zombie = _land.PutMindless<Zombie>(-i % 8, 5f + i / 8);
            if (i < 8)
                zombie.DamageEntity(1, _land.Player);
        }
        TimeController.Instance!.Init(30_000 - 1);
        _land.Tick();
        Assert.Equal(left, Pasture.All<Zombie>().Count);
    }

    [Fact]
    public void Nobody_appears_on_a_tree_but_some_do_in_caves()
    {
        // Wood covers the cells with X 0 to 7, and leaves hang over the whole chunk. Draw gives Y
        // 0 where it finds no place, as on the wood.
        _land.Fill(BlockSet.WOOD_ID, (-7, 0), (0, 0), (0, 15));
        _land.Fill(BlockSet.LEAVES_ID, (-15, 0), (5, 5), (0, 15));
        _land.World.Remove(12, 20, 3);
        _land.World.Remove(12, 21, 3);
        Chunk chunk = _land.World.Map.GetChunk(Vector2i.Zero);
        // Only one column of 256 has the cave at height 20. If the draws spread evenly, 5000 of
        // them meet it about 20 times, where a few could miss it.
        Vector3i[] cells = [.. Enumerable.Range(0, 5000).Select(_ => SpawnPlaces.Draw(chunk, chunk.Randomizer))];
        Assert.Equal([0], cells.Where(static cell => cell.X <= 7).Select(static cell => cell.Y).Distinct());
        Assert.Equal([20, 64], cells.Where(static cell => cell.X > 7).Select(static cell => cell.Y).Distinct().Order());
    }

    [Fact]
    public void A_forced_creature_stands_in_the_middle_of_its_cell()
    {
        // Each coordinate goes to the nearest whole number, which is the middle of a cell: -3.7
        // becomes -4, 64.2 becomes 64 and 5.4 becomes 5.
        Mob mob = MobGenerator.ForceSpawnMob(MobTemplates.Sheep, new Vector3(-3.7f, 64.2f, 5.4f));
        Assert.Equal((new Vector3(-4f, 64f, 5f), new Vector3i(4, 64, 5)), (mob.Position, mob.Position3i));
        Assert.Contains(mob, _land.World.Map.GetChunk(Vector2i.Zero).Entities);
    }

    [Fact]
    public void The_watch_knows_the_creatures_of_the_chunks_around_the_player()
    {
        using var watch = new MobSightController(_land.World.Map, _land.Player);
        // With chunks of 16 cells the player is in chunk (-1, -1). The pig at x -8 is in (0, 0), a
        // diagonal neighbour, and the one at x -24 in (1, 0), two chunks away.
        _land.Player.SetPosition(new Vector3(8f, Pasture.Ground, -8f));
        Pig near = _land.Put<Pig>(-8f, 8f);
        _land.Put<Pig>(-24f, 8f);
        _land.Tick(5);
        Assert.Equal([near], watch.Mobs);
    }

    /// <summary>
    /// Fixes both settings before it builds the generator, so the caps are 6 creatures and 20
    /// monsters. Some callers need only what the constructor sets up and drop the result.
    /// </summary>
    private static MobGenerator MakeGenerator()
    {
        OptionsStorage.ChunkletLookRadius = 2;
        Globals.MobType = MobType.Normal;
        return new MobGenerator();
    }
}
