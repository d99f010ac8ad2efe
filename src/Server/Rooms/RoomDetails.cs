namespace Server.Rooms;

/// <summary>What is fixed when a room is created.</summary>
/// <param name="Owner">The hash of the device that created it.</param>
/// <param name="Password">Salt and hash; null for an open room.</param>
internal sealed record RoomDetails(int Id, string Name, string Owner, byte[]? Password, bool IsReadOnly);
