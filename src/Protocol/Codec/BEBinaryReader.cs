/*
 * Decodes each multi-byte number from a small buffer that Number refills through the virtual Read.
 * A subclass that overrides Read, as BEBinaryParser does to stop at the end of a body, thereby
 * governs the numbers too. Strings and decimals are refused with an exception.
 */
using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Protocol;

/// <summary>Reads big-endian numbers from a stream that can seek. Bytes that the stream lacks count as 0.</summary>
public class BEBinaryReader(Stream stream, Encoding? encoding = null) : BinaryReader(stream, encoding ?? Encoding.UTF8)
{
    private readonly byte[] _number = new byte[sizeof(long)];

    /// <summary>How many bytes are left to read.</summary>
    public virtual int Remaining => (int)(BaseStream.Length - BaseStream.Position);

    public override short ReadInt16() => ReadInt16BigEndian(Number(sizeof(short)));

    public override ushort ReadUInt16() => ReadUInt16BigEndian(Number(sizeof(ushort)));

    public override int ReadInt32() => ReadInt32BigEndian(Number(sizeof(int)));

    public override uint ReadUInt32() => ReadUInt32BigEndian(Number(sizeof(uint)));

    public override long ReadInt64() => ReadInt64BigEndian(Number(sizeof(long)));

    public override ulong ReadUInt64() => ReadUInt64BigEndian(Number(sizeof(ulong)));

    public override float ReadSingle() => ReadSingleBigEndian(Number(sizeof(float)));

    public override double ReadDouble() => ReadDoubleBigEndian(Number(sizeof(double)));

    public override string ReadString() => throw new NotImplementedException();

    public override decimal ReadDecimal() => throw new NotImplementedException();

    /// <summary>
    /// The span points into the shared buffer, so it must be decoded before the next call.
    /// </summary>
    private ReadOnlySpan<byte> Number(int width)
    {
        // Clearing first makes missing bytes 0 instead of leftovers: an int with only 01 02 left
        // reads as 0x01020000.
        Array.Clear(_number);
        _ = Read(_number, 0, width);
        return _number.AsSpan(0, width);
    }
}
