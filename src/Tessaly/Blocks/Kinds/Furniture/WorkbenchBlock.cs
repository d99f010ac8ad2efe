/*
 * A wooden block that adds only one thing to its base: activating it opens a window.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

public sealed class WorkbenchBlock(byte id) : Block(id, BlockMaterial.Wood)
{
    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata) => OpenWindow(position, metadata);
}
