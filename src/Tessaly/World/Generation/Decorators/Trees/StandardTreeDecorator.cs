/*
 * Refuses a bad site before any draw, then draws height and radius in that order. The ball is
 * centred on the trunk's last cell, and its radius of at most 4 matches the border.
 */
namespace Tessaly.World;

/// <summary>A tree with a ball of leaves.</summary>
public sealed class StandardTreeDecorator : IDecorator
{
    private const int TreeBorderPlace = 4;

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        if (!TreeSite.IsInside(x, y, z, TreeBorderPlace)
            || !chunk.IsTopBlock(x, y - 1, z, chunk.GetBiome(x, z))
            || !chunk.HasRoom(x, y, z, 7))
            return;

        int height = chunk.Random.Next(6, 11);
        int center = y + height;
        chunk.PlaceTrunk(x, y, z, height);
        if (center >= chunk.GetHeight(x, z))
            chunk.SetHeight(x, z, center + 1);

        int radius = chunk.Random.Next(3, 5);
        for (int i = -radius; i <= radius; i++)
            for (int j = -radius; j <= radius; j++)
            {
                // Looked up once, because Shade raises the height with each leaf. From the old
                // top, every higher leaf also darkens the leaves beneath it.
                int top = chunk.GetHeight(x + i, z + j);
                for (int k = -radius; k <= radius; k++)
                    if (i * i + j * j + k * k <= radius * radius && chunk.TryPlaceLeaves(x + i, center + k, z + j))
                        chunk.Shade(x + i, center + k, z + j, top);
            }
    }

    public override string ToString() => "Standard Tree";
}
