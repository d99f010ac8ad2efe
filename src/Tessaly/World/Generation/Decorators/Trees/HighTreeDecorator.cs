/*
 * Checks the site before any draw, then draws a height and builds the trunk and, from the top
 * down, the crown. The layers fill only air, and Shade darkens what lies below each new leaf.
 */
namespace Tessaly.World;

/// <summary>A tall tree: square layers of leaves, widest in the middle of the crown.</summary>
public sealed class HighTreeDecorator : IDecorator
{
    private const int TreeBorderPlace = 3;

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        if (!TreeSite.IsInside(x, y, z, TreeBorderPlace)
            || !chunk.IsTopBlock(x, y - 1, z, chunk.GetBiome(x, z))
            || !chunk.HasRoom(x, y, z, 19))
            return;

        int height = chunk.Random.Next(16, 22);
        int top = y + height;
        chunk.PlaceTrunk(x, y, z, height);
        chunk.Blocks[Chunk.Index(x, top, z)] = GeneratedCells.Leaves;
        // The trunk keeps the layers' leaves out of its own column, so Shade never raises the
        // height there.
        if (top >= chunk.GetHeight(x, z))
            chunk.SetHeight(x, z, top + 1);

        int radius = 1;
        for (int layer = 0; layer < height - 1 - height / 3; layer++)
        {
            int leafY = top - 1 - layer;
            for (int leafX = x - radius; leafX <= x + radius; leafX++)
                for (int leafZ = z - radius; leafZ <= z + radius; leafZ++)
                    if (chunk.TryPlaceLeaves(leafX, leafY, leafZ))
                        chunk.Shade(leafX, leafY, leafZ);
            // Height 18 gives three layers each of radius 1, 2 and 3, then two of 2. The peak of 3
            // matches the border.
            if (layer % 3 == 2)
                radius += leafY >= y + 2 * height / 3 ? 1 : -1;
        }
    }

    public override string ToString() => "High Tree";
}
