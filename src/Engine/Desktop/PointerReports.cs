using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Puts right what X11 reports of the pointers before SDL reads it. The mouse reports each click, and then the pointer that all mice move
/// reports it again. A window manager may hold the pointer's reports back until the click is over, and SDL would take them for another
/// click. So it gets none that a mouse was heard with. Of movements it hears as if one pointer had made them all.
/// </summary>
internal static unsafe class PointerReports
{
    /// <summary>In milliseconds; the two reports of a click hardly differ in their time.</summary>
    private const ulong Tolerance = 2;

    /// <summary>Every X server has it under this number, and it reports movements. Of places <see cref="MotionReader"/> knows more than SDL.</summary>
    private const int TestPointer = 4;

    /// <summary>The time of the last press and the last release of each button that SDL heard.</summary>
    private static readonly Dictionary<(int Button, bool IsPress), ulong> Heard = [];

    /// <summary>The time of the report that SDL is reading.</summary>
    private static ulong _time;

    /// <summary>To be called once there is a window.</summary>
    public static void Correct()
    {
        if (SDL_GetCurrentVideoDriver() != "x11")
            return;
        SDL_SetX11EventHook(&IsNews, 0);
        SDL_SetEventFilter(&Note, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsNews(nint user, nint happened)
    {
        var message = (Message*)happened;
        if (message->Type != Message.Extended || message->Report == null)
            return true;
        Report* report = message->Report;
        // SDL asks each pointer once whether it reports places or movements. The one that all share does both in turn.
        if (message->Kind == Report.RawMovement)
            report->Device = TestPointer;
        if (message->Kind is not (Report.Press or Report.Release))
            return true;
        _time = report->Time;
        return report->Device == report->Mouse
            || _time > Heard.GetValueOrDefault((report->Button, message->Kind == Report.Press)) + Tolerance;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Note(nint user, SDL_Event* happened)
    {
        if (happened->Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP)
            Heard[(happened->button.button, happened->button.down)] = _time;
        return true;
    }

    /// <summary>The X library's XGenericEventCookie.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Message
    {
        public const int Extended = 35;

        public readonly int Type;
        private readonly nint _serial;
        private readonly int _isSent;
        private readonly nint _display;
        private readonly int _extension;
        public readonly int Kind;
        private readonly uint _cookie;
        public readonly Report* Report;
    }

    /// <summary>The beginning of the X library's XIDeviceEvent and XIRawEvent.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Report
    {
        public const int Press = 4;
        public const int Release = 5;
        public const int RawMovement = 17;

        private readonly int _type;
        private readonly nint _serial;
        private readonly int _isSent;
        private readonly nint _display;
        private readonly int _extension;
        private readonly int _kind;
        public readonly nuint Time;
        public int Device;
        public readonly int Mouse;
        public readonly int Button;
    }
}
