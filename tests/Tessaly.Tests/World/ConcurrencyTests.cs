/*
 * Edits one world from several threads at once and checks that each accepted edit is still there,
 * that readers never met a half-written cell and that the block counts agree with the blocks.
 * Editors write to columns that no other editor touches, so each can note what must be found at
 * the end. Readers run until the editors and the light workers are done. Only then are the results
 * compared, when nothing changes the world any more.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ConcurrencyTests : IDisposable
{
    /// <summary>
    /// Also the distance between two columns of the same editor along x, which keeps their cells
    /// apart.
    /// </summary>
    private const int Editors = 4;
    private const int EditsEach = 2500;
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>Each thread edits columns of its own among those of the others, while light runs and two more threads read.</summary>
    [Fact]
    public void No_edit_is_lost_or_torn_when_threads_edit_side_by_side()
    {
        byte[] kinds = [0, BlockSet.STONE_ID, BlockSet.GLASS_ID, BlockSet.TORCH_ID, BlockSet.SLAB_ID];
        var expected = new Dictionary<Vector3i, byte>[Editors];
        // Shared with the readers, hence the volatile reads and writes; with plain ones a reader
        // might never see the change and the last Join would hang.
        bool isOver = false;

        Thread[] readers = [.. Enumerable.Range(0, 2).Select(_ => new Thread(Read))];
        Thread[] editors = [.. Enumerable.Range(0, Editors).Select(i => new Thread(() => expected[i] = Edit(i)))];
        // An exception that left a reader's thread would end the whole test run, so Read stores it
        // here and it is checked after the threads have been joined.
        Exception? failure = null;
        foreach (Thread thread in readers.Concat(editors))
            thread.Start();
        foreach (Thread thread in editors)
            thread.Join();
        // Light goes on after the last edit. Waiting before the readers are stopped lets them
        // watch that part too.
        _world.WaitForWorkers();
        Volatile.Write(ref isOver, true);
        foreach (Thread thread in readers)
            thread.Join();

        Assert.Null(failure);
        // The position is compared with itself so that a failure tells which cell is wrong.
        foreach ((Vector3i position, byte id) in expected.SelectMany(edits => edits))
            Assert.Equal((position, id), (position, _world.Map.GetBlockData(position).Id));
        AssertCountsAreRight();

        Dictionary<Vector3i, byte> Edit(int editor)
        {
            // A fixed seed for each editor repeats its choices from run to run; the interleaving
            // of the threads still differs.
            var random = new Random(editor);
            Dictionary<Vector3i, byte> cells = [];
            for (int i = 0; i < EditsEach; i++)
            {
                // Columns are dealt out like cards, so that neighbours belong to different threads.
                var position = new Vector3i(random.Next(-4, 4) * Editors + editor, random.Next(50, 80), random.Next(-16, 16));
                byte id = kinds[random.Next(kinds.Length)];
                bool isDone = id == 0
                    ? _world.Map.RemoveBlock(position)
                    : _world.Map.SetBlockAndRecompute(TestWorld.Cell(id), position, invokeEvent: true);
                // A refused edit changes nothing, so the earlier entry for that cell stays valid.
                // Where a cell is edited again, the last success counts.
                if (isDone)
                    cells[position] = id;
            }
            return cells;
        }

        void Read()
        {
            var random = new Random();
            try
            {
                while (!Volatile.Read(ref isOver))
                {
                    BlockData cell = _world.Map.GetBlockData(random.Next(-16, 16), random.Next(50, 80), random.Next(-16, 16));
                    // Air has no faces and the other kinds have some. An id from one write with
                    // the mask of another would break this pairing.
                    if (!kinds.Contains(cell.Id) || (cell.Id == 0) != (cell.FacesMask == 0))
                        throw new InvalidOperationException($"A torn cell: {cell}");
                }
            }
            catch (Exception error)
            {
                failure = error;
            }
        }
    }

    private void AssertCountsAreRight()
    {
        foreach (Chunk? chunk in _world.Map)
        {
            for (int section = 0; section < Chunk.ChunkletsCount; section++)
            {
                int solid = 0;
                // Splits the index into three coordinates of four bits each: 0x123 becomes 1, 2
                // and 3. Solid here means not transparent.
                for (int i = 0; i < Chunklet.BlocksCount; i++)
                    if (!chunk!.Chunklets[section].GetBlock(i >> 8, i >> 4 & 15, i & 15).IsTransparent)
                        solid++;
                Assert.Equal(solid, chunk!.Chunklets[section].SolidBlocksCount);
            }
        }
    }
}
