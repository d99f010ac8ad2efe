namespace Protocol;

/// <summary>One page of a list of rooms.</summary>
public sealed class RoomsPacket
{
    public List<RoomPack> Rooms { get; init; } = [];

    public int CurPacket { get; init; }

    public int PacketCount { get; init; }

    public RoomType SortType { get; init; }

    /// <summary>How many rooms the whole list has.</summary>
    public short InitRoomlistSize { get; init; }

    public override string ToString() =>
        $"RoomsPacket( rooms: {Rooms.Count} curpack: {CurPacket} packcount: {PacketCount} sorttype: {(byte)SortType} initsize: {InitRoomlistSize} )";
}
