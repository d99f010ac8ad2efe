using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The system's window with its OpenGL context. On dense displays it has more pixels than the mouse has points.</summary>
internal sealed unsafe class NativeWindow : IDisplay, IDisposable
{
    private const int LeastWidth = 480;
    private const int LeastHeight = 320;
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly WaylandSight? _sight;

    /// <exception cref="WindowException">There is no screen, or no OpenGL 3.3.</exception>
    public NativeWindow(string title, int width, int height, bool isHidden)
    {
        Display.Connect();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        _context = _window == null ? null : SDL_GL_CreateContext(_window);
        // Windows without a driver hands out OpenGL 1.1, which leaves the version at 0.
        int version = 0;
        if (_context != null)
            ((delegate* unmanaged<uint, int*, void>)SDL_GL_GetProcAddress("glGetIntegerv"))(Gl.MajorVersion, &version);
        if (version < 3)
        {
            string reason = Display.DescribeDrawingFailure();
            Dispose();
            throw new WindowException(reason);
        }
        SDL_GL_SetSwapInterval(1);
        Fit(width, height);
        SDL_SetWindowMinimumSize(_window, Math.Min(width, LeastWidth), Math.Min(height, LeastHeight));
        // Also where there is no field: the letters that follow a click into a field are on their way before the field knows of the click.
        SDL_StartTextInput(_window);
        if (!isHidden)
            SDL_ShowWindow(_window);
        _sight = WaylandSight.Of(_window);
    }

    public bool HasFocus => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>On Wayland a window that is wholly out of sight counts as well.</summary>
    public bool IsMinimised => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED) || _sight is { IsUnseen: true } && !HasFocus;

    public bool IsFullScreen
    {
        get => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(_window, value);
    }

    public int LargestWidth
    {
        get
        {
            int count;
            SDL_DisplayMode** modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(_window), &count);
            // The widest comes first.
            int width = modes != null && count > 0 ? (int)(modes[0]->w * modes[0]->pixel_density) : 0;
            SDL_free(modes);
            return width;
        }
    }

    /// <summary>
    /// The pointer is hidden and only its movement counts. It is caught and let go in the middle of the window: outside it, it would
    /// neither turn the view nor click here.
    /// </summary>
    public bool HoldsPointer
    {
        get => Has(SDL_WindowFlags.SDL_WINDOW_MOUSE_RELATIVE_MODE);
        set
        {
            if (value == HoldsPointer || (value && IsPointerBusyOutside))
                return;
            if (HasFocus)
                SDL_WarpMouseInWindow(_window, Size.Width / 2f, Size.Height / 2f);
            SDL_SetWindowRelativeMouseMode(_window, value);
            // An input method, as for Chinese, would write with the keys that walk.
            _ = value ? SDL_StopTextInput(_window) : SDL_StartTextInput(_window);
        }
    }

    /// <summary>The size in points.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(_window, &width, &height);
            return (width, height);
        }
        set => SDL_SetWindowSize(_window, value.Width, value.Height);
    }

    public (int Width, int Height) SizeInPixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>How much larger than usual the player wants things on this display.</summary>
    public float Scale => SDL_GetWindowDisplayScale(_window);

    /// <summary>How many pictures a second the monitor shows, or 0 where the system doesn't say.</summary>
    public float MonitorRate
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode == null ? 0f : mode->refresh_rate;
        }
    }

    /// <summary>Turns the mouse's points from the top left into pixels from the bottom left.</summary>
    public Vector2 ToPixels(float x, float y) => new Vector2(x, Size.Height - y) * SDL_GetWindowPixelDensity(_window);

    /// <summary>The point of the desktop at which a pixel of the window lies.</summary>
    public Vector2 ToDesktop(Vector2 pixel)
    {
        int left, top;
        SDL_GetWindowPosition(_window, &left, &top);
        Vector2 point = pixel / SDL_GetWindowPixelDensity(_window);
        return new Vector2(left + point.X, top + Size.Height - point.Y);
    }

    public void SetIcon(Texture picture)
    {
        Color32[] pixels = picture.Pixels.ToArray();
        fixed (Color32* first = pixels)
        {
            SDL_Surface* icon = SDL_CreateSurfaceFrom(
                picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)first, picture.Width * sizeof(Color32));
            SDL_FlipSurface(icon, SDL_FlipMode.SDL_FLIP_VERTICAL);
            SDL_SetWindowIcon(_window, icon);
            SDL_DestroySurface(icon);
        }
    }

    /// <summary>Shows what was drawn.</summary>
    public void Present()
    {
        _sight?.Ask();
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        _sight?.Dispose();
        if (_context != null)
            SDL_GL_DestroyContext(_context);
        if (_window != null)
            SDL_DestroyWindow(_window);
        Display.Disconnect();
    }

    /// <summary>
    /// Where a point is a pixel even on a dense display, the window grows instead. It takes no more than the room that there is
    /// for it and its frame.
    /// </summary>
    private void Fit(int width, int height)
    {
        SDL_DisplayID display = SDL_GetDisplayForWindow(_window);
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return;
        // Only Windows knows the frame of a window that isn't shown yet. Elsewhere the system finds a place that shows its title.
        int top, left, bottom, right;
        SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
        room = new SDL_Rect { x = room.x + left, y = room.y + top, w = room.w - left - right, h = room.h - top - bottom };
        float fitting = Math.Min(room.w / (float)width, room.h / (float)height);
        float scale = Math.Min(SDL_GetDisplayContentScale(display), fitting);
        (width, height) = ((int)(width * scale), (int)(height * scale));
        SDL_SetWindowSize(_window, width, height);
        if (top > 0)
            SDL_SetWindowPosition(_window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
    }

    /// <summary>A button is held outside the window: the player moves it by its title, say.</summary>
    private bool IsPointerBusyOutside => SDL_GetMouseFocus() != _window && SDL_GetGlobalMouseState(null, null) != 0;

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(_window) & flag) != 0;
}
