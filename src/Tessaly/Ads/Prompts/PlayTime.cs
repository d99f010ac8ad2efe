using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Ads;

internal static class PlayTime
{
    /// <summary>The seconds of this frame that count as played: none while the world is paused or a window waits for an answer.</summary>
    public static float Delta => TimeController.Instance is { Paused: true } || DefaultWnd.IsShowing ? 0f : Time.Delta;
}
