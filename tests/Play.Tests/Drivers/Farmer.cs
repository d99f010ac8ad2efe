/*
 * Plays a survival game day after day and audits it. A ledger holds the items and animals there
 * should be: game events and the farmer's own deals change it, and Check compares it with a fresh
 * count, adding differences to Faults instead of throwing. The constructor loads the world, builds
 * the homestead, stocks up and takes the first count; then LiveOneDay plays one day per call, and
 * Dispose drops the static events. Live, Walk and Sleep let time pass through Step. An entry into
 * the world brings a new map, so Begin must run after it.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Store;
using Tessaly.World;

namespace Tessaly.Tests.Play;

/// <summary>
/// Lives on a homestead and keeps a ledger of its items and animals. Each day has its chores, a journey on which something happens,
/// and a night in bed. Whatever the world has too much or too little is a fault.
/// </summary>
internal sealed class Farmer : IDisposable
{
    private const string World = "Farm";
    private const float BlocksPerTick = 0.22f;
    private const int Dusk = 12600;
    private const int WorkersPeriod = 50;
    private const int FullPen = 8;
    private const float OutOfSight = 48f;

    /// <summary>
    /// An id listed twice gives two stacks of 64. Store also reads this list: what is in it, wheat
    /// excepted, isn't sold.
    /// </summary>
    private static readonly byte[] Provisions =
    [
        BlockSet.DIAMOND_INGOT_ID, BlockSet.DIAMOND_INGOT_ID, BlockSet.IRON_ORE_ID, BlockSet.IRON_ORE_ID, BlockSet.IRON_ORE_ID, BlockSet.IRON_ORE_ID,
        BlockSet.Coal, BlockSet.Wheat, BlockSet.Seeds, BlockSet.Carrot, BlockSet.Carrot,
    ];

    /// <summary>What the ledger knows. Monsters and the wild leave none of it.</summary>
    private static readonly byte[] Goods =
    [
        BlockSet.DIAMOND_INGOT_ID, BlockSet.IRON_INGOT_ID, BlockSet.Wheat, BlockSet.Seeds, BlockSet.Carrot, BlockSet.RAW_BEEF_ID, BlockSet.Leather,
        BlockSet.WOOL_ID, BlockSet.RAW_PORKCHOP_ID, BlockSet.RawChicken, BlockSet.Feather,
    ];

    private readonly TestGame _game;
    private readonly Homestead _home;
    private Ledger _ledger = new([], []);
    private long _frames;

    /// <param name="game">A game without a world.</param>
    public Farmer(TestGame game)
    {
        _game = game;
        _game.Load(World, GameType.Survival);
        Globals.MobType = MobType.Normal;
        _game.WaitFor("the world", static () => TestGame.IsPlaying);
        _home = new Homestead(_game, _game.FindGround(4, 4) + Vector3i.Up);
        foreach (byte id in Provisions)
            Inventory.AddItemStackToInventory(new ItemStack(id, 64));
        // The first count is the baseline, so whatever the world held at the start is no fault. It
        // needs the homestead, as Count looks into its chests and furnaces.
        foreach (byte id in Goods)
            _ledger.Items[id] = Count(id);
        foreach (Homestead.Pen pen in _home.Pens)
            _ledger.Animals[pen.Kind] = _home.In(pen).Count();
        Begin();
    }

    /// <summary>One frame in ten takes a tenth of a second, whatever this says.</summary>
    public double FramesPerSecond { get; set; } = 60d;

    /// <summary>Leaves out the hours in which nothing is to be done.</summary>
    public bool HasShortDays { get; init; }

    public List<string> Faults { get; } = [];

    /// <summary>How often each thing happened.</summary>
    public SortedDictionary<string, int> Diary { get; } = [];

    private static TimeController Clock => TimeController.Instance!;

    private InventoryPlayer Inventory => _game.Player.Inventory;

    private IEnumerable<Entity> Entities => _game.Map.OfType<Chunk>().SelectMany(static chunk => chunk.Entities);

    private IEnumerable<DroppableItem> Lying => Entities.OfType<DroppableItem>();

    /// <summary>From one morning to the next.</summary>
    public void LiveOneDay(int day)
    {
        DoChores();
        Check("after the chores");
        MakeJourney(day);
        GoHome();
        Check("after the journey");
        DoChores();
        WaitForDusk();
        // A diamond lies out through the night; the morning's Collect and Check tell whether it
        // lasted.
        Throw(BlockSet.DIAMOND_INGOT_ID);
        Sleep();
        Collect(_home.Yard);
        Check("in the morning");
        Note("days");
    }

    public string Report() =>
        $"{string.Join(", ", Diary.Select(static entry => $"{entry.Key}: {entry.Value}"))}\n"
        + $"animals: {string.Join(", ", _home.Pens.Select(pen => $"{_home.In(pen).Count()} of {_ledger.Animals[pen.Kind]} {pen.Kind.Name}"))}\n"
        + $"items: {string.Join(", ", _ledger.Items.Select(entry => $"{Count(entry.Key)} of {entry.Value} {new ItemStack(entry.Key).DisplayItemName}"))}\n"
        + $"crops: {_home.Field.Count(cell => _game.Map.GetBlockData(cell).Id == BlockSet.CROPS_BLOCK_ID)} of {_home.Field.Length}";

    public void Dispose()
    {
        // The events are static: without this they would keep the farmer alive and go on changing
        // his ledger in later games.
        Mob.Killed -= OnKilled;
        MobGenerator.Spawned -= OnSpawned;
    }

    /// <summary>
    /// Ore counts as its ingot, so smelting moves nothing in the ledger: 8 ore in a furnace are 8
    /// of iron before and after.
    /// </summary>
    private static byte KeyOf(ItemStack stack) => stack.ItemId == BlockSet.IRON_ORE_ID ? BlockSet.IRON_INGOT_ID : stack.ItemId;

    /// <summary>Each entry into the world has its own map and its own rules; those of the loot have to come first.</summary>
    private void Begin()
    {
        _game.Player.IsAttackDisabled = true;
        // The map is new after an entry, so this handler isn't added twice. The mob events are
        // static and outlive the map; taking a handler off and adding it again keeps it single and
        // puts it last in line.
        _game.Map.BlockHarvested += (_, stacks, _) => stacks.ForEach(stack => Expect(KeyOf(stack), stack.StackSize));
        Mob.Killed -= OnKilled;
        Mob.Killed += OnKilled;
        MobGenerator.Spawned -= OnSpawned;
        MobGenerator.Spawned += OnSpawned;
    }

    private void OnSpawned(Mob mob)
    {
        // Only what the farmer feeds has young. An adult of the pens has just been one of them.
        if (mob.IsChild && _ledger.Animals.Keys.FirstOrDefault(kind => kind.IsInstanceOfType(mob)) is { } kind)
        {
            _ledger.Animals[kind]++;
            Note("births");
        }
    }

    private void OnKilled(Mob mob)
    {
        // Loot is known by being new and lying exactly where the mob died, so what lay there
        // before isn't expected twice.
        foreach (DroppableItem loot in Lying.Where(drop => drop.IsNew && drop.Position == mob.Position))
            Expect(KeyOf(loot.ItemStack), loot.ItemStack.StackSize);
    }

    private void Expect(byte item, int change)
    {
        if (_ledger.Items.ContainsKey(item))
            _ledger.Items[item] += change;
    }

    private void Note(string what) => Diary[what] = Diary.GetValueOrDefault(what) + 1;

    private void Step()
    {
        _frames++;
        Application.Step(_frames % 10 == 0 ? 0.1 : 1d / FramesPerSecond);
        if (_frames % WorkersPeriod == 0)
            LetWorkersFinish();
    }

    /// <summary>The frames here come faster than any player's, and the workers need their time.</summary>
    private static void LetWorkersFinish()
    {
        // Frames of zero seconds keep the game turning without moving its time on. A missing
        // ThreadProcessor ends the loop as well.
        while (ThreadProcessor.Instance is { IsIdle: false })
        {
            Thread.Sleep(1);
            Application.Step(0d);
        }
    }

    private void Live(long until)
    {
        while (Clock.Ticks < until)
            Step();
    }

    /// <summary>The afternoon of a short day is over at once.</summary>
    private void WaitForDusk()
    {
        // Dusk of the current day: at tick 30000 with 6000 of the day gone it is 24000 + 12600 =
        // 36600. A short day jumps to 36500; Max keeps the clock from going back when it is later
        // than that.
        long dusk = Clock.Ticks - Clock.DayTicks + Dusk;
        if (HasShortDays)
            Clock.Ticks = Math.Max(Clock.Ticks, dusk - 100);
        Live(dusk);
    }

    private void LiveFor(int ticks) => Live(Clock.Ticks + ticks);

    private void StandAt(Vector3 place)
    {
        Vector3i cell = Vector3i.Scene2MapPosition(place);
        // The height comes from the column, not from the place given. The mask yields the column
        // within a chunk for negative cells too: -1 & 15 = 15. Half a block less leads from the
        // middle of a cell to its lower side.
        int ground = _game.Map.GetChunk(Chunk.ToChunkPosition(cell)).GetHeight(cell.X & 15, cell.Z & 15);
        _game.Player.SetPosition(place with { Y = ground - 0.5f });
        _game.Player.Motion = Vector3.Zero;
    }

    private void Walk(Vector3 target)
    {
        Vector3 start = _game.Player.Position;
        long began = Clock.Ticks;
        // Height is left out: 110 blocks along the ground take 500 ticks. If start and target
        // share x and z this is 0, the loop is skipped and nothing is divided by it.
        float ticks = ((target - start) with { Y = 0f }).Length() / BlocksPerTick;
        while (Clock.Ticks - began < ticks)
        {
            StandAt(Vector3.Lerp(start, target, (Clock.Ticks - began) / ticks));
            Step();
        }
        StandAt(target);
        LetWorkersFinish();
        Step();
    }

    private void GoHome() => Walk(Homestead.Ground(_home.Yard));

    private void DoChores()
    {
        // The order matters: the harvest comes in before the animals are fed, and Store makes room
        // in the inventory before Buy adds stacks of 60.
        Collect(_home.Yard);
        Harvest();
        TendAnimals();
        TendFurnaces();
        Store();
        foreach (byte food in new[] { BlockSet.Seeds, BlockSet.Carrot, BlockSet.Wheat })
            Buy(food);
    }

    /// <summary>Animals take a little more than the field gives.</summary>
    private void Buy(byte item)
    {
        // Count sees the chests too. The ledger gets the same 60 as the inventory, so goods that
        // fail to arrive show as a fault.
        if (Count(item) >= 30)
            return;
        Inventory.AddItemStackToInventory(new ItemStack(item, 60));
        Expect(item, 60);
        Note("bought stacks");
    }

    private void Harvest()
    {
        // ToArray settles which plants are ripe before time moves on in the loop; what ripens
        // meanwhile waits for the next harvest.
        foreach (Vector3i cell in _home.Field.Where(cell => _game.Map.GetBlockData(cell) is { Id: BlockSet.CROPS_BLOCK_ID, Data: 7 }).ToArray())
        {
            StandAt(Homestead.Ground(cell));
            _game.Game.DigBlock(_game.Map.GetBlock(cell), cell, light: 1f);
            Note("harvested plants");
            LiveFor(8);
            // The yield came into the ledger through BlockHarvested; the seed sown again is paid
            // for here. Without one the cell stays bare, and Check counts it as a missing plant.
            if (Take(BlockSet.Seeds, 1) == null)
                continue;
            Expect(BlockSet.Seeds, -1);
            _game.Place(BlockSet.CROPS_BLOCK_ID, cell);
        }
        Collect(_home.Yard);
    }

    private void TendAnimals()
    {
        foreach (Homestead.Pen pen in _home.Pens)
        {
            StandAt(Homestead.Ground(pen.Corner + new Vector3i(3, 0, -1)));
            LiveFor(20);
            // The young count towards a full pen but are neither fed nor slaughtered. With 8 in
            // the pen, 6 of them grown, 4 go and 4 stay.
            AnimalEntity[] grown = [.. _home.In(pen).Where(static animal => !animal.IsChild)];
            if (_home.In(pen).Count() < FullPen)
                foreach (AnimalEntity animal in grown.Where(static animal => animal.GrowingAge == 0).Take(2))
                    Feed(animal);
            else
                Slaughter(grown.Take(FullPen / 2), pen);
            LiveFor(200);
        }
        _game.Player.SetCurrentItem(null);
    }

    private void Feed(AnimalEntity animal)
    {
        byte food = animal.LuringItemId;
        // Taking one and adding it again brings food from a chest into the inventory, where the
        // hand can hold it; the total stays the same.
        if (Take(food, 1) is not { } stack)
            return;
        // One more, since the last one would leave an empty hand.
        Inventory.AddItemStackToInventory(stack);
        ItemStack held = Inventory.MainInventory.First(slot => slot?.ItemId == food)!;
        _game.Player.SetCurrentItem(held);
        int before = Count(food);
        // The hit with food in hand is the feeding. The ledger accepts what it cost, so an animal
        // that takes nothing causes no fault.
        animal.DamageEntity(1, _game.Player);
        Expect(food, Count(food) - before);
        Note("feedings");
    }

    private void Slaughter(IEnumerable<AnimalEntity> animals, Homestead.Pen pen)
    {
        _game.Player.SetCurrentItem(null);
        foreach (AnimalEntity animal in animals)
        {
            // The ledger loses the animal here and gains its loot in OnKilled.
            animal.DamageEntity(100, _game.Player);
            _ledger.Animals[pen.Kind]--;
            Note("slaughtered animals");
        }
        LiveFor(40);
        Collect(pen.Corner);
    }

    private void TendFurnaces()
    {
        StandAt(Homestead.Ground(_home.Yard));
        foreach (FurnaceTileEntity furnace in _home.Furnaces.Select(At<FurnaceTileEntity>))
        {
            // Adding lowers the stack's own size, so the slot is emptied when nothing is left
            // over; a rest stays in the furnace.
            if (furnace.Result is { } done && Inventory.AddItemStackToInventory(done) && done.StackSize == 0)
                furnace.Result = null;
            furnace.Source ??= Take(BlockSet.IRON_ORE_ID, 8);
            furnace.Fuel ??= Take(BlockSet.Coal, 1);
        }
    }

    /// <summary>Puts everything into the chests but what the chores and the journey need. A full chest is emptied at the market.</summary>
    private void Store()
    {
        ChestTileEntity[] chests = [.. _home.Chests.Select(At<ChestTileEntity>)];
        // The first six stacks stay with the farmer. The others are offered to the chests in turn,
        // and what doesn't fit into one goes on to the next.
        foreach (ItemStack stack in Inventory.MainInventory.OfType<ItemStack>().Skip(6).ToArray())
            foreach (ChestTileEntity chest in chests)
                if (stack.StackSize > 0)
                    chest.AddItemStack(stack, stack.StackSize);
        Inventory.CheckInventoryItems();
        // More than 20 used slots make a chest full. Wheat goes, and so does whatever isn't a
        // provision, iron ingots for one; diamonds, ore, coal, seeds and carrots stay.
        foreach (ChestTileEntity chest in chests.Where(static chest => chest.Contents.Count(static slot => slot != null) > 20))
            for (int slot = 0; slot < ChestTileEntity.ChestSize; slot++)
                if (chest[slot] is { } goods && (goods.ItemId == BlockSet.Wheat || !Provisions.Contains(goods.ItemId)))
                {
                    Expect(KeyOf(goods), -goods.StackSize);
                    chest.Clear(slot);
                    Note("sold stacks");
                }
    }

    private void MakeJourney(int day)
    {
        // The direction turns by 2.4 radians a day and the distance runs from 110 to 199 blocks:
        // on day 3 it is 110 + 111 % 90 = 131.
        float angle = day * 2.4f;
        Vector3 goal = Homestead.Ground(_home.Yard) + new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * (110f + day * 37 % 90);
        Walk(goal);
        switch (day % 6)
        {
            case 0:
                LoseTheGame();
                break;
            case 1:
                Die(DieWnd.Result.Respawn);
                Walk(goal);
                break;
            case 2:
                WaitForDusk();
                Die(DieWnd.Result.Respawn);
                Sleep();
                Walk(goal);
                break;
            case 3:
                _game.SaveAndLeave();
                Note("breaks");
                Enter();
                break;
            case 4:
                // Leaves while dead, so the question must come up again after loading. Begin
                // precedes the answer, as the map is new and life goes on from there.
                Die(DieWnd.Result.QuitToTitle);
                _game.WaitFor("the menu", static () => TestGame.IsInMenu);
                _game.Load(World);
                _game.WaitFor("the question", static () => DieWnd.IsShowing);
                Begin();
                Account.Instance.AddResurrections(1);
                Answer(DieWnd.Result.Resurrect);
                break;
            case 5:
                // So far from home that its land is loaded and switched off.
                Walk(Vector3.Lerp(Homestead.Ground(_home.Yard), goal, OutOfSight / Vector3.Distance(Homestead.Ground(_home.Yard), goal)));
                Throw(BlockSet.DIAMOND_INGOT_ID);
                LiveFor(1500);
                Collect(_game.Player.Position3i);
                break;
        }
        // Picks up what a death may have left lying, which is why the cases that respawn walk back
        // to the goal first.
        Collect(Vector3i.Scene2MapPosition(goal));
    }

    /// <summary>The power fails some seconds after a save. What happened since has never happened.</summary>
    private void LoseTheGame()
    {
        _game.Game.AutoSaver!.SaveNow();
        // A copy, since events keep changing the ledger in use.
        Ledger saved = _ledger.Copy();
        Throw(BlockSet.DIAMOND_INGOT_ID);
        LiveFor(100);
        Scenes.Load(MenuScene.Name);
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
        // Set back before Enter, whose frames may already bring births and the like into the
        // ledger. The diary keeps its notes.
        _ledger = saved;
        Note("power failures");
        Enter();
    }

    private void Enter()
    {
        _game.Enter(World);
        Begin();
        LetWorkersFinish();
    }

    private void Die(DieWnd.Result answer)
    {
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        Note("deaths");
        LiveFor(40);
        Answer(answer);
    }

    private void Answer(DieWnd.Result answer)
    {
        _game.Game.Vitality.OnDieWndClosed(answer);
        if (answer != DieWnd.Result.QuitToTitle)
            _game.WaitFor("the new start", static () => TestGame.IsPlaying && Player.Instance!.Enabled);
    }

    private void Sleep()
    {
        Vector3 floor = Homestead.Ground(_home.Floor);
        // Repeated until sleep is no longer possible, so a disturbed night is tried again; when it
        // is too early nothing happens. The player is put on the floor directly, because StandAt
        // goes by the height of the column and the hut has a roof.
        while (TimeController.CanSleep)
        {
            _game.Player.SetPosition(floor);
            LiveFor(20);
            // The data is the value the homestead gave this block of the bed.
            _game.Game.Sleep(_home.Bed, data: 2);
            while (_game.Game.Sleeping.IsAsleep)
                Step();
            Note(TimeController.CanSleep ? "disturbed nights" : "nights");
        }
    }

    private void Throw(byte item)
    {
        // The inventory alone is searched. No Expect is needed, as Count includes what lies about.
        if (Inventory.MainInventory.FirstOrDefault(slot => slot?.ItemId == item) is not { } stack)
            return;
        _game.Map.SurvivalController.OnPaletteLongPress(stack);
        // One step back, or it would be in the hand again.
        StandAt(_game.Player.Position + new Vector3(5f, 0f, 0f));
        LiveFor(5);
    }

    /// <summary>Picks up all that lies around a place.</summary>
    private void Collect(Vector3i place)
    {
        Vector3 centre = Homestead.Ground(place);
        // Find runs again after each attempt, so the tries are shared by all drops of one call;
        // after 101 of them the drop found next is named and the rest are left.
        for (int tries = 0; Find() is { } drop; tries++)
        {
            if (tries > 100)
            {
                Faults.Add($"{Clock.Now}: {drop.ItemStack.StackSize} x {drop.ItemStack.DisplayItemName} can't be picked up at {drop.Position3i - place}");
                return;
            }
            _game.Player.SetPosition(drop.NextPosition);
            LiveFor(10);
            if (Inventory.FirstEmptyStackIndex < 0)
                Store();
        }

        DroppableItem? Find() => Lying.FirstOrDefault(drop =>
            _ledger.Items.ContainsKey(KeyOf(drop.ItemStack)) && Vector3.Distance(drop.Position, centre) < 40f);
    }

    private ItemStack? Take(byte item, byte count)
    {
        // The inventory comes before the chests, and one slot serves the whole request; amounts
        // aren't gathered from several.
        foreach (IInventory store in (IInventory[])[Inventory, .. _home.Chests.Select(At<ChestTileEntity>)])
            for (int slot = 0; slot < store.Contents.Length; slot++)
                if (store.Contents[slot]?.ItemId == item)
                    return store.DecreaseStackSize(slot, count);
        return null;
    }

    private T At<T>(Vector3i cell) where T : TileEntity =>
        _game.Map.GetChunk(Chunk.ToChunkPosition(cell)).GetChunkBlockTileEntity<T>(Chunk.ToLocalPosition(cell))!;

    /// <summary>
    /// Adds up inventory, chests, furnaces and what lies about, so moving a thing between these
    /// places leaves the sum as it is.
    /// </summary>
    private int Count(byte key) => Inventory.MainInventory
        .Concat(_home.Chests.Select(At<ChestTileEntity>).SelectMany(static chest => chest.Contents))
        .Concat(_home.Furnaces.Select(At<FurnaceTileEntity>).SelectMany(static furnace => furnace.Contents))
        .Concat(Lying.Select(static drop => drop.ItemStack)).OfType<ItemStack>().Where(stack => KeyOf(stack) == key).Sum(static stack => stack.StackSize);

    private void Check(string when)
    {
        LetWorkersFinish();
        foreach ((byte item, int expected) in _ledger.Items)
            Compare(new ItemStack(item).DisplayItemName, Count(item), expected);
        foreach (Homestead.Pen pen in _home.Pens)
            Compare(pen.Kind.Name, _home.In(pen).Count(), _ledger.Animals[pen.Kind]);
        // Counts mobs that are disabled or not live though their chunklet isn't disabled; none may
        // be there.
        Compare("creatures invisible in land that is shown", Entities.OfType<Mob>().Count(mob => !(mob.Enabled && mob.IsLive)
            && !_game.Map.GetChunkletData(Chunklet.ToChunkletPosition(mob.Position3i)).IsDisabled), 0);
        Compare("plants", _home.Field.Count(cell => _game.Map.GetBlockData(cell).Id == BlockSet.CROPS_BLOCK_ID), _home.Field.Length);

        void Compare(string what, int found, int expected)
        {
            if (found != expected)
                Faults.Add($"{Clock.Now} {when}: {found} {what}, not {expected}");
        }
    }

    /// <summary>What there must be: items by id, with iron under its ingots, and animals by kind.</summary>
    private sealed record Ledger(Dictionary<byte, int> Items, Dictionary<Type, int> Animals)
    {
        /// <summary>
        /// Both dictionaries are copied; a plain copy of the record would share them.
        /// </summary>
        public Ledger Copy() => new(new(Items), new(Animals));
    }
}
