using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Raises the land of a chunk. Any thread may call it.</summary>
public interface ITerrainGenerationMethod
{
    /// <summary>Fills the cells and heights. The biomes of the content are known already.</summary>
    void GenerateTerrain(Vector2i chunkPosition, int noiseBlockOffset, ChunkContent content);
}
