namespace Protocol;

/// <summary>What a player who was let into a room may do there.</summary>
public readonly record struct RoomResponse(bool IsOwner, bool IsReadOnly);
