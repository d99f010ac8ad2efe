namespace Protocol;

/// <summary>What the player may do in the room, or why they were not let in.</summary>
public sealed class JoinRoomResponseEvent() : ClientGameEvent(S_JOIN_ROOM_RESP)
{
    public bool IsOwner { get; private set; }

    public bool IsReadOnly { get; private set; }

    public override void Parse(BEBinaryParser parser)
    {
        if (HasError)
            Message = IOUtils.GetString(parser, ByteArrayLength);
        else
            (IsOwner, IsReadOnly) = (parser.ReadByte() == 1, parser.ReadByte() == 1);
    }
}
