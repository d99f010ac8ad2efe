/*
 * Captures a log line with its number, local time, thread and stack, and writes it as binary. One
 * constructor takes a stack trace and hands over to the other, which fills every field. Formatter
 * then writes the fields without names, so a reader must take them in the same order and types.
 */
using System.Diagnostics;
using System.Text;

namespace Tessaly.Foundation.VUDLogger;

/// <summary>One line of a log, as a log viewer receives it.</summary>
public readonly struct LogMessage
{
    /// <summary>
    /// The number goes into the written bytes, so renumbering a level changes what a reader sees.
    /// </summary>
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

    /// <summary>
    /// Skipping one frame leaves this constructor out, so the trace starts at its caller.
    /// </summary>
    public LogMessage(
        string logger, string message, LogLevel level = LogLevel.Log, bool includeStack = true, Exception? error = null)
        : this(logger, message, level, includeStack ? new StackTrace(1, fNeedFileInfo: true).ToString() : "", error)
    {
    }

    public LogMessage(string logger, string message, LogLevel level, string stack, Exception? error)
    {
        // Increment returns the new value, so the first message gets 0; being atomic, it keeps
        // threads from drawing the same number.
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

    /// <summary>Writes messages to a stream, which it closes in the end.</summary>
    public sealed class Formatter(Stream? stream) : IDisposable
    {
        /// <summary>
        /// A null stream is accepted here and fails only at Serialize.
        /// </summary>
        private readonly BinaryWriter? _writer = stream == null ? null : new BinaryWriter(stream, Encoding.UTF8);

        /// <summary>Writes the message as one datagram holds it, and returns the number of bytes.</summary>
        public int Serialize(LogMessage message)
        {
            BinaryWriter writer = _writer ?? throw new InvalidOperationException("Serialization stream is not provided!");
            long start = writer.BaseStream.Position;
            writer.Write(message.Counter);
            writer.Write(message.TimeStamp.ToBinary());
            // BinaryWriter puts a length before each string and rejects null, which a default
            // LogMessage holds.
            writer.Write(message.Logger ?? "");
            writer.Write(message.Message ?? "");
            writer.Write((byte)message.Level);
            writer.Write(message.Thread);
            writer.Write(message.Stack ?? "");
            writer.Write(message.Exception ?? "");
            // Counts from the starting position, so a stream that already holds data works: from
            // 100 to 180 gives 80.
            return (int)(writer.BaseStream.Position - start);
        }

        public void Dispose() => _writer?.Dispose();
    }
}
