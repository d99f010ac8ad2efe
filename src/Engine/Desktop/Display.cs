using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Finds out whether a window can open. The window library would end the whole program where none can.</summary>
public static class Display
{
    /// <summary>Why no window can open, or null.</summary>
    public static string? FindProblem()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        if (!NativeLibrary.TryLoad("libX11.so.6", out nint x11))
            return "The X11 library is missing (on Debian: apt install libx11-6).";
        if (!NativeLibrary.TryLoad("libGL.so.1", out _))
            return "The OpenGL library is missing (on Debian: apt install libgl1).";
        return CanOpen(x11) ? null : "There is no screen: the variable DISPLAY names none that answers.";
    }

    private static unsafe bool CanOpen(nint x11)
    {
        var open = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(x11, "XOpenDisplay");
        var close = (delegate* unmanaged<nint, int>)NativeLibrary.GetExport(x11, "XCloseDisplay");
        nint display = open(null);
        if (display == 0)
            return false;
        close(display);
        return true;
    }
}
