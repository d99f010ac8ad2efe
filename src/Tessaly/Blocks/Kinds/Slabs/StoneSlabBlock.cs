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
        if (metaData == 0 || metaData >= BlockStepTypes.Length)
            return base.GetFace(metaData == 0 ? face : CubeFace.Top, metaData);
        Rect tile = Instance[BlockStepTypes[metaData]]!.GetFace(face, 0);
        // Half a side shows half the picture, so that its layers go on in the block beside it.
        return IsDoubleSlab || face >= CubeFace.Top ? tile : tile with { Height = tile.Height / 2f };
    }
}
