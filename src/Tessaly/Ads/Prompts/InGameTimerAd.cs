using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>Puts an interstitial into long stretches of play. A countdown warns of it, and the player's click brings it on.</summary>
public sealed class InGameTimerAd : Component
{
    private const int CountFrom = 4;

    public required DefaultWnd adCounter { get; init; }

    public required Label timerText { get; init; }

    /// <summary>Seconds played since the last timer ad.</summary>
    public float adTimer { get; private set; }

    public bool isPanelOpen { get; private set; }

    public static void ShowAds(string placement) => VedeZezuzAdController.ShowAds(placement);

    public static void HideAds(string placement) => VedeZezuzAdController.HideAds(placement);

    /// <summary>Lets the countdown begin with the next frame.</summary>
    public void SetTime() => adTimer = 298f;

    public IEnumerator<Wait?> ShowADPanel()
    {
        isPanelOpen = true;
        PlayTime.Stop(this);
        adCounter.Show();
        FirstLook.Give(adCounter);
        for (int count = CountFrom; count > 0; count--)
        {
            timerText.Text = Language.Format("Ads_COUNTDOWN", count);
            yield return Wait.RealSeconds(1);
        }
        timerText.Text = Language.Format("Ads_COUNTDOWN", 0);
    }

    public void OkayLoadAd()
    {
        StopAllRoutines();
        adCounter.Hide();
        PlayTime.GoOn(this);
        adTimer = 0f;
        isPanelOpen = false;
        if (VedeZezuzAdController.Instance == null)
        {
            EngineLog.Warning("VedeZezuzAdController instance is null!");
            return;
        }
        VedeZezuzAdController.ShowInterAd("TimerAd");
        // A second try, which finds the unit spent when the first one has shown it.
        AdController.Instance?.ShowAd(AdType.INTERSTITIAL, "TimerAd_Gameplay", null);
    }

    protected override void OnCreated() => adCounter.Closed += _ => OkayLoadAd();

    protected override void OnFrame()
    {
        if (isPanelOpen || PlayTime.Delta == 0f)
            return;
        adTimer += PlayTime.Delta;
        if (ZYNRemoteConfig.timer_Ad <= 0 || adTimer < ZYNRemoteConfig.timer_Ad)
            return;
        adTimer = 0f;
        // No countdown to an ad that can't come.
        if (AdConstants.shouldDisplayAds() && AdController.Instance is { Interstitial.HasIdentifier: true })
            StartRoutine(ShowADPanel());
    }
}
