using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Hud;

/// <summary>
/// A furnace: what melts, what burns and what comes out, beside the player's stacks for the selected slot. A slot that is
/// tapped again gives its stack back.
/// </summary>
public sealed class FurnaceWnd : ToolboxWnd
{
    private const float PreviewAlpha = 0.33f;
    private FurnaceTileEntity? _furnaceTileEntity;

    /// <summary>The contents of a furnace changed, so its chunk has to be saved.</summary>
    public event Action<Chunk>? NotifyChunkChanged;

    public ToolBtn Source { get; set; } = null!;

    public ToolBtn Fuel { get; set; } = null!;

    public ToolBtn Result { get; set; } = null!;

    public Palette Palette { get; set; } = null!;

    /// <summary>What the stacks in the palette are for.</summary>
    public Label PaletteLabel { get; set; } = null!;

    /// <summary>Burns down with the fuel.</summary>
    public Sprite FireIcon { get; set; } = null!;

    /// <summary>Fills until the next item is done.</summary>
    public Sprite ProgressArrow { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Furnace;

    public override LocationType LocationType => LocationType.Furnace;

    public override bool Enabled
    {
        get => base.Enabled;
        set
        {
            if (!value)
                UnsubscribeOnEvent();
            base.Enabled = value;
        }
    }

    private FurnaceTileEntity Furnace => _furnaceTileEntity!;

    private ItemStack? SelectedFurnaceItem
    {
        get => Source.Selected ? Furnace.Source : Furnace.Fuel;
        set
        {
            if (Source.Selected)
                Furnace.Source = value;
            else
                Furnace.Fuel = value;
        }
    }

    /// <summary>Shows a furnace, or without one the player's stacks for the same furnace again.</summary>
    public void Initialize(FurnaceTileEntity? furnace)
    {
        if (furnace != null)
        {
            UnsubscribeOnEvent();
            _furnaceTileEntity = furnace;
            furnace.NotifyChangeBurnTime += OnChangeBurnTime;
            furnace.NotifySmeltChangeState += OnSmeltChangeState;
            Select(Source);
            RefreshFurnace();
            OnChangeBurnTime(furnace.FurnaceBurnTime, furnace.CurrentItemBurnTime, furnace.FurnaceCookTime);
        }
        if (_furnaceTileEntity == null)
            throw new InvalidOperationException("FurnaceTileEntity must be provided!");
        InitPalette();
    }

    /// <summary>Shows the player's stacks that fit the selected slot.</summary>
    public void InitPalette()
    {
        InitPalette(GetItemList(Source.Selected), Palette);
        PaletteLabel.Text = Language.Get(Source.Selected ? "Toolbox_FurnaceSources" : "Toolbox_FurnaceFuels");
    }

    public static ItemStack[] GetItemList(bool isForSource) =>
        [.. InventoryPlayer.Contents.OfType<ItemStack>().Where(isForSource ? FurnaceFactory.ItemIsSource : FurnaceFactory.ItemIsFuel)];

    /// <summary>
    /// Puts so many items of a stack into the selected slot. Another fuel is refused, and another source while the fire
    /// burns; otherwise the old source goes back to the player, if there is room for it.
    /// </summary>
    public void SetSourceOrFuel(ItemStack stack, byte count)
    {
        if (SelectedFurnaceItem is { } held && held.IsItemEqual(stack))
        {
            stack.DecreaseItemCount(held.IncreaseItemCount(count));
        }
        else
        {
            if (SelectedFurnaceItem is { } other && !TakeOutForAnother(other))
                return;
            SelectedFurnaceItem = stack.Copy(count);
            stack.DecreaseItemCount(count);
        }
        RefreshFurnace();
        DoNotifyChunkChanged();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Source.Clicked += _ => ToolButtonOnClicked(Source);
        Fuel.Clicked += _ => ToolButtonOnClicked(Fuel);
        Result.Clicked += _ => ResultOnClicked();
    }

    protected override void OnDestroyed() => UnsubscribeOnEvent();

    private void UnsubscribeOnEvent()
    {
        if (_furnaceTileEntity is not { } furnace)
            return;
        furnace.NotifyChangeBurnTime -= OnChangeBurnTime;
        furnace.NotifySmeltChangeState -= OnSmeltChangeState;
    }

    private bool TakeOutForAnother(ItemStack held) =>
        Source.Selected && !Furnace.IsBurning
        && InventoryPlayer.GetRoomFor(held) >= held.StackSize && InventoryPlayer.AddItemStackToInventory(held);

    private void ToolButtonOnClicked(ToolBtn slot)
    {
        if (slot.Selected && SelectedFurnaceItem is { } held)
        {
            InventoryPlayer.AddItemStackToInventory(held);
            if (held.StackSize == 0)
                SelectedFurnaceItem = null;
            DoNotifyChunkChanged();
        }
        Select(slot);
        Finish();
    }

    private void ResultOnClicked()
    {
        if (Furnace.Result is { } done)
        {
            InventoryPlayer.AddItemStackToInventory(done);
            if (done.StackSize == 0)
                Furnace.Result = null;
            DoNotifyChunkChanged();
        }
        Select(Source);
        Finish();
    }

    private void Finish()
    {
        RefreshFurnace();
        InitPalette();
        InventoryPlayer.CheckInventoryItems();
    }

    private void Select(ToolBtn slot)
    {
        Source.Selected = slot == Source;
        Fuel.Selected = slot == Fuel;
    }

    private void RefreshFurnace()
    {
        ShowStack(Source, Furnace.Source);
        ShowStack(Fuel, Furnace.Fuel);
        ShowStack(Result, Furnace.Result);
        if (Furnace.Result is { } done)
        {
            Description.Text = FurnaceFactory.GetDescriptionRecipe(done.ItemId);
            return;
        }
        Recipe? recipe = FurnaceFactory.GetSmeltingRecipe(Furnace.Source);
        Description.Text = recipe?.Description ?? "";
        if (recipe?.CraftingResult is { } expected)
            Result.Init(expected, GetAtlasFunc(expected), 0, PreviewAlpha);
    }

    private void OnChangeBurnTime(int burnTime, int itemBurnTime, int cookTime)
    {
        FireIcon.Fill = burnTime <= 0 ? 0f : (float)burnTime / itemBurnTime;
        ProgressArrow.Fill = burnTime <= 0 ? 0f : (float)cookTime / FurnaceTileEntity.TicksForItem;
    }

    private void OnSmeltChangeState()
    {
        RefreshFurnace();
        DoNotifyChunkChanged();
    }

    private void DoNotifyChunkChanged()
    {
        if (Furnace.Chunk is { } chunk)
            NotifyChunkChanged?.Invoke(chunk);
    }
}
