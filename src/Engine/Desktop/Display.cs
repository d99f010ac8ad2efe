using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The connection to the window system.</summary>
public static unsafe class Display
{
    /// <summary>Each library that a window needs on Linux, with its Debian package.</summary>
    private static readonly (string File, string Package)[] X11 = [("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6")];
    private static readonly (string File, string Package)[] Wayland =
    [
        ("libwayland-client.so.0", "libwayland-client0"), ("libwayland-cursor.so.0", "libwayland-cursor0"),
        ("libwayland-egl.so.1", "libwayland-egl1"), ("libxkbcommon.so.0", "libxkbcommon0"),
    ];
    private static readonly (string File, string Package)[] Drawing = [("libGL.so.1", "libgl1"), ("libEGL.so.1", "libegl1")];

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
        // The X server's errors would end the game: a mouse that is gone before SDL asks about it, a driver that fails.
        SetHandler("XSetErrorHandler", (delegate* unmanaged<nint, nint, int>)&Ignore);
    }

    /// <summary>As <see cref="Device.Languages"/> has them.</summary>
    internal static string[] FindLanguages()
    {
        int count;
        SDL_Locale** locales = SDL_GetPreferredLocales(&count);
        if (locales == null)
            return [];
        string[] languages = new string[count];
        for (int i = 0; i < count; i++)
        {
            string language = Marshal.PtrToStringUTF8((nint)locales[i]->language)!;
            languages[i] = Marshal.PtrToStringUTF8((nint)locales[i]->country) is { } country ? $"{language}_{country}" : language;
        }
        SDL_free(locales);
        return languages;
    }

    internal static void Disconnect() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);

    /// <summary>Has something called when the X server goes away, as it does when the player signs out of the desktop.</summary>
    internal static void SetLossHandler(delegate* unmanaged<nint, int> handler) => SetHandler("XSetIOErrorHandler", handler);

    /// <summary>Why the window can't be drawn into, in one line. It is to be called right after the failure.</summary>
    internal static string DescribeDrawingFailure()
    {
        string reason = SDL_GetError() is { Length: > 0 } error ? $" ({error})" : "";
        // X11 does without the second.
        int needed = SDL_GetCurrentVideoDriver() == "wayland" ? 2 : 1;
        return FindMissing(Drawing.Take(needed))
            ?? $"This computer has no OpenGL 3.3{reason}. A newer driver for its graphics may bring it.";
    }

    private static bool TryConnect()
    {
        // The launcher handles the signals, and the game says when the screen has to stay awake.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // The click that brings the window to the front is a click too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Closing is one request, not a second one to quit.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
        // Whoever holds A to walk wants no list of accents from a Mac.
        SDL_SetHint(SDL_HINT_MAC_PRESS_AND_HOLD, "0");
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void SetHandler(string name, void* handler)
    {
        if (SDL_GetCurrentVideoDriver() == "x11" && NativeLibrary.TryLoad(X11[0].File, out nint library)
            && NativeLibrary.TryGetExport(library, name, out nint set))
            ((delegate* unmanaged<void*, nint>)set)(handler);
    }

    [UnmanagedCallersOnly]
    private static int Ignore(nint screen, nint error) => 0;

    private static string DescribeFailure()
    {
        if (!OperatingSystem.IsLinux())
            return $"There is no screen: {SDL_GetError()}";
        string variable = Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null or "" ? "DISPLAY" : "WAYLAND_DISPLAY";
        return FindMissing(variable == "DISPLAY" ? X11 : Wayland)
            ?? $"There is no screen: the variable {variable} names none that answers.";
    }

    private static string? FindMissing(IEnumerable<(string File, string Package)> libraries)
    {
        if (!OperatingSystem.IsLinux())
            return null;
        (string File, string Package)[] missing = [.. libraries.Where(static library => !NativeLibrary.TryLoad(library.File, out _))];
        return missing.Length == 0
            ? null
            : $"Please install {string.Join(' ', missing.Select(static library => library.File))} "
                + $"(on Debian: sudo apt install {string.Join(' ', missing.Select(static library => library.Package))}).";
    }
}
