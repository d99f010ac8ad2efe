using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Turns the light of a cell into the colour of the faces that look at it.</summary>
internal static class FaceLight
{
    // From this level on a cell belongs to the open land.
    private const int OpenSkyLight = 8;

    /// <summary>The light that a cell gives to faces, from 0 to 15, at the present time of day, and their alpha.</summary>
    public static int GetLevel(Map map, Vector3i cell, out byte alpha)
    {
        int offset = SunLightController.CurrentLightLevelOffset;
        if (offset == 0 && LightComputer.IsSunLight(cell))
        {
            alpha = byte.MaxValue;
            return LightComputer.MaxLight;
        }
        BlockData data = map.GetBlockData(cell);
        alpha = GetAlpha(data);
        return GetLevel(data, offset);
    }

    /// <summary>The same for a cell that doesn't lie in the open daylight.</summary>
    public static int GetLevel(BlockData cell, int offset) =>
        cell.SkyLight == 0 ? 0 : Math.Max(Math.Max(1, cell.SkyLight + offset), cell.BlockLight);

    /// <summary>Lets the fog over a face be as dark as the place where it is: see <see cref="Fog.Darkness"/>.</summary>
    public static byte GetAlpha(BlockData cell) => Fog.GetAlpha(GetSkyPart(cell));

    /// <summary>1 in the open land, also at night, and 0 where no light of the sky arrives.</summary>
    public static float GetSkyPart(BlockData cell) => cell.SkyLight == LightComputer.UnknownLight
        ? 1f
        : MathF.Min(1f, (cell.SkyLight - 1) / (OpenSkyLight - 1f));

    public static Color32 GetColor(int level, byte shading) =>
        Color32.Grey((byte)(LightComputer.LightCoef[level] * shading));
}
