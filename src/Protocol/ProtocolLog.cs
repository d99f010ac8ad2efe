namespace Protocol;

/// <summary>What the codec has to say about odd input. The events are raised on the thread that reads it.</summary>
public static class ProtocolLog
{
    public static event Action<string>? Warning;

    public static event Action<string>? Error;

    internal static void LogWarning(string text) => Warning?.Invoke(text);

    internal static void LogError(string text) => Error?.Invoke(text);
}
