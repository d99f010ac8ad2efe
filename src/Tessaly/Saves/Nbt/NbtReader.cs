using System.Buffers.Binary;
using System.Text;

namespace Tessaly.Saves;

/// <summary>
/// Reads trees out of memory. Files may come from anywhere, so no length is believed before the bytes are seen to be there.
/// </summary>
internal ref struct NbtReader(ReadOnlySpan<byte> bytes)
{
    private const int MaxDepth = 512;

    // Enough to list half a million changed chunks, with three tags for each.
    private const int MaxTags = 2_000_000;

    // A few names make up nearly all of a tree, so most are texts that are there already.
    private readonly string?[] _names = new string?[64];

    private ReadOnlySpan<byte> _rest = bytes;
    private int _depth;
    private int _tags;

    /// <summary>Reads the next root.</summary>
    /// <exception cref="InvalidDataException">This isn't a tree, or a corrupt one.</exception>
    public NbtCompound ReadRoot()
    {
        if (_rest.IsEmpty || _rest[0] != (byte)NbtTagType.Compound)
            throw new InvalidDataException("File format does not start with a TAG_Compound");
        Take(1);
        return ReadCompound(ReadText());
    }

    private NbtTag ReadTag(NbtTagType type, string name)
    {
        if (++_tags > MaxTags)
            throw new InvalidDataException($"The tree has more than {MaxTags} tags.");
        return type switch
        {
            NbtTagType.Byte => new NbtByte(name, Take(1)[0]),
            NbtTagType.Short => new NbtShort(name, BinaryPrimitives.ReadInt16BigEndian(Take(2))),
            NbtTagType.Int => new NbtInt(name, ReadInt()),
            NbtTagType.Long => new NbtLong(name, BinaryPrimitives.ReadInt64BigEndian(Take(8))),
            NbtTagType.Float => new NbtFloat(name, BinaryPrimitives.ReadSingleBigEndian(Take(4))),
            NbtTagType.Double => new NbtDouble(name, BinaryPrimitives.ReadDoubleBigEndian(Take(8))),
            NbtTagType.ByteArray => new NbtByteArray(name, Take(ReadInt()).ToArray()),
            NbtTagType.String => new NbtString(name, ReadText()),
            NbtTagType.List => ReadList(name),
            NbtTagType.Compound => ReadCompound(name),
            _ => throw new InvalidDataException($"There is no kind of tag with the number {(byte)type}."),
        };
    }

    private NbtCompound ReadCompound(string name)
    {
        Enter();
        var compound = new NbtCompound(name);
        for (var type = (NbtTagType)Take(1)[0]; type != NbtTagType.End; type = (NbtTagType)Take(1)[0])
            compound.Add(ReadTag(type, ReadName()));
        _depth--;
        return compound;
    }

    private NbtList ReadList(string name)
    {
        Enter();
        var type = (NbtTagType)Take(1)[0];
        int count = ReadInt();
        if (count < 0)
            throw new InvalidDataException($"The list {name} has a length of {count}.");
        var list = new NbtList(name, type);
        // Each element takes a byte at least, so a made-up count meets the end of the data soon.
        for (int i = 0; i < count; i++)
            list.Add(ReadTag(type, ""));
        _depth--;
        return list;
    }

    private string ReadName()
    {
        ReadOnlySpan<byte> name = Take(BinaryPrimitives.ReadUInt16BigEndian(Take(2)));
        if (name.IsEmpty)
            return "";
        ref string? known = ref _names[(name[0] + 3 * name.Length) % _names.Length];
        return known != null && Ascii.Equals(name, known) ? known : known = Encoding.UTF8.GetString(name);
    }

    private string ReadText() => Encoding.UTF8.GetString(Take(BinaryPrimitives.ReadUInt16BigEndian(Take(2))));

    private int ReadInt() => BinaryPrimitives.ReadInt32BigEndian(Take(4));

    private void Enter()
    {
        if (++_depth > MaxDepth)
            throw new InvalidDataException($"The tree is more than {MaxDepth} levels deep.");
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if ((uint)count > (uint)_rest.Length)
            throw new InvalidDataException("The data ends in the middle of a tag.");
        ReadOnlySpan<byte> taken = _rest[..count];
        _rest = _rest[count..];
        return taken;
    }
}
