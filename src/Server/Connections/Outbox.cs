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

    private static long _bytesOfAll;

    private readonly Lock _lock = new();
    private ArrayBufferWriter<byte> _waiting = new();
    private ArrayBufferWriter<byte> _writing = new();
    private List<(int Position, IAsyncEnumerable<byte[]> Frames)> _waitingToBeMade = [];
    private List<(int Position, IAsyncEnumerable<byte[]> Frames)> _beingMade = [];
    private int _waitingBytes;
    private int _writingBytes;
    private bool _isWriting;
    private bool _isClosed;
    private volatile bool _hasSent;

    /// <summary>Queues frames, or drops the client if too much is waiting for it already.</summary>
    public void Send(ReadOnlySpan<byte> frames)
    {
        lock (_lock)
        {
            if (!TryCount(frames.Length))
                return;
            _waiting.Write(frames);
            StartWriting();
        }
    }

    /// <summary>
    /// Queues frames that are made one by one, each when it is about to be sent. However many they are, a client that reads
    /// slowly costs no more memory than <paramref name="heldBytes"/>. What is sent after this call comes after all of them.
    /// </summary>
    public void Send(IAsyncEnumerable<byte[]> frames, int heldBytes)
    {
        lock (_lock)
        {
            if (!TryCount(heldBytes))
                return;
            _waitingToBeMade.Add((_waiting.WrittenCount, frames));
            StartWriting();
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

    /// <summary>Says why, and ends the connection when the client has had time to read it.</summary>
    public void Drop(ReadOnlySpan<byte> lastWords)
    {
        Send(lastWords);
        Task.Delay(Limits.TimeToReadWhy).ContinueWith(_ => Drop());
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
                    await WriteEach(frames);
                    written = position;
                }
                await Write(_writing.WrittenMemory[written..]);
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The reader comes to the same end, after the requests that are still there.
            lock (_lock)
            {
                _isClosed = true;
                Interlocked.Add(ref _bytesOfAll, -_waitingBytes - _writingBytes);
            }
        }
    }

    private async Task WriteEach(IAsyncEnumerable<byte[]> frames)
    {
        // Not disposed of: that is forbidden while a frame is being made, and a client may leave just then.
        IAsyncEnumerator<byte[]> made = frames.GetAsyncEnumerator();
        while (true)
        {
            Task<bool> next = made.MoveNextAsync().AsTask();
            // The heartbeats are queued behind these frames, and the disk can take longer than a client waits.
            while (!next.IsCompleted && await Task.WhenAny(next, Task.Delay(Limits.Heartbeat)) != next)
                await Write(ServerFrames.Pong);
            if (!await next)
                return;
            await Write(made.Current);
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
            Interlocked.Add(ref _bytesOfAll, -_writingBytes);
            (_waiting, _writing) = (_writing, _waiting);
            (_waitingToBeMade, _beingMade) = (_beingMade, _waitingToBeMade);
            (_waitingBytes, _writingBytes) = (0, _waitingBytes);
            return _isWriting = _writing.WrittenCount + _beingMade.Count > 0;
        }
    }

    private bool TryCount(int bytes)
    {
        if (_isClosed)
            return false;
        // When all queues together are too long, the longest go. A heartbeat is enough to find them.
        int most = Volatile.Read(ref _bytesOfAll) > Limits.BytesOfAllQueues ? Limits.ShortQueueBytes : Limits.QueueBytes;
        if (_waitingBytes + _writingBytes + bytes > most)
        {
            Drop();
            return false;
        }
        _waitingBytes += bytes;
        Interlocked.Add(ref _bytesOfAll, bytes);
        return true;
    }

    private void StartWriting()
    {
        _hasSent = true;
        if (_isWriting)
            return;
        _isWriting = true;
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }
}
