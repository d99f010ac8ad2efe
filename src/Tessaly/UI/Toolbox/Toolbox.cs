/*
 * Ties the hotbar to its windows and passes their events on to subscribers. Init places the strip
 * and reports its top edge only at the end of the frame, so a handler of Initialized has to be
 * attached before then. Which window is open is kept in the static ToolboxWnd.ActiveWindow, not in
 * the toolbox itself.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>The hotbar with the windows that open above it.</summary>
public sealed class Toolbox : Component
{
    public enum WindowType : byte
    {
        None = 0,
        Inventory = 1,
        Craft = 2,
        Furnace = 3,
        Chest = 4,
        Armor = 5,
    }

    public event Action? ArmorChanged;

    /// <summary>A stack was chosen; true when on the hotbar.</summary>
    public event Action<ItemStack?, bool>? Select;

    public event Action<ItemStack?>? LongPress;

    /// <summary>The hotbar is laid out; its top edge in screen pixels.</summary>
    public event Action<float>? Initialized;

    public Hotkeys Hotkeys { get; set; } = null!;

    public InventoryWnd Inventory { get; set; } = null!;

    public CraftWnd Craft { get; set; } = null!;

    public FurnaceWnd Furnace { get; set; } = null!;

    public ChestWnd Chest { get; set; } = null!;

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public void Init(float availableLength, float leftIndent)
    {
        SetHotbarPosition(availableLength, leftIndent);
        // The edge lies 40 interface units above this object's origin; dividing by the ratio turns
        // them into screen pixels, so a ratio of 0.5 gives 80.
        this.DelayedStart(() => OnInitialized(Interface.ToScreen(SceneObject.Position).Y + 40f / Interface.Ratio), Wait.EndOfFrame);
    }

    /// <summary>
    /// Centres the strip in the free stretch, counted from the middle of the interface: width 1280,
    /// indent 200 and length 800 give 200 + 400 - 640 = -40.
    /// </summary>
    public void SetHotbarPosition(float availableLength, float leftIndent) =>
        Hotkeys.Position = Hotkeys.Position with { X = leftIndent + availableLength * 0.5f - Interface.Width * 0.5f };

    public void UpdatePosition()
    {
    }

    public void ShowToolboxWindow(WindowType type) => ToolboxWnd.ActiveWindow = type;

    public void SyncWithInventory()
    {
    }

    public void SetActiveHotkey(int index)
    {
    }

    public void DoSelect(ItemStack? stack, bool isHotkeys) => Select?.Invoke(stack, isHotkeys);

    public void OnLongPress(ItemStack? stack) => LongPress?.Invoke(stack);

    public void OnArmorChanged() => ArmorChanged?.Invoke();

    public void OnInitialized(float hotbarsTop) => Initialized?.Invoke(hotbarsTop);
}
