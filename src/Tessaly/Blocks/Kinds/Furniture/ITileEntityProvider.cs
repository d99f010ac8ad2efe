using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A block that keeps more than its cell can hold.</summary>
public interface ITileEntityProvider
{
    TileEntity CreateNewTileEntity(Map map);
}
