/*
 * Opens and closes the toolbox windows and keeps hand, armor display and inventory in step with
 * what the player carries. Every window goes through ShowToolbox, which sets input and overlay by
 * whether a window is open afterwards. Clicks on chests, furnaces, work benches and beds arrive in
 * OnBlockClicked, and dropped items in OnItemPickedUp.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Gameplay;

// What the player carries, and the windows that show it.
public sealed partial class Game
{
    /// <summary>Where a stack that did not fit is set down, above the player's feet.</summary>
    private static readonly Vector3 DroppableItemCorrectPosVector = new(0f, 0.5f, 0f);

    /// <summary>Opens a window of the toolbox, or closes the open one.</summary>
    public void ShowToolbox(Toolbox.WindowType type)
    {
        _hud.ShowToolboxWindow(type);
        // Read after the call above, because that call may have opened a window or closed one. The
        // requested type alone doesn't tell which.
        bool isShowing = ToolboxWnd.IsShowing;
        if (isShowing)
            LockInput();
        else
            UnlockInput(0.1f);
        _hud.SetTopButtonsState(!isShowing);
        _hud.Joystick.Enabled = !isShowing;
        if (OptionsStorage.IsSplitControlMode)
            _hud.SetEnabled(HUD.HUDComponents.Cross, !isShowing);
    }

    private void ToolboxOnSelect(ItemStack? stack, bool fromHotbar)
    {
        // An empty stack is ignored and leaves the hand as it was, whereas null passes on to
        // SetCurrentItem.
        if (stack is { Item: null })
            return;
        Player.SetCurrentItem(stack);
        if (fromHotbar && stack != null && !ToolboxWnd.IsShowing)
            _hud.Toolbox.Hotkeys.BlockNameLabel.Text = stack.DisplayItemName;
    }

    private void OnArmorChanged()
    {
        _hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        _hud.InitChatWindow();
        // The calls above may have brought the armor display up, so it is hidden again while the
        // overlay is off.
        if (!_hud.Enabled)
            _hud.ArmorUI.Enabled = false;
    }

    private void ToggleInventory()
    {
        if (ToolboxWnd.IsShowing)
        {
            CloseToolbox();
            return;
        }
        if (Globals.IsSurvival)
            _hud.Toolbox.Inventory.Initialize();
        ShowToolbox(Toolbox.WindowType.Inventory);
    }

    private void CloseToolbox() => ShowToolbox(Toolbox.WindowType.None);

    private void OpenSimpleCrafting()
    {
        ShowToolbox(Toolbox.WindowType.Craft);
        _hud.Toolbox.Craft.SetRecipesList(CraftingFactory.SimpleRecipes);
    }

    private void OnBlockClicked(byte blockId, Vector3i cell, byte data)
    {
        Chunk chunk = Map.GetChunk(Chunk.ToChunkPosition(cell));
        Vector3i local = Chunk.ToLocalPosition(cell);
        switch (blockId)
        {
            // The guard needs the tile entity as well as the block id. A chest or furnace without
            // one matches no case, and the click does nothing.
            case BlockSet.CHEST_ID when chunk.GetChunkBlockTileEntity<ChestTileEntity>(local) is { } chest:
                ShowToolbox(Toolbox.WindowType.Chest);
                _hud.Toolbox.Chest.Initialize(chest);
                break;
            case BlockSet.FURNACE_ID or BlockSet.FURNACE_ACTIVE_ID when chunk.GetChunkBlockTileEntity<FurnaceTileEntity>(local) is { } furnace:
                ShowToolbox(Toolbox.WindowType.Furnace);
                _hud.Toolbox.Furnace.Initialize(furnace);
                break;
            case BlockSet.WORK_BENCH_ID:
                ShowToolbox(Toolbox.WindowType.Craft);
                _hud.Toolbox.Craft.SetRecipesList(CraftingFactory.AllRecipes);
                break;
            case BlockSet.BED_ID:
                Sleep(cell, data);
                break;
        }
    }

    private void OnItemPickedUp(DroppableItem drop)
    {
        // Success alone is not enough; the stack must also be used up. If 4 of 10 pieces find no
        // room, the drop stays in the world with those 4.
        bool isStored = Player.Inventory.AddItemStackToInventory(drop.ItemStack) && drop.ItemStack.StackSize == 0;
        if (isStored)
        {
            // Fetched before Dispose, while the drop still knows its chunk.
            Chunk? chunk = drop.Chunk;
            drop.Dispose();
            // GetChunksToSave takes a chunk with entities anyway. Once the last one is gone, an
            // otherwise untouched chunk would be skipped and the item could return from disk, so
            // the chunk is marked.
            if (chunk is { Entities.IsEmpty: true })
                chunk.WasChanged = true;
        }
        else
        {
            drop.SetDown(Player.Position + DroppableItemCorrectPosVector);
        }
        _hud.Toolbox.SyncWithInventory();
    }
}
