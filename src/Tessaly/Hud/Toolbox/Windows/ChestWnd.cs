using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Hud;

/// <summary>The player's stacks beside those of a chest. A tap moves one item across, a hold moves more.</summary>
public sealed class ChestWnd : ToolboxWnd
{
    private ChestTileEntity? _chestTileEntity;

    /// <summary>The contents of a chest changed, so its chunk has to be saved.</summary>
    public event Action<Chunk>? NotifyChunkChanged;

    public required Palette ChestPalette { get; init; }

    public required Palette InventoryPalette { get; init; }

    /// <summary>The title above the chest.</summary>
    public required Label ChestLabel { get; init; }

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Chest;

    public override LocationType LocationType => LocationType.Chest;

    /// <summary>Shows a chest, or without one the same chest again.</summary>
    public void Initialize(ChestTileEntity? chest)
    {
        _chestTileEntity = chest ?? _chestTileEntity
            ?? throw new InvalidOperationException("ChestTileEntity must be provided!");
        if (chest != null)
            InventoryPalette.Clear();
        InitPalettes();
    }

    public void InitPalettes()
    {
        RefreshPalette([.. InventoryPlayer.Contents.OfType<ItemStack>()], InventoryPalette);
        InitPalette(_chestTileEntity!.Contents, ChestPalette);
    }

    /// <summary>Moves so many items of a stack to the other side. What finds no room there stays.</summary>
    public void MoveItem(ItemStack stack, byte count, bool isInventoryPalette)
    {
        ChestTileEntity chest = _chestTileEntity!;
        if (isInventoryPalette)
        {
            if (!chest.AddItemStack(stack, count))
                return;
        }
        else
        {
            ItemStack moved = stack.Copy(count);
            InventoryPlayer.AddItemStackToInventory(moved);
            stack.DecreaseItemCount(count - moved.StackSize);
        }
        chest.CheckInventoryItems();
        InventoryPlayer.CheckInventoryItems();
        InitPalettes();
        DoNotifyChunkChanged();
    }

    /// <summary>Takes a whole stack out of the chest. False when it doesn't lie there.</summary>
    public bool TakeOut(ItemStack stack)
    {
        int slot = Array.IndexOf(_chestTileEntity!.Contents, stack);
        if (slot < 0)
            return false;
        _chestTileEntity.Clear(slot);
        DoNotifyChunkChanged();
        return true;
    }

    private void DoNotifyChunkChanged()
    {
        if (_chestTileEntity!.Chunk is { } chunk)
            NotifyChunkChanged?.Invoke(chunk);
    }
}
