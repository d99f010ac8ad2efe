/*
 * Plays whole games from the menu's side and the player's: entering, saving, leaving, dying,
 * sleeping and quitting. Each test case gets its own TestGame, which Dispose ends. Many tests
 * change something, call SaveAndLeave, enter the same name again and compare, so whatever they
 * expect to find has to have gone through the save. Others hold the game at a certain moment with
 * Step, for a fixed number of frames, or WaitFor, until a condition is met. Several read static
 * state such as TimeController.Instance or LightComputer.LightCoef, which is reached without the
 * game object and has to be right for the game that runs now.
 */
using System.Runtime.CompilerServices;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Saves;
using Tessaly.Sounds;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>Whole games: how they begin, go on and end.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class GameTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(GameType.Creative, MapType.Random)]
    [InlineData(GameType.Creative, MapType.Flat)]
    [InlineData(GameType.Survival, MapType.Random)]
    public void A_world_begins_by_its_kind_and_goes_on_where_it_was_left(GameType gameType, MapType mapType)
    {
        _game.Enter("Home", gameType, mapType);
        // A random world draws its seed from 1 to 1023, and a flat one has seed 0.
        Assert.InRange(_game.Map.Seed, mapType == MapType.Random ? 1 : 0, mapType == MapType.Random ? 1023 : 0);
        // Only Survival is without borders. A Creative world is held between (0, 0) and (7, 7).
        Bounds2i limits = gameType == GameType.Survival ? Bounds2i.Infinite : new Bounds2i(Vector2i.Zero, new Vector2i(7, 7));
        Assert.Equal(limits, _game.Map.Limits);

        int seed = _game.Map.Seed;
        Vector3i hole = _game.FindGround(2, 0);
        // High over trees and water, where nothing pushes the player about.
        var perch = new Vector3i(hole.X, 110, hole.Z);
        _game.Game.DigBlock(_game.Map.GetBlock(hole), hole, light: 1f);
        _game.Place(BlockSet.BEDROCK_ID, perch);
        _game.Player.SetPosition(perch + Vector3i.Up);
        _game.Player.Look(Rotations.FromEuler(20f, 130f, 0f));
        _game.Step(30);
        // Taken after the 30 frames, when the player has come to rest on the perch, so that the
        // later comparison isn't spoiled by a fall.
        Vector3 place = _game.Player.Position;
        long time = TimeController.Instance!.Ticks;
        _game.SaveAndLeave();

        // What the menu proposes for new worlds doesn't matter to one that is there.
        _game.Enter("Home", GameType.Creative, MapType.Flat);
        Assert.Equal((gameType, seed, limits), (Globals.GameType, _game.Map.Seed, _game.Map.Limits));
        Assert.True(_game.Map.GetBlockData(hole).IsEmpty);
        Assert.Equal(BlockSet.BEDROCK_ID, _game.Map.GetBlockData(perch).Id);
        Assert.True(Vector3.Distance(place, _game.Player.Position) < 0.01f, $"{place} became {_game.Player.Position}");
        // A quaternion and its negative are the same rotation, hence the absolute value. A product
        // of 0.9999 allows a turn of about 1.6 degrees.
        Assert.True(MathF.Abs(Quaternion.Dot(_game.Player.Rotation, Rotations.FromEuler(20f, 130f, 0f))) > 0.9999f);
        // The clock has to go on from the saved time. It may gain up to 100 ticks while the world
        // is entered, but it may not fall back.
        Assert.InRange(TimeController.Instance!.Ticks, time, time + 100);
    }

    [Fact]
    public void Nothing_keeps_a_world_in_memory_that_was_left()
    {
        WeakReference map = EnterAndLeave();
        // Only the weak reference has come out of the local method, so the collection spares the
        // map just if something else still holds it.
        GC.Collect();
        Assert.False(map.IsAlive);

        // In a method of its own, since a method may keep what it has touched to its end.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference EnterAndLeave()
        {
            _game.Enter("Home", GameType.Survival);
            var entered = new WeakReference(_game.Map);
            _game.SaveAndLeave();
            return entered;
        }
    }

    [Fact]
    public void Whoever_closes_the_way_into_their_cave_still_sees_its_walls()
    {
        _game.Enter("Home");
        // The cave takes the heights 24 and 25, and the way is one cell at height 32 in the same
        // column.
        var cave = new Vector3i(56, 24, 56);
        var way = new Vector3i(56, 32, 56);
        _game.Map.RemoveBlock(cave);
        _game.Map.RemoveBlock(cave + Vector3i.Up);
        _game.Map.RemoveBlock(way);
        _game.Player.SetPosition(cave);
        _game.Step(30);
        _game.Place(BlockSet.STONE_ID, way);
        _game.Step(2);
        // Meshes are waited for through the thread processor. The two frames before give the new
        // stone time to ask for its work, as the wait could otherwise end too early, and the two
        // after let the result arrive.
        _game.WaitFor("the meshes", static () => ThreadProcessor.Instance is { IsIdle: true });
        _game.Step(2);
        Assert.False(_game.Map.GetChunkletData(Chunklet.ToChunkletPosition(cave)).IsMeshEmpty);
    }

    /// <summary>
    /// Both cases put a window in front of the player before death comes: the pause menu or the
    /// inventory. The question has to replace either of them and leave the input switched off.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_dies_behind_a_window_can_only_answer_the_question_how_to_go_on(bool isPaused)
    {
        _game.Enter("Home", GameType.Survival);
        if (isPaused)
            PlayerInput.OnEscapePressed();
        else
            _game.Game.ShowToolbox(Toolbox.WindowType.Inventory);
        // The clock goes on for a moment after the pause menu has opened.
        _game.Step(7);
        Assert.Equal(isPaused, GameMenuWnd.IsShowing);
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        _game.Step(60);
        Assert.False(PlayerInput.Instance!.Enabled || ToolboxWnd.IsShowing || GameMenuWnd.IsShowing);
        // The land around goes on being shown.
        _game.Map.GetChunkletData(Chunklet.ToChunkletPosition(_game.Player.Position3i)).Enable();
        // Showing the land must not wake the player who lies dead in it.
        Assert.False(_game.Player.Enabled);

        Scenes.FindOnly<DieWnd>().RespawnBtn.Collider.Click();
        // Escape comes right behind the click, before a frame has passed. It must neither stop the
        // new start nor leave a pause menu behind, which is checked below.
        PlayerInput.OnEscapePressed();
        _game.WaitFor("the new start", static () => TestGame.IsPlaying && Player.Instance!.Enabled);
        _game.Step(10);
        Assert.False(GameMenuWnd.IsShowing);
        Assert.Equal(20, _game.Player.Health);
        // The player has to be listed again in the chunk of the new place, not just stand there.
        Assert.Contains(_game.Player, _game.Map.GetChunk(Chunk.ToChunkPosition(_game.Player.Position3i)).Entities);
    }

    /// <summary>
    /// The ticks lie on both sides of the two borders: a bed can be slept in from 12541 up to and
    /// including 23398.
    /// </summary>
    [Theory]
    [InlineData(12540, false)]
    [InlineData(12541, true)]
    [InlineData(23398, true)]
    [InlineData(23399, false)]
    public void A_bed_leads_through_the_night(int tick, bool isNight)
    {
        _game.Enter("Home", GameType.Survival);
        _game.Step(30);
        Vector3i bed = _game.FindGround(2, 0) + Vector3i.Up;
        Vector3 place = _game.Player.Position;
        // The 48000 are whole days, as DayTicks is expected to be near the bare tick afterwards.
        // They put the test on a later day than the first.
        TimeController.Instance!.Init(48000 + tick);
        _game.Game.Sleep(bed, data: 0);
        // Too late to come to the bed.
        var zombie = (Mob)EntityList.Instance!.Instantiate("Zombie", place + new Vector3(0f, 1f, 25f));
        // Falling asleep takes the input away at once, before any frame is stepped. By day the bed
        // refuses and the player keeps the controls.
        Assert.Equal(!isNight, PlayerInput.Instance!.Enabled);
        _game.Step(125);
        Assert.Equal(isNight, zombie.IsDestroyed);
        Assert.True(PlayerInput.Instance.Enabled);
        Assert.True(Vector3.Distance(place, _game.Player.Position) < 0.1f);
        // The cell (-1, -1, -1) stands for no bed, so a refused sleep doesn't move the place of
        // the next start.
        Assert.Equal(isNight ? bed : new Vector3i(-1, -1, -1), _game.Player.SpawnBedPosition);
        // A night ends at 23399, the first tick at which a bed refuses again. By day the clock has
        // just run on from where it was set. Fifty ticks leave room for the 125 frames.
        Assert.InRange(TimeController.Instance.DayTicks, isNight ? 23399 : tick, (isNight ? 23399 : tick) + 50);
    }

    [Fact]
    public void A_sleeper_looks_at_the_foot_of_the_bed()
    {
        _game.Enter("Home", GameType.Survival);
        for (byte data = 0; data < 4; data++)
        {
            // The round before has slept until morning, so the night has to be set anew for each
            // of the four directions.
            TimeController.Instance!.Init(15000);
            Vector3i bed = _game.FindGround(2, 0) + Vector3i.Up;
            _game.Game.Sleep(bed, data);
            _game.Step(4);
            // Eyes in the cell above would look through the rock around an alcove.
            Assert.Equal(bed, Vector3i.Scene2MapPosition(_game.Player.Camera!.SceneObject.Position));
            Vector3 foot = Vector3i.Map2ScenePosition(BedBlock.GetDirectionV3i(data) * -1);
            // The sleeper looks against the direction of the bed. For vectors of length one, 0.9
            // allows about 26 degrees beside it.
            Assert.True(Vector3.Dot(_game.Player.Camera.SceneObject.Forward, foot) > 0.9f, $"not with {data}");
            _game.WaitFor("the morning", () => !_game.Game.Sleeping.IsAsleep);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_dies_or_leaves_in_bed_goes_on_beside_it_and_not_in_the_floor(bool dies)
    {
        _game.Enter("Home", GameType.Survival);
        _game.Step(30);
        // Noted before lying down, because this is where the player has to be afterwards, whether
        // through a new start or a load.
        Vector3 place = _game.Player.Position;
        TimeController.Instance!.Init(15000);
        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        _game.Step(5);
        if (dies)
        {
            _game.Player.Health = 0;
            _game.WaitFor("the question", static () => DieWnd.IsShowing);
            // Death doesn't end the sleep in the same moment. The test waits until it is over, so
            // that getting up and starting anew don't mix.
            _game.WaitFor("the morning", () => !_game.Game.Sleeping.IsAsleep);
            _game.Player.Resurrect();
        }
        else
        {
            _game.SaveAndLeave();
            _game.Enter("Home", GameType.Survival);
        }
        Assert.True(Vector3.Distance(place, _game.Player.Position) < 0.1f, $"{_game.Player.Position} is not {place}");
    }

    [Fact]
    public void A_sleeper_does_not_fly_off_at_the_jump_key_and_is_autosaved_beside_the_bed()
    {
        _game.Enter("Home", GameType.Survival);
        _game.Step(30);
        Vector3 place = _game.Player.Position;
        TimeController.Instance!.Init(15000);
        Vector3i bed = _game.FindGround(2, 0) + Vector3i.Up;
        _game.Game.Sleep(bed, data: 0);
        // The key stays down for the whole 60 frames, so a single ignored press wouldn't be enough
        // to pass.
        Input.Press(Key.Space);
        _game.Step(60);
        Assert.True(_game.Player.Position.Y < bed.Y, $"the sleeper is at {_game.Player.Position}");

        _game.Game.AutoSaver!.SaveSoon();
        // The save holds exactly the place from before the sleep, although the player is in the
        // bed at this moment.
        Assert.Equal(place, FileProcessor.Instance.Level.PlayerPosition);
    }

    [Fact]
    public void A_night_that_was_left_does_not_darken_the_next_game()
    {
        _game.Enter("Home", GameType.Survival);
        // The spread makes a copy. A mere reference would change along with the coefficients if
        // they were rewritten in place, and the comparisons would then prove nothing.
        float[] byDay = [.. LightComputer.LightCoef];
        TimeController.Instance!.Init(15000);
        _game.Step(10);
        // Makes sure that night has really altered the shared values. Without this the last check
        // would pass for a game that never got dark.
        Assert.NotEqual(byDay, LightComputer.LightCoef);
        _game.SaveAndLeave();

        _game.Enter("Another");
        Assert.Equal(byDay, LightComputer.LightCoef);
    }

    [Fact]
    public void A_small_window_has_the_whole_hotbar_with_what_was_held()
    {
        Screen.SetSize(1280, 720, Screen.UsualDpi);
        _game.Enter("Home");
        // Slots count from 0, so this is the last of the eight, the first to be lost if a narrow
        // window cut the bar short.
        _game.Player.SetCurrentItem(7);
        byte held = _game.Player.Inventory.CurrentItem!.ItemId;
        _game.SaveAndLeave();

        Screen.SetSize(480, 320, Screen.UsualDpi);
        _game.Enter("Home");
        Toolbox toolbox = _game.Game.Hud.Toolbox;
        Assert.Equal(8, toolbox.HotkeysItems.Count);
        // What counts is the item under the active index, not the index itself.
        Assert.Equal(held, toolbox.HotkeysItems[toolbox.ActiveHotkeyIndex].ItemStack?.ItemId);
    }

    [Fact]
    public void Steps_fall_silent_when_the_world_stops_in_the_middle_of_a_walk()
    {
        Audio audio = new SceneObject("Audio").Add<Audio>();
        // The sound object is made before the game is entered, so it has to outlive the change of
        // scene that follows.
        audio.SceneObject.SurviveSceneLoads();
        _game.Enter("Home");
        int heard = 0;
        Action<string> hear = _ => heard++;
        Audio.Played += hear;
        // Played is a static event. Without this the handler would stay on it and go on counting
        // in later tests.
        audio.AtEnd(() => Audio.Played -= hear);
        Input.Press(Key.W);
        _game.Step(90);
        // The walk has to be audible first, or the silence below would mean nothing. W is still
        // down when the game is paused.
        Assert.NotEqual(0, heard);

        Application.SetPaused(PauseReasons.Minimised, true);
        heard = 0;
        _game.Step(90);
        Assert.Equal(0, heard);
    }

    /// <summary>They reach up into the cell of the feet, and there may be nothing below.</summary>
    [Theory]
    [InlineData(BlockSet.SLAB_ID)]
    [InlineData(BlockSet.WoodenTrapDoorId)]
    public void Steps_are_heard_on_an_upper_floor_of_slabs_or_hatches(byte block)
    {
        Audio audio = new SceneObject("Audio").Add<Audio>();
        audio.SceneObject.SurviveSceneLoads();
        _game.Enter("Home");
        Vector3i start = _game.FindGround(0, 0) + Vector3i.Up * 5;
        // Lays a floor three cells wide and eleven long: i = 0 gives (-1, -1) in x and z, and i =
        // 32 gives (1, 9). That leaves room to walk ahead for 90 frames without coming to the end.
        for (int i = 0; i < 33; i++)
            _game.Place(block, start + new Vector3i(i % 3 - 1, 0, i / 3 - 1));
        _game.Player.SetPosition(start + Vector3i.Up);
        _game.Step(30);
        int heard = 0;
        Action<string> hear = _ => heard++;
        Audio.Played += hear;
        audio.AtEnd(() => Audio.Played -= hear);
        Input.Press(Key.W);
        _game.Step(90);
        // The upper limit matters as well: a floor that was heard twice for each step would go
        // beyond five.
        Assert.InRange(heard, 4, 5);
    }

    [Fact]
    public void The_death_window_has_its_shape_from_the_first_frame()
    {
        _game.Enter("Home", GameType.Survival);
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        DieWnd window = Scenes.FindOnly<DieWnd>();
        (int, Vector3) first = (window.WndBackground.Height, window.DieLbl.SceneObject.Position);
        _game.Step(5);
        Assert.Equal((window.WndBackground.Height, window.DieLbl.SceneObject.Position), first);
    }

    [Fact]
    public void Who_respawns_beside_what_was_lost_finds_it_once()
    {
        _game.Enter("Home", GameType.Survival);
        // The number of the round is also the number of frames before the click, so the new start
        // falls on twelve different moments after death.
        for (int death = 1; death <= 12; death++)
        {
            _game.Player.Inventory.AddItemStackToInventory(new ItemStack(BlockSet.STONE_ID, 3));
            _game.Player.Health = 0;
            _game.WaitFor("the question", static () => DieWnd.IsShowing);
            _game.Step(death);
            Scenes.FindOnly<DieWnd>().RespawnBtn.Collider.Click();
            _game.WaitFor("the new start", static () => TestGame.IsPlaying && Player.Instance!.Enabled);
            _game.Step(10);
            // Counts the stones on the ground in all loaded chunks and passes over empty places in
            // the map.
            int lying = _game.Map.SelectMany(static chunk => chunk?.Entities ?? []).OfType<DroppableItem>()
                .Where(static drop => drop.ItemStack.ItemId == BlockSet.STONE_ID).Sum(static drop => drop.ItemStack.StackSize);
            // Each round adds three stones and nothing uses them up. In round 4 ground and bag
            // together must hold 12: fewer means a loss, more a doubled stack.
            Assert.Equal(3 * death, lying + _game.Player.Inventory.GetItemCount(BlockSet.STONE_ID, 0));
        }
    }

    [Fact]
    public void A_world_has_the_stars_of_its_seed()
    {
        _game.Enter("Home", GameType.Survival, MapType.Random);
        Mesh shown = _game.Game.Environment.Stars.SceneObject.Get<MeshRenderer>()!.Mesh!;
        // The mesh on show is compared with one computed anew from the seed, corner by corner.
        Assert.Equal(StarsController.CreateStars(_game.Map.Seed).Vertices, shown.Vertices);
    }

    [Fact]
    public void A_hand_in_the_dark_stays_dark_when_it_is_shown_anew()
    {
        _game.Enter("Home");
        PlayerModel model = _game.Player.Model;
        _game.Player.SetCurrentItem(null);
        model.SetLightForcibly(4);
        byte dark = model.ItemGo!.Renderer.Mesh!.Colors[0].R;
        // Building the hand again must keep the light that was set, and not go back to full
        // brightness.
        model.ItemGo.ReInit();
        Assert.Equal(dark, model.ItemGo.Renderer.Mesh.Colors[0].R);
        // Without this limit a hand that had ignored the light from the start would pass too, as
        // equal brightness is all that is asked above.
        Assert.True(dark < 128);
    }

    [Fact]
    public void The_torches_of_a_saved_world_burn_on()
    {
        _game.Enter("Home");
        Vector3i cell = _game.FindGround(2, 0) + Vector3i.Up;
        _game.Map.SetBlockAndRecompute(new BlockData(BlockSet.TORCH_ID, 5, 0, 0), cell, invokeEvent: true);
        _game.SaveAndLeave();
        _game.Enter("Home");
        // The list of blocks that need particles has to be filled when the chunk is loaded.
        // Exactly one entry also rules out a torch that is listed twice.
        Assert.Single(_game.Map.GetChunk(Chunk.ToChunkPosition(cell)).NeedParticlesBlockList);
    }

    [Fact]
    public void Dirt_is_dug_by_hand_picked_up_and_placed_and_stays_there()
    {
        // On the plain no tree stands in the way.
        _game.Enter("Wild", GameType.Survival, MapType.Flat);
        Vector3i cell = _game.FindGround(0, 1);
        _game.LookAt(cell);
        _game.Hold("the end of the block", () => _game.Map.GetBlockData(cell).IsEmpty);
        // The array is kept and read again later, which works as long as the inventory goes on
        // using the same one.
        ItemStack?[] hotBar = _game.Player.Inventory.HotBar;
        Input.Press(Key.W);
        _game.WaitFor("the dirt in the hand", () => hotBar[0]?.ItemId == BlockSet.DIRT_ID);
        Input.Release(Key.W);
        _game.Step(30);

        Vector3i ground = _game.FindGround(0, 3);
        Input.Press(Key.Digit1);
        _game.Step(2);
        _game.LookAt(ground);
        _game.Tap();
        Assert.Equal(BlockSet.DIRT_ID, _game.Map.GetBlockData(ground + Vector3i.Up).Id);
        // One block was dug and one was placed, so the slot has to be empty again.
        Assert.Null(hotBar[0]);
        _game.SaveAndLeave();

        _game.Enter("Wild", GameType.Survival);
        Assert.Equal(BlockSet.DIRT_ID, _game.Map.GetBlockData(ground + Vector3i.Up).Id);
        // The dirt must not come back from the save in the bag as well as on the ground.
        Assert.All(_game.Player.Inventory.MainInventory, Assert.Null);
    }

    [Fact]
    public void A_tap_hits_what_lives_unless_a_block_is_in_front()
    {
        _game.Enter("Wild", GameType.Survival, MapType.Flat);
        _game.Step(30);
        Vector3i cell = _game.FindGround(0, 2) + Vector3i.Up;
        Vector3 place = Vector3i.Map2ScenePosition(cell);
        Body body = Body.Place(place.X, place.Y - 0.5f, place.Z);
        body.Health = body.MaxHealth;
        _game.LookAt(cell);
        _game.Tap();
        // The first tap is the proof that the body can be reached. The chest then goes into the
        // cell before it, and the count has to stay at 1 while the chest opens instead.
        Assert.Equal(1, body.Hits);

        _game.Place(BlockSet.CHEST_ID, cell + Vector3i.Back);
        _game.LookAt(cell + Vector3i.Back);
        _game.Step(90);
        _game.Tap();
        Assert.Equal(1, body.Hits);
        Assert.True(ToolboxWnd.IsShowing);
    }

    [Fact]
    public void A_broken_chest_gives_its_block_at_once_and_its_contents_a_moment_later()
    {
        _game.Enter("Wild", GameType.Survival, MapType.Flat);
        Vector3i cell = _game.FindGround(0, 3) + Vector3i.Up;
        _game.Place(BlockSet.CHEST_ID, cell);
        Chunk chunk = _game.Map.GetChunk(Chunk.ToChunkPosition(cell));
        chunk.GetChunkBlockTileEntity<ChestTileEntity>(Chunk.ToLocalPosition(cell))!.Contents[5] = new ItemStack(BlockSet.DIRT_ID, 7);
        _game.Game.DigBlock(_game.Map.GetBlock(cell), cell, light: 1f);
        // Tuples are sorted by the item first, so it doesn't matter which stack was thrown out
        // first. IsDrop is true for the contents and false for the chest itself.
        Assert.Equal(
            [(BlockSet.DIRT_ID, 7, true), (BlockSet.CHEST_ID, 1, false)],
            chunk.Entities.OfType<DroppableItem>()
                .Select(static drop => (drop.ItemStack.ItemId, (int)drop.ItemStack.StackSize, drop.IsDrop)).Order());
    }

    [Fact]
    public void Ten_games_in_a_row_leave_the_memory_of_the_second()
    {
        // The pools may have grown a little. The cells of a single world weigh 8 MB.
        const long grown = 6_000_000;
        long second = 0;
        long last = 0;
        for (int i = 1; i <= 10; i++)
        {
            // The remainder of i by 2 switches between two kinds of game from one round to the
            // next.
            _game.Enter($"World {i}", (GameType)(i % 2), MapType.Random);
            Vector3i cell = _game.FindGround(2, 0);
            _game.Game.DigBlock(_game.Map.GetBlock(cell), cell, light: 1f);
            _game.Step(30);
            _game.SaveAndLeave();
            // The measure is taken after the second game, as the first may fill pools and static
            // data that rightly stay.
            if (i == 2)
                second = GC.GetTotalMemory(forceFullCollection: true);
        }
        // What other tests hold at the same time goes by.
        for (int i = 0; i < 50 && (last = GC.GetTotalMemory(forceFullCollection: true)) > second + grown; i++)
            Thread.Sleep(100);
        // The loop above has measured up to fifty times with pauses of a tenth of a second, about
        // five seconds in all, and stopped early once the memory was low enough.
        Assert.True(last <= second + grown, $"{last - second} bytes were left behind");
    }

    [Fact]
    public void The_window_closes_when_the_world_is_saved_with_its_picture()
    {
        _game.Enter("Home");
        // The answer true comes while IsQuitting is still false: the request is taken, but the
        // program ends only after some more frames, when the world is saved.
        Assert.True(Application.QuitRequested!());
        Assert.False(Application.IsQuitting);
        _game.WaitFor("the end", static () => Application.IsQuitting);
        var world = new SavedGame(Path.Combine(_game.Folder, "Home"), "Home");
        Assert.True(world.IsCorrect);
        Texture picture = Texture.FromPng(File.ReadAllBytes(world.Screenshot.FullName), "picture");
        Assert.Equal((910, 512), (picture.Width, picture.Height));
    }

    [Fact]
    public void Escape_closes_what_is_open_then_pauses_and_goes_on()
    {
        _game.Enter("Home");
        _game.Game.ShowToolbox(Toolbox.WindowType.Inventory);
        Escape();
        Assert.False(ToolboxWnd.IsShowing || GameMenuWnd.IsShowing);
        Assert.True(TestGame.IsPlaying);
        Escape();
        Assert.True(GameMenuWnd.IsShowing && TimeController.Instance!.Paused);
        Escape();
        Assert.False(GameMenuWnd.IsShowing);
        Assert.True(TestGame.IsPlaying);

        // Twenty frames let a window finish opening or closing before the next press. Three
        // presses lead from the inventory to the game, to the pause menu and back to the game.
        void Escape()
        {
            PlayerInput.OnEscapePressed();
            _game.Step(20);
        }
    }

    [Fact]
    public void The_loading_panel_goes_on_from_where_the_menu_left_it()
    {
        // Stands in the place of the panel that the menu would have left behind at 40, and has to
        // survive the change of scene to be taken over.
        var panel = ProgressBarTemplate.Instance.Clone<ProgressBar>();
        panel.SceneObject.SurviveSceneLoads();
        panel.Progress = 40;
        var shown = new List<int>();
        _game.Load("Home");
        _game.WaitFor("the world", () =>
        {
            // Notes a value only when it differs from the last one. On an empty list the last one
            // counts as 0, so a panel that began at 0 would not be noted until it moved.
            if (ProgressBar.Instance is { } now && now.Progress != shown.LastOrDefault())
                shown.Add(now.Progress);
            return TestGame.IsPlaying;
        });
        Assert.Equal([40, 52, 97, 100], shown);
    }

    [Fact]
    public void Leaving_while_the_world_is_built_saves_nothing_and_the_next_game_works()
    {
        _game.Load("Home");
        _game.WaitFor("the first land", () => ProgressBar.Instance is { Progress: > 10 });
        // While the world is being built there is nothing that could answer a request to quit, so
        // nobody would save a half-made world.
        Assert.Null(Application.QuitRequested);
        PlayerInput.OnEscapePressed();
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
        Assert.False(Directory.Exists(Path.Combine(_game.Folder, "Home")));
        _game.Enter("Home");
    }
}
