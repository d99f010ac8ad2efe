using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Tells how far a captured mouse moved. Under X11 the pointer of a remote desktop reports its place instead of a movement, and
/// would spin the view: there the way from one place to the next counts, as when dragging.
/// </summary>
internal sealed unsafe class MotionReader(NativeWindow window)
{
    /// <summary>How far the pointer may have moved on since it reported its place. A mouse hardly moves so far at once.</summary>
    private const float Lag = 60f;

    /// <summary>In points of a finger's way. With it an ordinary mouse turns the player once around on 8 cm of the desk.</summary>
    private const float Count = 0.45f;

    private readonly bool _isX11 = SDL_GetCurrentVideoDriver() == "x11";
    private readonly Dictionary<SDL_MouseID, Vector2> _places = [];

    /// <summary>It stays in points, so that the view turns as fast on a dense display as on any other.</summary>
    public Vector2 GetMovement(SDL_MouseMotionEvent motion)
    {
        if (!window.HoldsPointer)
        {
            _places.Clear();
            return Vector2.Zero;
        }
        var movement = new Vector2(motion.xrel, motion.yrel);
        if (_places.Remove(motion.which, out Vector2 last) ? Vector2.Distance(movement, last) < movement.Length() : IsPlace(movement))
        {
            _places[motion.which] = movement;
            movement = last == default ? default : movement - last;
        }
        else
        {
            movement *= Count;
        }
        return movement with { Y = -movement.Y };
    }

    private bool IsPlace(Vector2 report)
    {
        if (!_isX11 || report.Length() < Lag)
            return false;
        float x, y;
        SDL_GetGlobalMouseState(&x, &y);
        return Vector2.Distance(report, new Vector2(x, y)) < Lag;
    }
}
