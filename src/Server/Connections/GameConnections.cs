/*
 * Accepts game connections and runs the read loop of each until the client leaves, sends garbage
 * or the host stops. OnConnectedAsync sorts the ways a connection can end, Serve sets up the
 * socket and keeps the session listed while it lives, and Read cuts frames from the pipe. Requests
 * of one connection are handled strictly in order, while connections run beside each other and
 * share the session dictionary and the throttles.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.IO.Pipelines;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.Hosting;
using Server.Access;
using Server.Rooms;
using Server.Storage;

namespace Server.Connections;

/// <summary>Serves the game's port: one <see cref="Session"/> for each connection, which gets its requests one by one.</summary>
internal sealed class GameConnections(
    Doorman doorman, Lobby lobby, PlayerStore players, Words words, HourlyCaps caps, ServerOptions options, IHostApplicationLifetime host,
    ILogger<Session> log) : ConnectionHandler
{
    private readonly ConcurrentDictionary<string, Session> _sessions = new();
    private readonly Throttles _throttles = new(options);

    /// <summary>
    /// Goes over the live dictionary without locking it, so sessions may come and go during the
    /// loop.
    /// </summary>
    public IEnumerable<Session> Sessions => _sessions.Select(entry => entry.Value);

    public void ForgetRestedSenders() => _throttles.ForgetWholeOnes();

    public override async Task OnConnectedAsync(ConnectionContext connection)
    {
        IPAddress address = Addresses.Normalize(((IPEndPoint)connection.RemoteEndPoint!).Address);
        try
        {
            using CancellationTokenRegistration stopping = host.ApplicationStopping.Register(connection.Abort);
            await Serve(connection, address);
        }
        catch (InvalidDataException garbage)
        {
            // The allowance limits the log alone; the connection ends either way.
            if (caps.LogLines.TryTake(address))
                log.LogInformation("Closed a connection from {Address}: {Reason}", address, garbage.Message);
        }
        catch (Exception end) when (end is ConnectionResetException or SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // A reset is how a client says goodbye.
        }
    }

    private async Task Serve(ConnectionContext connection, IPAddress address)
    {
        Socket socket = connection.Features.GetRequiredFeature<IConnectionSocketFeature>().Socket;
        Configure(socket);
        // The finally below runs before this is disposed of, so a session is off the list before
        // it leaves its room.
        using var session = new Session(new Outbox(socket, connection.Abort), address, doorman, lobby, players, words, caps, log);
        _sessions[connection.ConnectionId] = session;
        try
        {
            await Read(connection, session, address);
        }
        finally
        {
            _sessions.TryRemove(connection.ConnectionId, out _);
        }
    }

    private static void Configure(Socket socket)
    {
        const int TcpUserTimeout = 18;
        socket.SendBufferSize = Limits.SocketBufferBytes;
        // Left alone, Linux repeats a heartbeat for a quarter of an hour, while the vanished player stands in the room and holds a seat.
        if (OperatingSystem.IsLinux())
            socket.SetRawSocketOption((int)SocketOptionLevel.Tcp, TcpUserTimeout, BitConverter.GetBytes((int)Limits.Unreachable.TotalMilliseconds));
    }

    private async Task Read(ConnectionContext connection, Session session, IPAddress address)
    {
        (PipeReader input, CancellationToken closed) = (connection.Transport.Input, connection.ConnectionClosed);
        ReadResult result;
        do
        {
            // Not tied to the closing of the connection, so that requests which arrived before it
            // can still be read. IsCompleted ends the loop.
            result = await input.ReadAsync(CancellationToken.None);
            ReadOnlySequence<byte> received = result.Buffer;
            while (Request.TryTake(ref received) is { } request)
            {
                // The key is looked up for each request, because a login changes it from the
                // connection's id to the device.
                await _throttles.Spend(session.Device ?? connection.ConnectionId, address, request, closed);
                await session.Handle(request, closed);
            }
            // Must come after Handle, since a request may point straight into the pipe's memory.
            // If 100 bytes hold a frame of 60 and 40 bytes of the next, 60 are given back and 40
            // kept; marking all as examined makes the next read wait for more.
            input.AdvanceTo(received.Start, received.End);
        }
        while (!result.IsCompleted);
    }
}
