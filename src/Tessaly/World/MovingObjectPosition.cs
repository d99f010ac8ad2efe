namespace Tessaly.World;

/// <summary>What a ray hit, and where.</summary>
public sealed class MovingObjectPosition(int blockX, int blockY, int blockZ, int sideHit, Vector3 hitVec)
{
    public EnumMovingObjectType TypeOfHit { get; } = EnumMovingObjectType.Tile;

    public int BlockX { get; } = blockX;

    public int BlockY { get; } = blockY;

    public int BlockZ { get; } = blockZ;

    public int SideHit { get; } = sideHit;

    /// <summary>The point in the scene.</summary>
    public Vector3 HitVec { get; } = hitVec;
}
