using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Hud;

/// <summary>
/// Plays the overlay with the keyboard and the wheel. The keys press the buttons on the screen themselves, so that what is
/// hidden or switched off can't be done by keys either. Walking goes through the axes.
/// </summary>
public sealed class HudKeys : Component
{
    /// <summary>The player looks at the jump button once a tick, and a tap of the key can be shorter than that.</summary>
    private const double ShortestJump = 1.5 / TimeController.TickPerSecond;

    /// <summary>A touchpad or a free wheel turns on by itself. As long as it never rests for so many seconds, it belongs to its window.</summary>
    private const double WheelRest = 0.15;

    /// <summary>
    /// Short strokes of two fingers, and the notches of a wheel that the desktop slows down, add up while they follow within so many
    /// seconds. What fingers left longer ago must not spoil the wheel's next notch.
    /// </summary>
    private const double NotchRest = 2d;

    /// <summary>A fine wheel often rests one step beside its notch, so less than a whole one counts.</summary>
    private const float NotchPart = 0.65f;

    private double _jumpHeldUntil;
    private bool _isJumpHeld;
    private bool _isSneakHeld;
    private bool _wasFlying;
    private float _wheel;
    private double _turnedAt;
    private double _windowTurnedAt = double.NegativeInfinity;
    private (int Index, ItemStack? Stack) _lastSlot;

    public required HUD Hud { get; init; }

    /// <summary>The buttons of the mouse act on the world.</summary>
    private bool IsInWorld => Hud.Enabled && PlayerInput.Instance is { Enabled: true };

    protected override void OnFrame()
    {
        bool hasKeys = Hud.IsLaidOut && !Input.IsTextFocused && !DefaultWnd.IsShowing;
        if (hasKeys)
            FollowStrokes();
        HoldJump(hasKeys && Hud.Enabled);
        HoldSneak(hasKeys && Hud.Enabled);
        // Last: the next click belongs to the world as soon as a key has closed the window.
        Input.SparesFirstClick = IsInWorld;
        // Whoever sleeps keeps the mouse, or its arrow would stand in the dark.
        bool hasMouse = IsInWorld || (Hud.Enabled && Input.IsPointerCaptured);
        Input.IsPointerCaptured = hasMouse && OptionsStorage.IsSplitControlMode && !Application.IsPaused;
    }

    protected override void OnDisabled() => Input.SparesFirstClick = Input.IsPointerCaptured = false;

    private void FollowStrokes()
    {
        if (Input.WentDown(Key.Enter))
            PlayerInput.Instance?.ReturnBtnPress();
        ChooseSlot();
        if (Input.WentDown(Key.E))
            Click(Hud.Toolbox.Hotkeys.ShowPaletteBtn);
        if (!Hud.Enabled)
            return;
        if (Input.WentDown(Key.F))
            Click(Hud.FlyButton);
        if (Input.WentDown(Key.T))
            Chat();
        if (Input.WentDown(Key.M))
            Hud.SwitchMouseLook();
    }

    private void Chat()
    {
        if (Globals.IsMultiplayerMode && !OptionsStorage.EnableChat)
            Hud.SystemMessagesWnd.Add(Language.Get("CHAT_ChatDisabled"));
        else
            Click(Hud.ChatButton);
    }

    private static void Click(UIButtonAdv button)
    {
        if (Alive(button) is { SceneObject.IsActive: true })
            button.Collider.Click();
    }

    /// <summary>A key that is still held presses its button anew after each jump, and when a window has closed.</summary>
    private void HoldJump(bool hasKeys)
    {
        if (hasKeys && Input.WentDown(Key.Space))
            _jumpHeldUntil = Time.Now + ShortestJump;
        bool isHeld = hasKeys && (Input.IsDown(Key.Space) || Time.Now < _jumpHeldUntil);
        bool hasJumped = isHeld && Input.IsDown(Key.Space) && Player.Instance is { IsJumping: false };
        if (isHeld == _isJumpHeld && !hasJumped)
            return;
        _isJumpHeld = isHeld;
        if (Hud.Enabled)
            Hud.JumpButton.Collider.Press(isHeld);
    }

