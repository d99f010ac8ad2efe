namespace Protocol;

/// <summary>One page of the cells that were changed since a room's world was uploaded.</summary>
public sealed record ModifiedBlockPack(IReadOnlyList<BlockInfo> Blocks, int CurPacket, int PacketCount);
