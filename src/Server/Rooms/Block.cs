namespace Server.Rooms;

/// <summary>What fills a cell.</summary>
internal readonly record struct Block(byte Type, byte Data);
