using System.Diagnostics;

namespace Tessaly.Foundation;

/// <summary>One line of a log, as a log viewer receives it.</summary>
public readonly struct LogMessage
{
    public enum LogLevel : byte
    {
        Trace = 0,
        Debug = 1,
        Log = 2,
        Warning = 3,
        Error = 4,
        Fatal = 5,
    }

    private static uint _counter;

    public LogMessage(
        string logger, string message, LogLevel level = LogLevel.Log, bool includeStack = true, Exception? error = null)
        : this(logger, message, level, includeStack ? new StackTrace(1, fNeedFileInfo: true).ToString() : "", error)
    {
    }

    public LogMessage(string logger, string message, LogLevel level, string stack, Exception? error)
    {
        Counter = Interlocked.Increment(ref _counter) - 1;
        Logger = logger;
        Message = message;
        Level = level;
        Stack = stack;
        TimeStamp = DateTime.Now;
        Thread = Environment.CurrentManagedThreadId;
        Exception = error?.ToString() ?? "";
    }

    /// <summary>The message's number in this process.</summary>
    public uint Counter { get; init; }

    public string Logger { get; init; }

    public string Message { get; init; }

    public LogLevel Level { get; init; }

    public DateTime TimeStamp { get; init; }

    public int Thread { get; init; }

    public string Stack { get; init; }

    public string Exception { get; init; }

    /// <summary>Writes the message as one datagram holds it, and answers the number of bytes.</summary>
    public int Serialize(Stream stream)
    {
        long start = stream.Position;
        using var writer = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.Write(Counter);
        writer.Write(TimeStamp.ToBinary());
        writer.Write(Logger ?? "");
        writer.Write(Message ?? "");
        writer.Write((byte)Level);
        writer.Write(Thread);
        writer.Write(Stack ?? "");
        writer.Write(Exception ?? "");
        writer.Flush();
        return (int)(stream.Position - start);
    }
}
