/*
 * Sets what an ore leaves behind: coal and diamond ore drop another id, the rest their own, and
 * lapis alone varies its count.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class OreBlock(byte id) : Block(id, BlockMaterial.Rock)
{
    public override byte IdDropped(byte blockMetaData) => Id switch
    {
        COAL_ORE_ID => Coal,
        DIAMOND_ORE_ID => DIAMOND_INGOT_ID,
        _ => Id,
    };

    public override int QuantityDropped() => Id == LAPIS_LAZULI_ORE_ID ? Chance.Range(4, 9) : 1;
}
