using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Takes warnings of the window library into the engine's log, and keeps its chatter out.</summary>
internal static unsafe class WindowLog
{
    public static void Start()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&OnLine);
        SilenceSoundLibrary();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnLine(int level, sbyte* format, sbyte* arguments)
    {
        try
        {
            string text = Logging.GetLogMessage((nint)format, (nint)arguments);
            if (level >= (int)TraceLogLevel.Error)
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
