using Tessaly.Ads;
using Tessaly.Texts;

namespace Tessaly;

/// <summary>Tells the player, on whatever page, when the preferences can't be written, and tries again until they can.</summary>
internal sealed class PreferencesWatch : Component
{
    private const double RetrySeconds = 10d;

    protected override void OnEnabled() => StartRoutine(Watch());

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
