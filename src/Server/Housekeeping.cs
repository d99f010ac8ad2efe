using Microsoft.Extensions.Hosting;
using Server.Access;
using Server.Connections;
using Server.Rooms;

namespace Server;

/// <summary>All that the server does by the clock.</summary>
internal sealed class Housekeeping(GameConnections connections, Lobby lobby, Bans bans, HourlyCaps caps) : BackgroundService
{
    protected override Task ExecuteAsync(CancellationToken stopping) => Task.WhenAll(
        Every(Limits.Heartbeat, Beat, stopping),
        Every(TimeSpan.FromSeconds(1), Sweep, stopping),
        Every(TimeSpan.FromHours(1), caps.Clear, stopping));

    private static async Task Every(TimeSpan period, Action work, CancellationToken stopping)
    {
        using var timer = new PeriodicTimer(period);
        using CancellationTokenRegistration stop = stopping.Register(timer.Dispose);
        while (await timer.WaitForNextTickAsync(CancellationToken.None))
            work();
    }

    private void Beat()
    {
        foreach (Session session in connections.Sessions)
            session.Outbox.KeepAlive();
    }

    private void Sweep()
    {
        BanList current = bans.Current;
        foreach (Session session in connections.Sessions)
            session.Review(current);
        connections.ForgetRestedSenders();
        lobby.AbandonLateUploads();
    }
}
