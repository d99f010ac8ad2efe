using System.Diagnostics;

namespace Tessaly.Foundation;

/// <summary>
/// Diagnostics of the game's components. The ordinary entries are silent; what must be read goes to
/// <see cref="LogForcibly"/> or straight to the <see cref="EngineLog"/>.
/// </summary>
public static class Logger
{
    [Flags]
    public enum LogComponents : ushort
    {
        None = 0,
        Map = 1,
        Mobs = 2,
        Network = 4,
        Blocks = 8,
        GUI = 16,
        Light = 32,
        Player = 64,
        Environment = 128,
        IO = 256,
        Ads = 512,
        Messages = 4096,
        Market = 5632,
        Warnings = 8192,
        Errors = 16384,
        Exceptions = 32768,
        All = 65535,
    }

    // No build defines it, so the compiler leaves out the calls together with the texts that they would make up.
    private const string Symbol = "COMPONENT_LOG";

    [Conditional(Symbol)]
    public static void Log(LogComponents component, params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void Log(params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void Log(object value)
    {
    }

    [Conditional(Symbol)]
    public static void LogWarning(LogComponents component, params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void LogWarning(params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void LogError(LogComponents component, params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void LogError(params ReadOnlySpan<string?> parts)
    {
    }

    [Conditional(Symbol)]
    public static void LogException(LogComponents component, Exception error)
    {
    }

    [Conditional(Symbol)]
    public static void LogException(Exception error)
    {
    }

    public static void LogForcibly(params ReadOnlySpan<string?> parts) => EngineLog.Information(FormatString(parts));

    public static string FormatString(params ReadOnlySpan<string?> parts) => string.Concat(parts);
}
