using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Shows the moon at night, each night in its next phase.</summary>
public sealed class MoonController : SkyController
{
    private static readonly TimeDatePeriod MoonAppearsTimePeriod = new(new TimeDate(19, 30, 0), new TimeDate(20, 30, 0));
    private static readonly TimeDatePeriod NightTimePeriod = new(new TimeDate(20, 30, 0), new TimeDate(4, 0, 0));
    private static readonly TimeDatePeriod MoonDisappearsTimePeriod = new(new TimeDate(4, 0, 0), new TimeDate(5, 0, 0));
    private static readonly TimeDatePeriod DayTimePeriod = new(new TimeDate(5, 0, 0), new TimeDate(19, 30, 0));
    private static readonly float MoonZeroAngleTime = new TimeDate(19, 0, 0).Normalized;

    private Vector3 _defaultScale;
    private int _moonPhase;

    /// <summary>The object that carries the moon's picture.</summary>
    public required SceneObject Moon { get; init; }

    public required SceneObject BackgroundCamera { get; init; }

    /// <summary>The materials of the phases in their order.</summary>
    public required IReadOnlyList<Material> MoonPhases { get; init; }

    private MeshRenderer MoonRenderer => Moon.Get<MeshRenderer>()!;

    /// <summary>The moon's angle above the horizon of +x at a time of day, in degrees.</summary>
    public static float GetAngle(TimeDate time) => (time.Normalized - MoonZeroAngleTime) * 360f;

    protected override void OnFirstFrame()
    {
        _defaultScale = Moon.LocalScale;
        base.OnFirstFrame();
    }

    protected override IEnumerable<IEnumerator<Wait?>> Day()
    {
        Moon.SetActive(false);
        yield return Sleep(DayTimePeriod);
        Moon.SetActive(true);
        _moonPhase = (_moonPhase + 1) % MoonPhases.Count;
        MoonRenderer.Material = MoonPhases[_moonPhase].Clone();
        PlaceMoon();
        yield return Animate(MoonAppearsTimePeriod, t => Show(2f - t, t));
        yield return Animate(NightTimePeriod, _ => PlaceMoon());
        yield return Animate(MoonDisappearsTimePeriod, t => Show(1f + t, 1f - t));
    }

    // Like the sun it is large near the horizon.
    private void Show(float scale, float alpha)
    {
        Moon.LocalScale = _defaultScale * scale;
        Material material = MoonRenderer.Material!;
        material.Color = material.Color.WithAlpha(alpha);
        PlaceMoon();
    }

    private void PlaceMoon() => Place(Moon, GetAngle(Now), BackgroundCamera);
}
