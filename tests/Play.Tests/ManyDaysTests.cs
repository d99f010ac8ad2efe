using System.Globalization;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>
/// The player roams in circles, so that the same land is left and loaded again and again, or stays at home in a hut or a mine.
/// TESSALY_DAYS says for how long, TESSALY_SEED in which world and TESSALY_RADIUS how far the view reaches. With
/// --logger "console;verbosity=detailed" one sees who lived there each day, and whether it was the same in the end.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class ManyDaysTests(ITestOutputHelper output) : IDisposable
{
    private const float BlocksPerTick = 0.06f;
    private const int CheckPeriod = 50;
    private const int ThinningPeriod = 200;
    private const int Noon = 6000;
    private static readonly int Days = ReadSetting("TESSALY_DAYS", 1);

    private readonly TestGame _game = new(output, lookRadius: ReadSetting("TESSALY_RADIUS", 2));
    private readonly List<string> _faults = [];
    private readonly HashSet<Mob> _corpses = [];
    private readonly List<int> _outsideAtNight = [];
    private readonly List<int> _covered = [];
    private readonly List<Census> _days = [];
    private int _spawned;
    private int _killed;

    /// <summary>From the scene, not from the map: corpses are in no chunk, and a worker may be moving the map's window.</summary>
    private static IEnumerable<Mob> Existing => Application.Objects.Roots.Select(static root => root.Get<Mob>()).OfType<Mob>();

    public void Dispose()
    {
        MobGenerator.Spawned -= OnSpawned;
        _game.Dispose();
    }

    [Theory]
    [InlineData(MapType.Random, 70f)]
    [InlineData(MapType.Flat, 25f)]
    [InlineData(MapType.Random, 0f)]
    [InlineData(MapType.Flat, 0f)]
    [InlineData(MapType.Random, 0f, 40)]
    public void No_creature_is_lost_doubled_or_buried_and_none_crowd_out_the_others_as_the_days_go_by(
        MapType land, float radius, int depth = 0)
    {
        MobGenerator.Spawned += OnSpawned;
        _game.Load("Wilds", GameType.Survival, land);
        Globals.MobType = MobType.Normal;
        _game.WaitFor("the world", static () => TestGame.IsPlaying);
        _game.Player.IsGravity = false;
        _game.Player.IsAttackDisabled = true;
        if (radius == 0f)
            MoveIn(depth);
        // So it ends at noon, too, when no monster is about to burn.
        TimeController.Instance!.Init(Noon);

        var memory = new long[Days];
        for (int tick = 0; tick < Days * TimeDate.TicksPerDay; tick++)
        {
            if (radius > 0f)
                Roam(tick, radius);
            Step(0.05);
            // This lets the workers finish before the monsters are thinned out: a chunk that comes after it may bring too many.
            if ((TimeController.Instance.Ticks + 1) % CheckPeriod == 0)
                CheckWorld();
            if (TimeController.Instance.DayTicks % ThinningPeriod == 0)
                TakeCensus();
            if ((tick + 1) % TimeDate.TicksPerDay != 0)
                continue;
            EndDay(hasCaves: land == MapType.Random);
            long bytes = memory[tick / TimeDate.TicksPerDay] = GC.GetTotalMemory(forceFullCollection: true);
            output.WriteLine($"day {tick / TimeDate.TicksPerDay + 1}: {_spawned} spawned, {_killed} died, "
                + $"{Pasture.All<Mob>().Count} loaded, {bytes / 1e6:0.0} MB; {_days[^1]}");
        }
        int third = Days / 3;
        if (third > 0)
            output.WriteLine($"{Average(_days[..third])} in the first {third} days and {Average(_days[^third..])} in the last.");
        _game.Game.QuitToTitle();
        // Leaving lets time go on, and nobody would count who dies until the world is saved.
        TimeController.PauseTime(this);
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
        Assert.True(_spawned > 20, $"only {_spawned} creatures came");
        Assert.Equal(_spawned - _killed, CountSaved());
        Assert.InRange(memory[^1], 0, memory[0] + 30_000_000);
    }

    private static int ReadSetting(string name, int usual) =>
        int.TryParse(System.Environment.GetEnvironmentVariable(name), out int given) ? given : usual;

    private static Census Average(List<Census> all) => new(all.Average(static census => census.Outside), all.Average(static census => census.Covered));

    /// <summary>Builds four walls, a floor and a roof around the player.</summary>
    private void MoveIn(int depth)
    {
        Vector3i feet = _game.FindGround(0, 0) + new Vector3i(0, 1 - depth, 0);
        for (int x = -2; x <= 2; x++)
            for (int y = -1; y <= 3; y++)
                for (int z = -2; z <= 2; z++)
                    if (Math.Abs(x) < 2 && y is >= 0 and < 3 && Math.Abs(z) < 2)
                        _game.Map.RemoveBlock(feet + new Vector3i(x, y, z));
                    else
                        _game.Place(BlockSet.STONE_ID, feet + new Vector3i(x, y, z));
        _game.Player.SetPosition(feet);
    }

    private void Roam(int tick, float radius)
    {
        (float sin, float cos) = MathF.SinCos(tick * BlocksPerTick / radius);
        var place = new Vector3(-58f + radius * sin, 0f, 68f - radius + radius * cos);
        Vector3i cell = Vector3i.Scene2MapPosition(place);
        int ground = _game.Map.GetChunk(Chunk.ToChunkPosition(cell)).GetHeight(cell.X & 15, cell.Z & 15);
        _game.Player.SetPosition(place with { Y = Math.Max(ground, 48) });
        _game.Player.Motion = Vector3.Zero;
    }

    private void Step(double seconds)
    {
        Mob[] before = [.. Existing];
        Application.Step(seconds);
        // A death counts at the blow: the corpse may leave with its chunk before it has fallen, and some leave none.
        _killed += before.Concat(Existing).Count(mob => mob.IsDead && _corpses.Add(mob));
        _corpses.RemoveWhere(static mob => mob.IsDestroyed);
    }

    private void OnSpawned(Mob mob)
    {
        _spawned++;
        // Those at the edge of the land keep no other animal from coming.
        if (mob.CreatureType != CreatureType.Creature && MobGenerator.GetAvailableGenerationAmount(mob.CreatureType) < 0)
            _faults.Add($"a {mob.Id} came beyond the cap");
    }

    private void CheckWorld()
    {
        // The frames here come faster than any player's, and the workers need their time.
        while (ThreadProcessor.Instance is not { IsIdle: true })
        {
            Thread.Sleep(1);
            Step(0d);
        }
        Mob[] all = [.. Existing];
        foreach (Mob mob in all.Where(
            static mob => !mob.IsDead && (mob.Chunk is not { IsDisposed: false } home || !home.Entities.Contains(mob))))
            _faults.Add($"a {mob.Id} belongs to no chunk at {mob.NextPosition}");
        foreach (CreatureType type in Enum.GetValues<CreatureType>())
            Assert.Equal(all.Count(mob => mob.CreatureType == type), MobGenerator.GetMobCountOnMap(type));
        foreach (Mob mob in all.Where(mob => mob is { Enabled: true, Age: > 0 } && _game.Map.IsLoaded(mob.BoundingBox)))
            if (_game.Map.GetAllCollidingBoundingBoxes(mob.BoundingBox.Contract(0.01f, 0.01f, 0.01f)).Count > 0)
                _faults.Add($"a {mob.Id} is inside the ground at {mob.NextPosition}");
        foreach (Mob mob in all.Where(mob => mob is { IsDead: false, Enabled: false }
            && !_game.Map.GetChunkletData(Chunklet.ToChunkletPosition(mob.Position3i)).IsDisabled))
            _faults.Add($"a {mob.Id} at {mob.NextPosition} is hidden in open land");
    }

    private void TakeCensus()
    {
        int cap = MobGenerator.GetMaxMobCountOnMap(CreatureType.Monster);
        EntityMob[] monsters = [.. Pasture.All<EntityMob>()];
        int hunters = Pasture.All<PassiveMob>().Count;
        // The last group may be larger than the room that was left.
        if (monsters.Length > cap || hunters > cap / 3 + 3)
            _faults.Add($"{TimeController.Instance!.Now}: {monsters.Length} monsters, {hunters} wolves and spiders, with a cap of {cap}");
        _covered.Add(monsters.Count(monster => !_game.Map.CanBlockSeeTheSky(monster.Position3i)));
        if (TimeController.IsNight)
            _outsideAtNight.Add(monsters.Count(monster => monster.Enabled && _game.Map.CanBlockSeeTheSky(monster.Position3i)));
    }

    private void EndDay(bool hasCaves)
    {
        var day = new Census(_outsideAtNight.Average(), _covered.Average());
        // At a single moment there may be nobody by chance.
        if (day.Outside < 1d || (hasCaves && day.Covered < 1d))
            _faults.Add($"day {_days.Count + 1}: {day}");
        _days.Add(day);
        _outsideAtNight.Clear();
        _covered.Clear();
    }

    private int CountSaved()
    {
        int count = 0;
        foreach (string path in Directory.GetFiles(Path.Combine(_game.Folder, "Wilds", "region"), "*.mcr"))
        {
            RegionFile region = RegionFile.Load(path)!;
            for (int i = 0; i < 32 * 32; i++)
                count += new NbtFileProcessor().LoadFile(region, new Vector2i(i % 32, i / 32))?.Query<NbtList>("//Level/Entities")
                    .Count(static tag => EntityList.GetMobTemplateById(((NbtCompound)tag).Query<NbtString>("//id").Value) != null) ?? 0;
        }
        return count;
    }

    private readonly record struct Census(double Outside, double Covered)
    {
        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture, $"{Outside:0.0} monsters awake under the sky at night and {Covered:0.0} under cover");
    }
}
