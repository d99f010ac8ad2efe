/*
 * Plays a survival world in a temporary folder that is deleted once the launcher returns. Run sets
 * the globals, loads the game scene and starts Settle, a routine that waits for the running game.
 * Settle then levels a yard around the player's cell, hands out the belongings and spawns animals
 * or monsters at fixed offsets. All building goes through Fill and Put, which take cells relative
 * to that same home position.
 */
using Engine.Desktop;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.World;

namespace Gallery;

/// <summary>A survival game that begins on a farm, with all that it takes to feed, shear, milk and fight.</summary>
public sealed class Farm : Command
{
    private static readonly byte[] Belongings =
        [BlockSet.IRON_SWORD_ID, BlockSet.Wheat, BlockSet.Carrot, BlockSet.Seeds, BlockSet.SHEARS_ID, BlockSet.BucketEmpty, BlockSet.Egg];

    // Places count from the player, who looks along z.
    private static readonly (string Kind, int X, int Z)[] Animals =
    [
        ("Cow", -2, 8), ("Cow", -5, 10), ("Calf", -1, 6), ("Sheep", 4, 7),
        ("Sheep", 5, 10), ("Lamb", 1, 6), ("Horse", 1, 9), ("Foal", -1, 9),
        ("Pig", 5, 6), ("Piglet", 3, 4), ("Chicken", 1, 4), ("Chick", 0, 4), ("Turkey", 2, 8), ("Dog", -2, 5), ("Cat", 2, 4),
    ];

    private static readonly (string Kind, int X, int Z)[] Monsters =
    [
        ("Zombie", -1, 6), ("Zombie", 1, 10), ("Zombie", -5, 11), ("PumpkinHead", 2, 4),
        ("PumpkinHead", -2, 11), ("Spider", 1, 9), ("Wolf", 5, 7),
    ];

    public override string Description => "[night] [LUCK]: plays on a farm with its animals, or at night with monsters";

    public override int Run(StartOptions options)
    {
        bool isNight = options.Rest.Contains("night");
        // Only the last word decides: "night 7" gives 7, while "night" alone or no words at all
        // give 0.
        int luck = options.Rest.Select(static word => int.TryParse(word, out int number) ? number : 0).LastOrDefault();
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tessaly-farm-");
        int result = Launcher.Run("Gallery: farm", options, () =>
        {
            Tessaly.Program.Prepare(options);
            // The seed is set before the scene loads, so draws from Chance during loading already
            // depend on the luck number.
            Chance.Source = new Random(luck);
            Globals.GameType = GameType.Survival;
            Globals.MapType = MapType.Random;
            Globals.MobType = MobType.Normal;
            Globals.WorldName = Name;
            Globals.SavedGame = new SavedGame(Path.Combine(folder.FullName, Name), Name);
            Scenes.Load(GameScene.Name);
            // Settle runs as a routine because the player and the clock it needs aren't there
            // until the loaded scene is running.
            Tessaly.Settings.Immortal.Run(Settle(isNight));
        });
        folder.Delete(recursive: true);
        return result;
    }

    private static IEnumerator<Wait?> Settle(bool isNight)
    {
        // The pattern fails while the instance is null as well as while it is paused, so the code
        // below starts only in a running game.
        yield return Wait.Until(static () => TimeController.Instance is { Paused: false });
        Player player = Player.Instance!;
        // Taken once, before the ground changes, so the yard, the player and the creatures share
        // one origin.
        Vector3i home = player.Position3i;
        TimeController.Instance!.Init(isNight ? 17000 : 3000);
        Build(home);
        // Build puts grass one block below home and clears the cells above it, so the player goes
        // back to home afterwards.
        player.SetPosition(home);
        player.Look(Rotations.FromEuler(isNight ? 3f : 9f, 0f, 0f));
        Equip(player);
        yield return Wait.Seconds(3);
        foreach ((string kind, int x, int z) in isNight ? Monsters : Animals)
        {
            // The height offset is zero, which puts creatures on the yard's floor. From a home of
            // (10, 64, 10), the cow at (-2, 8) lands at (8, 64, 18).
            Vector3 place = Vector3i.Map2ScenePosition(home + new Vector3i(x, 0, z));
            Mob mob = MobGenerator.ForceSpawnMob(EntityList.GetMobTemplateById(kind)!, place);
            // The player looks along z, so a turn of about 180 degrees, give or take 40, makes
            // each creature roughly face the player.
            mob.Rotation = new Vector3(0f, Chance.Range(140, 220), 0f);
        }
    }

