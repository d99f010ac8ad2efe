/*
 * Takes a passive grab of the left button on the root window over an X connection of its own, so
 * the server freezes the pointer at each press until this side lets it go. A thread wakes every 40
 * ms, takes one event, replays it to the window beneath and then counts it. The connection is used
 * without a lock: the constructor finishes its calls before the thread starts, and Dispose joins
 * the thread before closing.
 */
using System.Runtime.InteropServices;

namespace Tessaly.Tests.Window;

/// <summary>Looks at each click before the windows do, as window managers under X11 may, and takes its time.</summary>
internal sealed partial class SlowWindowManager : IDisposable
{
    private const string Library = "libX11.so.6";
    private readonly nint _display = XOpenDisplay(null);
    private readonly Thread _thread;
    private volatile bool _isOver;
    private volatile int _clicks;

    public SlowWindowManager()
    {
        const int left = 1, anyModifier = 1 << 15, presses = 1 << 2, held = 0, free = 1;
        XGrabButton(_display, left, anyModifier, XDefaultRootWindow(_display), 0, presses, held, free, 0, 0);
        XSync(_display, 0);
        _thread = new Thread(PassClicks);
        _thread.Start();
    }

    /// <summary>How many have been passed on.</summary>
    public int Clicks => _clicks;

    public void Dispose()
    {
        _isOver = true;
        _thread.Join();
        XCloseDisplay(_display);
    }

    private void PassClicks()
    {
        const int replayPointer = 2;
        // XNextEvent writes a whole XEvent, a union padded to 24 longs: 24 * 8 = 192 bytes on 64
        // bits.
        byte[] happened = new byte[192];
        while (!_isOver)
        {
            Thread.Sleep(40);
            // XNextEvent blocks on an empty queue, and then Dispose would wait for the thread
            // until the next click.
            if (XPending(_display) == 0)
                continue;
            XNextEvent(_display, happened);
            XAllowEvents(_display, replayPointer, 0);
            XSync(_display, 0);
            // Counted after the sync, when the server has already handled the replay.
            _clicks++;
        }
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Library)]
    private static partial int XGrabButton(
        nint display, uint button, uint modifiers, nint window, int ownerEvents, uint mask, int pointerMode, int keyboardMode, nint confine, nint cursor);

    [LibraryImport(Library)]
    private static partial int XPending(nint display);

    [LibraryImport(Library)]
    private static partial int XNextEvent(nint display, byte[] happened);

    [LibraryImport(Library)]
    private static partial int XAllowEvents(nint display, int mode, nint time);

    [LibraryImport(Library)]
    private static partial int XSync(nint display, int discard);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);
}
