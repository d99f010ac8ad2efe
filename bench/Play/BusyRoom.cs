using Protocol;
using Server.Tests;
using Tessaly.Blocks;

namespace Bench;

/// <summary>A room on a real server, and scripted players who walk and build in it.</summary>
internal sealed class BusyRoom : IDisposable
{
    public const string Name = "Busy";

    /// <summary>So many edits a device may send before the server makes it wait.</summary>
    private const int Burst = 1900;

    private readonly CancellationTokenSource _end = new();
    private readonly ServerProcess _server;

    private BusyRoom(ServerProcess server) => _server = server;

    public int Port => _server.Port;

    public static async Task<BusyRoom> Open(string serverFolder, string world)
    {
        ServerProcess server = await ServerProcess.Start(serverFolder);
        using var host = new Peer(server.Port);
        await host.LogIn("Host");
        using var package = new MemoryStream();
        WorldArchive.Write(package, world);
        await Packages.Upload(server.WebPort, (await host.Create(Name)).UploadToken, package.ToArray());
        await host.Arrive();
        return new BusyRoom(server);
    }

    /// <summary>Changes cells all over the world: floors in the air with torches on them, and tunnels below.</summary>
    public async Task Change(int cells)
    {
        for (int first = 0; first < cells; first += Burst)
        {
            using Peer builder = await Enter($"Builder{first / Burst}");
            for (int i = first; i < Math.Min(first + Burst, cells); i++)
            {
                (int x, int z, int layer) = (i % 128, i / 128 % 128, i / (128 * 128));
                byte block = layer % 2 == 1 ? (byte)0 : i % 97 == 0 ? BlockSet.TORCH_ID : BlockSet.STONE_ID;
                builder.Build(x, block == 0 ? 30 + layer * 2 : 100 + layer * 3, z, block);
            }
            await builder.Drain();
        }
    }

    /// <summary>Lets players circle before a point of the map. Each moves ten times a second, and builds or digs twice.</summary>
    public async Task Fill(int players, Vector3 center)
    {
        for (int i = 0; i < players; i++)
            _ = Play(await Enter($"Player{i}"), i, center);
    }

    public void Dispose()
    {
        _end.Cancel();
        _server.Dispose();
    }

    private async Task<Peer> Enter(string name)
    {
        var peer = new Peer(Port);
        await peer.LogIn(name);
        await peer.Join(Name);
        await peer.Arrive();
        return peer;
    }

    private async Task Play(Peer peer, int number, Vector3 center)
    {
        using Peer owned = peer;
        using var beat = new PeriodicTimer(TimeSpan.FromSeconds(0.1));
        for (int step = 0; await beat.WaitForNextTickAsync(_end.Token); step++)
        {
            (float sin, float cos) = MathF.SinCos(step * 0.08f + number);
            peer.Send(EventFactory.Move(peer.Id, center + new Vector3(5f * sin, 0f, 12f + 5f * cos), new Vector3(cos, 0f, sin), default));
            if ((step + number) % 5 == 0)
            {
                peer.Send(EventFactory.Action(peer.Id, ActionType.Click));
                peer.Build(
                    (int)center.X - 9 + number, (int)center.Y + 3, (int)center.Z + 20, step / 5 % 2 == 0 ? BlockSet.STONE_ID : (byte)0);
            }
            await peer.Next<MoveResponseEvent>();
        }
    }
}
