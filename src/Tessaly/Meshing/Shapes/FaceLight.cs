using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Turns the light of a cell into the colour of the faces that look at it.</summary>
internal static class FaceLight
{
    /// <summary>The light that a cell gives to faces, from 0 to 15, at the present time of day.</summary>
    public static int GetLevel(Map map, Vector3i cell)
    {
        int offset = SunLightController.CurrentLightLevelOffset;
        if (offset == 0 && LightComputer.IsSunLight(cell))
            return LightComputer.MaxLight;
        return GetLevel(map.GetBlockData(cell), offset);
    }

    /// <summary>The same for a cell that doesn't lie in the open daylight.</summary>
    public static int GetLevel(BlockData cell, int offset) =>
        cell.SkyLight == 0 ? 0 : Math.Max(Math.Max(1, cell.SkyLight + offset), cell.BlockLight);

    public static Color32 GetColor(int level, byte shading) =>
        Color32.Grey((byte)(LightComputer.LightCoef[level] * shading));
}
