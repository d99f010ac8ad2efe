/*
 * Ties three events of the loading panel to the ads, and unties them when the component ends. When
 * the panel wants a banner, a network is looked up for the progress-bar screen, and the banner is
 * placed against the cancel button or by the entry's own offsets. When the panel hides, the
 * banners go, and giving up is refused while a full-screen ad is displayed.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.UI;
using CancelEventArgs = System.ComponentModel.CancelEventArgs;

namespace Tessaly.Ads;

/// <summary>Serves the loading panel: its banner comes and goes with it, and it can't be left under a full-screen ad.</summary>
public sealed class LoadingBanner : Component
{
    /// <summary>
    /// A value of Y that is a mark rather than a percentage: it puts the banner above the cancel
    /// button.
    /// </summary>
    private const int AboveTheButton = -200;

    protected override void OnCreated()
    {
        ProgressBar.BannerWanted += Show;
        AtEnd(static () => ProgressBar.BannerWanted -= Show);
        ProgressBar.Hidden += Hide;
        AtEnd(static () => ProgressBar.Hidden -= Hide);
        ProgressBar.GivingUp += RefuseUnderAd;
        AtEnd(static () => ProgressBar.GivingUp -= RefuseUnderAd);
    }

    private static void Hide() => AdsManager.HideAllBannerAds(false);

    /// <summary>
    /// Or-ing keeps a refusal that another listener has already made.
    /// </summary>
    private static void RefuseUnderAd(CancelEventArgs refusal) => refusal.Cancel |= AdsManager.IsDisplayingFullscreenAds;

    private static void Show(Widget cancelButton)
    {
        if (AdsManager.GetConfigByLocation(LocationType.ProgressBar, AdsType.Banner) is not { } config)
            return;
        Location? entry = config.Locations.Find(static location => location.LocationType == LocationType.ProgressBar);
        (entry == null ? BannerPlacement.Default : Place(entry, cancelButton)).Show(config);
    }

    private static BannerPlacement Place(Location entry, Widget cancelButton)
    {
        if (!Enum.IsDefined(entry.Parent))
            throw new ArgumentOutOfRangeException(nameof(entry), entry.Parent, null);
        BannerPlacement placement = BannerPlacement.Of(entry);
        if (entry.Parent != Parent.ProgressBarCancel)
        {
            if (entry.Parent != Parent.None)
                Logger.LogError(Logger.LogComponents.Ads, "Inappropriate parent for this location");
            return placement;
        }
        float height = cancelButton.Height / Tools.Ratio;
        float top = Interface.ToScreen(cancelButton.SceneObject.Position).Y + height / 2f;
        // Y is a percentage of the button's height here: 0 adds one height to the distance of its
        // top, 50 adds one and a half.
        return entry.Y == AboveTheButton
            ? placement.Top(top) with { Pivot = AdPivot.BottomCentered }
            : placement.Top(Screen.Height - top + (entry.Y / 100f + 1f) * height);
    }
}
