namespace Protocol;

/// <summary>The lists of rooms that a server keeps.</summary>
public enum RoomType : byte
{
    RoomsSearch = 0,
    RoomsByPlayerNumber = 1,
    RoomsByRating = 3,
    RoomsReadOnly = 4,
}
