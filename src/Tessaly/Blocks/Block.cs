using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

public partial class Block(byte id, BlockMaterial material)
{
    public byte Id { get; } = id;

    public BlockMaterial Material { get; } = material;

    public string Name => "";

    public bool Transparent => Material.Transparent;

    public bool NeedsRandomTicks => false;

    public bool NeedGenerateParticles => false;

    public bool TileProvider => false;

    public virtual Vector3 GetSize(BlockData blockData) => Vector3.One;

    public virtual Vector3 GetCursorSize(BlockData blockData) => Vector3.One;

    public virtual Vector3 GetCenterOffset(BlockData blockData) => Vector3.Zero;

    public virtual Vector3 GetSize(BlockData blockData, Map map, Vector3i position) => GetSize(blockData);

    public virtual Vector3 GetCenterOffset(BlockData blockData, Map map, Vector3i position) => GetCenterOffset(blockData);

    public virtual void UpdateTick(Map map, Vector3i pos)
    {
    }

    public virtual void GenerateParticle(Map map, Vector3i pos)
    {
    }

    public virtual void OnNeighborBlockChange(Map map, Vector3i position)
    {
    }

    public virtual bool OnBlockActivated(Map map, Vector3i position, byte metadata) => false;

    public virtual void VelocityToAddToEntity(Map map, int x, int y, int z, Entity entity, ref Vector3 velocity)
    {
    }

    public virtual void AddCollisionBoxesToList(
        Map map, int x, int y, int z, AABB entityAABB, List<AABB> collisionList, Entity? entity)
    {
    }

    public AABB GetCollisionBoundingBox(BlockData blockData, Vector3i position, Map map) =>
        AABB.NewBoundingBox(0, 0, 0, 1, 1, 1);
}
