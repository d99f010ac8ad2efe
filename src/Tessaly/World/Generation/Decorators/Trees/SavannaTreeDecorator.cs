namespace Tessaly.World;

/// <summary>A bare trunk under a flat crown.</summary>
public sealed class SavannaTreeDecorator : IDecorator
{
    private const int TreeBorderPlace = 4;

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        // The ground is looked up with x and z exchanged. Worlds have grown that way, so it stays.
        if (!TreeSite.IsInside(x, y, z, TreeBorderPlace) || !chunk.IsTopBlock(z, y - 1, x, chunk.GetBiome(x, z)))
            return;

        int height = chunk.Random.Next(8, 10);
        chunk.PlaceTrunk(x, y, z, height);
        for (int layer = 0; layer < 3; layer++)
        {
            int radius = 3 - layer;
            int leafY = y + height + layer;
            for (int leafX = x - radius; leafX <= x + radius; leafX++)
                for (int leafZ = z - radius; leafZ <= z + radius; leafZ++)
                {
                    chunk.Blocks[Chunk.Index(leafX, leafY, leafZ)] = GeneratedCells.Leaves;
                    chunk.Shade(leafX, leafY, leafZ);
                }
        }
    }
}
