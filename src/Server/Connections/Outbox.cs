using System.Buffers;
using System.Net.Sockets;

namespace Server.Connections;

/// <summary>
/// What waits to be sent to one client. Any thread may add to it and never waits; one write carries all that has gathered.
/// It writes to the socket itself, because Kestrel closes a connection whose write fails, with its last requests unread.
/// </summary>
internal sealed class Outbox(Socket socket, Action abort) : IThreadPoolWorkItem
{
    private const int KeptBufferBytes = 16 << 10;

    private readonly Lock _lock = new();
    private ArrayBufferWriter<byte> _waiting = new();
    private ArrayBufferWriter<byte> _writing = new();
    private int _extraRoom;
    private bool _isWriting;
    private bool _isClosed;
    private volatile bool _hasSent;

    /// <summary>Queues frames, or drops the client if too much is waiting for it already.</summary>
    public void Send(ReadOnlySpan<byte> frames)
    {
        lock (_lock)
        {
            if (_isClosed)
                return;
            if (_waiting.WrittenCount + frames.Length > Limits.QueueBytes + _extraRoom)
            {
                Drop();
                return;
            }
            _waiting.Write(frames);
            _hasSent = true;
            if (_isWriting)
                return;
            _isWriting = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>Queues frames of any size. There is room for one such load at a time.</summary>
    public void SendLarge(ReadOnlySpan<byte> frames)
    {
        lock (_lock)
        {
            _extraRoom = frames.Length;
            Send(frames);
        }
    }

    /// <summary>Sends a sign of life, unless something was sent since the last call.</summary>
    public void KeepAlive()
    {
        if (_hasSent)
            _hasSent = false;
        else
            Send(ServerFrames.Pong);
    }

    /// <summary>Ends the connection. That happens on another thread, since the caller may be in the middle of a room's work.</summary>
    public void Drop()
    {
        lock (_lock)
            _isClosed = true;
        ThreadPool.QueueUserWorkItem(_ => abort());
    }

    void IThreadPoolWorkItem.Execute() => _ = WriteAll();

    private async Task WriteAll()
    {
        try
        {
            while (TakeWaiting())
            {
                for (ReadOnlyMemory<byte> rest = _writing.WrittenMemory; !rest.IsEmpty;)
                    rest = rest[await socket.SendAsync(rest)..];
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The reader comes to the same end, after the requests that are still there.
            lock (_lock)
                _isClosed = true;
        }
    }

    private bool TakeWaiting()
    {
        if (_writing.Capacity > KeptBufferBytes)
            _writing = new ArrayBufferWriter<byte>();
        _writing.ResetWrittenCount();
        lock (_lock)
        {
            (_waiting, _writing, _extraRoom) = (_writing, _waiting, 0);
            return _isWriting = _writing.WrittenCount > 0;
        }
    }
}
