using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Tall grass. One time in ten there are seeds in it.</summary>
public sealed class GrassBlock(byte id) : PlantBlock(id, BlockMaterial.Grass)
{
    public override byte IdDropped(byte blockMetaData) => BlockSet.Seeds;

    public override int QuantityDropped() => Chance.OneIn(10) ? 1 : 0;

    public override Vector3 GetSize(BlockData blockData) => new(1f, 0.47f, 1f);

    public override Vector3 GetCenterOffset(BlockData blockData) => new(0f, -0.234375f, 0f);
}
