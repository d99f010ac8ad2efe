/*
 * Checks that saving a world is all or nothing, and how saves behave when the disk fails, is full
 * or is busy for a while. The main test repeats one save and lets a later disk step fail in each
 * round, then loads what is left and counts the stones. SetStones prepares the world in memory,
 * Count restarts and reads it back from the disk, and Copy preserves the folder as it was at the
 * failure.
 */
using System.Diagnostics;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

/// <summary>Stones move from the inventory into chests in two regions, and something goes wrong at each step of the save in turn.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class SaveTransactionTests
{
    private const byte Stone = BlockSet.STONE_ID;
    private static readonly Vector2i[] Chunks = [new(0, 0), new(-1, 0)];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_world_loads_as_the_old_save_or_the_new_one(bool isEndOfProcess)
    {
        var found = new List<(int Carried, int InChests)>();
        // Each round fails one step later than the last. When the save finishes in no more steps
        // than failing, no step was hit and all have had their turn: seven steps, 0 to 6, end the
        // loop at failing = 7.
        for (int failing = 0; ; failing++)
        {
            using var save = new TestSave();
            SetStones(save, carried: 50, inChest: 10, chunks: 1);
            save.Save(Chunks[0]);
            // Both states hold 60 stones: 50 + 10 before and 10 + 2 * 25 after. A mixture would
            // show as 50 + 50, which doubles stones, or 10 + 10, which loses them.
            SetStones(save, carried: 10, inChest: 25, chunks: 2);

            // What a kill leaves is what lies on the disk at that moment.
            string left = Path.Combine(Application.DataFolder, "left");
            int step = 0;
            using (new FailingDisk(() => step++ == failing && (!isEndOfProcess || Copy(save.Folder, left))))
                // Once it is committed, a save that can't come to its place is no failure.
                _ = Record.Exception(() => save.Save(Chunks));
            if (step <= failing)
                break;
            if (!isEndOfProcess)
            {
                // The game goes on, and its next save brings everything without being told of the chunks again.
                Copy(save.Folder, left);
                save.Save();
                Assert.Equal((10, 50), Count(save));
            }
            Directory.Delete(save.Folder, recursive: true);
            Directory.Move(left, save.Folder);
            found.Add(Count(save));
            Assert.Equal(
                ["level.dat", "region", "saved.chk"], Directory.GetFileSystemEntries(save.Folder).Select(Path.GetFileName).Order());
        }
        // Up to the commit it is the old one, and from there on the new one.
        Assert.Equal([(50, 10), (10, 50)], found.Where((state, i) => i == 0 || state != found[i - 1]));
    }

    [Fact]
    public void A_save_that_was_overtaken_by_a_failed_one_is_no_success()
    {
        using var save = new TestSave();
        WorldSnapshot older = FileProcessor.Instance.TakeSnapshot([]);
        using (FailingDisk.Full())
            Assert.Throws<IOException>(() => save.Save(Chunks));
        // The older snapshot is out of date once a newer save was tried, so its outcome depends on
        // that newer one: it throws while the newer state isn't on the disk, and passes once a
        // save has succeeded.
        Assert.Throws<IOException>(() => FileProcessor.Instance.Write(older));
        save.Save();
        FileProcessor.Instance.Write(older);
    }

    [Fact]
    public void A_save_waits_for_a_virus_scanner_but_not_for_ever()
    {
        const int sharingViolation = unchecked((int)0x80070020);
        using var save = new TestSave();
        double seconds = 0.5;
        var clock = Stopwatch.StartNew();
        // The hook reads seconds at each step, so raising it later turns a block of half a second
        // into one without end. The first save has to outlast the block, the second has to give
        // up.
        Disk.BeforeStep = (step, _) =>
        {
            if (step is "rename" or "delete" && clock.Elapsed.TotalSeconds < seconds)
                throw new IOException("It is being scanned.", sharingViolation);
        };
        try
        {
            save.Save(Chunks);
            seconds = double.MaxValue;
            Assert.Throws<IOException>(() => save.Save(Chunks));
        }
        finally
        {
            // The hook is static and would otherwise disturb later tests.
            Disk.BeforeStep = null;
        }
    }

    [Fact]
    public void A_file_can_be_read_although_access_was_denied_for_a_moment()
    {
        int tries = 0;
        // Four tries are denied and the fifth returns its own number.
        Assert.Equal(5, Disk.Read(() => ++tries < 5 ? throw new UnauthorizedAccessException() : tries));
    }

    private static void SetStones(TestSave save, byte carried, byte inChest, int chunks)
    {
        save.Game.Player.Inventory.MainInventory[0] = new ItemStack(Stone, carried);
        foreach (Vector2i position in Chunks[..chunks])
        {
            Vector3i cell = Chunk.ToWorldPosition(position, 3, 100, 3);
            save.Map.SetBlock(new BlockData(BlockSet.CHEST_ID, 0, 0, 0), cell)
                .AddTileEntity(new ChestTileEntity { [0] = new ItemStack(Stone, inChest) }, cell);
        }
    }

    private static (int Carried, int InChests) Count(TestSave save)
    {
        _ = save.Map.SurvivalController;
        save.Restart();
        // A chunk that was never saved counts as no stones, which is the case for the second one
        // in the old state.
        return (save.Level.MainInventory![0]!.StackSize, Chunks.Where(save.SavedChunks.Contains)
            .Sum(chunk => ((ChestTileEntity)save.Load(chunk.X, chunk.Z).TileEntities.Single())[0]!.StackSize));
    }

    /// <summary>
    /// Returns true so that it can stand in the condition that decides whether a step fails.
    /// </summary>
    private static bool Copy(string folder, string target)
    {
        new DirectoryInfo(folder).CopyTo(new DirectoryInfo(target), [""]);
        return true;
    }
}
