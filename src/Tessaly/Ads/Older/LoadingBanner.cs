using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Places the banner of the loading panel, which may hang from the panel's cancel button.</summary>
public static class LoadingBanner
{
    private const int AboveTheButton = -200;

    public static void Show(Widget cancelButton)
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
        return entry.Y == AboveTheButton
            ? placement.Top(top) with { Pivot = AdPivot.BottomCentered }
            : placement.Top(Screen.Height - top + (entry.Y / 100f + 1f) * height);
    }
}
