using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Sounds;

namespace Tessaly.Hud;

// The hotbar shows what the inventory's hotbar holds, slot by slot.
public sealed partial class Toolbox
{
    /// <summary>A stack was chosen; true when on the hotbar.</summary>
    public event Action<ItemStack?, bool>? Select;

    /// <summary>A stack was held for long: the player throws it away.</summary>
    public event Action<ItemStack?>? LongPress;

    /// <summary>The slots of the hotbar, from left to right.</summary>
    public List<ToolBtn> HotkeysItems { get; } = [];

    /// <summary>The framed slot of the hotbar, or -1.</summary>
    public int ActiveHotkeyIndex => HotkeysItems.FindIndex(static button => button.Selected);

    /// <summary>A tap on a slot of the hotbar takes its stack into the hand.</summary>
    public void HotkeyOnClick(ToolBtn button)
    {
        if (!Enabled)
            return;
        Audio.PlayButtonClick();
        SetActiveHotkey(button);
        DoSelect(button.ItemStack, isHotkeys: true);
    }

    /// <summary>A tap in the inventory takes the stack into the hand, and so onto the hotbar.</summary>
    public void PaletteOnClick(ToolBtn button)
    {
        if (!Enabled || button.ItemStack is not { } stack)
            return;
        Audio.PlayButtonClick();
        DoSelect(stack, isHotkeys: false);
        SetHotkeys(Carried.HotBar);
        HideAllHotkeysFrames();
        if (HotkeysItems.Find(shown => shown.ItemStack == stack) is not { } hotkey)
            return;
        hotkey.Selected = true;
        hotkey.Blink();
    }

    /// <summary>Shows a stack in each slot, from the left.</summary>
    public void SetHotkeys(IReadOnlyList<ItemStack?> stacks)
    {
        for (int i = 0; i < Math.Min(stacks.Count, HotkeysItems.Count); i++)
            ToolboxWnd.ShowStack(HotkeysItems[i], stacks[i]);
    }

    /// <summary>Frames a slot of the hotbar; a negative index frames the first empty one.</summary>
    public void SetActiveHotkey(int index)
    {
        ToolBtn? button = index < 0 ? HotkeysItems.Find(static shown => shown.ItemStack == null) : GetHotkey(index);
        if (button == null)
            Logger.LogWarning(Logger.LogComponents.Warnings, "Invalid hotkey index");
        else
            SetActiveHotkey(button);
    }

    public void SetActiveHotkey(ToolBtn button)
    {
        HideAllHotkeysFrames();
        button.Selected = true;
    }

    /// <summary>The slot at a place, or the last one.</summary>
    public ToolBtn? GetHotkey(int index) =>
        HotkeysItems.Count == 0 ? null : HotkeysItems[Math.Min(index, HotkeysItems.Count - 1)];

    public void HideAllHotkeysFrames()
    {
        foreach (ToolBtn button in HotkeysItems)
            button.Selected = false;
    }

    public void DoSelect(ItemStack? stack, bool isHotkeys)
    {
        if (Enabled)
            Select?.Invoke(stack, isHotkeys);
    }

    public void OnLongPress(ToolBtn button)
    {
        if (Enabled)
            LongPress?.Invoke(button.ItemStack);
    }

    /// <summary>Throws away the stack of a slot, from the inventory or the open chest. Other slots only show what could be made.</summary>
    public void ThrowAway(ToolBtn? slot)
    {
        if (slot?.ItemStack is { } stack
            && (Carried.GetFirstStackIndex(stack) >= 0 || (ToolboxWnd.ActiveWindow == WindowType.Chest && Chest.TakeOut(stack))))
            OnLongPress(slot);
    }

    /// <summary>Shows the hotbar as it is now. What has come into the framed slot is in the hand, also behind a menu.</summary>
    public void SyncHudWithHotBar()
    {
        for (int i = 0; i < HotkeysItems.Count; i++)
        {
            ToolBtn button = HotkeysItems[i];
            ItemStack? stack = Carried.HotBar[i];
            if (stack == null)
                button.Selected = false;
            else if (button.Selected)
                Select?.Invoke(stack, false);
            ToolboxWnd.ShowStack(button, stack);
        }
        if (Carried.CurrentItem == null)
            Player.Instance!.SetCurrentItem(null);
    }

    private void CreateHotkeys()
    {
        for (int i = 0; i < Carried.HotBar.Length; i++)
        {
            ToolBtn button = CreateEmptyBtn(Hotkeys.Items.SceneObject, i);
            button.Clicked += HotkeyOnClick;
            button.LongPress += OnLongPress;
            HotkeysItems.Add(button);
        }
        ToolboxTemplate.FitHotbar(Hotkeys);
        SetHotkeys(Carried.HotBar);
    }
}
