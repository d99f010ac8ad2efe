using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Leaves the menu for the scene that brings the game in, after a full-screen ad where one is ready.</summary>
internal sealed class GameLauncher(MainMenu menu)
{
    private const float AdPatience = 5f;
    private bool _fullscreenAdDisplayed;

    public void Start()
    {
        if (!AdsManager.ShowAds || !AdsManager.IsFullscreenAdCachedForLocation(LocationType.ProgressBar)
            || Immortal.Instance is not { } host)
        {
            Load();
            return;
        }
        AdsManager.FullscreenAdDisplayed += OnAdDisplayed;
        AdsManager.FullscreenAdDismissed += OnAdOver;
        host.DelayedStart(static () => AdsManager.ShowFullscreenAd(LocationType.ProgressBar), Wait.EndOfFrame);
        host.DelayedStart(GiveUpAd, AdPatience);
    }

    private void OnAdDisplayed()
    {
        _fullscreenAdDisplayed = true;
        AdsManager.FullscreenAdDisplayed -= OnAdDisplayed;
        ProgressBar.Instance?.SetProgress(75 + Chance.Range(1, 19), Language.Get("MapGenerator_BUILDING_WORLD"));
    }

    private void GiveUpAd()
    {
        if (!_fullscreenAdDisplayed)
            OnAdOver();
    }

    private void OnAdOver()
    {
        AdsManager.FullscreenAdDisplayed -= OnAdDisplayed;
        AdsManager.FullscreenAdDismissed -= OnAdOver;
        Load();
    }

    private void Load()
    {
        // The player may have cancelled meanwhile: then this menu is gone, and another one stands.
        if (!menu.IsDestroyed)
            menu.DelayedStart(static () => Scenes.LoadInBackground(EmptyScene.Name), Wait.EndOfFrame);
    }
}
