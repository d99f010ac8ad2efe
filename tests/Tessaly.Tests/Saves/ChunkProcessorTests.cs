/*
 * Tests how chunks go into region files and come back, mostly through _save.Chunks, with files
 * that are whole, cut short or overwritten with noise. Several tests change the bytes on disk and
 * then call Restart before they load, so that the answer comes from the changed file. Places in
 * the files are counted by hand: 8192 bytes of tables come first, then the records, each with its
 * length in front.
 */
using System.Buffers.Binary;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkProcessorTests : IDisposable
{
    private readonly TestSave _save = new();

    public void Dispose() => _save.Dispose();

    [Fact]
    public void Chunks_are_found_in_their_regions()
    {
        Vector2i[] positions = [new(0, 0), new(40, 3), new(-1, 0), new(-32, 0), new(9, 7)];
        _save.Chunks.SaveChunks([.. positions.Select(TestWorld.NewChunk)]);
        Assert.Equal(["r.-1.0.mcr", "r.0.0.mcr", "r.1.0.mcr"],
            Directory.GetFiles(_save.Folder + "/region").Select(Path.GetFileName).Order(StringComparer.Ordinal));
        // Loaded chunks come region by region, in the order in which the regions are first asked
        // for: (9, 7) moves up to (0, 0), as both lie in region 0. The chunk (5, 5) was never
        // saved and is left out without an error.
        Assert.Equal(
            [new(0, 0), new(9, 7), new(40, 3), new(-1, 0), new(-32, 0)],
            _save.Chunks.LoadChunks([.. positions, new Vector2i(5, 5)]).Select(static chunk => chunk.Position));
        Assert.Equal(new Vector2i(9, 7), _save.Chunks.GetMapSize());
    }

    /// <summary>Not in one that depends on the machine.</summary>
    [Fact]
    public void Chunks_are_written_in_order()
    {
        Vector2i[] positions = [.. Enumerable.Range(0, 64).Select(static i => new Vector2i(i / 8, i % 8))];
        _save.Chunks.SaveChunks([.. positions.Reverse().Select(TestWorld.NewChunk)]);
        byte[] file = File.ReadAllBytes(_save.RegionPath(0, 0));
        // A region is 32 chunks wide, so the entry of chunk (1, 2) is number 65, at byte 260. The
        // upper three bytes of an entry hold the place of the record, so comparing the whole
        // numbers compares the places. The chunks were handed over in reverse, and still have to
        // lie by X and then by Z.
        int[] places = [.. positions.Select(chunk => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan((chunk.X + chunk.Z * 32) * sizeof(int))))];
        Assert.Equal(places.Order(), places);
    }

    [Fact]
    public void A_world_cannot_claim_to_be_endless()
    {
        // The record lies at (0, 0) but names a far position itself, which must be refused rather
        // than taken as the size of the map.
        _save.Write(new NbtCompound("Level") { new NbtInt("xPos", 2_000_000_000), new NbtInt("zPos", 3) }, 0, 0);
        Assert.Throws<FileProcessorException>(() => _save.Chunks.GetMapSize());
    }

    [Fact]
    public void What_is_missing_is_reported()
    {
        Assert.Equal("Region is corrupted!", Assert.Throws<FileProcessorException>(() => _save.Chunks.GetMapSize()).Message);
        Assert.Throws<ArgumentException>(() => _save.Chunks.LoadChunks([]));
        // No region at all and a region without the chunk are told apart by their messages, so
        // this has to come before the first save.
        Assert.Contains("Contents == null", Assert.Throws<InvalidOperationException>(() => _save.Load(0, 0)).Message);
        _save.Chunks.SaveChunks([TestWorld.NewChunk(Vector2i.Zero)]);
        Assert.StartsWith("Chunks don't loaded\r\n", Assert.Throws<InvalidOperationException>(() => _save.Load(1, 0)).Message);
        Assert.Equal(Vector2i.Zero, _save.Load(0, 0).Position);
    }

    [Fact]
    public void A_corrupt_region_leaves_the_others_alone_and_is_copied_before_it_is_saved_over()
    {
        Vector2i[] positions = [new(0, 0), new(1, 0), new(40, 0)];
        _save.Chunks.SaveChunks([.. positions.Select(TestWorld.NewChunk)]);
        string path = _save.RegionPath(0, 0);
        byte[] file = File.ReadAllBytes(path);
        var random = new Random(1);
        for (int i = 0; i < 20; i++)
        {
            // Even rounds keep the tables and cut off more than 4096 bytes of records. Odd rounds
            // put noise over the whole file or over the records alone. Each starts from the whole
            // file read above, not from the last damage.
            byte[] corrupt = i % 2 == 0 ? file[..random.Next(8192, file.Length - 4096)] : [.. file];
            if (i % 2 == 1)
                random.NextBytes(corrupt.AsSpan(random.Next(2) * 8192));
            File.WriteAllBytes(path, corrupt);
            _save.Restart();
            Assert.ThrowsAny<Exception>(() => _save.Chunks.LoadChunks([new(0, 0), new(1, 0)]));
            Assert.Equal(40, _save.Load(40, 0).Position.X);

            _save.Chunks.SaveChunks([.. positions[..2].Select(TestWorld.NewChunk)]);
            Assert.Equal(2, _save.Chunks.LoadChunks([new(0, 0), new(1, 0)]).Count);
            // The copy has to equal the damaged file byte for byte.
            Assert.Contains(
                Directory.GetFiles(Path.Combine(_save.Folder, "Damaged")), copy => File.ReadAllBytes(copy).SequenceEqual(corrupt));
        }
    }

    [Fact]
    public void A_record_that_is_cut_anywhere_is_corrupt()
    {
        _save.Chunks.SaveChunks([TestWorld.NewChunk(Vector2i.Zero)]);
        string path = _save.RegionPath(0, 0);
        byte[] file = File.ReadAllBytes(path);
        int length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(8192));
        for (int missing = 1; missing < 40; missing++)
        {
            byte[] shortened = [.. file];
            BinaryPrimitives.WriteInt32BigEndian(shortened.AsSpan(8192), length - missing);
            // The only record starts at 8192 with four bytes of length. For a length of 1000 and 3
            // missing bytes, the first file ends at byte 9193, and the second keeps all its bytes
            // but claims 997.
            foreach (byte[] corrupt in new[] { file[..(8196 + length - missing)], shortened })
            {
                File.WriteAllBytes(path, corrupt);
                _save.Restart();
                Assert.Throws<InvalidDataException>(() => _save.Load(0, 0));
            }
        }
    }

    [Fact]
    public void A_block_placed_during_a_save_belongs_to_the_next_one()
    {
        Chunk chunk = _save.Map.GetChunk(Vector2i.Zero);
        WorldSnapshot earlier = Place(1);
        WorldSnapshot snapshot = Place(2);
        chunk.SetBlock(new BlockData(BlockSet.GLASS_ID, 3, 1, 1), 5, 100, 5);
        FileProcessor.Instance.Write(snapshot);
        // The older snapshot is written last and must not replace the newer one, so 2 is read and
        // not 1. The 3 is in neither snapshot, which is why the chunk still counts as changed.
        FileProcessor.Instance.Write(earlier);
        _save.Restart();
        Assert.Equal(2, _save.Load(0, 0).GetBlock(5, 100, 5).Data);
        Assert.True(chunk.WasChanged);

        WorldSnapshot Place(byte data)
        {
            chunk.SetBlock(new BlockData(BlockSet.GLASS_ID, data, 1, 1), 5, 100, 5);
            return FileProcessor.Instance.TakeSnapshot([chunk]);
        }
    }

    [Fact]
    public void A_record_with_a_header_that_the_codec_refuses_is_corrupt_and_locks_no_other()
    {
        _save.Chunks.SaveChunks([TestWorld.NewChunk(Vector2i.Zero), TestWorld.NewChunk(new Vector2i(1, 0))]);
        // Chunk (0, 0) has the first record. Its four bytes of length and one for the kind of
        // compression come before the zlib header, so the byte changed below is the second of that
        // header, which holds the dictionary flag.
        byte[] file = File.ReadAllBytes(_save.RegionPath(0, 0));
        // It asks for a dictionary.
        file[8192 + 6] = 0xBB;
        File.WriteAllBytes(_save.RegionPath(0, 0), file);
        _save.Restart();
        Assert.Equal(new Vector2i(1, 0), _save.Chunks.GetMapSize());
        Assert.Throws<InvalidDataException>(() => _save.Load(0, 0));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("1.6_u")]
    public void Slabs_that_are_laid_in_a_new_world_or_a_very_old_one_stay_slabs(string? version)
    {
        _save.Level.BuildVersion = version;
        // Init has to follow the change of version. Numbers from old files are translated on
        // loading, and a slab saved now must not be taken for one of those.
        _save.Chunks.Init(_save.Level.GetVersionPlatform());
        _save.Map.SetBlock(new BlockData(BlockSet.SLAB_ID, 0, 1, 1), 5, 100, 5);
        _save.Chunks.SaveChunks([_save.Map.GetChunk(Vector2i.Zero)]);
        Assert.Equal(BlockSet.SLAB_ID, _save.Load(0, 0).GetBlock(5, 100, 5).Id);
    }
}
