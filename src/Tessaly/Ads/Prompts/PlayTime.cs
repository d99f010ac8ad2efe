using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Ads;

/// <summary>What the prompts that interrupt a game have to know of it.</summary>
internal static class PlayTime
{
    /// <summary>
    /// The seconds of this frame that count as played: none while the world is paused, a window waits for an answer, or the player
    /// is dead. So no prompt comes up then.
    /// </summary>
    public static float Delta =>
        TimeController.Instance is { Paused: true } || DefaultWnd.IsShowing || Player.Instance is { IsDead: true } ? 0f : Time.Delta;

    /// <summary>A prompt takes the controls, so the world stands still under it, unless others live there.</summary>
    public static void Stop(object prompt)
    {
        if (!Globals.IsMultiplayerMode)
            TimeController.PauseTime(prompt);
    }

    public static void GoOn(object prompt) => TimeController.ResumeTime(prompt);
}