    /// <summary>On foot the button is a switch: it is clicked whenever it doesn't say what the key has come to say.</summary>
    private void HoldSneak(bool hasKeys)
    {
        // Who sneaks at an edge goes on doing so behind a window.
        if (!Hud.Enabled && !Hud.IsFlyMode)
            return;
        bool isHeld = hasKeys && Input.IsShiftDown;
        bool meansAnotherThing = isHeld && _wasFlying != Hud.IsFlyMode;
        _wasFlying = Hud.IsFlyMode;
        if (isHeld == _isSneakHeld && !meansAnotherThing)
            return;
        _isSneakHeld = isHeld;
        if (!Hud.Enabled)
            return;
        Hud.SneakButton.Collider.Press(isHeld);
        if (!Hud.IsFlyMode && Hud.SneakButton.Active != isHeld)
            Hud.SneakButton.Collider.Click();
    }

    /// <summary>A slow frame brings several notches of the wheel, and a touchpad only parts of one.</summary>
    private int TakeNotches()
    {
        if (Input.Wheel == 0f)
            return 0;
        // A slow frame is no rest.
        double restsUntil = Time.RealNow - Time.RealDelta;
        // Who turns it over a window looks for more in there, also beside its list.
        if (Pointer.TakesWheel || Pointer.Hovered?.SceneObject.GetInParents<ToolboxWnd>() != null || restsUntil < _windowTurnedAt + WheelRest)
        {
            _windowTurnedAt = Time.RealNow;
            return 0;
        }
        // After a rest a whole notch is one thing, whatever was left of the last.
        if (restsUntil > _turnedAt + (float.IsInteger(Input.Wheel) ? WheelRest : NotchRest))
            _wheel = 0f;
        _turnedAt = Time.RealNow;
        _wheel += Input.Wheel;
        int notches = (int)(_wheel + MathF.CopySign(1f - NotchPart, _wheel));
        _wheel -= notches;
        return notches;
    }

    /// <summary>
    /// A slot loses its frame with its last item. Who chooses by keys expects it to stay, and to hold what comes into it next.
    /// </summary>
    private int KeepFrame(Toolbox toolbox)
    {
        ToolBtn last = toolbox.HotkeysItems[_lastSlot.Index];
        bool wasUsedUp = _lastSlot.Stack == null || last.ItemStack != _lastSlot.Stack;
        if (toolbox.ActiveHotkeyIndex < 0 && wasUsedUp && Hud.Enabled)
        {
            toolbox.SetActiveHotkey(last);
            toolbox.DoSelect(last.ItemStack, isHotkeys: false);
        }
        int active = toolbox.ActiveHotkeyIndex;
        if (active >= 0)
            _lastSlot = (active, toolbox.HotkeysItems[active].ItemStack);
        return active;
    }

    private void ChooseSlot()
    {
        Toolbox toolbox = Hud.Toolbox;
        List<ToolBtn> slots = toolbox.HotkeysItems;
        if (slots.Count == 0 || !toolbox.SceneObject.IsActive)
            return;
        int active = KeepFrame(toolbox);
        int chosen = active;
        for (int i = 0; i < slots.Count; i++)
            if (Input.WentDown(Key.Digit1 + i))
                chosen = i;
        if (TakeNotches() is not 0 and var notches)
            chosen = ((_lastSlot.Index - notches) % slots.Count + slots.Count) % slots.Count;
        if (chosen != active)
            slots[chosen].SceneObject.Get<TouchBox>()!.Click();
        if (!Input.WentDown(Key.Q))
            return;
        if (ToolboxWnd.IsShowing)
            toolbox.ThrowAway(Pointer.Hovered?.SceneObject.Get<ToolBtn>());
        else if (active >= 0)
            toolbox.ThrowAway(slots[active]);
    }
}
