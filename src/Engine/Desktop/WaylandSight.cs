using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Knows whether anything of a window can be seen on Wayland, which never says that a window is minimised. With each picture
/// it asks to be told when the next one is wanted, and nobody wants one of a window that isn't seen. However slow the game or
/// the system is, the answer comes.
/// </summary>
internal sealed unsafe class WaylandSight : IDisposable
{
    /// <summary>Each picture that isn't wanted waits for 50 ms, so this is a second.</summary>
    private const int MostUnwanted = 20;

    private static readonly nint* Listener = CreateListener();

    private readonly nint _surface;
    private readonly delegate* unmanaged[Cdecl]<nint, uint, nint*, nint, nint> _request;
    private readonly delegate* unmanaged[Cdecl]<nint, nint*, nint, int> _listen;
    private readonly delegate* unmanaged[Cdecl]<nint, void> _destroy;
    private readonly nint _answerKind;
    private readonly GCHandle _self;
    private nint _awaitedAnswer;
    private int _unwanted;

    private WaylandSight(nint surface, nint library)
    {
        _surface = surface;
        _request = (delegate* unmanaged[Cdecl]<nint, uint, nint*, nint, nint>)
            NativeLibrary.GetExport(library, "wl_proxy_marshal_array_constructor");
        _listen = (delegate* unmanaged[Cdecl]<nint, nint*, nint, int>)NativeLibrary.GetExport(library, "wl_proxy_add_listener");
        _destroy = (delegate* unmanaged[Cdecl]<nint, void>)NativeLibrary.GetExport(library, "wl_proxy_destroy");
        _answerKind = NativeLibrary.GetExport(library, "wl_callback_interface");
        _self = GCHandle.Alloc(this);
    }

    public bool IsUnseen => _unwanted > MostUnwanted;

    /// <summary>Null on any other window system.</summary>
    public static WaylandSight? Of(SDL_Window* window)
    {
        nint surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        return surface != 0 && NativeLibrary.TryLoad("libwayland-client.so.0", out nint library)
            ? new WaylandSight(surface, library)
            : null;
    }

    /// <summary>To be called before each picture is shown: the question goes with it.</summary>
    public void Ask()
    {
        _unwanted++;
        if (_awaitedAnswer != 0)
            return;
        const uint frame = 3;
        nint newObject = 0;
        _awaitedAnswer = _request(_surface, frame, &newObject, _answerKind);
        _listen(_awaitedAnswer, Listener, GCHandle.ToIntPtr(_self));
    }

    public void Dispose()
    {
        Forget();
        _self.Free();
    }

    private void Forget()
    {
        if (_awaitedAnswer != 0)
            _destroy(_awaitedAnswer);
        _awaitedAnswer = 0;
        _unwanted = 0;
    }

    private static nint* CreateListener()
    {
        var listener = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
        *listener = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&OnAnswer;
        return listener;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnAnswer(nint self, nint answer, uint time) => ((WaylandSight)GCHandle.FromIntPtr(self).Target!).Forget();
}
