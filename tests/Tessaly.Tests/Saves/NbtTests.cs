/*
 * Checks the reading, writing and querying of NBT trees, first in memory and then through gzip
 * files. One hand-written tree pins the byte layout in both directions, and a small one built in
 * code pins the rules of query paths. The damaged trees and the shortened files must end in an
 * InvalidDataException, whatever sizes or depths they claim. The tests of files share one
 * temporary path, which is overwritten for each case and deleted at the end.
 */
using System.IO.Compression;
using Tessaly.Saves;

namespace Tessaly.Tests.Saves;

public sealed class NbtTests : IDisposable
{
    private readonly string _path = Path.GetTempFileName();

    public void Dispose() => File.Delete(_path);

    /// <summary>
    /// Each tag is a kind byte, a two-byte name length, the name and the value, high bytes first.
    /// So 2, 0, 1, 's', 0xFF, 0xFE is a short named s with the value -2. Kind 0 ends a compound and
    /// has no name.
    /// </summary>
    [Fact]
    public void A_tree_of_every_kind_survives_byte_for_byte()
    {
        // Written down by hand, so that a mistake made in both directions shows.
        byte[] tree =
        [
            10, 0, 0,
            1, 0, 1, (byte)'b', 200,
            2, 0, 1, (byte)'s', 0xFF, 0xFE,
            3, 0, 1, (byte)'i', 0, 0, 1, 0,
            4, 0, 1, (byte)'l', 0x80, 0, 0, 0, 0, 0, 0, 1,
            5, 0, 1, (byte)'f', 0x3F, 0xC0, 0, 0,
            6, 0, 1, (byte)'d', 0xC0, 0x23, 0x80, 0, 0, 0, 0, 0,
            7, 0, 1, (byte)'a', 0, 0, 0, 3, 1, 2, 3,
            8, 0, 2, 0xC3, 0xA4, 0, 3, 0xE2, 0x82, 0xAC,
            9, 0, 1, (byte)'n', 0, 0, 0, 0, 0,
            9, 0, 1, (byte)'m', 9, 0, 0, 0, 1, 3, 0, 0, 0, 2, 0, 0, 0, 4, 0xFF, 0xFF, 0xFF, 0xFD,
            10, 0, 1, (byte)'c', 10, 0, 0, 1, 0, 0, 7, 0, 10, 0, 0, 0, 0,
            0,
        ];
        NbtCompound root = new NbtReader(tree).ReadRoot();
        // Bytes are read as unsigned: 200 must not turn into -56.
        Assert.Equal(200, root.Query<NbtByte>("//b").Value);
        Assert.Equal(-2, root.Query<NbtShort>("//s").Value);
        Assert.Equal(256, root.Query<NbtInt>("//i").Value);
        Assert.Equal(long.MinValue + 1, root.Query<NbtLong>("//l").Value);
        Assert.Equal(1.5f, root.Query<NbtFloat>("//f").Value);
        Assert.Equal(-9.75, root.Query<NbtDouble>("//d").Value);
        Assert.Equal([1, 2, 3], root.Query<NbtByteArray>("//a").Value);
        // Lengths count UTF-8 bytes, not characters: the name takes two bytes and the value three,
        // though each is a single character.
        Assert.Equal("€", root.Query<NbtString>("//ä").Value);
        // The list m holds one list of two ints, 4 and -3. Elements carry neither kind nor name of
        // their own, as the list gives the kind once.
        Assert.Equal(-3, ((NbtList)root.Query<NbtList>("//m")[0]).Get<int>(1));
        // Both children of c have an empty name, and neither may replace the other.
        Assert.Equal(2, root.Query<NbtCompound>("//c").Count);

        var writer = new NbtWriter();
        writer.Write(root);
        Assert.Equal(tree, writer.Written.ToArray());
    }

    [Fact]
    public void Paths_find_tags_of_their_kind()
    {
        var root = new NbtCompound { new NbtCompound("Data") { new NbtInt("a/b", 1), new NbtInt("twice", 2), new NbtInt("twice", 3) } };
        // The root's name is empty, which is why paths start with two slashes. A backslash keeps
        // the slash within a name from splitting it.
        Assert.Equal(1, root.Query<NbtInt>(@"//Data/a\/b").Value);
        // Of two tags with one name the first is found, yet both are kept and counted.
        Assert.Equal(2, root.Query<NbtInt>("//Data/twice").Value);
        Assert.Equal(3, root.Query<NbtCompound>("//Data").Count);
        Assert.Throws<KeyNotFoundException>(() => root.Query("//Data/none"));
        Assert.Throws<KeyNotFoundException>(() => root.Query("/Other/Data"));
        Assert.Throws<InvalidCastException>(() => root.Query<NbtLong>("//Data/twice"));
        // Contains answers false where a query would throw, both for a tag of another kind and for
        // a path that leads on below a plain value.
        Assert.False(root.Contains<NbtLong>("//Data/twice") || root.Contains<NbtInt>("//Data/twice/none"));
        Assert.Throws<ArgumentException>(() => root.Query(""));
        Assert.Throws<ArgumentException>(() => root.Query("Data"));
    }

