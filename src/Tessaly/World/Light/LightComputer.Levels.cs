using Tessaly.Foundation;

namespace Tessaly.World;

// What a level looks like.
public static partial class LightComputer
{
    /// <summary>What <see cref="GetAlphaBlockLightLevel"/> returns inside an opaque block.</summary>
    public const byte AlphaBlockLight_SolidCase = 255;

    /// <summary>The range of the setting for the brightness of dark places.</summary>
    public const float MinLightLevelFrom = 0.8f;

    public const float MinLightLevelTo = 0.845f;

    public const float MinLightLevelStep = 0.005f;

    public const float MinLightLevelDefault = 0.835f;

    private static readonly float[] FirstLightCoef =
    [
        0.582183f, 0.23f, 0.285f, 0.34f, 0.395f, 0.45f, 0.505f, 0.56f,
        0.615f, 0.67f, 0.725f, 0.78f, 0.835f, 0.89f, 0.945f, 1f,
    ];

    /// <summary>The brightness of each level; that of unknown light stands at 0.</summary>
    public static readonly float[] LightCoef = [.. FirstLightCoef];

    static LightComputer() => Application.Stopped += static () => ResetLightCoef(MinLightLevelDefault);

    /// <summary>The light that falls on a model standing in a cell; 0 where it isn't known yet.</summary>
    public static byte GetAlphaBlockLightLevel(Vector3i position)
    {
        if (IsInDaylight(position))
            return MaxLight;
        BlockData cell = GetCell(position);
        if (!cell.IsTransparent && !cell.IsPartlyTransparent)
            return AlphaBlockLight_SolidCase;
        if (cell.SkyLight == UnknownLight)
            return UnknownLight;
        return (byte)GetLightLevel(cell);
    }

    /// <summary>The same without the special values for opaque cells and unknown light.</summary>
    public static byte GetBlockLightLevel(Vector3i position) => IsInDaylight(position) ? MaxLight : (byte)GetLightLevel(GetCell(position));

    /// <summary>The light of a cell at this time of day: that of the sky or of torches, whichever is brighter.</summary>
    public static int GetLightLevel(BlockData cell) =>
        Math.Max(MinLight, Math.Max(cell.SkyLight + SunLightController.CurrentLightLevelOffset, cell.BlockLight));

    /// <summary>The brightness of what flies about in a cell.</summary>
    public static float GetBrightness(BlockData cell) => LightCoef[GetLightLevel(cell)];

    /// <summary>How bright a block looks where a ray meets it. An opaque one has no light of its own: that of the cell before it counts.</summary>
    public static float GetAimedBrightness(Map map, Vector3i cell, Ray ray)
    {
        BlockData data = map.GetBlockData(cell);
        Vector3i? litCell = data.IsTransparent || data.IsPartlyTransparent ? cell : RayBoxCollision.Raycast(map, false, ray);
        BlockData lit = map.GetBlockData(litCell ?? cell);
        return lit.IsStub ? 1f : GetBrightness(lit);
    }

    /// <summary>Grey.</summary>
    public static Color LightLevelToColor(int level) => new(LightCoef[level], LightCoef[level], LightCoef[level]);

    /// <summary>How bright sky, fog and clouds are at that offset of the day.</summary>
    public static float GetLightIntensity(int lightLevelOffset) => LightCoef[Math.Clamp(lightLevelOffset + MaxLight, 0, MaxLight)];

    /// <summary>The table that a game begins with: the usual one, darker or brighter as far as the setting is from its default.</summary>
    public static void ResetLightCoef(float darkAreaBrightness)
    {
        // The last game may have ended at night.
        LightCoef[UnknownLight] = FirstLightCoef[UnknownLight];
        for (int i = 1; i < MaxLight; i++)
            LightCoef[i] = MathF.Min(1f, FirstLightCoef[i] * MathF.Pow(darkAreaBrightness / MinLightLevelDefault, MaxLight - i));
    }

    /// <summary>Makes each level so much darker than the next one.</summary>
    public static void SetLightCoef(float darkAreaBrightness)
    {
        for (int i = MaxLight - 1; i > 0; i--)
            LightCoef[i] = LightCoef[i + 1] * darkAreaBrightness;
        LightCoef[UnknownLight] = LightCoef[12];
    }

    public static void SetUnknownLightIntensity(int lightLevelOffset) =>
        LightCoef[UnknownLight] = LightCoef[Math.Max(1, lightLevelOffset + 13)];

    private static bool IsInDaylight(Vector3i position) => SunLightController.CurrentLightLevelOffset == 0 && IsSunLight(position);

    private static BlockData GetCell(Vector3i position) => Map.Instance?.GetBlockData(position) ?? BlockData.Stub;
}
