using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Dims the light of the sky with the time of day. Creative worlds stay in daylight.</summary>
public sealed class SunLightController
{
    private const int NightOffset = -11;
    private const int TicksPerLevel = 200;

    /// <summary>What the time of day takes from every sky level: 0 by day, -11 at night.</summary>
    public static int CurrentLightLevelOffset { get; internal set; }

    /// <summary>The offset at a time of day.</summary>
    public static int GetLightOffset(int dayTicks) => dayTicks switch
    {
        < TimeController.EveningStart => 0,
        < TimeController.NightStart => (11800 - dayTicks) / TicksPerLevel,
        < TimeController.MorningStart => NightOffset,
        _ => (dayTicks - 22000) / TicksPerLevel + NightOffset,
    };
}
