/*
 * Ties a plant to the cell below it, both when it is placed and whenever a neighbour changes.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Stands on soil and falls with it.</summary>
public abstract class PlantBlock(byte id, BlockMaterial material) : CrossBlock(id, material)
{
    /// <summary>
    /// The plant goes to hitPosition + side, so the soil is looked for beneath that cell.
    /// </summary>
    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        map.GetBlock(hitPosition + side + Vector3i.Down)?.Material == BlockMaterial.Ground
        && base.CanBePlaced(map, side, hitPosition);

    public override void OnNeighborBlockChange(Map map, Vector3i position) =>
        FallWithout(map, position + Vector3i.Down, position);
}
