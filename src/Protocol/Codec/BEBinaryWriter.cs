/*
 * Turns each integer's bytes around before the base class writes them, so that BEBinaryReader can
 * read them back. Floating-point numbers take the same way as the integers that share their bits.
 * Decimals are refused with an exception.
 */
using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Protocol;

/// <summary>Writes numbers big-endian.</summary>
public sealed class BEBinaryWriter(Stream stream, Encoding? encoding = null) : BinaryWriter(stream, encoding ?? Encoding.UTF8)
{
    public BEBinaryWriter() : this(Stream.Null)
    {
    }

    // The base class writes little-endian on every machine.
    public override void Write(short value) => base.Write(ReverseEndianness(value));

    public override void Write(ushort value) => base.Write(ReverseEndianness(value));

    /// <summary>
    /// The int 1 becomes 0x01000000, which the base class lays down as 00 00 00 01.
    /// </summary>
    public override void Write(int value) => base.Write(ReverseEndianness(value));

    public override void Write(uint value) => base.Write(ReverseEndianness(value));

    public override void Write(long value) => base.Write(ReverseEndianness(value));

    public override void Write(ulong value) => base.Write(ReverseEndianness(value));

    /// <summary>
    /// Goes to the int overload above, which does the one reversal: 1f is written as 3F 80 00 00.
    /// </summary>
    public override void Write(float value) => Write(BitConverter.SingleToInt32Bits(value));

    public override void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));

    public override void Write(decimal value)
    {
        ProtocolLog.LogWarning("NotImplementedException");
        throw new NotImplementedException();
    }
}
