/*
 * Opens a window when activated and supplies the chest tile entity for its cell.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

public sealed class ChestBlock(byte id) : DirectionalBlock(id, BlockMaterial.Wood), ITileEntityProvider
{
    public TileEntity CreateNewTileEntity(Map map) => new ChestTileEntity();

    /// <summary>
    /// The new cell is hitPosition + side, so this refuses undersides and faces of other chests.
    /// </summary>
    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        side != CardinalDirections.Bottom && map.GetBlock(hitPosition) is not ChestBlock
        && base.CanBePlaced(map, side, hitPosition);

    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata) => OpenWindow(position, metadata);
}
