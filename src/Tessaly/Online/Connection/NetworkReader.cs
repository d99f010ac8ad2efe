using Protocol;
using Tessaly.Foundation;
using Tessaly.Texts;

namespace Tessaly.Online;

/// <summary>The thread that cuts what the server sends into messages.</summary>
internal sealed class NetworkReader
{
    private const int ReadSize = 8096;
    private const int PauseMSec = 10;

    private readonly Stream _stream;
    private readonly Action<ClientGameEvent> _handOn;
    private readonly Func<bool> _mustWait;
    private readonly FrameBuffer _readBuffer = new();
    private volatile bool _shouldRun = true;
    private volatile string? _failure;

    static NetworkReader()
    {
        ProtocolLog.Warning += static text => Logger.LogWarning(Logger.LogComponents.Network, text);
        ProtocolLog.Error += static text => Logger.LogError(Logger.LogComponents.Network, text);
    }

    /// <param name="handOn">Called on the reader's thread.</param>
    /// <param name="mustWait">Asked there too. Nothing is read while it returns true.</param>
    public NetworkReader(Stream stream, Action<ClientGameEvent> handOn, Func<bool> mustWait)
    {
        (_stream, _handOn, _mustWait) = (stream, handOn, mustWait);
        new Thread(Run) { IsBackground = true, Name = nameof(NetworkReader) }.Start();
    }

    /// <summary>Why the thread ended, unless it was stopped.</summary>
    public string? Failure => _failure;

    public int BufferEnd => _readBuffer.BufferEnd;

    public void Stop()
    {
        _shouldRun = false;
        _stream.Dispose();
    }

    private void Run()
    {
        byte[] bytes = new byte[ReadSize];
        try
        {
            while (_shouldRun)
            {
                while (_shouldRun && _mustWait())
                    Thread.Sleep(PauseMSec);
                _readBuffer.Append(bytes.AsSpan(0, _stream.ReadAtLeast(bytes, 1)));
                while (_shouldRun && _readBuffer.TryTake(out ArraySegment<byte> payload))
                    _handOn(EventParser.Parse(payload, Language.Get));
            }
        }
        catch (Exception error)
        {
            // Silence, the end of the stream and a corrupt frame all come to the same: nothing more can be read.
            if (_shouldRun)
                _failure = error.Message;
        }
    }
}
