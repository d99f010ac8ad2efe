using static Protocol.ClientGameEvent;

namespace Protocol;

/// <summary>Gathers what a client receives and cuts it into payloads, however the frames were split or joined.</summary>
public sealed class FrameBuffer
{
    /// <summary>No message is this long: a header that says so is corrupt.</summary>
    public const int MaxPayloadLength = 16 << 20;

    private byte[] _bytes = new byte[1024];
    private int _position;

    /// <summary>The end of the received bytes; 0 again once all of them are taken.</summary>
    public int BufferEnd { get; private set; }

    public void Append(ReadOnlySpan<byte> received)
    {
        if (BufferEnd + received.Length > _bytes.Length)
        {
            _bytes.AsSpan(_position..BufferEnd).CopyTo(_bytes);
            (_position, BufferEnd) = (0, BufferEnd - _position);
        }
        if (BufferEnd + received.Length > _bytes.Length)
            Array.Resize(ref _bytes, 2 * (BufferEnd + received.Length));
        received.CopyTo(_bytes.AsSpan(BufferEnd));
        BufferEnd += received.Length;
    }

    /// <summary>Takes the next payload if all of it has arrived. It is valid until the next <see cref="Append"/>.</summary>
    /// <exception cref="InvalidDataException">The frame is absurdly long.</exception>
    public bool TryTake(out ArraySegment<byte> payload)
    {
        payload = default;
        while (BufferEnd - _position >= EVENT_HEADER_SIZE)
        {
            int length = Frames.PayloadLength(_bytes.AsSpan(_position));
            if (length > MaxPayloadLength)
                throw new InvalidDataException($"A frame of {length} bytes is too long.");
            int start = _position + EVENT_HEADER_SIZE;
            if (length > BufferEnd - start)
                return false;
            _position = start + Math.Max(length, 0);
            if (length > 0)
            {
                payload = new ArraySegment<byte>(_bytes, start, length);
                return true;
            }
            ProtocolLog.LogWarning($"Zero size event! readBuffer pos {_position}, read buffer length {_bytes.Length}, buf length {BufferEnd}");
        }
        if (_position == BufferEnd)
            _position = BufferEnd = 0;
        return false;
    }
}
