using Tessaly.Creatures;

namespace Tessaly.World;

/// <summary>What a ray or a thrown thing hit, and where: a face of a block, or an entity.</summary>
public sealed class MovingObjectPosition
{
    public MovingObjectPosition(int blockX, int blockY, int blockZ, int sideHit, Vector3 hitVec)
    {
        (BlockX, BlockY, BlockZ, SideHit) = (blockX, blockY, blockZ, sideHit);
        HitVec = hitVec;
    }

    public MovingObjectPosition(Entity entity)
    {
        EntityHit = entity;
        HitVec = entity.Position;
    }

    public EnumMovingObjectType TypeOfHit => EntityHit == null ? EnumMovingObjectType.Tile : EnumMovingObjectType.Entity;

    public int BlockX { get; }

    public int BlockY { get; }

    public int BlockZ { get; }

    public int SideHit { get; }

    /// <summary>The point in the scene.</summary>
    public Vector3 HitVec { get; }

    public Entity? EntityHit { get; }
}
