namespace Engine;

/// <summary>The kinds of line in the engine's log.</summary>
public enum LogKind
{
    Error = 0,
    Assertion = 1,
    Warning = 2,
    Information = 3,
    Exception = 4,
}

/// <summary>The log that every part of the program may write to, from any thread.</summary>
public static class EngineLog
{
    /// <summary>Called on the thread that logs, with the text, the stack (or an empty text) and the kind.</summary>
    public static event Action<string, string, LogKind>? Written;

    /// <summary>While false, only warnings and worse are printed. Listeners hear every line either way.</summary>
    public static bool PrintsInformation { get; set; } = true;

    public static void Information(string text) => Write(text, "", LogKind.Information);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, "", LogKind.Error);

    public static void Exception(Exception error) =>
        Write($"{error.GetType().Name}: {error.Message}", error.ToString(), LogKind.Exception);

    private static void Write(string text, string stack, LogKind kind)
    {
        string line = stack.Length == 0 ? text : stack;
        if (kind != LogKind.Information)
            Print(Console.Error, $"{kind}: {line}");
        else if (PrintsInformation)
            Print(Console.Out, line);

        foreach (Delegate listener in Written?.GetInvocationList() ?? [])
        {
            // A listener that fails must never fail the code that logged.
            try
            {
                ((Action<string, string, LogKind>)listener)(text, stack, kind);
            }
            catch (Exception error)
            {
                Print(Console.Error, $"A log listener failed: {error.Message}");
            }
        }
    }

    private static void Print(TextWriter terminal, string line)
    {
        try
        {
            terminal.WriteLine(line);
        }
        catch (IOException)
        {
            // The terminal was closed, and the game still has a world to save.
        }
    }
}