    private static void Equip(Player player)
    {
        for (int slot = 0; slot < Belongings.Length; slot++)
        {
            Item item = ItemSet.Instance[Belongings[slot]]!;
            // Contents and HotBar get the same stack object, so they stay in agreement. The count
            // is 16 or the item's own limit if lower: a limit of 1 gives 1.
            player.Inventory.Contents[slot] = player.Inventory.HotBar[slot] = new ItemStack(item, Math.Min((byte)16, item.MaxStackSize));
        }
        player.Inventory.DoNotifyInventoryChanged();
        player.SetCurrentItem(0);
    }

    /// <summary>A levelled yard with a fence around it and a barn behind.</summary>
    private static void Build(Vector3i home)
    {
        // Later fills overwrite earlier ones, so their order matters. The fence starts as a full
        // square, and the air fill inside it leaves a ring one block thick; the brick barn is
        // hollowed the same way further down.
        Fill(BlockSet.AIR_ID, (-9, 9), (0, 12), (-2, 20));
        Fill(BlockSet.DIRT_WITH_GRASS_ID, (-9, 9), (-1, -1), (-2, 20));
        Fill(BlockSet.FenceId, (-7, 7), (0, 0), (-1, 13));
        Fill(BlockSet.AIR_ID, (-6, 6), (0, 0), (0, 12));
        Fill(BlockSet.BRICK_BLOCK_ID, (-7, -1), (0, 2), (15, 19));
        // Each step raises the roof by one and narrows it by one on both sides: x runs from -8 to
        // 0 at height 3 and from -5 to -3 at height 6. The same four steps place the corner posts
        // at x -7 or -1 and z 15 or 19.
        for (int step = 0; step < 4; step++)
        {
            Fill(BlockSet.WOODEN_PLANKS_ID, (-8 + step, -step), (3 + step, 3 + step), (14, 20));
            Fill(BlockSet.WOOD_ID, (-7 + step % 2 * 6, -7 + step % 2 * 6), (0, 2), (15 + step / 2 * 4, 15 + step / 2 * 4));
        }
        // Starts at the front wall, z 15, and stops before the back wall at 19, which leaves the
        // barn open towards the yard.
        Fill(BlockSet.AIR_ID, (-5, -3), (0, 1), (15, 18));
        Fill(BlockSet.Bale, (2, 4), (0, 0), (15, 16));
        Fill(BlockSet.Bale, (3, 3), (1, 1), (15, 16));
        // These six places lie on the fence ring, so at height 1 the torches stand on top of fence
        // blocks.
        foreach ((int x, int z) in ((int, int)[])[(-7, 7), (7, 7), (0, -1), (0, 13), (-7, 13), (7, 13)])
            Fill(BlockSet.TORCH_ID, (x, x), (1, 1), (z, z), data: 5);

        // Both ends of a range are included, so (0, 0) is a single layer and a reversed range
        // fills nothing.
        void Fill(byte id, (int From, int To) xs, (int From, int To) ys, (int From, int To) zs, byte data = 0)
        {
            for (int x = xs.From; x <= xs.To; x++)
                for (int y = ys.From; y <= ys.To; y++)
                    for (int z = zs.From; z <= zs.To; z++)
                        Put(home + new Vector3i(x, y, z), id, data);
        }
    }

    /// <summary>
    /// Air isn't set as a block: a filled cell is emptied through RemoveBlock, and a cell that is
    /// already air is left alone.
    /// </summary>
    private static void Put(Vector3i cell, byte id, byte data)
    {
        Tessaly.World.Map map = Tessaly.World.Map.Instance!;
        if (id != BlockSet.AIR_ID)
            map.SetBlockAndRecompute(new BlockData(id, data, 1, 1), cell, invokeEvent: true);
        else if (!map.GetBlockData(cell).IsAir)
            map.RemoveBlock(cell);
    }
}
