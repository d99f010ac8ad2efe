using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Reads the two buttons of the mouse, which come up when the focus goes, as keys do. Of a button that really comes up over another
/// window SDL hears nothing: it takes it for held when the player is back, and keeps the next press to itself.
/// </summary>
internal sealed unsafe class ButtonReader(NativeWindow window, InputQueue queue)
{
    /// <summary>The press that brings the window to the front follows the focus at once, or comes first.</summary>
    private const double FrontSeconds = 0.1;

    private readonly Button[] _buttons =
    [
        new(SDLButton.SDL_BUTTON_LEFT, SDL_MouseButtonFlags.SDL_BUTTON_LMASK, InputKind.LeftDown, InputKind.LeftUp),
        new(SDLButton.SDL_BUTTON_RIGHT, SDL_MouseButtonFlags.SDL_BUTTON_RMASK, InputKind.RightDown, InputKind.RightUp),
    ];

    private double _focusedAt = double.PositiveInfinity;

    /// <summary>No press is older than the last frame's reading, though the clock that stamps it may fall behind by seconds a day.</summary>
    private double _readAt;

    private static double Now => SDL_GetTicksNS() / 1e9;

    public void Read(SDL_MouseButtonEvent stroke)
    {
        if (Array.Find(_buttons, button => button.Name == stroke.Button) is not { } button)
            return;
        double time = stroke.timestamp / 1e9;
        Vector2 position = window.ToPixels(stroke.x, stroke.y);
        // A click that SDL began to keep to itself shows by its end alone.
        if (stroke.down || button.IsForgotten)
            Press(button, position, time);
        if (!stroke.down)
            Release(button, position, time);
    }

    public void TakeFocus() => _focusedAt = Now;

    public void LoseFocus()
    {
        _focusedAt = double.PositiveInfinity;
        foreach (Button button in _buttons)
            Release(button, GetPointer(out _), Now);
    }

    /// <summary>Once a frame, after its events: finds the presses that SDL keeps to itself.</summary>
    public void FindPresses()
    {
        _readAt = Now;
        Vector2 pointer = GetPointer(out SDL_MouseButtonFlags reported);
        foreach (Button button in _buttons)
        {
            if (button.IsDown || !reported.HasFlag(button.Flag))
                continue;
            if (!SDL_GetGlobalMouseState(null, null).HasFlag(button.Flag))
                button.IsForgotten = true;
            else if (button.IsForgotten && window.HasFocus)
                Press(button, pointer, Now);
        }
    }

    private Vector2 GetPointer(out SDL_MouseButtonFlags reported)
    {
        float x, y;
        reported = SDL_GetMouseState(&x, &y);
        return window.ToPixels(x, y);
    }

    private void Press(Button button, Vector2 position, double time)
    {
        button.IsForgotten = false;
        if (button.IsDown)
            return;
        button.IsDown = true;
        bool bringsWindow = Math.Max(time, _readAt) < _focusedAt + FrontSeconds;
        queue.Add(new InputEvent(button.Down) { Position = position, Time = time, BringsWindow = bringsWindow });
    }

    private void Release(Button button, Vector2 position, double time)
    {
        if (!button.IsDown)
            return;
        button.IsDown = false;
        queue.Add(new InputEvent(button.Up) { Position = position, Time = time });
    }

    private sealed record Button(SDLButton Name, SDL_MouseButtonFlags Flag, InputKind Down, InputKind Up)
    {
        public bool IsDown { get; set; }

        /// <summary>It came up without SDL's knowledge.</summary>
        public bool IsForgotten { get; set; }
    }
}
