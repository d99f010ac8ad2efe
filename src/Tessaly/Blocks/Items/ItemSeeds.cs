/*
 * Inherits placing from ItemBlock and tells the plant interface that it is a crop with that
 * block's id, whatever the position.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Sown on farmland.</summary>
public sealed class ItemSeeds(byte id, byte blockId) : ItemBlock(id, blockId), IPlantable
{
    public EnumPlantType GetPlantType(Map map, Vector3i position) => EnumPlantType.Crop;

    public int GetPlantId(Map map, Vector3i position) => GetBlockId();
}
