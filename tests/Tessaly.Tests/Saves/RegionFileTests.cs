/*
 * Checks how RegionFile lays chunk records out in 4096-byte sectors and how it copes with damaged
 * tables and truncated files. The tests write records into an empty region and pass its Contents
 * through a real temporary file with Save. Location and Locate then read or overwrite a chunk's
 * entry in the raw bytes, and a new RegionFile built from those bytes shows what a later reader
 * would find.
 */
using System.Buffers.Binary;
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Tests.Saves;

public sealed class RegionFileTests : IDisposable
{
    private const int Sector = 4096;
    private static readonly Vector2i A = new(0, 0);
    /// <summary>
    /// Coordinates wrap within the table: -31 &amp; 31 is 1 and 32 &amp; 31 is 0, so B's entry lies
    /// between those of A and C.
    /// </summary>
    private static readonly Vector2i B = new(-31, 32);
    private static readonly Vector2i C = new(2, 0);

    private readonly string _path = Path.GetTempFileName();

    public void Dispose() => File.Delete(_path);

    /// <summary>
    /// A record takes 5 bytes besides its data, and a full sector already costs another one: 4090 +
    /// 5 = 4095 fits in one sector, 4091 + 5 = 4096 takes two. 1,044,474 + 5 is one byte short of
    /// 255 sectors, the highest count that the low byte of a location can hold.
    /// </summary>
    [Theory]
    [InlineData(4090, 1)]
    [InlineData(4091, 2)]
    [InlineData(1_044_474, 255)]
    public void The_first_record_follows_the_tables(int length, int sectors)
    {
        var region = new RegionFile([]);
        Assert.True(region.Write(B, Record(length)));
        byte[] file = Save(region);
        Assert.Equal((2 + sectors) * Sector, file.Length);
        Assert.Equal(2 << 8 | sectors, Location(file, B));
        Assert.Equal(length + 1, BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(2 * Sector)));
        Assert.Equal(2, file[2 * Sector + 4]);
        Assert.Equal(Record(length), Read(new RegionFile(file), B));
    }

    [Fact]
    public void A_record_that_is_too_large_leaves_the_old_one()
    {
        var region = new RegionFile([]);
        region.Write(A, Record(10));
        Assert.False(region.Write(A, Record(1_044_475)));
        Assert.Equal(Record(10), Read(region, A));
    }

    [Fact]
    public void Records_move_to_the_first_place_where_they_fit()
    {
        var region = new RegionFile([]);
        foreach (Vector2i chunk in new[] { A, B, C })
            region.Write(chunk, Record(10));
        // A, B and C start in sectors 2, 3 and 4. Twenty bytes still fit in sector 3, but 5000
        // need two sectors and C holds sector 4, so B then goes to 5.
        region.Write(B, Record(20));
        Assert.Equal(3 << 8 | 1, Location(Save(region), B));
        region.Write(B, Record(5000));
        Assert.Equal(5 << 8 | 2, Location(Save(region), B));
        Assert.Empty(region.FindStrays());
        // Its own sector and the one that B left make room.
        region.Write(A, Record(5000));
        Assert.Equal(2 << 8 | 2, Location(Save(region), A));
        AssertRecords(region, (A, 5000), (B, 5000), (C, 10));
        Assert.Null(region.Read(new Vector2i(5, 5)));
    }

    [Fact]
    public void Wild_tables_damage_no_other_record()
    {
        var region = new RegionFile([]);
        region.Write(A, Record(10));
        region.Write(C, Record(30));
        byte[] file = Save(region);
        // In turn: a sector inside the tables, one far past the end, a run that starts at C's
        // sector and leaves the file, a count of zero, and a start at sector 0.
        foreach (int location in new[] { 1 << 8 | 1, 0xFFFFFF << 8 | 255, 3 << 8 | 9, 3 << 8, 255 })
        {
            Locate(file, B, location);
            region = new RegionFile([.. file]);
            Assert.Throws<InvalidDataException>(() => region.Read(B));
            region.Write(B, Record(50));
            AssertRecords(region, (A, 10), (B, 50), (C, 30));
        }

        // Two chunks share a sector: writing one leaves the other.
        Locate(file, B, Location(file, A));
        region = new RegionFile([.. file]);
        region.Write(B, Record(50));
        AssertRecords(region, (A, 10), (B, 50), (C, 30));

        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(2 * Sector), int.MaxValue);
        Assert.Throws<InvalidDataException>(() => new RegionFile(file).Read(A));
    }

    /// <summary>
    /// The cuts leave nothing, a part of the first table, a part of the second, and both tables
    /// with 101 bytes of A's record.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    [InlineData(5000)]
    [InlineData(2 * Sector + 101)]
    public void A_file_cut_short_can_be_written_again(int length)
    {
        var region = new RegionFile([]);
        region.Write(A, Record(3000));
        region = new RegionFile(Save(region)[..length]);
        region.Write(C, Record(40));
        Assert.Equal(Record(40), Read(new RegionFile(Save(region)), C));
    }

    private static void AssertRecords(RegionFile region, params (Vector2i Chunk, int Length)[] records)
    {
        foreach ((Vector2i chunk, int length) in records)
            Assert.Equal(Record(length), Read(region, chunk));
    }

    /// <summary>
    /// The values start at length instead of zero, so Record(10) begins with 70 and Record(50) with
    /// 94, and a shorter record can't pass for the start of a longer one.
    /// </summary>
    private static byte[] Record(int length) => [.. Enumerable.Range(length, length).Select(i => (byte)(i * 7))];

    private static byte[] Read(RegionFile region, Vector2i chunk)
    {
        using var copy = new MemoryStream();
        region.Read(chunk)!.CopyTo(copy);
        return copy.ToArray();
    }

    private static int Location(byte[] file, Vector2i chunk) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(Entry(chunk)));

    private static void Locate(byte[] file, Vector2i chunk, int location) =>
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(Entry(chunk)), location);

    private static int Entry(Vector2i chunk) => 4 * ((chunk.X & 31) + (chunk.Z & 31) * 32);

    private byte[] Save(RegionFile region)
    {
        File.WriteAllBytes(_path, region.Contents);
        return File.ReadAllBytes(_path);
    }
}
