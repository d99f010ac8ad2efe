using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The connection to the window system.</summary>
public static class Display
{
    /// <summary>Why no window can open, or null.</summary>
    public static string? FindProblem()
    {
        if (!TryConnect())
            return DescribeFailure();
        Disconnect();
        return null;
    }

    /// <exception cref="WindowException">There is no screen.</exception>
    internal static void Connect()
    {
        if (!TryConnect())
            throw new WindowException(DescribeFailure());
    }

    internal static void Disconnect() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);

    private static bool TryConnect()
    {
        // The launcher handles the signals, and the game says when the screen has to stay awake.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // The click that brings the window to the front is a click too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Closing is one request, not a second one to quit.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static string DescribeFailure()
    {
        if (!OperatingSystem.IsLinux())
            return $"There is no screen: {SDL_GetError()}";
        return NativeLibrary.TryLoad("libX11.so.6", out _) && NativeLibrary.TryLoad("libXext.so.6", out _)
            ? "There is no screen: the variable DISPLAY names none that answers."
            : "The X11 libraries are missing (on Debian: apt install libx11-6 libxext6).";
    }
}
