/*
 * Adds no member to Block, only a type to derive from or test for.
 */
namespace Tessaly.Blocks;

public class CrossBlock(byte id, BlockMaterial material) : Block(id, material);
