/*
 * Drives the toolbox windows for inventory, chest, furnace, crafting and armour with simulated
 * fingers, and compares the buttons with the stacks that lie behind them. A test first hands its
 * stacks to Start, which fills the player's inventory and connects the toolbox to it. It then
 * shows a window, gives it its tile entity or recipes, and lets frames pass so that the slots are
 * in place. Press and Step carry input and time from there on, and the length of a press decides
 * how much of a stack moves.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Tests.UI;

[Collection(ApplicationCollection.Name)]
public sealed class ToolboxTests : IDisposable
{
    /// <summary>
    /// Sixty frames make a second, so the frame counts below read as times: 125 frames are a little
    /// over two seconds.
    /// </summary>
    private const double Frame = 1d / 60d;
    /// <summary>
    /// xUnit creates a new instance for every case, so player and toolbox are not shared between
    /// tests. Field initialisers run in order, so the player exists before the toolbox is built.
    /// </summary>
    private readonly TestPlayer _game = new();
    private readonly Toolbox _toolbox =
        new Template("UI", static root => ToolboxTemplate.Build(root)).Clone().GetInChildren<Toolbox>()!;

    public void Dispose() => _game.Dispose();

    private InventoryPlayer Carried => _game.Player.Inventory;

    [Theory]
    [InlineData("AB-DEFGH", "ABIDEFGH")]
    [InlineData("ABCDEFG-", "IABCDEFG")]
    [InlineData("ABCDEFGH", "IABCDEFG")]
    [InlineData("ABIDEFGH", "ABIDEFGH")]
    public void A_stack_from_the_inventory_finds_its_place_on_the_hotbar(string before, string after)
    {
        ItemStack[] stacks = [.. Enumerable.Range(BlockSet.SAND_ID, 9).Select(id => new ItemStack((byte)id, 9))];
        for (int i = 0; i < before.Length; i++)
            Carried.HotBar[i] = before[i] == '-' ? null : stacks[before[i] - 'A'];
        // The hotbar holds the same stack objects as the main inventory, not copies, which is why
        // Letters can find them by their index in the array.
        Start(stacks);
        _toolbox.Inventory.Initialize();
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Inventory);
        Step();

        Press(Find(_toolbox.Inventory.Palette, stacks[8]));

        Assert.Equal(after, Letters(_toolbox.HotkeysItems.Select(button => button.ItemStack)));
        Assert.Equal(after, Letters(Carried.HotBar));
        Assert.Same(stacks[8], Carried.CurrentItem);
        Assert.Same(stacks[8], Assert.Single(_toolbox.HotkeysItems, button => button.Selected).ItemStack);

        Press(_toolbox.Inventory.Palette.ToolButtons[^1]);
        Assert.Same(stacks[8], Carried.CurrentItem);

        string Letters(IEnumerable<ItemStack?> shown) =>
            string.Concat(shown.Select(stack => stack == null ? '-' : (char)('A' + Array.IndexOf(stacks, stack))));
    }

    /// <summary>
    /// 62 frames are just over one second and move half of the 64, 125 are just over two and move
    /// them all, while 1 and 16 frames are too short for more than a single item. With Shift one
    /// frame is enough for the whole stack.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(16, 1)]
    [InlineData(62, 32)]
    [InlineData(125, 64)]
    [InlineData(1, 64, true)]
    public void The_longer_a_stack_is_held_the_more_of_it_moves_and_with_Shift_all(int frames, int moved, bool withShift = false)
    {
        var stack = new ItemStack(BlockSet.DIRT_ID, 64);
        Start(stack);
        var chest = new ChestTileEntity();
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Chest);
        _toolbox.Chest.Initialize(chest);
        Step();

        // A hold that becomes a drag moves nothing, and the next one starts anew.
        ToolBtn slot = Find(_toolbox.Chest.InventoryPalette, stack);
        Vector2 place = Interface.ToScreen(slot.SceneObject.Position);
        Fingers.Press(Fingers.Main, place);
        // Ninety frames would move a good part of the stack if the hold counted, so the full 64
        // further down show that the drag cancelled it.
        Step(90);
        Fingers.Move(Fingers.Main, place + new Vector2(0f, 24f));
        Fingers.Lift(Fingers.Main);
        // Time goes on after the finger is lifted, so that a hold which kept running would show
        // itself.
        Step(60);
        Assert.Equal(64, stack.StackSize);

        if (withShift)
            Input.Press(Key.LeftShift);
        Press(slot, frames);
        Assert.Equal(moved, chest.Contents[0]!.StackSize);
        // The two amounts always add up to 64, so nothing is doubled or lost on the way.
        Assert.Equal(64 - moved, Carried.GetItemCount(BlockSet.DIRT_ID, 0));
    }

    /// <summary>
    /// Records the order in which a slot raises its events. The handler of LongPress takes the
    /// stack out of the inventory, as a real listener may do, so the slot is empty for the second
    /// press.
    /// </summary>
    [Fact]
    public void A_full_hold_reports_each_step_and_swallows_the_click()
    {
        var stack = new ItemStack(BlockSet.DIRT_ID, 64);
        Carried.HotBar[0] = stack;
        Start(stack);
        ToolBtn slot = _toolbox.HotkeysItems[0];
        var events = new List<string>();
        slot.Pressed += (_, state) => events.Add(state ? "down" : "up");
        slot.Pressing += (_, progress) => events.Add(progress.ToString("0.00"));
        slot.LongPress += _ =>
        {
            events.Add("long");
            Carried.RemoveItemStackFromInventory(stack);
            Carried.CheckInventoryItems();
        };
        slot.Clicked += _ => events.Add("click");

        // 130 frames are more than the two seconds of a full hold, so the progress reaches 1.00.
        Press(slot, 130);
        // The progress begins within the press, before others hear of it.
        Assert.Equal(["0.00", "down", "0.05", "0.10"], events[..4]);
        // LongPress comes after the release and not at the moment the progress is full, and no
        // click follows it.
        Assert.Equal(["0.95", "1.00", "1.00", "up", "long"], events[^5..]);

        events.Clear();
        // The slot has lost its stack, so this press reports no progress, not even the 0.00 at its
        // beginning.
        Press(slot);
        Assert.Equal(["down", "up", "click"], events);
    }

    /// <summary>
    /// The palette must not close up while its window is in use. Otherwise the second of two quick
    /// clicks would hit the stack that slid into the emptied slot, and the player would give away
    /// something else.
    /// </summary>
    [Fact]
    public void One_click_too_many_meets_an_empty_slot_and_not_the_next_thing()
    {
        ItemStack beef = new(BlockSet.RAW_BEEF_ID), log = new(BlockSet.WOOD_ID), sand = new(BlockSet.SAND_ID);
        Start(beef, log, sand);
        var furnace = new FurnaceTileEntity();
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Furnace);
        _toolbox.Furnace.Initialize(furnace);
        PressTwice(_toolbox.Furnace.Palette.ToolButtons[0]);
        Assert.Equal(BlockSet.RAW_BEEF_ID, furnace.Source!.ItemId);

        var chest = new ChestTileEntity();
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Chest);
        _toolbox.Chest.Initialize(chest);
        // The list is kept across the presses on purpose: the same button objects are looked at
        // before and after.
        IReadOnlyList<ToolBtn> slots = _toolbox.Chest.InventoryPalette.ToolButtons;
        PressTwice(slots[0]);
        Assert.Equal(BlockSet.WOOD_ID, Assert.Single(chest.Contents.OfType<ItemStack>()).ItemId);
        // The sand keeps slot 1 although slot 0 is empty now.
        Assert.Same(sand, slots[1].ItemStack);

        // What comes in fills the gap, and the next time there is none.
        Press(_toolbox.Chest.ChestPalette.ToolButtons[0]);
        Assert.Equal(BlockSet.WOOD_ID, slots[0].ItemStack?.ItemId);
        PressTwice(slots[0]);
        // Initialize lays the palette out anew and closes the gap, so the sand moves from slot 1
        // to slot 0.
        _toolbox.Chest.Initialize(chest);
        Assert.Same(sand, slots[0].ItemStack);

        void PressTwice(ToolBtn slot)
        {
            // Press aims at the slot's position, so a window that was just shown gets a frame to
            // take its place first.
            Step();
            Press(slot);
            Press(slot);
        }
    }

    [Fact]
    public void Nothing_is_lost_between_a_chest_and_a_full_inventory()
    {
        // All 36 slots are taken, and only the dirt in slot 0, with 60 of 64, has room for four
        // more.
        ItemStack[] stacks = [.. Enumerable.Range(0, 36).Select(_ => new ItemStack(BlockSet.COBBLE_ID, 64))];
        stacks[0] = new ItemStack(BlockSet.DIRT_ID, 60);
        Start(stacks);
        var chunk = TestWorld.NewChunk(Vector2i.Zero);
        var chest = new ChestTileEntity { Chunk = chunk };
        var dirt = new ItemStack(BlockSet.DIRT_ID, 10);
        chest.Contents[3] = dirt;
        int changes = 0;
        // A notification for another chunk adds 100, so it cannot pass for one of the expected
        // ones.
        _toolbox.Chest.NotifyChunkChanged += changed => changes += changed == chunk ? 1 : 100;
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Chest);
        _toolbox.Chest.Initialize(chest);
        Step();

        Press(_toolbox.Chest.ChestPalette.ToolButtons[3]);
        // One click moves one: 10 becomes 9 in the chest and 60 becomes 61 with the player.
        Assert.Equal((9, 61, 1), (dirt.StackSize, stacks[0].StackSize, changes));
        Press(_toolbox.Chest.ChestPalette.ToolButtons[3], 125);
        // The full hold asks for all 9, but only 3 fit up to 64, so 6 stay in the chest. That is
        // one change, not one for each item.
        Assert.Equal((6, 64, 2), (dirt.StackSize, stacks[0].StackSize, changes));

        for (int i = 0; i < ChestTileEntity.ChestSize; i++)
            chest.Contents[i] = new ItemStack(BlockSet.SAND_ID, 64);
        // With the chest full of sand no cobble can move, and a transfer that moves nothing must
        // not report a change either.
        Press(Find(_toolbox.Chest.InventoryPalette, stacks[5]), 125);
        Assert.Equal((64, 2), (stacks[5].StackSize, changes));
    }

    [Fact]
    public void A_furnace_takes_what_fits_and_gives_it_back()
    {
        var coal = new ItemStack(BlockSet.Coal, 10);
        var sticks = new ItemStack(BlockSet.STICK_ID, 5);
        var sand = new ItemStack(BlockSet.SAND_ID, 7);
        var ore = new ItemStack(BlockSet.IRON_ORE_ID, 2);
        Start(coal, sticks, sand, ore);
        var furnace = new FurnaceTileEntity();
        FurnaceWnd window = _toolbox.Furnace;
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Furnace);
        window.Initialize(furnace);
        Step();

        // Choosing the fuel slot narrows the palette to what burns, so sand and ore are left out.
        Press(window.Fuel);
        Assert.Equal([coal, sticks], window.Palette.ToolButtons.Select(button => button.ItemStack).OfType<ItemStack>());
        // 51 frames are about two fifths of a full hold, hence 4 of the 10 coal.
        Press(Find(window.Palette, coal), 51);
        Assert.Equal((4, 6), (furnace.Fuel!.StackSize, coal.StackSize));
        // Set by hand to leave room for just four: of the 6 coal in the inventory 2 remain.
        furnace.Fuel.StackSize = 60;
        Press(Find(window.Palette, coal), 125);
        Assert.Equal((64, 2), (furnace.Fuel.StackSize, coal.StackSize));
        // The button is looked up once and pressed twice, because the sticks leave it with the
        // first hold. In the end the five sticks are the fuel, and the 64 coal they pushed out lie
        // with the 2 that were left, 66 in all.
        ToolBtn place = Find(window.Palette, sticks);
        Press(place, 125);
        Press(place, 125);
        Assert.Equal((BlockSet.STICK_ID, 5, 66), (furnace.Fuel.ItemId, furnace.Fuel.StackSize, Carried.GetItemCount(BlockSet.Coal, 0)));

        Press(window.Source);
        Press(Find(window.Palette, sand), 125);
        Assert.Equal((BlockSet.SAND_ID, 7), (furnace.Source!.ItemId, furnace.Source.StackSize));
        // The result slot shows what the source will become before anything is smelted.
        Assert.Equal(BlockSet.GLASS_ID, window.Result.ItemStack!.ItemId);
        // With burn time left the source can still be exchanged, and all seven sand come back.
        furnace.FurnaceBurnTime = 100;
        Press(Find(window.Palette, ore), 125);
        Assert.Equal((BlockSet.IRON_ORE_ID, 7), (furnace.Source.ItemId, Carried.GetItemCount(BlockSet.SAND_ID, 0)));

        // The source slot is chosen already, so this press takes the ore out. The last press on it
        // was more than 250 frames ago, too long for a double click.
        Press(window.Source);
        Assert.Null(furnace.Source);
        Assert.Null(window.Result.ItemStack);
        Assert.Equal(2, Carried.GetItemCount(BlockSet.IRON_ORE_ID, 0));
    }

    /// <param name="pause">What lies between two clicks, in frames.</param>
    [Theory]
    [InlineData(10, true)]
    [InlineData(40, false)]
    public void A_double_click_on_a_slot_of_the_furnace_chooses_it_and_takes_nothing_out(int pause, bool stays)
    {
        // The inventory starts empty, so there is room for whatever comes out and the pause alone
        // decides the outcome.
        Start();
        var furnace = new FurnaceTileEntity { Source = new ItemStack(BlockSet.SAND_ID, 7), Fuel = new ItemStack(BlockSet.Coal, 3) };
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Furnace);
        _toolbox.Furnace.Initialize(furnace);
        Step(60);
        foreach (ToolBtn slot in new[] { _toolbox.Furnace.Fuel, _toolbox.Furnace.Source })
        {
            // The first press chooses the slot. After 10 frames the second still belongs to a
            // double click and takes nothing; after 40 it is a press on a chosen slot and empties
            // it.
            for (int i = 0; i < 2; i++)
            {
                Press(slot, 5);
                Step(pause);
            }
            Assert.Equal(stays, slot.ItemStack != null);
        }
    }

    /// <summary>
    /// An exchange happens as a whole or not at all. The seven sand have nowhere to go, so the
    /// cobble keeps its 64 and the description tells the reason.
    /// </summary>
    [Fact]
    public void A_source_stays_in_the_furnace_when_the_player_has_no_room_for_it()
    {
        ItemStack[] stacks = [.. Enumerable.Range(0, 36).Select(_ => new ItemStack(BlockSet.COBBLE_ID, 64))];
        Start(stacks);
        var furnace = new FurnaceTileEntity { Source = new ItemStack(BlockSet.SAND_ID, 7) };
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Furnace);
        _toolbox.Furnace.Initialize(furnace);
        Step();
        Press(Find(_toolbox.Furnace.Palette, stacks[3]), 125);
        Assert.Equal((BlockSet.SAND_ID, 7, 64), (furnace.Source.ItemId, furnace.Source.StackSize, stacks[3].StackSize));
        Assert.Equal(Language.Get("Toolbox_NoRoom"), _toolbox.Furnace.Description.Text);

        // Initialize clears the message, so finding it again below proves that the next refusal
        // wrote it.
        _toolbox.Furnace.Initialize(furnace);
        Assert.NotEqual(Language.Get("Toolbox_NoRoom"), _toolbox.Furnace.Description.Text);
        // Calls the handler directly, without a finger, to ask for the source back.
        _toolbox.Furnace.ToolButtonOnClicked(FurnaceWnd.ToolBtnType.Source);
        Assert.Equal((7, Language.Get("Toolbox_NoRoom")), (furnace.Source.StackSize, _toolbox.Furnace.Description.Text));
    }

    [Fact]
    public void The_crafting_window_shows_what_there_is_and_asks_for_the_craft()
    {
        // Together 100 wood, one more than the label can count, so it shows 99+; the first craft
        // brings it down to a plain 99.
        Start(new ItemStack(BlockSet.WOOD_ID, 64), new ItemStack(BlockSet.WOOD_ID, 36));
        CraftWnd window = _toolbox.Craft;
        // The window only asks for a craft through its event; the handler does the work, and the
        // inventory's change notification brings the new counts back to the window.
        window.CraftButtonClicked += recipe => CraftingFactory.DoCraft(recipe, Carried);
        List<ItemStack>? missing = null;
        window.CraftShortageRsources += stacks => missing = stacks;
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Craft);
        window.SetRecipesList(CraftingFactory.SimpleRecipes);
        Step();
        Assert.Equal(2, Rows().Length);
        Assert.Equal("99+/1", window.CraftButton.Items[0].CountLbl.Text);

        window.CraftButton.OnClick();
        Assert.Equal(4, Carried.GetItemCount(BlockSet.WOODEN_PLANKS_ID, 0));
        Assert.Equal("99/1", window.CraftButton.Items[0].CountLbl.Text);
        Assert.Equal("4", Rows()[0].ToolBtn.CountLbl.Text);

        // Without wood this recipe reports no shortage, unlike the one from the item group at the
        // end, which names the missing diamond block.
        Carried.Clear();
        window.CraftButton.OnClick();
        Assert.Null(missing);

        // With 64 wood in each slot, taking one log frees no slot for the planks. The craft must
        // therefore be refused before it takes anything, and all 36 × 64 remain.
        for (int i = 0; i < Carried.MainInventory.Length; i++)
            Carried.MainInventory[i] = new ItemStack(BlockSet.WOOD_ID, 64);
        // Writing into the array raises no change notification, so the button keeps its usual look
        // until the click finds that there is no room.
        Assert.Equal("button", window.CraftButton.Button.Background.SpriteName);
        window.CraftButton.OnClick();
        Assert.Equal(36 * 64, Carried.GetItemCount(BlockSet.WOOD_ID, 0));
        Assert.Equal(
            ("button-quiet", Language.Get("Toolbox_NoRoom")),
            (window.CraftButton.Button.Background.SpriteName, window.CraftDescriptionSection.Text));

        window.GroupButtons[CraftGroup.Item].OnClick();
        window.CraftButton.OnClick();
        Assert.Equal(BlockSet.DIAMOND_BLOCK_ID, Assert.Single(missing!).ItemId);

        CraftListItem[] Rows() => [.. window.SceneObject.GetAllInChildren<CraftListItem>()];
    }

    /// <param name="pause">What lies between two clicks, in frames.</param>
    [Theory]
    [InlineData(BlockSet.WOOD_PICK_ID, 15, 1)]
    [InlineData(BlockSet.WOOD_PICK_ID, 30, 2)]
    [InlineData(BlockSet.STICK_ID, 3, 8)]
    public void A_double_click_makes_one_of_what_doesnt_stack(byte id, int pause, int made)
    {
        // A pickaxe doesn't stack, so two clicks 15 frames apart count as one double click and
        // make one, while 30 frames apart they make two. Sticks stack, so both clicks count even 3
        // frames apart: twice four makes 8.
        Start(new ItemStack(BlockSet.WOODEN_PLANKS_ID, 64), new ItemStack(BlockSet.STICK_ID, 64));
        CraftWnd window = _toolbox.Craft;
        window.CraftButtonClicked += recipe => CraftingFactory.DoCraft(recipe, Carried);
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Craft);
        // With a single recipe in the list the craft button stands for it, without a row being
        // chosen first.
        window.SetRecipesList([CraftingFactory.AllRecipes.First(recipe => recipe.CraftingResult.ItemId == id)]);
        window.GroupButtons[CraftGroup.Tool].OnClick();
        // 64 sticks are there from the start, so only the difference counts.
        int before = Carried.GetItemCount(id, 0);
        for (int i = 0; i < 2; i++)
        {
            Press(window.CraftButton.Button, 30);
            Step(pause);
        }
        Assert.Equal(made, Carried.GetItemCount(id, 0) - before);
    }

    [Fact]
    public void Armour_is_put_on_and_taken_off_without_losing_a_piece()
    {
        ItemStack pumpkins = new(BlockSet.PUMPKIN_ID, 3), helmet = new(BlockSet.IronHelmet, 1);
        Start(pumpkins, new ItemStack(BlockSet.DIRT_ID, 5), helmet);
        ArmorWnd window = _toolbox.Armor;
        ToolBtn head = window.ArmorIcons.Icons[(int)ArmorType.Helmet];
        var values = new List<int>();
        _toolbox.ArmorChanged += () => values.Add(Carried.TotalArmorValue);
        _toolbox.ShowToolboxWindow(Toolbox.WindowType.Armor);
        window.Initialize();
        Step();
        // The palette offers only what can be worn, so the dirt is missing.
        Assert.Equal([pumpkins, helmet], window.Palette.ToolButtons.Select(button => button.ItemStack).OfType<ItemStack>());

        Press(Find(window.Palette, pumpkins));
        // One pumpkin of the three goes onto the head; the rest of the stack stays behind.
        Assert.Equal((2, BlockSet.PUMPKIN_ID), (pumpkins.StackSize, head.ItemStack!.ItemId));
        Assert.Equal(["BlockHelmet"], OnTheHead());

        Press(Find(window.Palette, helmet));
        // The helmet takes the place of the pumpkin, which joins the other two again.
        Assert.Equal(3, Carried.GetItemCount(BlockSet.PUMPKIN_ID, 0));
        Assert.Equal(["Armor"], OnTheHead());
        Assert.Equal(new Vector2(0.5f, 0f), window.PlayerIcon.Figure.Head.Find("Armor")!.Get<MeshRenderer>()!.Material!.TextureOffset);

        // With no room for it the helmet stays on, also when something else shall take its place.
        for (int i = 0; i < Carried.MainInventory.Length; i++)
            Carried.MainInventory[i] ??= new ItemStack(BlockSet.WOOD_ID, 64);
        Press(head);
        Press(Find(window.Palette, pumpkins));
        Assert.Same(helmet, head.ItemStack);
        Assert.Equal(3, Carried.GetItemCount(BlockSet.PUMPKIN_ID, 0));

        // One free slot is enough for the helmet to come off.
        Carried.MainInventory[^1] = null;
        Press(head);
        Assert.Empty(OnTheHead());
        Assert.True(head.SceneObject.Find(ArmorIcons.BackgroundIcon)!.IsActive);
        Assert.Contains(window.Palette.ToolButtons, button => button.ItemStack?.ItemId == BlockSet.IronHelmet);
        // One value for each of the five presses: the pumpkin protects by 0, the helmet by 2, the
        // two refused presses leave it at 2, and taking it off gives 0. A refused press raises the
        // event as well.
        Assert.Equal([0, 2, 2, 2, 0], values);

        string[] OnTheHead() => [.. window.PlayerIcon.Figure.Head.Children.Where(child => child.IsActive).Select(child => child.Name)];
    }

    [Fact]
    public void Icons_are_cut_from_the_atlas_pixel_by_pixel()
    {
        // The rectangle counts in fractions from the bottom, the frame in pixels from the top: x
        // is 0.5 × 256 = 128, the size 0.0625 × 256 = 16, and y is 256 − 64 − 16 = 176.
        Assert.Equal(new SpriteFrame(128, 176, 16, 16), IconAtlases.GetFrame(new Rect(0.5f, 0.25f, 0.0625f, 0.0625f), 256, 256));
        Start();
        // Goes through the variants of each item too, since each needs a picture under its own
        // name; a failure tells which stack lacks one.
        foreach (Item item in ItemSet.Instance)
            foreach (ItemStack stack in item.GetSubItems())
                Assert.True(_toolbox.GetAtlas(stack).TryGet(stack.ItemName, out _), stack.ToString());
        // The pattern doesn't match null, so an item without a block passes.
        Assert.DoesNotContain(ItemSet.Instance, item => BlockSet.Instance[item.Id] is { DontAddToPalette: true });
    }

    /// <summary>A toolbox that is connected as in a game.</summary>
    private void Start(params ItemStack?[] stacks)
    {
        // Must come before Init, so that the toolbox finds the stacks when it sets itself up.
        // Slots beyond the given stacks keep what they had.
        stacks.CopyTo(Carried.MainInventory, 0);
        bool isReady = false;
        // Subscribed before Init, so that the event is caught whether it comes at once or in a
        // later frame.
        _toolbox.Initialized += _ => isReady = true;
        _toolbox.Init();
        // The toolbox only reports which stack was chosen; making it the current item is left to
        // the listener.
        _toolbox.Select += (stack, _) => Carried.CurrentItem = stack;
        Step(5);
        Assert.True(isReady);
        // From here on a change in the inventory reaches the buttons without a call by the test.
        Carried.NotifyInventoryChanged += _toolbox.SyncWithInventory;
    }

    private void Step(int frames = 1) => _game.World.Step(frames, Frame);

    /// <summary>Presses a slot or a button with the mouse for so many frames.</summary>
    private void Press(Component slot, int frames = 1)
    {
        // The position is read at the moment of the press, so the window must be open and laid out
        // by then.
        Fingers.Press(Fingers.Main, Interface.ToScreen(slot.SceneObject.Position));
        Step(frames);
        Fingers.Lift(Fingers.Main);
        // The release is handled in this frame; without it a check right after the press would
        // come too early.
        Step();
    }

    /// <summary>
    /// Throws if no button shows the stack. Look it up again after stacks have moved, as the button
    /// may show another one by then.
    /// </summary>
    private ToolBtn Find(Palette palette, ItemStack stack) => palette.ToolButtons.First(button => button.ItemStack == stack);
}
