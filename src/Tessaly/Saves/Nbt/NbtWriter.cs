/*
 * Turns a tree into big-endian bytes in a growing buffer. Write puts down kind and name, then
 * WritePayload adds the value and calls back into Write for the children of compounds, or into
 * itself for the elements of lists. Successive roots follow one another without a separator until
 * Clear.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Tessaly.Saves;

/// <summary>Writes trees into memory, in the form that <see cref="NbtReader"/> reads.</summary>
internal sealed class NbtWriter
{
    private readonly ArrayBufferWriter<byte> _buffer = new();

    /// <summary>
    /// A view into the buffer, not a copy, so take what is needed before the next Write or Clear.
    /// </summary>
    public ReadOnlyMemory<byte> Written => _buffer.WrittenMemory;

    /// <summary>Tags are equal if their bytes are.</summary>
    public static byte[] ToBytes(params IEnumerable<NbtTag?> tags)
    {
        var writer = new NbtWriter();
        foreach (NbtTag? tag in tags)
            if (tag != null)
                writer.Write(tag);
        return writer.Written.ToArray();
    }

    /// <summary>
    /// Keeps the allocated memory for the next tree.
    /// </summary>
    public void Clear() => _buffer.ResetWrittenCount();

    /// <summary>Writes a tag with its kind and name.</summary>
    public void Write(NbtTag tag)
    {
        WriteByte((byte)tag.Type);
        WriteText(tag.Name);
        WritePayload(tag);
    }

    private void WritePayload(NbtTag tag)
    {
        switch (tag)
        {
            case NbtByte { Value: var value }:
                WriteByte(value);
                break;
            case NbtShort { Value: var value }:
                BinaryPrimitives.WriteInt16BigEndian(Reserve(2), value);
                break;
            case NbtInt { Value: var value }:
                WriteInt(value);
                break;
            case NbtLong { Value: var value }:
                BinaryPrimitives.WriteInt64BigEndian(Reserve(8), value);
                break;
            case NbtFloat { Value: var value }:
                BinaryPrimitives.WriteSingleBigEndian(Reserve(4), value);
                break;
            case NbtDouble { Value: var value }:
                BinaryPrimitives.WriteDoubleBigEndian(Reserve(8), value);
                break;
            case NbtByteArray { Value: var value }:
                WriteInt(value.Length);
                _buffer.Write(value);
                break;
            case NbtString { Value: var value }:
                WriteText(value);
                break;
            case NbtList list:
                // The kind stands once for the whole list, so elements go through WritePayload,
                // without kind or name of their own.
                WriteByte((byte)list.ElementType);
                WriteInt(list.Count);
                foreach (NbtTag element in list)
                    WritePayload(element);
                break;
            case NbtCompound compound:
                foreach (NbtTag child in compound)
                    Write(child);
                // Compounds store no count; the reader goes on until it meets this byte.
                WriteByte((byte)NbtTagType.End);
                break;
        }
    }

    private void WriteText(string text)
    {
        // The prefix counts UTF-8 bytes, not characters: "é" is stored as 0, 2 and then two bytes.
        // Two bytes of prefix allow 65535 at most.
        int length = Encoding.UTF8.GetByteCount(text);
        if (length > ushort.MaxValue)
            throw new InvalidDataException($"A text of {length} bytes is too long to be stored.");
        BinaryPrimitives.WriteUInt16BigEndian(Reserve(2), (ushort)length);
        Encoding.UTF8.GetBytes(text, Reserve(length));
    }

    private void WriteInt(int value) => BinaryPrimitives.WriteInt32BigEndian(Reserve(4), value);

    private void WriteByte(byte value) => Reserve(1)[0] = value;

    private Span<byte> Reserve(int length)
    {
        // GetSpan may return more than asked for, hence the cut. The bytes count as written at
        // once, so callers must fill them all before reserving again, as growth can move the
        // buffer.
        Span<byte> span = _buffer.GetSpan(length)[..length];
        _buffer.Advance(length);
        return span;
    }
}