    /// <summary>
    /// Counts here are four bytes, so 0x7F, 0xFF, 0xFF, 0xFF claims 2,147,483,647 elements.
    /// Elements of kind 0 take no bytes, so the length of the input sets no bound to their number.
    /// The deep trees would overflow the stack of a reader that recurses without a limit, which
    /// ends the process and can't be caught. The case of 0x200000 empty compounds is well formed,
    /// with one zero for each and one for the root, and is refused for its size.
    /// </summary>
    public static TheoryData<string, byte[]> DamagedTrees => new()
    {
        { "no tree", [1, 0, 0, 0] },
        { "nothing", [] },
        { "cut short", [10, 0, 0, 3, 0, 1, (byte)'i', 0] },
        { "a text longer than the file", [10, 0xFF, 0xFF, 1] },
        { "an unknown kind", [10, 0, 0, 77, 0, 0, 0] },
        { "two billion compounds", [10, 0, 0, 9, 0, 0, 10, 0x7F, 0xFF, 0xFF, 0xFF, 0, 0, 0, 0] },
        { "two billion nothings", [10, 0, 0, 9, 0, 0, 0, 0x7F, 0xFF, 0xFF, 0xFF, 0] },
        { "two billion bytes", [10, 0, 0, 7, 0, 0, 0x7F, 0xFF, 0xFF, 0xFF, 0] },
        { "fewer than no elements", [10, 0, 0, 9, 0, 0, 1, 0xFF, 0xFF, 0xFF, 0xFF, 0] },
        { "10,000 compounds deep", [.. Enumerable.Repeat<byte[]>([10, 0, 0], 10_000).SelectMany(step => step)] },
        { "10,000 lists deep", [10, 0, 0, 9, 0, 0, .. Enumerable.Repeat<byte[]>([9, 0, 0, 0, 1], 10_000).SelectMany(step => step)] },
        { "millions of elements", [10, 0, 0, 9, 0, 0, 10, 0, 0x20, 0, 0, .. new byte[0x200001]] },
        { "more than any world holds", [10, 0, 0, 7, 0, 0, 4, 0, 0, 0, .. new byte[70_000_000]] },
    };

    [Theory]
    [MemberData(nameof(DamagedTrees), DisableDiscoveryEnumeration = true)]
    public void A_corrupt_tree_is_refused(string damage, byte[] tree)
    {
        // The block must end before the file is loaded, since disposing the packer writes out the
        // rest and closes the file.
        using (var packer = new GZipStream(File.Create(_path), CompressionLevel.Fastest))
            packer.Write(tree);
        // The counter only grows, so memory that has been collected again still counts. Reserving
        // an array for a claimed two billion bytes would break the limit even if the right
        // exception followed.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => new NbtFileProcessor().LoadFile(_path));
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 800_000_000, damage);
    }

    [Fact]
    public void Only_the_first_part_of_a_compressed_file_counts()
    {
        var files = new NbtFileProcessor();
        files.SaveCompressedFile(_path, new NbtFile([new NbtInt("kept", 5)]));
        byte[] file = File.ReadAllBytes(_path);
        // GZipStream would read a second gzip part on as more of the same data. Another whole
        // file, stray bytes and zeros must all leave the value at 5.
        foreach (byte[] rest in new byte[][] { file, [1, 2, 3], new byte[30] })
        {
            File.WriteAllBytes(_path, [.. file, .. rest]);
            Assert.Equal(5, files.LoadFile(_path).Query<NbtInt>("//kept").Value);
        }
        // A gzip header takes at least 10 bytes, so 5 cuts through it and 15 ends just after it,
        // within the packed data.
        foreach (int length in new[] { 0, 5, 15, file.Length / 2 })
        {
            File.WriteAllBytes(_path, file[..length]);
            Assert.Throws<InvalidDataException>(() => files.LoadFile(_path));
        }
    }
}
