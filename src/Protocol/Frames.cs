using System.Buffers.Binary;

namespace Protocol;

/// <summary>A frame is a marker, the payload's length and the payload: one message.</summary>
public static class Frames
{
    public const int Marker = 28;

    /// <summary>Returns the frame of a request, to be sent in one write.</summary>
    public static byte[] Encode(ClientGameEvent request)
    {
        using BEBinaryWriter writer = ObjectCodec.PreparePackBuffer();
        writer.Write(Marker);
        writer.Write(0);
        int length = request.Write(writer);
        byte[] frame = ObjectCodec.ByteBufferToArray(writer);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(sizeof(int)), length);
        return frame;
    }

    /// <summary>The length that a frame's header announces. The marker is not looked at.</summary>
    public static int PayloadLength(ReadOnlySpan<byte> header) => BinaryPrimitives.ReadInt32BigEndian(header[sizeof(int)..]);
}
