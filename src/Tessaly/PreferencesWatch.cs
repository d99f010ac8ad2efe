using Tessaly.Ads;
using Tessaly.Texts;

namespace Tessaly;

/// <summary>
/// Tells the player, on whatever page, when preferences were lost, and when they can't be written. It tries again until they can.
/// </summary>
internal sealed class PreferencesWatch : Component
{
    private const double RetrySeconds = 10d;

    protected override void OnEnabled() => StartRoutine(Watch());

    protected override void OnFirstFrame()
    {
        if (!Preferences.HasLostValues)
            return;
        string text = Language.Get("Game_PREFERENCES_LOST");
        if (Preferences.DamagedCopy is { } copy)
            text += ' ' + Language.Format("Game_PREFERENCES_KEPT", copy);
        NativePopups.ShowAlert(LangResources.Errors.Error, text, LangResources.Windows.Ok, null);
    }

    private static IEnumerator<Wait?> Watch()
    {
        while (true)
        {
            yield return Wait.Until(static () => Preferences.HasFailedToSave);
            NativePopups.ShowToast(Language.Get("Game_PREFERENCES_FAILED"), longDuration: true);
            while (Preferences.HasFailedToSave)
            {
                yield return Wait.RealSeconds(RetrySeconds);
                Preferences.Save();
            }
        }
    }
}
