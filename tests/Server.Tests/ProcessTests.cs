/*
 * Runs the server as a process of its own on a temporary data folder, ends it by a kill or a
 * signal, and checks what the next start makes of the files. One folder serves one server at a
 * time, so a first process sits in a using block that closes before the next one starts. Between
 * processes the tests reach into the folder themselves: they copy, damage or delete files, or open
 * the database through Execute and CountCells. A few tests use Database directly, without a
 * process.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Server.Storage;

namespace Server.Tests;

public sealed class ProcessTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no two cases share a folder.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tessaly-server-").FullName;

    /// <summary>
    /// Runs after the test method has disposed its processes and connections, so none of them holds
    /// a file here any more.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Nothing_is_lost_by_a_kill()
    {
        int idOfAnn;
        using (ServerProcess first = await ServerProcess.Start(_folder))
        {
            using Peer ann = await Host(first, "Hut", "pw");
            idOfAnn = ann.Id;
            ann.Send(EventFactory.Like(0));
            for (int x = 0; x < 100; x++)
                ann.Build(x, 70, 33, (byte)(100 + x));
            // The database writes in order, and confirms a wallet only when it is on the disk.
            await ann.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, "{ Coins: 5 }"));
        }

        using ServerProcess second = await ServerProcess.Start(_folder);
        using var bo = new Peer(second.Port);
        await bo.LogIn("Bo");
        RoomPack room = (await bo.List()).Single();
        Assert.Equal(("Hut", true, true, 1), (room.Name, room.HasPassword, room.IsReadOnly, room.Rating));
        Assert.False((await bo.Join("Hut", "pw")).HasError);
        Assert.Equal(Packages.World,
            await Packages.Web.GetByteArrayAsync($"http://localhost:{second.WebPort}/tessaly-web/rooms/{room.Id}/game.tar.gz"));
        // The hundred cells must come back in order of x and in one message, since Single()
        // refuses a second page. Types run from 100 to 199 and so fit a byte.
        Assert.Equal(
            Enumerable.Range(0, 100).Select(x => BlockInfo.At(x, 70, 33, (byte)(100 + x), 0)),
            (await bo.Arrive()).OfType<ModifiedBlocksEvent>().Single().Blocks.Blocks);

        // Who has a report about her open still means her.
        await bo.LogIn("Ann");
        // The login on Bo's connection turns that peer into Ann, whose id must have survived the
        // restart.
        Assert.Equal(idOfAnn, bo.Id);
        Assert.Equal("{ Coins: 5 }", (await bo.Ask<LoadPurchasesResponseEvent>(EventFactory.LoadPurchasedItems(0))).Purchases);
        Assert.True((await bo.Join("Hut", "pw")).IsOwner);
    }

    [Fact]
    public async Task Who_keeps_joining_a_large_room_keeps_nobodys_edits_from_the_disk()
    {
        // Kept outside the block because these connections must stay open until the kill; they are
        // disposed at the end.
        List<Peer> peers = [];
        HonestPair pair;
        using (ServerProcess first = await ServerProcess.Start(_folder))
        {
            peers.Add(await Host(first, "Hut"));
            await LargeRoom.Fill(_folder);
            pair = await HonestPair.Settle(first.Port, first.WebPort);
            // Attack() starts running while the argument is evaluated, so the joins and the pair's
            // edits overlap.
            await pair.PlayDuring(Attack());

            async Task Attack()
            {
                for (int join = 0; join < 40; join++)
                {
                    peers.Add(new Peer(first.Port));
                    await peers[^1].LogIn("Ann");
                    // The join is sent without waiting for its answer, and the next round logs in
                    // as Ann again, which replaces this connection.
                    peers[^1].Send(EventFactory.JoinRoom(0, "Hut", ""));
                }
                // The kill waits for 200 confirmed edits, so there is something on the disk to
                // look for, and then strikes while the pair is still playing.
                while (pair.ConfirmedEdits < 200)
                    await Task.Delay(20);
                // The enclosing using disposes the process a second time, so Dispose has to
                // tolerate that.
                first.Dispose();
            }
        }
        using ServerProcess second = await ServerProcess.Start(_folder);
        // Edits under way at the kill may be lost, so up to 100 are allowed. The pair is asked
        // through the new server, which has read the folder afresh.
        Assert.InRange((await pair.LostEdits(second.Port)).Count, 0, 100);
        pair.Dispose();
        peers.ForEach(peer => peer.Dispose());
    }

    [FactNotOn("Windows", "There is no SIGTERM to send.")]
    public async Task It_ends_in_order_and_a_removed_room_leaves_nothing_behind()
    {
        using (ServerProcess first = await ServerProcess.Start(_folder))
        {
            using Peer ann = await Host(first, "Hut");
            ann.Build(1, 1, 1, 1);
            // Drain waits until the server has dealt with the edit; without it the signal could
            // overtake the block.
            await ann.Drain();
            await Process.Start("sh", ["-c", $"kill -TERM {first.Process.Id}"]).WaitForExitAsync();
            await ann.WaitUntilDropped();
            Assert.Equal(0, await first.ExitCode());
            Assert.DoesNotMatch("warn|fail|crit", await first.Log);
        }
        Assert.Equal(1, await CountCells());
        // The room is called "Hut" and removed as "hut", so the command must ignore case.
        using (var removal = new ServerProcess("--data", _folder, "--remove-room", "hut"))
            Assert.Equal(0, await removal.ExitCode());
        Assert.Equal(0, await CountCells());
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "rooms")));

        using ServerProcess second = await ServerProcess.Start(_folder);
        using Peer again = await Host(second, "Hut");
        // The removed room had id 1. Its number is not given out again, so the new room gets 2
        // even though the name is the same.
        Assert.Equal(2, (await again.List()).Single().Id);
    }

    [Fact]
    public async Task What_keeps_it_from_starting_is_one_line_and_a_failure()
    {
        using ServerProcess running = await ServerProcess.Start(In("busy"));
        File.WriteAllText(In("file"), "");
        Directory.CreateDirectory(In("keyless"));
        File.WriteAllText(In("keyless/server.db"), "");
        // Creates the folder with its device key, so that the refusal comes from the damaged
        // database and not from a missing key as in "keyless".
        DataFolder.Open(In("corrupt")).Dispose();
        await new Database(In("corrupt/server.db")).DisposeAsync();
        using (FileStream file = File.OpenWrite(In("corrupt/server.db")))
        {
            // 4096 bytes is SQLite's default page size, so this blanks the last page and leaves
            // the file's length and header as they were.
            file.Seek(-4096, SeekOrigin.End);
            file.Write(new byte[4096]);
        }

        // Port 0 lets the system choose a free port, so in the last four cases the folder alone
        // can be the cause.
        foreach ((string folder, int port, string told) in new[]
            { ("free", running.WebPort, $"Port {running.WebPort}"), ("busy", 0, "Another server"),
                ("file", 0, "file"), ("keyless", 0, "device.key"), ("corrupt", 0, "database") })
        {
            using var refused = new ServerProcess("--data", In(folder), "--port", $"{port}", "--web-port", "0");
            Assert.Equal(1, await refused.ExitCode());
            // TrimEnd drops the final line break, which Split would otherwise turn into a second,
            // empty line.
            Assert.Contains(told, Assert.Single((await refused.Log).TrimEnd().Split('\n')));
        }
    }

    [Theory]
    [InlineData("cp")]
    [InlineData(".backup")]
    [InlineData("VACUUM INTO")]
    public async Task A_backup_is_not_mixed_with_the_changes_that_a_killed_server_has_left(string tool)
    {
        DataFolder.Open(_folder).Dispose();
        await new Database(In("server.db")).DisposeAsync();
        // "cp" copies the file while no server runs and before there is a room, hence 0 rooms
        // after the restore. The two other tools copy from the running server after "Hut" was
        // hosted, hence 1.
        if (tool == "cp")
            File.Copy(In("server.db"), In("backup"));
        using (ServerProcess killed = await ServerProcess.Start(_folder))
        {
            using Peer ann = await Host(killed, "Hut");
            if (tool == ".backup")
                CopyRunning(In("server.db"), In("backup"));
            if (tool == "VACUUM INTO")
                Execute(In("server.db"), $"VACUUM INTO '{In("backup")}'").Dispose();
            // Saved after the backup was taken, so the restored server must not know this wallet.
            await ann.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, "{ Coins: 5 }"));
        }
        // Puts the backup in place but leaves the killed server's server.db-wal beside it. SQLite
        // could replay that log into a database it does not belong to, so the start must be
        // refused until the log is deleted.
        File.Copy(In("backup"), In("server.db"), overwrite: true);
        using var refused = new ServerProcess("--data", _folder, "--port", "0", "--web-port", "0");
        Assert.Equal(1, await refused.ExitCode());
        Assert.Contains("delete server.db-wal", await refused.Log);

        File.Delete(In("server.db-wal"));
        using ServerProcess restored = await ServerProcess.Start(_folder);
        using var bo = new Peer(restored.Port);
        await bo.LogIn("Ann");
        Assert.Equal(tool == "cp" ? 0 : 1, (await bo.List()).Count);
        Assert.Null((await bo.Ask<LoadPurchasesResponseEvent>(EventFactory.LoadPurchasedItems(0))).Purchases);

        static void CopyRunning(string database, string backup)
        {
            // Without pooling, disposing a connection really closes the file, so it can be copied
            // or overwritten afterwards.
            using var from = new SqliteConnection($"Data Source={database};Pooling=False");
            using var to = new SqliteConnection($"Data Source={backup};Pooling=False");
            from.Open();
            from.BackupDatabase(to);
        }
    }

    [Fact]
    public async Task It_starts_again_after_power_failures_and_after_the_owners_VACUUM()
    {
        // Soon after a start a power failure may leave a new file empty, or full of zeros.
        foreach (string? runFile in (string?[])[null, "", new string('\0', 10)])
        {
            using (ServerProcess killed = await ServerProcess.Start(_folder))
            {
                // In the first round the owner's VACUUM runs beside the live server, and the
                // truncating checkpoint empties the log.
                if (runFile is null)
                    Execute(In("server.db"), "VACUUM; PRAGMA wal_checkpoint(TRUNCATE)").Dispose();
                using var ann = new Peer(killed.Port);
                await ann.LogIn("Ann");
                await ann.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, "{ Coins: 5 }"));
            }
            // Written after the kill, so the next round's start meets it, and the last content is
            // met by the start below the loop. The starts are the check.
            if (runFile is not null)
                File.WriteAllText(In("server.db-run"), runFile);
        }
        using ServerProcess last = await ServerProcess.Start(_folder);
    }

    [Fact]
    public async Task A_start_while_another_program_reads_leaves_nothing_that_an_earlier_version_refuses()
    {
        await new Database(In("server.db")).DisposeAsync();
        // The SELECT inside BEGIN keeps a read transaction open until the returned connection is
        // disposed, which happens after the Database has opened and closed.
        using (Execute(In("server.db"), "BEGIN; SELECT * FROM rooms"))
        await using (new Database(In("server.db")))
            Assert.False(File.Exists(In("server.db-run")));
    }

    [Fact]
    public async Task A_first_start_that_was_cut_short_does_not_keep_it_from_starting()
    {
        DataFolder.Open(_folder).Dispose();
        // With a cache of one page, the blob of 100,000 bytes forces SQLite to write pages to the
        // file before any commit. The copies of file and journal then look like a transaction cut
        // off halfway, which the start has to roll back. The journal must keep the database's name
        // in front, or SQLite would not find it.
        using (Execute(In("cut.db"), "PRAGMA cache_size = 1; BEGIN; CREATE TABLE rooms (name); INSERT INTO rooms VALUES (zeroblob(100000))"))
        {
            File.Copy(In("cut.db"), In("server.db"));
            File.Copy(In("cut.db-journal"), In("server.db-journal"));
        }
        using ServerProcess next = await ServerProcess.Start(_folder);
    }

    [Fact]
    public async Task A_write_that_fails_is_never_confirmed()
    {
        var database = new Database(In("server.db"));
        // Twenty pages of 4096 bytes are 81,920 bytes, far too few for a wallet of 1,048,576
        // characters.
        await database.Run("PRAGMA max_page_count = 20");
        // The caller sees a cancelled task, while the SQLite error itself comes out of Completion.
        await Assert.ThrowsAsync<TaskCanceledException>(() => new PlayerStore(database).SaveWallet("device", new string('w', 1 << 20)));
        await Assert.ThrowsAsync<SqliteException>(() => database.Completion);
    }

    /// <summary>
    /// Logs in as Ann and makes the room read-only, which is why a restarted server is expected to
    /// list it so.
    /// </summary>
    private static async Task<Peer> Host(ServerProcess server, string room, string password = "")
    {
        var host = new Peer(server.Port);
        await host.LogIn("Ann");
        await host.Host(server.WebPort, room, password, isReadOnly: true);
        return host;
    }

    /// <summary>
    /// Hands over an open connection that the caller must dispose. A transaction begun in the SQL
    /// stays open until then.
    /// </summary>
    private static SqliteConnection Execute(string path, string sql)
    {
        var database = new SqliteConnection($"Data Source={path};Pooling=False");
        database.Open();
        new SqliteCommand(sql, database).ExecuteNonQuery();
        return database;
    }

    /// <summary>
    /// Opens the database itself, so call it while no server process is using the folder.
    /// </summary>
    private async Task<int> CountCells()
    {
        await using var database = new Database(In("server.db"));
        int count = 0;
        await database.Query("SELECT count(*) FROM cells", row => count = row.GetInt32(0));
        return count;
    }

    private string In(string name) => Path.Combine(_folder, name);
}
