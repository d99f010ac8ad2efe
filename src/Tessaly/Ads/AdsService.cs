using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>Keeps one screen clear of a banner: it widens the fields that the interface is anchored to.</summary>
public class AdsService : Component
{
    private AdProvider _adProvider;

    public UIButtonAdv? RemoveAdsButton { get; set; }

    /// <summary>Marks the banner's area at the top; it grows downward from its bottom edge.</summary>
    public Sprite? TopBannerField { get; set; }

    /// <summary>Marks the banner's area at the bottom; it grows upward from its top edge.</summary>
    public Sprite? BottomBannerField { get; set; }

    /// <summary>A banner came or went: whether one shows, where, and its height in pixels.</summary>
    public event Action<bool, AdPivot, int>? CoverChanged;

    public event Action? RemoveAdsBtnClick;

    public virtual void OnRemoveAdsBtnClick()
    {
        Audio.PlayButtonClick();
        RemoveAdsBtnClick?.Invoke();
    }

    public void Hide(bool hideCover)
    {
        if (hideCover)
        {
            AdsManager.IsBanneCoverShoven = false;
            SetOffsets(0, 0);
        }
        if (RemoveAdsButton != null)
            RemoveAdsButton.Enabled = false;
    }

    protected override void OnCreated()
    {
        Hide(hideCover: true);
        if (!AdsManager.ShowAds)
            return;
        AdsManager.ShowBannerCover += OnShowBannerCover;
        AdsManager.BannerAdHide += OnBannerAdHide;
        if (RemoveAdsButton != null)
            RemoveAdsButton.Clicked += OnRemoveAdsBtnClick;
    }

    protected override void OnDestroyed()
    {
        Hide(hideCover: true);
        AdsManager.ShowBannerCover -= OnShowBannerCover;
        AdsManager.BannerAdHide -= OnBannerAdHide;
    }

    private void OnShowBannerCover(AdProvider provider, AdPivot pivot, int height)
    {
        _adProvider = provider;
        if (provider != AdProvider.Appodeal)
            return;
        int units = (int)(Interface.Ratio * height);
        if (pivot == AdPivot.BottomCentered)
            SetOffsets(0, units);
        else if (pivot == AdPivot.TopCentered)
            SetOffsets(-units, 0);
        else
            Hide(hideCover: true);
        AdsManager.IsBanneCoverShoven = true;
        CoverChanged?.Invoke(true, pivot, height);
    }

    private void OnBannerAdHide(bool hideCover)
    {
        Hide(hideCover);
        if (_adProvider == AdProvider.Appodeal && hideCover)
            CoverChanged?.Invoke(false, AdPivot.TopCentered, 0);
    }

    private void SetOffsets(int top, int bottom)
    {
        if (TopBannerField?.BottomAnchor is { } topEdge)
            topEdge.Absolute = top;
        if (BottomBannerField?.TopAnchor is { } bottomEdge)
            bottomEdge.Absolute = bottom;
    }
}
