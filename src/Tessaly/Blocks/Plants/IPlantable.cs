using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Something that grows out of the block below it.</summary>
public interface IPlantable
{
    EnumPlantType GetPlantType(Map map, Vector3i position);

    /// <summary>The id of the block that grows.</summary>
    int GetPlantId(Map map, Vector3i position);
}
