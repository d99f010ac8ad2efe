/*
 * Sets only the ladder material; all behaviour comes from Block.
 */
namespace Tessaly.Blocks;

public class LadderBlock(byte id) : Block(id, BlockMaterial.Ladder);
