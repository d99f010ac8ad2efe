/*
 * Restarts a color tween; FadeTo sets both colors before the reset, so that playback begins with
 * the new ones.
 */
using Engine.Widgets;

namespace Tessaly.UI;

public static class TweenColorExt
{
    public static void FadeTo(this TweenColor tween, Color fadeFrom, Color fadeTo)
    {
        tween.From = fadeFrom;
        tween.To = fadeTo;
        tween.Fade();
    }

    /// <summary>Plays from the start.</summary>
    public static void Fade(this TweenColor tween)
    {
        tween.ResetToBeginning();
        tween.PlayForward();
    }
}
