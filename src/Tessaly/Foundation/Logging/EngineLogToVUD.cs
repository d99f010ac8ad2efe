/*
 * Turns engine log lines into LogMessage values and sends them to the viewer's host and port.
 * OnCreated opens the sender or takes the component out of use, and OnEnabled subscribes Forward
 * to the log until the component is disabled. All messages pass through Send, which does nothing
 * while there is no sender.
 */
using System.Net.Sockets;
using Tessaly.Foundation.VUDLogger;

namespace Tessaly.Foundation;

/// <summary>Forwards every line of the engine's log to a log viewer. Only development builds do.</summary>
public sealed class EngineLogToVUD : Component
{
    private LogMessageSender? _sender;

    public string LogViewerHost { get; init; } = "127.0.0.1";

    public int LogViewerPort { get; init; } = 9999;

    public string LoggerName { get; init; } = "Engine.Log";

    public static LogMessage.LogLevel EngineLogType2LogLevel(LogKind kind) => kind switch
    {
        LogKind.Error or LogKind.Exception => LogMessage.LogLevel.Error,
        LogKind.Assertion => LogMessage.LogLevel.Fatal,
        LogKind.Warning => LogMessage.LogLevel.Warning,
        _ => LogMessage.LogLevel.Log,
    };

    protected override void OnCreated()
    {
        // The build check comes first, so other builds never call TryClaim.
        if (!Application.IsDevelopmentBuild || !One.TryClaim(this))
        {
            IsEnabled = false;
            Destroy();
            return;
        }

        try
        {
            _sender = new LogMessageSender(LogViewerHost, LogViewerPort);
        }
        catch (SocketException)
        {
            // Without a sender the object is switched off before the error goes on to the caller.
            SceneObject.SetActive(false);
            throw;
        }
        Send(new LogMessage(LoggerName, "EngineLogToVUD script created", LogMessage.LogLevel.Trace));
    }

    protected override void OnEnabled()
    {
        EngineLog.Written += Forward;
        AtDisable(() => EngineLog.Written -= Forward);
        Send(new LogMessage(LoggerName, "EngineLogToVUD script initialized", LogMessage.LogLevel.Trace));
    }

    protected override void OnDestroyed() => _sender?.Dispose();

    /// <summary>
    /// Passes on the engine's own stack, since a trace taken here would show only the forwarding.
    /// </summary>
    private void Forward(string text, string stack, LogKind kind) =>
        Send(new LogMessage(LoggerName, text, EngineLogType2LogLevel(kind), stack, null));

    private void Send(LogMessage message)
    {
        try
        {
            _sender?.Send(message);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // Nobody listens, or the line is too long for a datagram. Whoever logged must not suffer for it.
        }
    }
}
