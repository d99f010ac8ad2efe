/*
 * Supplies a light pass with the rules for light from the sky: cells at or above their column's
 * height have the full level, lower ones take one less than their brightest neighbour.
 */
namespace Tessaly.World;

internal readonly struct SkyLight : ILight
{
    public static int Shift => BlockData.SkyLightShift;

    public static bool BottomFirst => false;

    /// <summary>
    /// An opaque top block at y 9 makes the height 10, so cell 10 is fully lit.
    /// </summary>
    public static int GetOwnLevel(BlockData cell, int y, int height) => y >= height ? LightComputer.MaxLight : 0;

    public static int GetLevel(LightArea area, BlockData cell, int x, int y, int z)
    {
        int level = LightComputer.MinLight;
        for (int i = 0; i < 6 && level < LightComputer.MaxSmoothLight; i++)
        {
            (int nx, int ny, int nz) = LightComputer.Neighbour(x, y, z, i);
            BlockData neighbour = area.Read(nx, ny, nz, out int height);
            int light = neighbour.IsStub || !neighbour.IsTransparent ? LightComputer.MinLight : neighbour.SkyLight;
            // This is the height of the neighbour's own column, so light also comes in sideways
            // under an overhang.
            if (ny >= height)
                light = LightComputer.MaxLight;
            // Never lowers the result: a light of 12 gives 11, and a 10 after it changes nothing.
            if (level < light)
                level = light - 1;
        }
        return level;
    }

    public static bool CanBeRaised(int y, int height) => y < height;

    public static void OnChanged(LightArea area, int x, int z)
    {
    }
}
