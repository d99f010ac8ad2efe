/*
 * Fills each x slice from bedrock up to open air and sets the height map to match, so no cell
 * keeps an old value. A position outside the map leaves the content untouched.
 */
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>A meadow at one height, inside the limits of the world.</summary>
public sealed class FlatTerrainGenerator(Map map) : ITerrainGenerationMethod
{
    private const int GroundHeight = 49;

    private readonly Map _map = map ?? throw new ArgumentNullException(nameof(map));

    public void GenerateTerrain(Vector2i chunkPosition, int noiseBlockOffset, ChunkContent content)
    {
        if (!_map.IsCorrectChunkPosition(chunkPosition))
            return;
        for (int x = 0; x < Chunk.SizeX; x++)
        {
            Layers(x, 0, 1).Fill(GeneratedCells.Bedrock);
            Layers(x, 1, GroundHeight).Fill(GeneratedCells.Dirt);
            Layers(x, GroundHeight, GroundHeight + 1).Fill(GeneratedCells.DirtWithGrass);
            Layers(x, GroundHeight + 1, Chunk.SizeY).Fill(GeneratedCells.OpenAir);
        }
        Array.Fill(content.HeightMap, (byte)(GroundHeight + 1));

        // The top is exclusive. Cells lie by x, then y, then z, so the layers of one x form a
        // single unbroken run.
        Span<BlockData> Layers(int x, int bottom, int top) =>
            content.Blocks.AsSpan(Chunk.Index(x, bottom, 0)..(Chunk.Index(x, top - 1, Chunk.SizeZ - 1) + 1));
    }
}
