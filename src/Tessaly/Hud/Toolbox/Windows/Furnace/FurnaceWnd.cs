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

    public enum ToolBtnType
    {
        Source = 0,
        Fuel = 1,
        Result = 2,
    }

    /// <summary>The contents of a furnace changed, so its chunk has to be saved.</summary>
    public event Action<Chunk>? NotifyChunkChanged;

    public required ToolBtn Source { get; init; }

    public required ToolBtn Fuel { get; init; }

    public required ToolBtn Result { get; init; }

    public required Palette Palette { get; init; }

    /// <summary>What the stacks in the palette are for.</summary>
    public required Label PaletteLabel { get; init; }

    public required FireIcon FireIcon { get; init; }

    public required ProgressArrow ProgressArrow { get; init; }

    public required CraftDescriptionSection Description { get; init; }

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
            SubscribeOnEvent();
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
        RefreshPalette(GetItemList(Source.Selected), Palette);
        PaletteLabel.Text = Language.Get(Source.Selected ? "Toolbox_FurnaceSources" : "Toolbox_FurnaceFuels");
    }

    public static ItemStack[] GetItemList(bool isForSource) =>
        [.. InventoryPlayer.Contents.OfType<ItemStack>().Where(isForSource ? FurnaceFactory.ItemIsSource : FurnaceFactory.ItemIsFuel)];

    /// <summary>Puts so many items of a stack into the selected slot. Another stack there goes back to the player, if there is room for it.</summary>
    public void SetSourceOrFuel(ItemStack stack, byte count)
    {
        if (SelectedFurnaceItem is { } held && held.IsItemEqual(stack))
        {
            stack.DecreaseItemCount(held.IncreaseItemCount(count));
        }
        else
        {
            if (SelectedFurnaceItem is { } other)
            {
                if (InventoryPlayer.GetRoomFor(other) < other.StackSize)
                {
                    Description.Warn(Language.Get("Toolbox_NoRoom"));
                    return;
                }
                InventoryPlayer.AddItemStackToInventory(other);
                // Before the new one leaves its place: a click too many must not meet the old one there.
                InitPalette();
            }
            SelectedFurnaceItem = stack.Copy(count);
            stack.DecreaseItemCount(count);
        }
        RefreshFurnace();
        DoNotifyChunkChanged();
    }

    /// <summary>A tap selects a slot. On the selected one, and on the result, it gives the stack to the player as far as there is room.</summary>
    public void ToolButtonOnClicked(ToolBtnType type)
    {
        ToolBtn slot = type switch
        {
            ToolBtnType.Source or ToolBtnType.Result => Source,
            ToolBtnType.Fuel => Fuel,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        };
        ItemStack? left = null;
        if (type == ToolBtnType.Result)
            left = Furnace.Result = GiveBack(Furnace.Result);
        else if (slot.Selected)
            left = SelectedFurnaceItem = GiveBack(SelectedFurnaceItem);
        Select(slot);
        RefreshFurnace();
        if (left != null)
            Description.Warn(Language.Get("Toolbox_NoRoom"));
        InitPalette();
        InventoryPlayer.CheckInventoryItems();
    }

    public void RemoveAllSelections() => Source.Selected = Fuel.Selected = false;

    protected override void OnCreated()
    {
        base.OnCreated();
        Source.Clicked += _ => ToolButtonOnClicked(ToolBtnType.Source);
        Fuel.Clicked += _ => ToolButtonOnClicked(ToolBtnType.Fuel);
        Source.SceneObject.GetOrAdd<TouchBox>().IsClickedOnce = Fuel.SceneObject.GetOrAdd<TouchBox>().IsClickedOnce = true;
        Result.Clicked += OnResultOnClicked;
        AtEnd(UnsubscribeOnEvent);
    }

    private void SubscribeOnEvent()
    {
        Furnace.NotifyChangeBurnTime += OnChangeBurnTime;
        Furnace.NotifySmeltChangeState += OnSmeltChangeState;
    }

    private void UnsubscribeOnEvent()
    {
        if (_furnaceTileEntity is not { } furnace)
            return;
        furnace.NotifyChangeBurnTime -= OnChangeBurnTime;
        furnace.NotifySmeltChangeState -= OnSmeltChangeState;
    }

    /// <summary>A result that is only previewed takes no taps.</summary>
    private void OnResultOnClicked(ToolBtn button)
    {
        if (Furnace.Result != null)
            ToolButtonOnClicked(ToolBtnType.Result);
    }

    /// <summary>Returns what found no room with the player.</summary>
    private ItemStack? GiveBack(ItemStack? stack)
    {
        if (stack == null)
            return null;
        InventoryPlayer.AddItemStackToInventory(stack);
        DoNotifyChunkChanged();
        return stack.StackSize == 0 ? null : stack;
    }

    private void Select(ToolBtn slot)
    {
        RemoveAllSelections();
        slot.Selected = true;
        Palette.Clear();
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
        if (burnTime <= 0)
        {
            FireIcon.Reset();
            ProgressArrow.Reset();
            return;
        }
        FireIcon.SetProgress((float)burnTime / itemBurnTime);
        ProgressArrow.SetProgress(1f - (float)cookTime / FurnaceTileEntity.TicksForItem);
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
