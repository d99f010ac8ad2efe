/*
 * Damages a saved region of sixteen chunks in many ways and checks that RegionMender, followed by
 * normal loading, brings back exactly the chunks whose records survived. The first test saves
 * marked chunks, keeps the bytes of their records, and for each seed writes a copy spoiled by
 * Damage and runs Play twice. Play mends, loads, builds and saves as a game would, and returns the
 * places that still carry the mark. It also sets _isMended and _isTold, which the test reads
 * afterwards, so _isTold has to be reset before each new damage.
 */
using System.Buffers.Binary;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class RegionMenderTests : IDisposable
{
    private const int Cases = 16;
    private const int TableBytes = 4096;
    /// <summary>
    /// Two columns by eight rows, with x running fastest. That is also the order of the entries in
    /// the region's table, so the list can be compared directly with what ReadTable returns.
    /// </summary>
    private static readonly Vector2i[] Places = [.. Enumerable.Range(0, 16).Select(static i => new Vector2i(i % 2, i / 2))];

    private readonly TestSave _save = new();
    private bool _isMended;
    private bool _isTold;

    private string Kept => Path.Combine(_save.Folder, Salvage.FolderName);

    public void Dispose() => _save.Dispose();

    [Theory]
    [InlineData(GameType.Creative, MapType.Saved)]
    [InlineData(GameType.Survival, MapType.Flat)]
    public void Whatever_is_left_of_a_damaged_region_is_found_and_the_rest_is_told(GameType gameType, MapType mapType)
    {
        LoggedErrors.Allow("can't be loaded");
        (Globals.GameType, Globals.MapType) = (gameType, mapType);
        // The region is saved twice, so that records which grow in the second save have to find
        // new places. Only the second save has the glass block, so an outdated record that is
        // brought back doesn't count as found.
        _save.Chunks.SaveChunks([.. Places.Select(TestWorld.NewChunk)]);
        List<Chunk> chunks = [.. Places.Select(TestWorld.NewChunk)];
        Build(chunks, new Random(1));
        chunks.ForEach(static chunk => chunk.SetBlock(TestWorld.Cell(BlockSet.GLASS_ID), 5, 120, 5));
        _save.Chunks.SaveChunks(chunks);
        _save.Save();
        string path = _save.RegionPath(0, 0);
        byte[] file = File.ReadAllBytes(path);
        byte[][] records = Array.ConvertAll(Places, place => new RegionFile(file).Read(place)!.ToArray());
        Assert.Equal(Places, Play());
        Assert.False(_isTold || Directory.Exists(Kept));

        for (int seed = 0; seed < Cases; seed++)
        {
            byte[] damaged = Damage(file, new Random(seed));
            File.WriteAllBytes(path, damaged);
            _isTold = false;
            // A chunk is expected back if the bytes of its record still occur anywhere in the
            // file, whether or not the table points to them.
            Vector2i[] left = [.. Places.Where((_, i) => damaged.AsSpan().IndexOf(records[i]) >= 0)];
            Assert.Equal(left, Play());
            Assert.True(_isTold || left.Length == Places.Length, $"Nobody was told of damage {seed}.");
            // This has to come before the second Play, which overwrites _isMended.
            Assert.True(!_isMended || Directory.GetFiles(Kept).Any(copy => File.ReadAllBytes(copy).SequenceEqual(damaged)));
            Assert.Equal(left, Play());
        }
    }

    [Fact]
    public void Records_that_claim_the_rest_of_the_file_give_what_they_hold()
    {
        _save.Chunks.SaveChunks([.. Places.Select(TestWorld.NewChunk)]);
        string path = _save.RegionPath(0, 0);
        byte[] file = File.ReadAllBytes(path);
        int length = file.Length;
        Array.Resize(ref file, length + (1 << 21));
        file.AsSpan(0, TableBytes).Clear();
        // With the table cleared, the records can be found only by searching. Each sector now
        // claims 1 MiB, and the 2 MiB of zeros added at the end keep even the last claim inside
        // the file. Sixteen records kept at their claimed size would come to 16 MiB.
        for (int at = 2 * TableBytes; at < length; at += TableBytes)
            BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(at), 1 << 20);
        File.WriteAllBytes(path, file);

        Assert.True(RegionMender.Mend(_save.Folder));
        Assert.Equal(Places, RegionFile.ReadTable(path));
        Assert.InRange(new FileInfo(path).Length, 1, 4 * length);
    }

    /// <summary>Zeroed blocks, flipped bits, or a lost end.</summary>
    private static byte[] Damage(byte[] file, Random random)
    {
        byte[] damaged = [.. file];
        int kind = random.Next(3);
        // Zeroing starts in the first 8192 bytes, which are the tables, and can run on into the
        // records. Flips hit one to three bits in the entries of Places: a row of 32 entries takes
        // 128 bytes, and its first 8 bytes belong to x = 0 and 1. A cut leaves at least the tables
        // and one sector.
        if (kind == 0)
            damaged.AsSpan(random.Next(16) * 512, random.Next(1, 9) * 512).Clear();
        else if (kind == 1)
            for (int i = random.Next(3); i >= 0; i--)
                damaged[random.Next(8) * 128 + random.Next(8)] ^= (byte)(1 << random.Next(8));
        else
            Array.Resize(ref damaged, random.Next(3 * TableBytes, file.Length));
        return damaged;
    }

    /// <summary>Fills a part of some chunks, so that their records grow.</summary>
    private static void Build(List<Chunk> chunks, Random random)
    {
        // Heights stay below 100, so building never replaces the glass at 120.
        foreach (Chunk chunk in chunks.Where(_ => random.Next(2) == 0))
            for (int i = random.Next(6000); i > 0; i--)
                chunk.SetBlock(TestWorld.Cell((byte)random.Next(1, 20)), random.Next(16), random.Next(1, 100), random.Next(16));
    }

    /// <summary>Opens the world, builds in it and saves it.</summary>
    /// <returns>The chunks that were as they had been.</returns>
    private IEnumerable<Vector2i> Play()
    {
        // Mending has to come before the provider loads the chunks from the file.
        _isMended = RegionMender.Mend(_save.Folder);
        _isTold |= _isMended;
        _save.Restart();
        MapGenerator? generator = Globals.IsSurvival
            ? new MapGenerator(MapGenerator.GeneratorType.Flat, 5, isChanged: false, mobGenerator: null)
            : null;
        var provider = new SinglePlayerChunkProvider(generator, FileProcessor.Instance);
        provider.ChunkLost += () => _isTold = true;
        List<Chunk> chunks = provider.GetChunks(Places);
        Build(chunks, new Random(2));
        provider.SaveChunks(chunks);
        _save.Save();
        return Places.Where(place => chunks.Exists(chunk => chunk.Position == place && chunk.GetBlock(5, 120, 5).Id == BlockSet.GLASS_ID));
    }
}
