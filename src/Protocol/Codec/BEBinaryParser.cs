namespace Protocol;

/// <summary>Reads one message's body. What lies past its end reads as 0, is not consumed, and still counts.</summary>
public sealed class BEBinaryParser(Stream stream) : BEBinaryReader(stream)
{
    public int PackageLength { get; set; }

    /// <summary>How many bytes were asked for so far.</summary>
    public int CurrentIndex { get; set; }

    public override int Remaining => Math.Clamp(PackageLength - CurrentIndex, 0, base.Remaining);

    public override byte ReadByte() => Advance(1) ? base.ReadByte() : (byte)0;

    public override int Read(byte[] buffer, int index, int count) => Advance(count) ? base.Read(buffer, index, count) : 0;

    /// <summary>Counts the bytes that the characters take, which may be more than one each.</summary>
    public override int Read(char[] buffer, int index, int count)
    {
        if (!Advance(count))
            return 0;
        long start = BaseStream.Position;
        int read = base.Read(buffer, index, count);
        CurrentIndex += (int)(BaseStream.Position - start) - read;
        return read;
    }

    /// <summary>Returns as many of the bytes as the body still holds.</summary>
    public override byte[] ReadBytes(int count)
    {
        byte[] bytes = base.ReadBytes(Math.Min(count, Remaining));
        CurrentIndex += count;
        return bytes;
    }

    /// <summary>Whether exactly the body was read.</summary>
    public bool Check() => CurrentIndex == PackageLength;

    private bool Advance(int count) => (CurrentIndex += count) <= PackageLength;
}
