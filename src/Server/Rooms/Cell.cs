namespace Server.Rooms;

/// <summary>A place in the world.</summary>
internal readonly record struct Cell(short X, short Y, short Z)
{
    public static Cell Of(BlockInfo block) => new((short)block.WorldX, block.Y, (short)block.WorldZ);

    public BlockInfo With(Block block) => BlockInfo.At(X, Y, Z, block.Type, block.Data);
}
