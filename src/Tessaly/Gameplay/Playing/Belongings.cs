/*
 * Connects the player's inventory with the hotbar, the toolbox windows and the blocks that open
 * them. The Subscribe methods hook up the events; from then on clicks, pickups and armour changes
 * arrive in the private handlers, which update the player or the HUD. Windows open and close
 * through ShowToolbox, so a shop offer is withdrawn in one place. Map, player and HUD are read
 * from the game on each use rather than kept here.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>What the player carries, and the windows that show it.</summary>
internal sealed class Belongings(Game game)
{
    /// <summary>Where a stack that did not fit is set down, above the player's feet.</summary>
    private static readonly Vector3 DroppableItemCorrectPosVector = new(0f, 0.5f, 0f);

    private HUD Hud => game.Hud;

    private Map Map => game.Map;

    private Player Player => game.Player;

    /// <summary>What both kinds of game have: the hotbar and the inventory behind it.</summary>
    public void Subscribe()
    {
        Hud.Toolbox.Select += ToolboxOnSelect;
        Hud.Toolbox.ArmorChanged += OnArmorChanged;
        Hud.Toolbox.Hotkeys.ShowPaletteBtnClicked += ToggleInventory;
        ToolboxWnd.CloseButtonClicked += CloseToolbox;
        // CloseButtonClicked is static: without this removal, a later game's close button would
        // still call into this one.
        game.AtEnd(() => ToolboxWnd.CloseButtonClicked -= CloseToolbox);
    }

    public void SubscribeSurvival()
    {
        DroppableItem.ItemPickedUp += OnItemPickedUp;
        game.AtEnd(() => DroppableItem.ItemPickedUp -= OnItemPickedUp);
        Block.Clicked += OnBlockClicked;
        game.AtEnd(() => Block.Clicked -= OnBlockClicked);
        Player.Inventory.NotifyInventoryChanged += Hud.Toolbox.SyncWithInventory;
        Player.Inventory.ArmorDamaged += OnArmorChanged;
        Hud.Toolbox.LongPress += Map.SurvivalController.OnPaletteLongPress;
    }

    /// <summary>The windows of survival exist once the overlay is laid out.</summary>
    public void SubscribeSurvivalWindows()
    {
        Toolbox toolbox = Hud.Toolbox;
        toolbox.Inventory.CraftButtonClicked += OpenSimpleCrafting;
        toolbox.Inventory.ArmorButtonClicked += OpenArmor;
        toolbox.Craft.CraftButtonClicked += recipe => CraftingFactory.DoCraft(recipe, Player.Inventory);
        toolbox.Furnace.NotifyChunkChanged += MarkChanged;
        toolbox.Chest.NotifyChunkChanged += MarkChanged;
    }

    /// <summary>Opens a window of the toolbox, or closes the open one.</summary>
    public void ShowToolbox(Toolbox.WindowType type)
    {
        Hud.ShowToolboxWindow(type);
        // Read after the switch, so replacing one window by another keeps the offer, and only a
        // call that leaves nothing open withdraws it.
        if (!ToolboxWnd.IsShowing)
            game.Shopping.WithdrawOffer();
    }

    public void CloseToolbox()
    {
        // Does nothing when no window is open, so the pause menu can call it without checking
        // first.
        if (ToolboxWnd.IsShowing)
            ShowToolbox(Toolbox.WindowType.None);
    }

    /// <summary>Picks up what the player dropped on dying, as far as it still lies in the world.</summary>
    public void GatherLostThings()
    {
        foreach (DroppableItem drop in Map.SurvivalController.LostThings)
            OnItemPickedUp(drop);
        // Searches after the pickups, because each of them syncs the hotbar. The first slot with
        // the lost item's id wins: with the id in slots 2 and 5, slot 2 is chosen. No match gives
        // -1 and leaves the selection alone.
        int held = Hud.Toolbox.HotkeysItems.FindIndex(
            slot => slot.ItemStack is { } stack && stack.ItemId == Map.SurvivalController.LostHeldItemId);
        if (held < 0)
            return;
        Player.SetCurrentItem(held);
        Hud.Toolbox.SetActiveHotkey(held);
    }

    private static void MarkChanged(Chunk chunk) => chunk.WasChanged = true;

    private void ToolboxOnSelect(ItemStack? stack, bool fromHotbar)
    {
        // A stack without an item is ignored, but a null stack passes this test and empties the
        // hand below.
        if (stack is { Item: null })
            return;
        Player.SetCurrentItem(stack);
        if (stack == null)
            Hud.Toolbox.Hotkeys.BlockNameLabel.Enabled = false;
        else if (fromHotbar && !ToolboxWnd.IsShowing)
            Hud.Toolbox.Hotkeys.BlockNameLabel.Text = stack.DisplayItemName;
    }

    private void OnArmorChanged()
    {
        Hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        Hud.InitChatWindow();
        // While the HUD is hidden, the armour display stays hidden too, whatever the calls above
        // did to it.
        if (!Hud.Enabled)
            Hud.ArmorUI.Enabled = false;
    }

    private void ToggleInventory()
    {
        if (ToolboxWnd.IsShowing)
        {
            CloseToolbox();
            return;
        }
        if (Globals.IsSurvival)
            Hud.Toolbox.Inventory.Initialize();
        ShowToolbox(Toolbox.WindowType.Inventory);
    }

    private void OpenSimpleCrafting()
    {
        ShowToolbox(Toolbox.WindowType.Craft);
        Hud.Toolbox.Craft.SetRecipesList(CraftingFactory.SimpleRecipes);
    }

    private void OpenArmor()
    {
        ShowToolbox(Toolbox.WindowType.Armor);
        Hud.Toolbox.Armor.Initialize();
    }

    private void OnBlockClicked(byte blockId, Vector3i cell, byte data)
    {
        // Tile entities are looked up by their position within the chunk, so the world cell is
        // split into chunk and local position.
        Chunk chunk = Map.GetChunk(Chunk.ToChunkPosition(cell));
        Vector3i local = Chunk.ToLocalPosition(cell);
        switch (blockId)
        {
            // The guard needs the chest's tile entity; if there is none, no case matches and the
            // click opens nothing.
            case BlockSet.CHEST_ID when chunk.GetChunkBlockTileEntity<ChestTileEntity>(local) is { } chest:
                ShowToolbox(Toolbox.WindowType.Chest);
                Hud.Toolbox.Chest.Initialize(chest);
                break;
            case BlockSet.FURNACE_ID or BlockSet.FURNACE_ACTIVE_ID
                when chunk.GetChunkBlockTileEntity<FurnaceTileEntity>(local) is { } furnace:
                ShowToolbox(Toolbox.WindowType.Furnace);
                Hud.Toolbox.Furnace.Initialize(furnace);
                break;
            case BlockSet.WORK_BENCH_ID:
                ShowToolbox(Toolbox.WindowType.Craft);
                Hud.Toolbox.Craft.SetRecipesList(CraftingFactory.AllRecipes);
                break;
            case BlockSet.BED_ID:
                game.Sleep(cell, data);
                break;
        }
    }

    private void OnItemPickedUp(DroppableItem drop)
    {
        // The stack counts as stored only when nothing of it is left. If 6 of 10 items fit, 4
        // remain and the drop stays in the world.
        bool isStored = Player.Inventory.AddItemStackToInventory(drop.ItemStack) && drop.ItemStack.StackSize == 0;
        if (isStored)
        {
            // The chunk is fetched before Dispose, so the check below does not depend on a
            // disposed drop. It is marked as changed only once its last entity is gone.
            Chunk? chunk = drop.Chunk;
            drop.Dispose();
            if (chunk is { Entities.IsEmpty: true })
                chunk.WasChanged = true;
        }
        else
        {
            // What is left over lands at the player, even when GatherLostThings picked it up from
            // far away.
            drop.SetDown(Player.Position + DroppableItemCorrectPosVector);
        }
        // Runs in both cases, since a partly stored stack changes the inventory as well.
        Hud.Toolbox.SyncWithInventory();
    }
}
