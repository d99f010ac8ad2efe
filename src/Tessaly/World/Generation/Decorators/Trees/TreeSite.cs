namespace Tessaly.World;

internal static class TreeSite
{
    private const int LowestY = 2;
    private const int HighestY = 107;

    /// <summary>Whether a trunk is so far from the chunk's sides that its crown stays inside.</summary>
    public static bool IsInside(int x, int y, int z, int border) =>
        x >= border && x < Chunk.SizeX - border && z >= border && z < Chunk.SizeZ - border && y is >= LowestY and <= HighestY;
}
