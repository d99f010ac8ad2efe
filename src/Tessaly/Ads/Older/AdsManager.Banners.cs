using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Ads;

public sealed partial class AdsManager
{
    private const int TabletHeight = 720;
    private const int InputBannerHeight = 80;

    /// <summary>A banner covers a part of the screen, so windows keep clear of it.</summary>
    public static bool IsBanneCoverShoven { get => BannerCover.IsShown; set => BannerCover.IsShown = value; }

    /// <summary>The network of the last banner.</summary>
    public static AdProvider ActiveAdProvider { get => Banners.Network; set => Banners.Network = value; }

    /// <summary>Where the last banner stood.</summary>
    public static AdPivot LastAdPivot { get => Banners.Last.Pivot; set => Banners.Last = Banners.Last with { Pivot = value }; }

    /// <summary>A banner was asked for: its network, its place and its height in pixels.</summary>
    public static event Action<AdProvider, AdPivot, int>? ShowBannerCover;

    /// <summary>A banner shows. The point is its top corner towards the middle of the screen, in pixels from the bottom left.</summary>
    public static event Action<Vector2>? BannerAdDisplayed;

    /// <summary>Banners were hidden; true when their cover goes too.</summary>
    public static event Action<bool>? BannerAdHide;

    public static event Action? FailedToLoadBanner;

    private static OlderBanners Banners => Mediation.Banners;

    /// <summary>Shows the screen's banner where the configuration wants it. True when a network was asked.</summary>
    public static bool ShowBannerAd(LocationType screen) => Banners.Show(screen);

    /// <summary>Shows the banner of an entry that <see cref="GetConfigByLocation"/> has chosen. Offsets are in pixels.</summary>
    public static void ShowBannerAd(AdConfig config, AdPivot pivot, AdBannerType type, int horizontalOffset,
        int verticalOffset, int refreshFrequency) =>
        Banners.Show(config, new BannerPlacement(pivot, type, horizontalOffset, verticalOffset, refreshFrequency));

    public static void HideAllBannerAds(bool hideCover) => Banners.HideAll(hideCover);

    /// <summary>The size to keep clear. It depends on the screen alone, not on the type.</summary>
    public static Vector2i GetBannerSizeInPx(AdBannerType type) => DisplayMetricsUtil.DpToPixelRound(
        DisplayMetricsUtil.PixelToDp(Screen.Height) >= TabletHeight ? new Vector2i(730, 90) : new Vector2i(320, 50));

    public static int GetBannerWidthInPx(AdBannerType type) => GetBannerSizeInPx(type).X;

    public static int GetBannerHeightInPx(AdBannerType type) => GetBannerSizeInPx(type).Z;

    public static bool CanFit(AdBannerType type, Vector2i size) =>
        GetBannerWidthInPx(type) <= size.X && GetBannerHeightInPx(type) <= size.Z;

    /// <summary>The display's scale in half steps.</summary>
    public static float GetBannerScale()
    {
        float scale = DisplayMetricsUtil.GetScale();
        int whole = MathUtils.RoundToInt(scale);
        return whole + 0.5f * (int)((scale - whole) * 4f);
    }

    public static Vector2i GetBannerSixeInPx(Vector2i size) => new((int)(size.X * GetBannerScale()), (int)(size.Z * GetBannerScale()));

    public static void OnShowBannerCover(AdProvider network, AdPivot pivot, int height) => ShowBannerCover?.Invoke(network, pivot, height);

    public static void OnBannerAdDisplayed() => BannerAdDisplayed?.Invoke(Banners.Last.GetInnerCorner());

    public static void OnBannerAdHide(bool hideCover) => BannerAdHide?.Invoke(hideCover);

    public static void OnFailedToLoadBanner() => FailedToLoadBanner?.Invoke();

    public static void InputOnShowBanner(AdPivot pivot) => OnShowBannerCover(AdProvider.Appodeal, pivot, InputBannerHeight);

    public static void InputOnBannerHide(bool hideCover) => OnBannerAdHide(hideCover);
}
