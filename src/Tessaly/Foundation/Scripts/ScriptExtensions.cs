namespace Tessaly.Foundation;

/// <summary>Actions that run later, unless their component is gone by then.</summary>
public static class ScriptExtensions
{
    /// <summary>After about so many real seconds at the present time scale; never within the call.</summary>
    public static void DelayedStart(this Component component, Action action, float delay) =>
        component.DelayedStart(action, Wait.Seconds(delay * Time.Scale));

    public static void DelayedStart(this Component component, Action action, Wait wait)
    {
        component.StartRoutine(Run());

        IEnumerator<Wait?> Run()
        {
            yield return wait;
            action();
        }
    }

    /// <summary>After so many real seconds, also while the game is paused; without a delay within the call.</summary>
    public static void DelayedStartPause(this Component component, Action action, float delay)
    {
        component.StartRoutine(Run());

        IEnumerator<Wait?> Run()
        {
            double end = Time.RealNow + delay;
            while (Time.RealNow < end)
                yield return null;
            action();
        }
    }
}
