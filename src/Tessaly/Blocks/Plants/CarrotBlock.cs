/*
 * Gives the crop base four looks and replaces the wheat drops with carrots.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class CarrotBlock(byte id) : CropsBlock(id, Stages)
{
    /// <summary>
    /// GetStateIndex picks entries 0 to 3, so a shorter table would fail at Ripe.
    /// </summary>
    private static readonly Stage[] Stages =
    [
        new(0.22f, -0.39f, 8, 12),
        new(0.38f, -0.31f, 9, 12),
        new(0.55f, -0.225f, 10, 12),
        new(0.78f, -0.11f, 11, 12),
    ];

    public override byte IdDropped(byte blockMetaData) => Carrot;

    public override List<ItemStack> GetDropBlocks(byte blockMetaData)
    {
        List<ItemStack> drops = [new ItemStack(Carrot)];
        // The roll is 0, 1 or 2, so a ripe plant yields one to three.
        if (blockMetaData == Ripe && Chance.Range(0, 3) is > 0 and var more)
            drops.Add(new ItemStack(Carrot, (byte)more));
        return drops;
    }
}
