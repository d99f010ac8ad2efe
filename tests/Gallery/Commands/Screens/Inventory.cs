/*
 * Shows the hotbar with one chosen window, using a real player inventory but no running game.
 * Build creates the world services, the player and the toolbox, and leaves Start to a Stage. Start
 * fills the inventory, initializes the toolbox and connects its events. Open is the one place that
 * shows a window with its sample data, both for the command's word and for the craft button.
 * Creative mode gets no sample stacks and only the handlers for selection and for opening and
 * closing.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.World;

namespace Gallery;

/// <summary>The hotbar and the windows above it, with some stacks to move around.</summary>
public sealed class Inventory : ScreenCommand
{
    // Item, count, wear or variant.
    private static readonly (byte Id, byte Count, short Durability)[] Belongings =
    [
        (BlockSet.DIRT_ID, 64, 0), (BlockSet.COBBLE_ID, 64, 0), (BlockSet.WOOD_ID, 23, 0), (BlockSet.WOODEN_PLANKS_ID, 40, 0),
        (BlockSet.TORCH_ID, 12, 0), (BlockSet.SLAB_ID, 8, 2), (BlockSet.GLASS_ID, 5, 0), (BlockSet.SAND_ID, 33, 0),
        (BlockSet.IRON_ORE_ID, 9, 0), (BlockSet.IRON_INGOT_ID, 11, 0), (BlockSet.Coal, 60, 0), (BlockSet.STICK_ID, 17, 0),
        (BlockSet.RAW_BEEF_ID, 3, 0), (BlockSet.Bread, 2, 0), (BlockSet.WOOL_ID, 4, 0),
    ];

    /// <summary>
    /// Left is the share of the item's full durability that remains, so 1 means unworn.
    /// </summary>
    private static readonly (byte Id, float Left)[] Tools =
        [(BlockSet.IRON_PICK_ID, 0.7f), (BlockSet.STONE_AXE_ID, 0.4f), (BlockSet.WOOD_SWORD_ID, 0.1f), (BlockSet.DIAMOND_SHOVEL_ID, 1f)];

    public override string Description => "[inventory|chest|furnace|craft|armor|all]: the hotbar and its windows";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // With no word the text is empty, which matches no case in Open, and only the hotbar
        // appears.
        string shown = arguments.Count > 0 ? arguments[0] : "";
        // Set before the player and the toolbox are created; later steps branch on it through
        // Globals.IsSurvival.
        Globals.GameType = shown == "all" ? GameType.Creative : GameType.Survival;
        var scene = new SceneObject("Scene");
        SeededWorld.AddTo(scene);
        scene.Add<EntityList>();
        Player player = GameScene.BuildPlayer();

        SceneObject ui = AddInterface();
        Toolbox toolbox = ToolboxTemplate.Build(ui);
        toolbox.SceneObject.LocalScale = new Vector3(0.8f);
        scene.Add(new Stage(() => Start(player, toolbox, shown)));
    }

    private static void Start(Player player, Toolbox toolbox, string shown)
    {
        player.InitInventory(null, null, null);
        // The stacks go in before the toolbox is initialized, so its first display can already
        // show them.
        if (Globals.IsSurvival)
            Fill(player.Inventory);
        // The handler must be attached before Init, or the event could pass unseen and no window
        // would open.
        toolbox.Initialized += _ =>
        {
            toolbox.Inventory.Initialize();
            toolbox.SetActiveHotkey(0);
            Open(toolbox, shown);
        };
        toolbox.Init();
        Connect(player, toolbox);
    }

    private static void Fill(InventoryPlayer inventory)
    {
        foreach ((byte id, float left) in Tools)
        {
            Item item = ItemSet.Instance[id]!;
            // The cast drops the fraction: a maximum of 131 with 0.4 left gives 52.
            inventory.AddItemStackToInventory(new ItemStack(id, 1, (short)(item.MaxDurability * left)));
        }
        foreach ((byte id, byte count, short durability) in Belongings)
            inventory.AddItemStackToInventory(new ItemStack(id, count, durability));
    }

    /// <summary>Does what the game does with the reports of the toolbox.</summary>
    private static void Connect(Player player, Toolbox toolbox)
    {
        toolbox.Select += (stack, isHotkeys) =>
        {
            // An empty slot arrives as null and is still stored, which leaves the player holding
            // nothing.
            player.Inventory.CurrentItem = stack;
            // The name appears only for a filled hotbar slot and only while no window covers the
            // screen.
            if (isHotkeys && stack != null && !ToolboxWnd.IsShowing)
                toolbox.Hotkeys.BlockNameLabel.Text = stack.DisplayItemName;
        };
        toolbox.Hotkeys.ShowPaletteBtnClicked += () =>
        {
            toolbox.Inventory.Initialize();
            // The one button toggles: it closes whatever window is showing, or opens the
            // inventory.
            toolbox.ShowToolboxWindow(ToolboxWnd.IsShowing ? Toolbox.WindowType.None : Toolbox.WindowType.Inventory);
        };
        ToolboxWnd.CloseButtonClicked += () => toolbox.ShowToolboxWindow(Toolbox.WindowType.None);
        // What follows handles crafting, throwing away and inventory changes, which are connected
        // in survival only.
        if (!Globals.IsSurvival)
            return;
        // Crafting and removal change the inventory rather than the slots on screen, and this link
        // brings the slots up to date.
        player.Inventory.NotifyInventoryChanged += toolbox.SyncWithInventory;
        toolbox.Inventory.CraftButtonClicked += () => Open(toolbox, "craft");
        toolbox.Craft.CraftButtonClicked += recipe => CraftingFactory.DoCraft(recipe, player.Inventory);
        // A long press throws the whole stack away, then has the inventory check what is left.
        toolbox.LongPress += stack =>
        {
            player.Inventory.RemoveItemStackFromInventory(stack);
            player.Inventory.CheckInventoryItems();
        };
    }

    /// <summary>
    /// In the chest, furnace, armor and craft cases the window is shown first and filled
    /// afterwards. An unknown name falls through without opening anything.
    /// </summary>
    private static void Open(Toolbox toolbox, string window)
    {
        switch (window)
        {
            case "inventory" or "all":
                toolbox.ShowToolboxWindow(Toolbox.WindowType.Inventory);
                break;
            case "chest":
                var chest = new ChestTileEntity();
                // Slots 0 and 4 are filled with a gap between them, so the position of a stack can
                // be checked as well as its contents.
                chest.Contents[0] = new ItemStack(BlockSet.DIAMOND_INGOT_ID, 10);
                chest.Contents[4] = new ItemStack(BlockSet.DIRT_ID, 20);
                toolbox.ShowToolboxWindow(Toolbox.WindowType.Chest);
                toolbox.Chest.Initialize(chest);
                break;
            case "furnace":
                toolbox.ShowToolboxWindow(Toolbox.WindowType.Furnace);
                // The times are set part of the way, 1000 against 1600, so the window opens on a
                // furnace already at work.
                toolbox.Furnace.Initialize(new FurnaceTileEntity
                {
                    Source = new ItemStack(BlockSet.SAND_ID, 7), Fuel = new ItemStack(BlockSet.Coal, 3),
                    FurnaceBurnTime = 1000, CurrentItemBurnTime = 1600, FurnaceCookTime = 90,
                });
                break;
            case "armor":
                // Adds one of each wearable item, at full durability, through the inventory that
                // the toolbox windows hold, before the armor window reads it.
                foreach (Item item in ItemSet.Instance.Where(InventoryPlayer.IsWearable))
                    ToolboxWnd.InventoryPlayer.AddItemStackToInventory(new ItemStack(item.Id, 1, item.MaxDurability));
                toolbox.ShowToolboxWindow(Toolbox.WindowType.Armor);
                toolbox.Armor.Initialize();
                break;
            case "craft":
                toolbox.ShowToolboxWindow(Toolbox.WindowType.Craft);
                toolbox.Craft.SetRecipesList(CraftingFactory.AllRecipes);
                break;
        }
    }
}
