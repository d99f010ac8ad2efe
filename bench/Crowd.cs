using System.Diagnostics;
using Protocol;
using Server.Tests;

namespace Bench;

/// <summary>
/// Plays a crowd against the real server process on loopback, and prints how long a move takes to reach the others in its
/// room and what that costs the server. "--players N" and "--seconds N" change its size.
/// </summary>
internal sealed class Crowd(ServerProcess server, int players, int seconds) : IDisposable
{
    private const int RoomSize = 10;
    private const int MovesPerSecond = 10;
    private const int WarmUpSeconds = 3;
    private const int SendingThreads = 2;
    private const int PayloadHeader = 12;

    private readonly Peer?[] _peers = new Peer?[players];
    private readonly int _moves = (WarmUpSeconds + seconds) * MovesPerSecond;
    private readonly Stopwatch _clock = new();

    public static async Task<int> Run(string[] options)
    {
        string folder = Directory.CreateTempSubdirectory("tessaly-crowd-").FullName;
        try
        {
            using ServerProcess server = await ServerProcess.Start(folder);
            int rooms = Math.Max(1, options.Read("--players", 2000) / RoomSize);
            using var crowd = new Crowd(server, rooms * RoomSize, options.Read("--seconds", 20));
            return await crowd.Play() ? 0 : 1;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public void Dispose() => Array.ForEach(_peers, peer => peer?.Dispose());

    /// <summary>Returns whether every move arrived.</summary>
    private async Task<bool> Play()
    {
        await Parallel.ForAsync(0, players / RoomSize, (room, _) => FillRoom(room));
        _clock.Start();
        Task<List<float>>[] listening = [.. _peers.Select(peer => Listen(peer!))];
        Task[] sending =
        [
            .. Enumerable.Range(0, SendingThreads)
                .Select(first => Task.Factory.StartNew(() => Move(first), TaskCreationOptions.LongRunning)),
        ];
        await Task.Delay(TimeSpan.FromSeconds(WarmUpSeconds));
        TimeSpan warmUp = server.Process.TotalProcessorTime;

        await Task.WhenAll(sending);
        double played = _clock.Elapsed.TotalSeconds - WarmUpSeconds;
        float[] delays = [.. (await Task.WhenAll(listening)).SelectMany(heard => heard).Order()];
        server.Process.Refresh();
        long lost = (long)players * (RoomSize - 1) * seconds * MovesPerSecond - delays.Length;

        Console.WriteLine(
            $"{players} players in rooms of {RoomSize}, {seconds * MovesPerSecond / played:F1} moves a second each, for {played:F1} s");
        Console.WriteLine($"relays           {delays.Length:N0}, {lost:N0} lost");
        if (delays.Length == 0)
            return false;
        Console.WriteLine($"delay            median {delays[delays.Length / 2]:F2} ms, "
            + $"99 % {delays[(int)(delays.Length * 0.99)]:F2} ms (aim: 20), worst {delays[^1]:F1} ms");
        Console.WriteLine($"server memory    {server.Process.PeakWorkingSet64 >> 20} MB at most (aim: 300)");
        TimeSpan work = server.Process.TotalProcessorTime - warmUp;
        Console.WriteLine($"processor time   {work.TotalSeconds / delays.Length * 1e6:F1} s for a million relays");
        return lost == 0;
    }

    private async ValueTask FillRoom(int room)
    {
        for (int seat = 0; seat < RoomSize; seat++)
        {
            // Neighbours in the array move at nearly the same moment; the players of a room must not, or one write would carry them all.
            Peer peer = _peers[seat * (players / RoomSize) + room] = new Peer(server.Port);
            await peer.LogIn($"Player {room} {seat}");
            bool isIn = seat == 0
                ? await Packages.Upload(server.WebPort, (await peer.Create($"Room {room}")).UploadToken, Packages.World) == "OK"
                : !(await peer.Join($"Room {room}")).HasError;
            if (!isIn)
                throw new IOException($"A player was not let into room {room}.");
            await peer.Arrive();
        }
    }

    // A move carries its number and the time of its sending in place of a look.
    private void Move(int firstPlayer)
    {
        for (int move = 0; move < _moves; move++)
        {
            for (int player = firstPlayer; player < players; player += SendingThreads)
            {
                while (_clock.Elapsed.TotalSeconds * MovesPerSecond < move + (double)player / players)
                    Thread.Sleep(1);
                _peers[player]!.Send(
                    EventFactory.Move(0, Vector3.One, new Vector3(move, (float)_clock.Elapsed.TotalMilliseconds, 0), default));
            }
        }
    }

    /// <summary>Returns the delay of each move that reached the player after the warm-up, in milliseconds.</summary>
    private async Task<List<float>> Listen(Peer peer)
    {
        int expected = (RoomSize - 1) * seconds * MovesPerSecond;
        List<float> delays = new(expected);
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(WarmUpSeconds + seconds) + Peer.Patience);
        try
        {
            while (delays.Count < expected)
            {
                ArraySegment<byte> payload = await peer.NextPayload(patience.Token);
                if (payload[0] != GameEvent.S_PLAYER_MOVE)
                    continue;
                Vector3 stamp = ObjectCodec.DecodeCamera(ObjectCodec.PrepareUnpackBuffer(payload[PayloadHeader..])).Eye;
                if (stamp.X >= WarmUpSeconds * MovesPerSecond)
                    delays.Add((float)_clock.Elapsed.TotalMilliseconds - stamp.Y);
            }
        }
        catch (Exception end) when (end is OperationCanceledException or IOException or System.Net.Sockets.SocketException)
        {
            // What has not come counts as lost.
        }
        return delays;
    }
}
