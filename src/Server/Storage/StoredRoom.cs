using Server.Rooms;

namespace Server.Storage;

/// <summary>A room as the database knows it.</summary>
internal sealed record StoredRoom(RoomDetails Details, WorldSize Size, int Entrances, int Rating);
