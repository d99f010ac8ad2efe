namespace Protocol;

/// <summary>Reads another stream, but only so far: a few packed bytes can unpack to any length.</summary>
internal sealed class MeteredStream(Stream source) : Stream
{
    private long _position;

    /// <summary>A read that ends past this position is an <see cref="InvalidDataException"/>.</summary>
    public long Limit { get; set; }

    public override bool CanRead => true;

    public override bool CanSeek => false;

    public override bool CanWrite => false;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => _position;
        set => throw new NotSupportedException();
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        // One byte more than is allowed tells a stream that ends at the limit from one that goes on.
        int count = source.Read(buffer[..(int)Math.Clamp(Limit - _position + 1, 0, buffer.Length)]);
        _position += count;
        return _position <= Limit ? count : throw new InvalidDataException("The package unpacks to too much.");
    }

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            source.Dispose();
        base.Dispose(disposing);
    }
}
