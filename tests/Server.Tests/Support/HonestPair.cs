using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;

namespace Server.Tests;

/// <summary>
/// Two players with rooms of their own, who must not notice what else happens to the server. One builds without a pause;
/// the other keeps coming back to visit the first, and then an empty room that the server has to read from the disk.
/// </summary>
public sealed class HonestPair : IDisposable
{
    private const string Site = "Building site";
    private const string Garden = "Back garden";

    private static readonly TimeSpan BetweenEdits = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan BetweenVisits = TimeSpan.FromMilliseconds(250);

    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly ConcurrentQueue<(BlockInfo Edit, TimeSpan Time)> _confirmed = new();
    private readonly int _port;
    private readonly Peer _builder;

    private HonestPair(int port) => (_port, _builder) = (port, new Peer(port));

    /// <summary>The longest wait for the answer to a join.</summary>
    public TimeSpan SlowestJoin { get; private set; }

    public int ConfirmedEdits => _confirmed.Count;

    public static async Task<HonestPair> Settle(int port, int webPort)
    {
        using var visitor = new Peer(port);
        await visitor.LogIn("Ivo");
        await visitor.Host(webPort, Garden);
        var pair = new HonestPair(port);
        await pair._builder.LogIn("Hana");
        await pair._builder.Host(webPort, Site);
        return pair;
    }

    /// <summary>Builds and visits until the event is over. It may end the server; that the server drops either of the two is a failure.</summary>
    public Task PlayDuring(Task happening) => Task.WhenAll(happening, Repeat(Build, BetweenEdits, happening), Repeat(Visit, BetweenVisits, happening));

    /// <summary>
    /// Asks a server, also one that was started after a kill, for the pair's world. Returns how long before the last
    /// confirmed edit each of the missing ones was confirmed.
    /// </summary>
    public async Task<List<TimeSpan>> LostEdits(int port)
    {
        using var reader = new Peer(port);
        await reader.LogIn("Ivo");
        await reader.Join(Site);
        HashSet<(int, short, int)> kept =
            [.. (await reader.Arrive()).OfType<ModifiedBlocksEvent>().SelectMany(page => page.Blocks.Blocks).Select(CellOf)];
        return [.. _confirmed.Where(entry => !kept.Contains(CellOf(entry.Edit))).Select(entry => _confirmed.Last().Time - entry.Time)];

        static (int, short, int) CellOf(BlockInfo block) => (block.WorldX, block.Y, block.WorldZ);
    }

    public void Dispose() => _builder.Dispose();

    private async Task Repeat(Func<Task> act, TimeSpan pause, Task happening)
    {
        try
        {
            while (!happening.IsCompleted)
            {
                await act();
                await Task.Delay(pause);
            }
        }
        catch (Exception end) when (end is EndOfStreamException or SocketException)
        {
            await happening.WaitAsync(Peer.Patience);
            if (!HasServerEnded())
                throw;
        }
    }

    private async Task Build()
    {
        int edit = _confirmed.Count;
        _builder.Build(edit % 128, edit / 128 % 128, edit / (128 * 128), 1);
        BlockInfo confirmed = (await _builder.Next<SetBlockTypeEvent>()).BlockInfo;
        _confirmed.Enqueue((confirmed, _clock.Elapsed));
    }

    private async Task Visit()
    {
        using var visitor = new Peer(_port);
        await visitor.LogIn("Ivo");
        await Join(visitor, Site);
        await Join(visitor, Garden);
    }

    private async Task Join(Peer visitor, string room)
    {
        TimeSpan start = _clock.Elapsed;
        try
        {
            Assert.Equal(0, (await visitor.Join(room)).Error);
        }
        finally
        {
            // One that was never answered counts too.
            SlowestJoin = TimeSpan.FromTicks(Math.Max(SlowestJoin.Ticks, (_clock.Elapsed - start).Ticks));
        }
    }

    private bool HasServerEnded()
    {
        try
        {
            new Peer(_port).Dispose();
            return false;
        }
        catch (SocketException)
        {
            return true;
        }
    }
}
