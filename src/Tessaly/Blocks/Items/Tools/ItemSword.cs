/*
 * Swaps the usual wear of a tool, two for a block and one for a hit, and digs at 1.5 whatever its
 * material.
 */
namespace Tessaly.Blocks;

public sealed class ItemSword(byte id, ToolMaterial material) : ItemTool(id, 4, material)
{
    protected override int WearPerBlock => 2;

    protected override int WearPerHit => 1;

    public override float GetStrengthVsBlock(Block block) => 1.5f;
}
