using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Takes warnings of the window library into the engine's log, and keeps its chatter out.</summary>
internal static unsafe class WindowLog
{
    public static void Start()
    {
        SDL_SetLogOutputFunction(&OnLine, 0);
        SilenceSoundLibrary();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnLine(nint user, int category, SDL_LogPriority priority, byte* line)
    {
        // A computer without sound is no fault: one plain line replaces the library's complaints.
        if (priority < SDL_LogPriority.SDL_LOG_PRIORITY_WARN || category == (int)SDL_LogCategory.SDL_LOG_CATEGORY_AUDIO)
            return;
        try
        {
            string text = Marshal.PtrToStringUTF8((nint)line) ?? "";
            if (priority >= SDL_LogPriority.SDL_LOG_PRIORITY_ERROR)
                EngineLog.Error(text);
            else
                EngineLog.Warning(text);
        }
        catch (Exception error)
        {
            // An exception must not leave for native code.
            Console.Error.WriteLine(error.Message);
        }
    }

    /// <summary>Without a sound device, ALSA would write some 35 lines.</summary>
    private static void SilenceSoundLibrary()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint alsa))
            return;
        if (NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly]
    private static void Ignore()
    {
    }
}
