using System.Net.Sockets;

namespace Protocol;

/// <summary>One message as the client sees it: a request to write, or the header of what the server sent.</summary>
public class ClientGameEvent : GameEvent
{
    /// <summary>The bytes of a frame before its payload: the marker and the payload's length.</summary>
    public const int EVENT_HEADER_SIZE = 8;

    public ClientGameEvent(byte type = 0, sbyte error = 0, string? message = null) => (EventType, Error, Message) = (type, error, message);

    public ClientGameEvent(byte type, string? message) : this(type, 0, message)
    {
    }

    public sealed override sbyte Error { get; set; }

    public bool HasError => Error != 0;

    public sealed override int PlayerId { get; set; }

    /// <summary>The player whom the message is about. Setting one also sets <see cref="PlayerId"/>.</summary>
    public sealed override PlayerInfo? Player
    {
        get;
        set
        {
            field = value;
            PlayerId = value?.Id ?? PlayerId;
        }
    }

    /// <summary>A request's header text, or the text of a server's message.</summary>
    public string? Message { get; set; }

    /// <summary>The body of a request, or of a server's message of unknown type.</summary>
    public byte[]? Data { get; set; }

    /// <summary>The length of the body, as the server announced it.</summary>
    public int ByteArrayLength { get; private set; }

    /// <summary>The connection that the message came over. A client has only one, and never sets it.</summary>
    public Socket? Channel { get; set; }

    /// <summary>The ids of the players who are to get the message. A client never sets them.</summary>
    public HashSet<int>? RecipientSet { get; set; }

    /// <summary>Writes the request's payload and returns its length.</summary>
    public int Write(BEBinaryWriter writer)
    {
        long start = writer.BaseStream.Position;
        writer.Write(EventType);
        writer.Write(Error);
        writer.Write(PlayerId);
        BufferUtils.WriteStr(writer, Message);
        NIOUtils.PutByteArray(writer, Data);
        return (int)(writer.BaseStream.Position - start);
    }

    /// <summary>Reads what stands between the type and the body.</summary>
    public void ReadHeader(BEBinaryReader reader)
    {
        Error = reader.ReadSByte();
        PlayerId = reader.ReadInt32();
        NIOUtils.GetStr(reader);
        ByteArrayLength = reader.ReadInt32();
    }

    /// <summary>Reads all that follows the type, for a message without a class of its own.</summary>
    public void Read(BEBinaryReader reader)
    {
        Error = reader.ReadSByte();
        PlayerId = reader.ReadInt32();
        Message = NIOUtils.GetStr(reader);
        Data = NIOUtils.GetByteArray(reader);
    }

    /// <summary>Reads the body.</summary>
    public virtual void Parse(BEBinaryParser parser)
    {
    }

    /// <summary>Chooses what the player reads, once the body is parsed.</summary>
    public virtual void ChooseText(TextLookup texts)
    {
    }

    public override string ToString() => $"Event[type:{EventType}, playerId:{PlayerId}, message:{Message}, error:{Error}]";
}
