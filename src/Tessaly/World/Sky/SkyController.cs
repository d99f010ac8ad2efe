using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Something in the sky that follows the game clock through the phases of its day, one after the other.</summary>
public abstract class SkyController : Component
{
    /// <summary>How far from the eye sun and moon are drawn.</summary>
    protected const float Distance = 75f;

    private const double SleepSeconds = 0.5;

    protected static TimeDate Now => TimeController.Instance!.Now;

    public void SetActive(bool isActive) => SceneObject.SetActive(isActive);

    protected override void OnFirstFrame() => StartRoutine(Cycle());

    /// <summary>The phases of a day. Each ends at once when its time has passed.</summary>
    protected abstract IEnumerable<IEnumerator<Wait?>> Day();

    protected static IEnumerator<Wait?> Sleep(TimeDatePeriod period)
    {
        while (period.IsContains(Now))
            yield return Wait.Seconds(SleepSeconds);
    }

    /// <summary>Hands on how far the period is over, from 0 to 1, in every second frame.</summary>
    protected static IEnumerator<Wait?> Animate(TimeDatePeriod period, Action<float> update)
    {
        while (period.IsContains(Now))
        {
            update(period.InverseLerp(Now));
            yield return null;
            yield return null;
        }
    }

    /// <summary>
    /// Puts an object on its path across the sky, which leads from +x over the zenith to -x. Its front looks at the eye.
    /// </summary>
    protected static void Place(SceneObject body, float degrees, SceneObject eye)
    {
        (float sin, float cos) = MathF.SinCos(degrees * Rotations.DegreesToRadians);
        body.LocalPosition = new Vector3(Distance * cos, Distance * sin, 0f);
        body.Rotation = Rotations.Look(body.Position - eye.Position);
    }

    private IEnumerator<Wait?> Cycle()
    {
        while (true)
            foreach (IEnumerator<Wait?> phase in Day())
                yield return StartRoutine(phase);
    }
}
