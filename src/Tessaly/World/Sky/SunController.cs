/*
 * Moves, scales and colours the sun's disc by the game clock. The base class runs Day in a loop:
 * the disc is hidden at night, then sunrise, day and sunset each last until the clock leaves their
 * period. The place follows from the time alone, while size and colour change only at sunrise and
 * sunset.
 */
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Moves the sun from dawn to dusk. Near the horizon it is large and orange.</summary>
public sealed class SunController : SkyController
{
    /// <summary>
    /// Half a circle in 14 of 24 hours: 180 * 24 / 14 is about 308.6.
    /// </summary>
    private const float DegreesPerDay = 308.6f;

    private static readonly Color32 SunRedColor = new(255, 165, 0);
    private static readonly TimeDatePeriod SunAppearsTimePeriod = new(new TimeDate(4, 30, 0), new TimeDate(6, 0, 0));
    private static readonly TimeDatePeriod DayTimePeriod = new(new TimeDate(6, 0, 0), new TimeDate(18, 0, 0));
    private static readonly TimeDatePeriod SunDisappearsTimePeriod = new(new TimeDate(18, 0, 0), new TimeDate(19, 30, 0));
    private static readonly TimeDatePeriod NightTimePeriod = new(new TimeDate(19, 30, 0), new TimeDate(4, 30, 0));

    private Vector3 _defaultScale;

    /// <summary>The object that carries the sun's picture.</summary>
    public required SceneObject Sun { get; init; }

    public required SceneObject BackgroundCamera { get; init; }

    /// <summary>The sun's angle above the horizon of +x at a time of day, in degrees.</summary>
    public static float GetAngle(TimeDate time)
    {
        float day = time.Normalized;
        // Puts the hours before tick 0 below zero, so the angle rises evenly through dawn: 0.9375
        // becomes -0.0625, which gives about -6.4 degrees.
        if (day > 0.75f)
            day -= 1f;
        return (day + 1f / 24f) * DegreesPerDay;
    }

    protected override void OnFirstFrame()
    {
        // Read before the cycle starts, because Show multiplies it.
        _defaultScale = Sun.LocalScale;
        base.OnFirstFrame();
    }

    protected override IEnumerable<IEnumerator<Wait?>> Day()
    {
        Sun.SetActive(false);
        yield return Sleep(NightTimePeriod);
        Sun.SetActive(true);
        yield return Animate(SunAppearsTimePeriod, SunRise);
        // The last step of sunrise may stop short of 1, and a game entered by day skips sunrise.
        Show(1f, 1f, 1f);
        PlaceSun(Now);
        yield return Animate(DayTimePeriod, _ => PlaceSun(Now));
        yield return Animate(SunDisappearsTimePeriod, SunSet);
    }

    private void SunRise(float t)
    {
        // Opaque after a tenth of the time, white only from the half on: 0.75 gives scale 1.25 and
        // white 0.5.
        Show(2f - t, Math.Clamp(2f * t - 1f, 0f, 1f), Math.Clamp(10f * t, 0f, 1f));
        PlaceSun(Now);
    }

    private void SunSet(float t)
    {
        // Sunrise backwards: 0.25 gives the same values as 0.75 there.
        Show(1f + t, 1f - Math.Clamp(2f * t, 0f, 1f), 1f - Math.Clamp(10f * t - 9f, 0f, 1f));
        PlaceSun(Now);
    }

    // White goes from 0, the colour of the horizon, to 1.
    private void Show(float scale, float white, float alpha)
    {
        Sun.LocalScale = _defaultScale * scale;
        Sun.Get<MeshRenderer>()!.Material!.Color = new Color(
            Mix(SunRedColor.R, white), Mix(SunRedColor.G, white), Mix(SunRedColor.B, white), alpha);
    }

    /// <summary>
    /// Green 165 at white 0.5 becomes 210, then about 0.82.
    /// </summary>
    private static float Mix(byte red, float white) => (byte)(red + white * (255 - red)) / 255f;

    private void PlaceSun(TimeDate time) => Place(Sun, GetAngle(time), BackgroundCamera);
}
