using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;

namespace Tessaly.Tests.Window;

/// <summary>Works the screen's real mouse and keyboard. When a call returns, its events are on their way to the window.</summary>
internal static class Xdotool
{
    public const string Path = "/usr/bin/xdotool";

    public static void Run(params object[] arguments)
    {
        using var tool = Process.Start(
            Path, arguments.Select(static argument => Convert.ToString(argument, CultureInfo.InvariantCulture)!));
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    /// <summary>
    /// Puts the pointer on a pixel of the window, by way of its neighbour: a pointer that is there already would not move.
    /// </summary>
    public static void PointAt(GameWindow window, Vector2 pixel)
    {
        Vector2 point = window.Native.ToDesktop(pixel);
        Run("mousemove", (int)point.X + 1, (int)point.Y, "mousemove", (int)point.X, (int)point.Y);
    }
}
