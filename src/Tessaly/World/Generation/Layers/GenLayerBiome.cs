/*
 * Seeds each cell from its world place and uses a single draw to pick the biome, without reading
 * the parent's cells.
 */
namespace Tessaly.World;

/// <summary>Draws a biome for each of the coarsest cells, which cover 256 columns each way.</summary>
public sealed class GenLayerBiome(long baseValue, GenLayer parent) : GenLayer(baseValue, parent)
{
    /// <summary>
    /// The draw is an index into this list, so changing its order or length changes existing
    /// worlds.
    /// </summary>
    private static readonly int[] Candidates =
    [
        BiomeGenBase.SavannaId, BiomeGenBase.PlainsId, BiomeGenBase.DesertId, BiomeGenBase.ForestId, BiomeGenBase.TaigaId,
    ];

    private int[] _cells = [];

    public override int[] GetInts(int x, int y, int width, int height)
    {
        // The array may be longer than the window.
        int[] cells = Fit(ref _cells, width * height);
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                InitChunkSeed(x + column, y + row);
                cells[column + row * width] = Candidates[NextInt(Candidates.Length)];
            }
        return cells;
    }
}
