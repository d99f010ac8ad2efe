using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>A furnace: it burns fuel while there is something to smelt.</summary>
public sealed class FurnaceTileEntity() : InventoryTileEntity(3)
{
    public const string InventoryFurnaceName = "inventory.furnace";
    public const int TicksForItem = 200;
    private const int SourceSlot = 0;
    private const int FuelSlot = 1;
    private const int ResultSlot = 2;

    /// <summary>A fuel item was taken or an item is done.</summary>
    public event Action? NotifySmeltChangeState;

    /// <summary>The furnace started or stopped burning.</summary>
    public event Action<FurnaceTileEntity>? NotifyFurnaceChangeState;

    /// <summary>The ticks left to burn, those of the whole fuel item, and the ticks spent on the item being smelted.</summary>
    public event Action<int, int, int>? NotifyChangeBurnTime;

    public override string Id => "Furnace";

    public override string Name => InventoryFurnaceName;

    /// <summary>Ticks of burning left.</summary>
    public int FurnaceBurnTime { get; set; }

    /// <summary>All ticks of the fuel item that burns now.</summary>
    public int CurrentItemBurnTime { get; set; }

    /// <summary>Ticks spent on the item that is being smelted.</summary>
    public int FurnaceCookTime { get; set; }

    public bool IsBurning => FurnaceBurnTime > 0;

    public ItemStack? Source
    {
        get => Contents[SourceSlot];
        set => Contents[SourceSlot] = value;
    }

    public ItemStack? Fuel
    {
        get => Contents[FuelSlot];
        set => Contents[FuelSlot] = value;
    }

    public ItemStack? Result
    {
        get => Contents[ResultSlot];
        set => Contents[ResultSlot] = value;
    }

    public bool CanSmelt
    {
        get
        {
            if (Source == null || FurnaceFactory.GetSmeltingResult(Source) is not { } result)
                return false;
            if (Result is not { } held)
                return true;
            int count = held.StackSize + result.StackSize;
            return held.IsItemEqual(result) && count <= InventoryStackLimit && count <= result.MaxStackSize;
        }
    }

    /// <summary>Turns one source item into its result.</summary>
    public void SmeltItem()
    {
        if (!CanSmelt)
            return;
        ItemStack result = FurnaceFactory.GetSmeltingResult(Source!)!;
        if (Result is { } held)
            held.IncreaseItemCount(result.StackSize);
        else
            Result = result.Copy();
        TakeOne(SourceSlot);
    }

    public override void UpdateEntity()
    {
        if (!CanUpdate)
            return;
        bool wasBurning = IsBurning;
        if (IsBurning)
        {
            FurnaceBurnTime--;
            OnChangeBurnTime();
        }
        if (!IsBurning && CanSmelt)
            LightNextFuel();
        Cook();
        if (wasBurning != IsBurning)
            NotifyFurnaceChangeState?.Invoke(this);
    }

    private void LightNextFuel()
    {
        FurnaceBurnTime = CurrentItemBurnTime = FurnaceFactory.GetItemBurnTime(Fuel);
        if (!IsBurning)
            return;
        OnChangeBurnTime();
        TakeOne(FuelSlot);
        NotifySmeltChangeState?.Invoke();
    }

    private void Cook()
    {
        if (!IsBurning || !CanSmelt)
        {
            FurnaceCookTime = 0;
            return;
        }
        FurnaceCookTime++;
        if (FurnaceCookTime < TicksForItem)
            return;
        FurnaceCookTime = 0;
        SmeltItem();
        NotifySmeltChangeState?.Invoke();
    }

    private void TakeOne(int slot)
    {
        ItemStack stack = Contents[slot]!;
        stack.DecreaseItemCount(1);
        if (stack.StackSize == 0)
            Clear(slot);
    }

    private void OnChangeBurnTime() =>
        NotifyChangeBurnTime?.Invoke(FurnaceBurnTime, CurrentItemBurnTime, FurnaceCookTime);
}
