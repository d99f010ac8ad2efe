using System.Buffers;
using System.Numerics;
using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;
using static Protocol.GameEvent;

namespace Server.Connections;

/// <summary>
/// A client's request, whose body is read field by field. Unlike the client's own reader it forgives nothing:
/// a missing byte is an <see cref="InvalidDataException"/>.
/// </summary>
internal sealed class Request
{
    private ReadOnlyMemory<byte> _rest;

    private Request(ReadOnlyMemory<byte> payload)
    {
        _rest = payload;
        Type = ReadByte();
        Take(sizeof(sbyte) + sizeof(int)); // An error, and a player id that anyone can forge.
        ReadText(); // Only ever repeats a room's name from the body.
        if (ReadInt32() != _rest.Length)
            throw new InvalidDataException("a request's body does not fit its frame");
    }

    public byte Type { get; }

    /// <summary>How much the request counts against its device's <see cref="Throttle"/>.</summary>
    public int Weight => Type is C_PLAYER_MOVE_REQ or C_SET_BLOCK_TYPE_REQ or C_PLAYER_ACTION_REQ or C_PING_REQ ? 1 : Limits.HeavyRequestWeight;

    /// <summary>How much it counts against its address's.</summary>
    public int WeightForAddress => Type is C_SET_BLOCK_TYPE_REQ ? Limits.EditWeightForAddress : Weight;

    public bool IsAtEnd => _rest.IsEmpty;

    /// <summary>Cuts the first frame off the received bytes, if all of it is there.</summary>
    public static Request? TryTake(ref ReadOnlySequence<byte> received)
    {
        Span<byte> header = stackalloc byte[ClientGameEvent.EVENT_HEADER_SIZE];
        if (received.Length < header.Length)
            return null;
        received.Slice(0, header.Length).CopyTo(header);
        int length = Frames.PayloadLength(header);
        if (length is <= 0 or > Limits.FrameBytes)
            throw new InvalidDataException($"a frame of {length} bytes");
        if (received.Length < header.Length + length)
            return null;
        ReadOnlySequence<byte> payload = received.Slice(header.Length, length);
        received = received.Slice(payload.End);
        return new Request(payload.IsSingleSegment ? payload.First : payload.ToArray());
    }

    public byte ReadByte() => Take(1)[0];

    public short ReadInt16() => ReadInt16BigEndian(Take(sizeof(short)));

    public int ReadInt32() => ReadInt32BigEndian(Take(sizeof(int)));

    /// <summary>A count, and one byte for each character.</summary>
    public string ReadText() => Encoding.Latin1.GetString(Take((ushort)ReadInt16()));

    /// <summary>A text that comes a second time, in UTF-8, if one byte for each character doesn't hold it.</summary>
    public string ReadTextOfAnyLetters()
    {
        string text = ReadText();
        return IsAtEnd ? text : ReadRestAsUtf8();
    }

    public string ReadRestAsUtf8() => Encoding.UTF8.GetString(Take(_rest.Length));

    public BlockInfo ReadBlock() => new(ReadInt16(), ReadInt16(), ReadInt16(), ReadInt16(), ReadInt16(), ReadByte(), ReadByte())
    {
        PrevBlockType = ReadByte(),
        PrevBlockData = ReadByte(),
    };

    /// <summary>The two vectors of a camera, as they were sent; null if they are not all numbers.</summary>
    public (Vector3 At, Vector3 Eye)? ReadCamera()
    {
        ReadInt32();
        (Vector3 at, Vector3 eye) = (ReadVector(), ReadVector());
        ReadVector();
        return float.IsFinite(at.LengthSquared() + eye.LengthSquared()) ? (at, eye) : null;
    }

    public ActionType ReadAction()
    {
        ReadInt32();
        return (ActionType)ReadByte();
    }

    private Vector3 ReadVector() => new(ReadSingle(), ReadSingle(), ReadSingle());

    private float ReadSingle() => ReadSingleBigEndian(Take(sizeof(float)));

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > _rest.Length)
            throw new InvalidDataException($"a request of type {Type} ends too soon");
        ReadOnlySpan<byte> bytes = _rest.Span[..count];
        _rest = _rest[count..];
        return bytes;
    }
}
