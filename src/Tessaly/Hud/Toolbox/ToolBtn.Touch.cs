using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.Hud;

// What a pointer does to the slot: a tap, a hold of up to two seconds, or a drag that scrolls the slots around it.
public sealed partial class ToolBtn
{
    /// <summary>The seconds of a full hold.</summary>
    internal const float LongPressTime = 2f;

    private const int Steps = 20;
    private static readonly Color HoverLight = new(1.35f, 1.3f, 1.25f);
    private Routine? _hold;
    private double _startPressedTime;
    private int _initialProgressHeight;
    private bool _isPressed;
    private bool _isDragged;
    private bool _isLongPressed;

    public event Action<ToolBtn>? Clicked;

    /// <summary>Pressed, or let go.</summary>
    public event Action<ToolBtn, bool>? Pressed;

    /// <summary>The part of a full hold that has passed, from 0 to 1.</summary>
    public event Action<ToolBtn, float>? Pressing;

    public event Action<ToolBtn>? LongPress;

    public event Action? Dragged;

    /// <summary>The same as a tap.</summary>
    public void OnClick()
    {
        if (_isLongPressed)
            _isLongPressed = false;
        else
            Clicked?.Invoke(this);
    }

    /// <summary>The same as a full hold.</summary>
    public void OnLongPress()
    {
        if (ItemStack != null)
            LongPress?.Invoke(this);
    }

    private void ListenToTouches()
    {
        TouchBox box = SceneObject.GetOrAdd<TouchBox>();
        box.Clicked += OnClick;
        box.Pressed += OnPress;
        box.Dragged += OnDrag;
        box.Hovered += isHovered => BackgroudSprite.Tint = isHovered ? HoverLight : Color.White;
    }

    private void OnPress(bool state)
    {
        if (state)
            _isDragged = _isLongPressed = false;
        if (Pressed == null && LongPress == null)
            return;
        if (_isDragged)
        {
            _isDragged = false;
            return;
        }
        SetPressed(state);
    }

    private void SetPressed(bool state)
    {
        if (state == _isPressed)
            return;
        _isPressed = state;
        if (!state)
            StopPress();
        else if (ItemStack != null && Globals.IsSurvival)
            StartHold();
        Pressed?.Invoke(this, state);
    }

    private void OnDrag(Vector2 delta)
    {
        if (ItemStack == null || _isDragged || !Pointer.IsDragging)
            return;
        _isPressed = false;
        _isDragged = true;
        StopPress();
        Dragged?.Invoke();
    }

    private void StartHold()
    {
        _startPressedTime = Time.Now;
        _hold?.Stop();
        _hold = StartRoutine(Hold());
    }

    private void StopPress()
    {
        _hold?.Stop();
        _hold = null;
        ProgressSprite?.SceneObject.SetActive(false);
    }

    /// <summary>Reports each tenth of a second; the first report, of nothing, comes at once.</summary>
    private IEnumerator<Wait?> Hold()
    {
        int reported = -1;
        while (true)
        {
            double passed = Time.Now - _startPressedTime;
            if (passed > LongPressTime)
                break;
            // The clock adds up frames, and their sum may lack a little.
            int step = (int)(passed * Steps / LongPressTime + 0.001);
            if (step != reported)
            {
                reported = step;
                Pressing?.Invoke(this, (float)step / Steps);
            }
            ShowProgress((float)passed / LongPressTime);
            yield return null;
        }
        Pressing?.Invoke(this, 1f);
        _hold = null;
        SetPressed(false);
        OnLongPress();
        // Last, for a stack that is thrown away takes the memory of its touch along.
        _isLongPressed = true;
    }

    private void ShowProgress(float part)
    {
        if (ProgressSprite is not { } progress)
            return;
        progress.SceneObject.SetActive(true);
        progress.Height = (int)(_initialProgressHeight * part);
    }

    private void ForgetTouch()
    {
        _isPressed = _isDragged = _isLongPressed = false;
        StopPress();
    }
}
