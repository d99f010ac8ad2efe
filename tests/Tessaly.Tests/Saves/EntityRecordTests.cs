/*
 * Checks that entities survive the way through a saved chunk, and what loading does with records
 * it cannot take. Each test instantiates entities at one place, saves the chunk at zero through a
 * TestSave and looks at what Load gives back; two tests change the stored NBT between the save and
 * the load. Entities, the clock and the light are reached through static members, so the class
 * belongs to the application collection, whose tests xUnit does not run side by side.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class EntityRecordTests : IDisposable
{
    /// <summary>
    /// Has to lie in the chunk at zero, as this is the chunk the tests save and load; an entity put
    /// elsewhere would be missing from both sides of a comparison.
    /// </summary>
    private static readonly Vector3 Place = new(-4.25f, 63.5f, 4.5f);
    private readonly TestSave _save = new();

    public void Dispose() => _save.Dispose();

    private Chunk Home => _save.Map.GetChunk(Vector2i.Zero);

    [Fact]
    public void Every_kind_comes_back_as_it_was_saved()
    {
        foreach (MobTemplate kind in MobTemplates.All)
        {
            var mob = (Mob)EntityList.Instance!.Instantiate(kind.Id, Place);
            (mob.Health, mob.MetaData, mob.Motion, mob.Rotation) = (2, 1, new Vector3(0.1f, 0.2f, 0.3f), new Vector3(0f, 130f, 0f));
            // The age is chosen to agree with IsChild: -77 for a young animal, 0 for a grown one.
            if (mob is AnimalEntity animal)
                (animal.GrowingAge, animal.InLove) = (animal.IsChild ? -77 : 0, 55);
            if (mob is Sheep { IsChild: false } sheep)
                sheep.Shear();
        }
        foreach (string id in new[] { EggEntity.EntityId, MobSpawnerEntity.EntityId, PumpkinHeadHead.EntityId })
            EntityList.Instance!.Instantiate(id, Place);
        // Taken before the save, as text, so that nothing the save or the load does can change it.
        // The pumpkin head's head is filtered out here but not from the loaded chunk, so the
        // comparison fails if one is saved.
        string[] before = [.. Home.Entities.Where(static entity => entity is not (Player or PumpkinHeadHead)).Select(Describe)];

        _save.Save(Vector2i.Zero);
        // One string for the whole chunk makes the order and the number of entities count too.
        Assert.Equal(string.Join('\n', before), string.Join('\n', _save.Load(0, 0).Entities.Select(Describe)));

        // A cast that does not fit yields null and so an empty field, which lets one line describe
        // every type. Only the turn about Y is compared, in whole degrees, so a small rounding
        // loss does not matter.
        static string Describe(Entity entity) => string.Join(' ',
            entity.GetType(), entity.NextPosition, entity.Motion, MathF.Round(entity.Rotation.Y), entity.MetaData,
            (entity as Mob)?.Health, (entity as AnimalEntity)?.GrowingAge, (entity as AnimalEntity)?.InLove,
            (entity as Sheep)?.IsSheared);
    }

    /// <summary>Its record says that it was angry, as that of each wolf does which hunted on any night before.</summary>
    [Theory]
    [InlineData(1000, false)]
    [InlineData(15000, true)]
    public void A_wolf_that_hunted_the_player_does_so_after_loading_only_if_it_is_dark(long time, bool hunts)
    {
        EntityList.Instance!.Instantiate("Wolf", Place);
        Pasture.All<Wolf>()[0].AttackTarget = Player.Instance;
        _save.Save(Vector2i.Zero);
        // The first wolf has to go before the game ticks, so that any bite comes from the loaded
        // one.
        Pasture.All<Wolf>()[0].Dispose();

        TimeController.Instance!.Init(time);
        SunLightController.CurrentLightLevelOffset = SunLightController.GetLightOffset((int)time);
        Wolf wolf = Assert.Single(_save.Load(0, 0).Entities.OfType<Wolf>());
        wolf.Enable();
        _save.Game.Tick(100);
        // Both halves must agree: at 15000 the wolf has its target and the player has lost health
        // from 20, at 1000 neither is so.
        Assert.Equal((hunts, hunts), (wolf.AttackTarget is Player, _save.Game.Player.Health < 20));
    }

    [Fact]
    public void More_than_the_game_can_move_is_left_out_copied_and_told_of_once()
    {
        EntityList.Instance!.Instantiate(EggEntity.EntityId, Place);
        _save.Save(Vector2i.Zero);
        NbtCompound level = _save.Read(0, 0).Query<NbtCompound>("//Level");
        // The one saved egg is repeated until the list alone reaches the limit, so any entity that
        // already counts pushes the chunk over it.
        level.Set(new NbtList("Entities", [.. Enumerable.Repeat(level.Query<NbtList>("/Level/Entities")[0], Entity.MostLoaded)]));
        _save.Write(level, 0, 0);
        _save.Restart();
        // Read before the load, to be compared byte by byte with the copy in the salvage folder.
        byte[] file = File.ReadAllBytes(_save.RegionPath(0, 0));
        int told = 0;
        _save.Chunks.TooMuchFound += () => told++;

        Chunk loaded = _save.Load(0, 0);
        Assert.Equal((1, true, Entity.MostLoaded), (told, loaded.WasChanged, Entity.Count));
        int left = loaded.Entities.Length;
        _save.Chunks.SaveChunks([loaded]);
        loaded.Dispose();
        _save.Game.Tick(1);
        Assert.Equal(file, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(_save.Folder, Salvage.FolderName)))));
        // The chunk was saved with only the entities that fitted, so the second load finds the
        // same number and the event stays at one call.
        Assert.Equal((left, 1), (_save.Load(0, 0).Entities.Length, told));
    }

    [Theory]
    [InlineData("id")]
    [InlineData("Pos: no number")]
    [InlineData("Pos: far away")]
    [InlineData("Pos: short")]
    [InlineData("Rotation")]
    [InlineData("Motion")]
    [InlineData("Health: none")]
    [InlineData("Health: text")]
    [InlineData("Sheared")]
    public void A_bad_creature_costs_only_itself_and_one_line_of_the_log(string fault)
    {
        // Most cases damage a tag by its type, length or value. Sheared is a sound tag, but it is
        // put into the record of a cow.
        NbtTag bad = fault switch
        {
            "id" => new NbtString("id", "Unicorn"),
            "Pos: no number" => new NbtList("Pos", new NbtDouble("", -4), new NbtDouble("", double.NaN), new NbtDouble("", 4)),
            "Pos: far away" => new NbtList("Pos", new NbtDouble("", 1e30), new NbtDouble("", 64), new NbtDouble("", 4)),
            "Pos: short" => new NbtList("Pos", new NbtDouble("", -4)),
            "Rotation" => new NbtList("Rotation", new NbtFloat("", float.PositiveInfinity), new NbtFloat("", 0)),
            "Motion" => new NbtList("Motion", new NbtFloat("", 0), new NbtFloat("", -1e9f), new NbtFloat("", 0)),
            "Health: none" => new NbtShort("Health", 0),
            "Health: text" => new NbtString("Health", "fine"),
            _ => new NbtByte("Sheared", 1),
        };
        foreach (string kind in new[] { "Pig", "Cow", "Cat" })
            EntityList.Instance!.Instantiate(kind, Place);
        _save.Save(Vector2i.Zero);
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
        NbtFile record = _save.Read(0, 0);
        // Index 1 relies on the records keeping the order Pig, Cow, Cat. With the bad one in the
        // middle, the cat shows that loading goes on after it.
        var cow = (NbtCompound)record.Query<NbtList>("//Level/Entities")[1];
        cow.Set(bad);
        _save.Write(record.Query<NbtCompound>("//Level"), 0, 0);

        LoggedErrors.Expect("An entity of the chunk");
        List<string> lines = [];
        EngineLog.Written += Hear;
        Chunk loaded = _save.Load(0, 0);
        EngineLog.Written -= Hear;
        Assert.Equal(["Pig", "Cat"], loaded.Entities.Select(static entity => entity.Id));
        Assert.Single(lines);
        _save.Game.Tick(5);
        // The living mobs were disposed of before the load, so 2 means that the rejected cow is
        // not left in the count.
        Assert.Equal(2, Enum.GetValues<CreatureType>().Sum(MobGenerator.GetMobCountOnMap));

        // Splits the text, so a single message that spans several lines fails the test as well.
        void Hear(string text, string stack, LogKind kind) => lines.AddRange(text.Split('\n'));
    }
}
