/*
 * Callers queue requests, and one background thread encodes and writes them in order, sleeping
 * while the queue is empty. An exception ends the thread and leaves its message in Failure, which
 * NetworkWorker polls.
 */
using System.Collections.Concurrent;
using Protocol;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Online;

/// <summary>The thread that sends requests, each frame in one write.</summary>
internal sealed class NetworkWriter
{
    private readonly Stream _stream;
    private readonly ConcurrentQueue<ClientGameEvent> _queue = new();
    private readonly AutoResetEvent _waitSync = new(false);
    private volatile bool _shouldRun = true;
    private volatile string? _failure;

    public NetworkWriter(Stream stream)
    {
        _stream = stream;
        new Thread(Run) { IsBackground = true, Name = nameof(NetworkWriter) }.Start();
    }

    /// <summary>True until the last request is written.</summary>
    public bool Sending => !_queue.IsEmpty;

    /// <summary>Why the thread ended, unless it was stopped.</summary>
    public string? Failure => _failure;

    public void Send(ClientGameEvent request)
    {
        _queue.Enqueue(request);
        _waitSync.Set();
    }

    /// <summary>Ends the thread and drops what is queued.</summary>
    public void Stop()
    {
        // Goes first, so that the error of a write cut off by the disposed stream is not kept as a
        // failure.
        _shouldRun = false;
        _stream.Dispose();
        _queue.Clear();
        _waitSync.Set();
    }

    private void Run()
    {
        try
        {
            while (_shouldRun)
            {
                while (_queue.TryPeek(out ClientGameEvent? request))
                {
                    Write(Frames.Encode(request));
                    // Removed only after the write, so that Sending stays true meanwhile and
                    // NetworkWorker doesn't close too early.
                    _queue.TryDequeue(out _);
                }
                // A Set that came since the queue was found empty is remembered, so this returns
                // at once.
                _waitSync.WaitOne();
            }
        }
        catch (Exception error)
        {
            if (_shouldRun)
                _failure = error.Message;
        }
    }

    private void Write(byte[] frame)
    {
        if (frame.Length > Constants.NetBufferSize)
            Logger.Log(Logger.LogComponents.Network, "PACKET IS TOO BIG!!!");
        // Throws when the socket's send timeout runs out, which ends Run.
        _stream.Write(frame);
    }
}
