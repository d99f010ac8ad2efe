using Engine.Widgets;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.Settings;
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

    private double _jumpHeldUntil;
    private bool _isJumpHeld;
    private bool _isSneakHeld;
    private float _wheel;

    public HUD Hud { get; set; } = null!;

    /// <summary>With the mouse look on, the pointer belongs to the world while nothing else needs it.</summary>
    private bool TakesPointer =>
        Hud.Enabled && OptionsStorage.IsSplitControlMode && PlayerInput.Instance is { Enabled: true } && !DefaultWnd.IsShowing;

    protected override void OnFrame()
    {
        Input.IsPointerCaptured = TakesPointer;
        if (Input.IsTextFocused || DefaultWnd.IsShowing)
            return;
        if (Input.WentDown(Key.Enter))
            PlayerInput.Instance?.OnReturnBtnPress();
        ChooseSlot();
        if (Input.WentDown(Key.E))
            Click(Hud.Toolbox.Hotkeys.ShowPaletteBtn);
        if (!Hud.Enabled)
            return;
        if (Input.WentDown(Key.F))
            Click(Hud.FlyButton);
        if (Input.WentDown(Key.T))
            Click(Hud.ChatButton);
        if (Input.WentDown(Key.M))
            Hud.SwitchMouseLook();
        HoldJump();
        HoldSneak();
    }

    protected override void OnDisabled() => Input.IsPointerCaptured = false;

    private static void Click(UIButtonAdv button)
    {
        if (Alive(button) is { SceneObject.IsActive: true })
            button.Collider.Click();
    }

    /// <summary>The key and its button may come apart while a window is open; they meet again afterwards.</summary>
    private void HoldJump()
    {
        if (Input.WentDown(Key.Space))
            _jumpHeldUntil = Time.Now + ShortestJump;
        bool isHeld = Input.IsDown(Key.Space) || Time.Now < _jumpHeldUntil;
        if (isHeld == _isJumpHeld || !Hud.JumpButton.SceneObject.IsActive)
            return;
        _isJumpHeld = isHeld;
        Hud.JumpButton.Collider.Press(isHeld);
    }

    /// <summary>On foot the button is a switch: it is clicked when the key goes down, and again when it comes up.</summary>
    private void HoldSneak()
    {
        bool isHeld = Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift);
        if (isHeld == _isSneakHeld || !Hud.SneakButton.SceneObject.IsActive)
            return;
        _isSneakHeld = isHeld;
        Hud.SneakButton.Collider.Press(isHeld);
        if (!Hud.IsFlyMode && Hud.SneakButton.Active != isHeld)
            Hud.SneakButton.Collider.Click();
    }

    /// <summary>A slow frame brings several notches of the wheel, and a touchpad only parts of one.</summary>
    private int TakeNotches()
    {
        if (Input.Wheel == 0f || Pointer.TakesWheel)
            return 0;
        _wheel += Input.Wheel;
        int notches = (int)_wheel;
        _wheel -= notches;
        return notches;
    }

    private void ChooseSlot()
    {
        Toolbox toolbox = Hud.Toolbox;
        List<ToolBtn> slots = toolbox.HotkeysItems;
        if (slots.Count == 0 || !toolbox.SceneObject.IsActive)
            return;
        int active = toolbox.ActiveHotkeyIndex;
        int chosen = active;
        for (int i = 0; i < slots.Count; i++)
            if (Input.WentDown(Key.Digit1 + i))
                chosen = i;
        if (TakeNotches() is not 0 and var notches)
            chosen = ((Math.Max(active, 0) - notches) % slots.Count + slots.Count) % slots.Count;
        if (chosen != active)
            slots[chosen].SceneObject.Get<TouchBox>()!.Click();
        if (active >= 0 && Input.WentDown(Key.Q))
            toolbox.OnLongPress(slots[active]);
    }
}
