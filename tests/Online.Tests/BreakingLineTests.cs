/*
 * Plays a game against a real server process, cuts its connection three times while a second
 * client builds in some of the same cells, and compares the worlds at the end. OpenRoom starts the
 * server and uploads the world as the room "Keep", EditFor makes the random edits of both sides,
 * and a reader who joins last learns which cells the server holds as changed. The game notes its
 * edits in the rows that it has to itself, so that a lost one can be told from one that was
 * overwritten.
 */
using Protocol;
using Server.Tests;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Online;

/// <summary>A game in a room of the real server. Its line breaks again and again, while a friend builds in the same cells.</summary>
public sealed class BreakingLineTests(ITestOutputHelper output) : OnlineTest(output)
{
    private const int Breaks = 3;
    /// <summary>
    /// Side of the square of cells that is edited. The friend builds only in the first three rows
    /// along z, and the last three belong to the game.
    /// </summary>
    private const int Width = 6;

    private static readonly byte[] Blocks = [0, BlockSet.STONE_ID, BlockSet.GLASS_ID, BlockSet.GOLD_BLOCK_ID, BlockSet.BRICK_BLOCK_ID];

    /// <summary>
    /// The fixed seed repeats the same choice of cells, blocks and builders in every run.
    /// </summary>
    private readonly Random _dice = new(1);
    /// <summary>
    /// The last block that the game has put into each cell of its own rows, with 0 for one that was
    /// dug out.
    /// </summary>
    private readonly Dictionary<Vector3i, byte> _ownPlot = [];
    private ServerProcess? _server;

    public override void Dispose()
    {
        // The server process goes last, after the base class has cleaned up. It is still null when
        // a test fails before the room is opened.
        base.Dispose();
        _server?.Dispose();
    }

    [Fact]
    public void Random_edits_over_a_breaking_line_leave_equal_worlds_and_nobodys_last_block_is_gone()
    {
        EnterRoom(OpenRoom);
        using var friend = new Peer(_server!.Port);
        Enter(friend, "Bo");
        Vector3i corner = Game.FindGround(2, 2) + Vector3i.Up;
        for (int i = 0; i < Breaks; i++)
        {
            EditFor(frames: 40, corner, friend);
            One<NetworkWorker>.Instance!.OnConnectionLost(withReconnect: true);
            // These edits fall into the time after the cut and before the return. The friend's own
            // connection stays up, so both sides go on changing the shared rows.
            EditFor(frames: 40, corner, friend);
            Pass(3.1);
            WaitFor("the way back", static () => Client.IsInRoom);
        }
        EditFor(frames: 40, corner, friend);
        CatchUp();

        // A newcomer has no state of its own, so what it receives on arrival is the server's view
        // of the room. Assert.All passes on an empty list, which is why the list is first checked
        // for having entries.
        using var reader = new Peer(_server.Port);
        BlockInfo[] changes = Enter(reader, "Reader");
        Assert.NotEmpty(changes);
        Assert.All(changes, change => Assert.Equal(change.BlockType, Game.Map.GetBlockData(change.WorldX, change.Y, change.WorldZ).Id));
        // Game and server could also agree on a world that has lost an edit. That is why the
        // game's own rows are compared with what was written there as well.
        Assert.All(_ownPlot, cell => Assert.Equal(cell.Value, Game.Map.GetBlockData(cell.Key).Id));
    }

    private void OpenRoom(string world)
    {
        // Task.Run starts the work without the test's synchronization context, so blocking on the
        // result can't deadlock.
        _server = Task.Run(() => ServerProcess.Start(Path.Combine(Game.Folder, "server"))).Result;
        UseServer(_server.Port, _server.WebPort);
        using var package = new MemoryStream();
        WorldArchive.Write(package, world);
        Task.Run(async () =>
        {
            using var host = new Peer(_server.Port);
            await host.LogIn("Host");
            // Creating the room yields the token that the upload needs, and the host arrives only
            // after the package is there.
            await Packages.Upload(_server.WebPort, (await host.Create("Keep")).UploadToken, package.ToArray());
            await host.Arrive();
        }).Wait();
    }

    /// <summary>Returns all cells that have been changed in the room.</summary>
    private static BlockInfo[] Enter(Peer peer, string name) => Task.Run(async () =>
    {
        await peer.LogIn(name);
        await peer.Join("Keep");
        return (await peer.Arrive()).OfType<ModifiedBlocksEvent>().SelectMany(static page => page.Blocks.Blocks).ToArray();
    }).Result;

    /// <summary>Both change the first rows of cells, and the game alone the last ones.</summary>
    private void EditFor(int frames, Vector3i corner, Peer friend)
    {
        for (int i = 0; i < frames; i++)
        {
            Vector3i cell = corner + new Vector3i(_dice.Next(Width), 0, _dice.Next(Width));
            byte block = Blocks[_dice.Next(Blocks.Length)];
            // The coin is thrown for each cell, but counts only in the shared rows, where the
            // friend makes about half of the edits. In the other rows the game builds whatever the
            // coin says.
            if (_dice.Next(2) == 0 && cell.Z < corner.Z + Width / 2)
                friend.Build(cell.X, cell.Y, cell.Z, block);
            else
                Build(cell, block, isOwn: cell.Z >= corner.Z + Width / 2);
            Game.Step();
        }
    }

    private void Build(Vector3i cell, byte block, bool isOwn)
    {
        // Noted before the block is looked at, so a 0 is expected even where there was nothing to
        // dig out.
        if (isOwn)
            _ownPlot[cell] = block;
        if (block != 0)
            BlockPlacement.Write(Game.Map, cell, new BlockData(block, 0, 1, 1));
        else if (Game.Map.GetBlock(cell) is { } old)
            old.BreakBlock(Game.Map, cell);
    }
}
