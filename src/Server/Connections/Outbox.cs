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
    private List<(int Position, IAsyncEnumerable<byte[]> Frames)> _waitingToBeMade = [];
    private List<(int Position, IAsyncEnumerable<byte[]> Frames)> _beingMade = [];
    private int _unmadeBytes;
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
            if (_waiting.WrittenCount + frames.Length + _unmadeBytes > Limits.QueueBytes)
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

    /// <summary>
    /// Queues frames that are made one by one, each when it is about to be sent. However many they are, a client that reads
    /// slowly costs no more memory than <paramref name="heldBytes"/>. What is sent after this call comes after all of them.
    /// </summary>
    public void Send(IAsyncEnumerable<byte[]> frames, int heldBytes)
    {
        lock (_lock)
        {
            _waitingToBeMade.Add((_waiting.WrittenCount, frames));
            _unmadeBytes += heldBytes;
            Send([]);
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
                int written = 0;
                foreach ((int position, IAsyncEnumerable<byte[]> frames) in _beingMade)
                {
                    await Write(_writing.WrittenMemory[written..position]);
                    await foreach (byte[] frame in frames)
                        await Write(frame);
                    written = position;
                }
                await Write(_writing.WrittenMemory[written..]);
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The reader comes to the same end, after the requests that are still there.
            lock (_lock)
                _isClosed = true;
        }
    }

    private async ValueTask Write(ReadOnlyMemory<byte> frames)
    {
        while (!frames.IsEmpty)
            frames = frames[await socket.SendAsync(frames)..];
    }

    private bool TakeWaiting()
    {
        if (_writing.Capacity > KeptBufferBytes)
            _writing = new ArrayBufferWriter<byte>();
        _writing.ResetWrittenCount();
        _beingMade.Clear();
        lock (_lock)
        {
            (_waiting, _writing) = (_writing, _waiting);
            (_waitingToBeMade, _beingMade, _unmadeBytes) = (_beingMade, _waitingToBeMade, 0);
            return _isWriting = _writing.WrittenCount + _beingMade.Count > 0;
        }
    }
}
