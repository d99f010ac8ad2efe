namespace Tessaly.World;

/// <summary>A cone of leaves that grows wider with every second layer.</summary>
public sealed class FirtreeDecorator : IDecorator
{
    private const int TreeBorderPlace = 4;

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        // The ground is looked up with x and z exchanged, as for the savanna's trees.
        if (!TreeSite.IsInside(x, y, z, TreeBorderPlace) || !chunk.IsTopBlock(z, y - 1, x, chunk.GetBiome(x, z)))
            return;

        int height = chunk.Random.Next(4, 7);
        chunk.PlaceTrunk(x, y, z, height);
        int bottom = y + height;
        int radius = 0;
        for (int leafY = bottom + chunk.Random.Next(8, 10); leafY >= bottom; leafY--)
        {
            for (int leafX = x - radius; leafX <= x + radius; leafX++)
                for (int leafZ = z - radius; leafZ <= z + radius; leafZ++)
                    Place(chunk, leafX, leafY, leafZ);
            radius += leafY % 2;
        }
    }

    // The widest layer may reach a cell too far. To the x sides it is cut off; to the z sides the leaf lands in the next
    // row of the array, on the opposite side of the chunk, one cell lower or higher.
    private static void Place(ChunkCanvas chunk, int x, int y, int z)
    {
        int index = x * (Chunk.SizeY * Chunk.SizeZ) + y * Chunk.SizeZ + z;
        if ((uint)index >= Chunk.BlocksCount)
            return;
        chunk.Blocks[index] = GeneratedCells.Leaves;
        chunk.Shade(x & Chunk.SizeX - 1, y, z & Chunk.SizeZ - 1);
    }
}
