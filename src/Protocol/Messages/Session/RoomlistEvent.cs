namespace Protocol;

/// <summary>A page of a list of rooms, or of what a search found.</summary>
public sealed class RoomlistEvent() : ClientGameEvent(S_ROOM_LIST_RESP)
{
    public RoomsPacket RoomsPacket { get; private set; } = new();

    public override void Parse(BEBinaryParser parser) => RoomsPacket = ObjectCodec.DecodeRoomsPacket(parser);
}
