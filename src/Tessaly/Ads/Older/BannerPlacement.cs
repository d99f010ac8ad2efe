using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Where a banner of the older mediation goes. The offsets are pixels from its pivot, the refresh period seconds.</summary>
public readonly record struct BannerPlacement(
    AdPivot Pivot, AdBannerType Type, int HorizontalOffset, int VerticalOffset, int RefreshFrequency)
{
    public static readonly BannerPlacement Default = new(AdPivot.TopCentered, AdBannerType.UniversalBanner320X50, 0, 0, 120);

    /// <summary>As the entry says, whatever its parent.</summary>
    public static BannerPlacement Of(Location entry) =>
        new BannerPlacement(entry.AdPivot, entry.BannerType, 0, 0, entry.RefreshFrequency)
            .Left(Screen.Width * entry.X / 100f).Top(Screen.Height * entry.Y / 100f);

    public BannerPlacement Left(float pixels) => this with { HorizontalOffset = (int)MathF.Floor(pixels) };

    public BannerPlacement Top(float pixels) => this with { VerticalOffset = (int)MathF.Floor(pixels) };

    public void Show(AdConfig config) => AdsManager.ShowBannerAd(config, Pivot, Type, HorizontalOffset, VerticalOffset, RefreshFrequency);

    /// <summary>The banner's top corner towards the middle of the screen, in pixels from the bottom left.</summary>
    public Vector2 GetInnerCorner()
    {
        Vector2i size = AdsManager.GetBannerSizeInPx(Type);
        float y = Pivot <= AdPivot.TopRight ? Screen.Height - VerticalOffset : size.Z + VerticalOffset;
        return Pivot switch
        {
            AdPivot.TopCentered or AdPivot.BottomCentered => new Vector2(HorizontalOffset + (Screen.Width + size.X) / 2f, y),
            AdPivot.TopLeft or AdPivot.BottomLeft => new Vector2(size.X + HorizontalOffset, y),
            AdPivot.TopRight or AdPivot.BottomRight => new Vector2(Screen.Width - size.X - HorizontalOffset, y),
            _ => Vector2.Zero,
        };
    }
}
