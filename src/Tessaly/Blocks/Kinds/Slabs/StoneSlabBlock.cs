using Tessaly.Foundation;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A slab whose data tells what it is made of.</summary>
public sealed class StoneSlabBlock(byte id, bool isDoubleSlab) : SlabBlock(id, isDoubleSlab, BlockMaterial.Rock)
{
    // The blocks whose names the variants bear, and whose textures all but the first one take.
    private static readonly byte[] BlockStepTypes =
        [STONE_ID, SAND_STONE_ID, WOODEN_PLANKS_ID, COBBLE_ID, BRICK_BLOCK_ID, STONE_BRICK_ID, NETHER_BRICK_ID];

    public override string GetFullSlabName(int metaData) =>
        Instance[BlockStepTypes[(uint)metaData < BlockStepTypes.Length ? metaData : 0]]!.Name;

    public override byte IdDropped(byte blockMetaData) => SLAB_ID;

    public override List<ItemStack> GetSubBlocks() => IsDoubleSlab
        ? []
        : [.. Enumerable.Range(0, BlockStepTypes.Length).Select(variant => new ItemStack(Id, 1, (short)variant))];

    public override Rect GetFace(CubeFace face, byte metaData)
    {
        if (metaData == 0)
            return base.GetFace(face, metaData);
        return metaData < BlockStepTypes.Length
            ? Instance[BlockStepTypes[metaData]]!.GetFace(face, 0)
            : base.GetFace(CubeFace.Top, metaData);
    }
}
