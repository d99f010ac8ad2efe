/*
 * Gives the crop base four looks and replaces the wheat drops with potatoes.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class PotatoBlock(byte id) : CropsBlock(id, Stages)
{
    private static readonly Stage[] Stages =
    [
        new(0.22f, -0.39f, 8, 12),
        new(0.38f, -0.31f, 9, 12),
        new(0.55f, -0.225f, 10, 12),
        new(0.95f, -0.025f, 12, 12),
    ];

    public override byte IdDropped(byte blockMetaData) => Potato;

    public override List<ItemStack> GetDropBlocks(byte blockMetaData)
    {
        List<ItemStack> drops = [new ItemStack(Potato)];
        // A ripe plant yields one to three, since a roll of 0 adds no stack.
        if (blockMetaData == Ripe && Chance.Range(0, 3) is > 0 and var more)
            drops.Add(new ItemStack(Potato, (byte)more));
        // This roll ignores growth, so an unripe plant can drop one too.
        if (Chance.OneIn(50))
            drops.Add(new ItemStack(PoisonousPotato));
        return drops;
    }
}
