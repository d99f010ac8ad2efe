using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>
/// Keeps one screen clear of a banner, be it of the older mediation or a <see cref="LiveBanner"/>: it widens the fields that the
/// interface is anchored to, and offers ad removal beside the banner while the store sells it.
/// </summary>
public class AdsService : Component
{
    private const float PlacingDelay = 0.01f;
    private readonly StoreManager _storeManager = StoreManager.Instance;
    private Action? _configLoaded;
    private AdPivot _adPivot;
    private AdProvider _adProvider;

    public UIButtonAdv? RemoveAdsButton { get; set; }

    /// <summary>Marks the banner's area at the top; it grows downward from its bottom edge.</summary>
    public Sprite? TopBannerField { get; set; }

    /// <summary>Marks the banner's area at the bottom; it grows upward from its top edge.</summary>
    public Sprite? BottomBannerField { get; set; }

    /// <summary>What <see cref="CoverChanged"/> said last.</summary>
    public (bool IsShown, AdPivot Pivot, int Height) Cover { get; private set; }

    /// <summary>A banner came or went: whether one shows, where, and its height in pixels.</summary>
    public event Action<bool, AdPivot, int>? CoverChanged;

    public event Action? RemoveAdsBtnClick;

    /// <summary>Adds a service, with its two fields and its button, to a screen's template.</summary>
    public static AdsService Build(SceneObject parent)
    {
        SceneObject screen = Look.Node(parent, "Screen");
        screen.Add<ScreenCover>();
        UIButtonAdv button = Look.Button(screen, "RemoveAds", "", 0f, 0f, 132, 42, "button-red");
        Caption.Bind(button.Label, "Ads_REMOVE");
        // Its place is on the banner's top edge, from where it hangs down beside the banner.
        button.Background.Pivot = Pivot.Top;
        button.Label.SceneObject.LocalPosition -= new Vector3(0f, 21f, 0f);
        return screen.Add(new AdsService
        {
            TopBannerField = AddField("TopBanner", 1f), BottomBannerField = AddField("BottomBanner", 0f), RemoveAdsButton = button,
        });

        Sprite AddField(string name, float edge)
        {
            Sprite field = Look.Sprite(screen, name, "", 0f, 0f, 100, 0);
            field.LeftAnchor = new EdgeAnchor(screen, 0f);
            field.RightAnchor = new EdgeAnchor(screen, 1f);
            field.BottomAnchor = new EdgeAnchor(screen, edge);
            field.TopAnchor = new EdgeAnchor(screen, edge);
            return field;
        }
    }

    public virtual void OnRemoveAdsBtnClick()
    {
        Audio.PlayButtonClick();
        RemoveAdsBtnClick?.Invoke();
    }

    /// <summary>Hides the button, and the cover if asked to.</summary>
    public void Hide(bool hideCover)
    {
        if (hideCover)
        {
            AdsManager.IsBanneCoverShoven = false;
            SetOffsets(0, 0);
        }
        _storeManager.ConfigLoaded -= _configLoaded;
        RemoveAdsButton?.Enabled = false;
    }

    protected override void OnCreated()
    {
        Hide(hideCover: true);
        if (!AdsManager.ShowAds)
            return;
        AdsManager.BannerAdDisplayed += OnBannerAdDisplayed;
        AtEnd(() => AdsManager.BannerAdDisplayed -= OnBannerAdDisplayed);
        AdsManager.BannerAdHide += OnBannerAdHide;
        AtEnd(() => AdsManager.BannerAdHide -= OnBannerAdHide);
        AdsManager.ShowBannerCover += OnShowBannerCover;
        AtEnd(() => AdsManager.ShowBannerCover -= OnShowBannerCover);
        LiveBanner.Changed += OnLiveBannerChanged;
        AtEnd(() => LiveBanner.Changed -= OnLiveBannerChanged);
        RemoveAdsButton?.Clicked += OnRemoveAdsBtnClick;
    }

    /// <summary>A live banner stays up from one scene to the next.</summary>
    protected override void OnFirstFrame()
    {
        if (LiveBanner.Area != null)
            OnLiveBannerChanged();
    }

    protected override void OnDestroyed()
    {
        RemoveAdsButton = null;
        Hide(hideCover: true);
    }

    private void OnShowBannerCover(AdProvider provider, AdPivot pivot, int height)
    {
        _adPivot = pivot;
        _adProvider = provider;
        // The other networks place their banners beside the interface themselves.
        if (provider == AdProvider.Appodeal)
            PutUpCover(pivot, height);
    }

    private void OnBannerAdHide(bool hideCover)
    {
        Hide(hideCover);
        if (_adProvider == AdProvider.Appodeal && hideCover)
            OnCoverChanged(false, AdPivot.TopCentered, 0);
    }

    private void OnLiveBannerChanged()
    {
        Hide(hideCover: true);
        if (LiveBanner.Area is not { } area)
        {
            OnCoverChanged(false, AdPivot.TopCentered, 0);
            return;
        }
        _adPivot = area.Y > Screen.Height * 0.5f ? AdPivot.TopCentered : AdPivot.BottomCentered;
        PutUpCover(_adPivot, (int)area.Height);
        OnBannerAdDisplayed(new Vector2(area.XMax, area.YMax));
    }

    private void PutUpCover(AdPivot pivot, int height)
    {
        SetCoverOffset(pivot, height);
        AdsManager.IsBanneCoverShoven = true;
        OnCoverChanged(true, pivot, height);
    }

    private void OnCoverChanged(bool isShown, AdPivot pivot, int height)
    {
        Cover = (isShown, pivot, height);
        CoverChanged?.Invoke(isShown, pivot, height);
    }

    private void SetCoverOffset(AdPivot pivot, int height)
    {
        int units = (int)(Interface.Ratio * height);
        if (pivot == AdPivot.BottomCentered)
            SetOffsets(0, units);
        else if (pivot == AdPivot.TopCentered)
            SetOffsets(-units, 0);
        else
            Hide(hideCover: true);
    }

    private void SetOffsets(int top, int bottom)
    {
        TopBannerField?.BottomAnchor?.Absolute = top;
        BottomBannerField?.TopAnchor?.Absolute = bottom;
    }

    /// <summary>The point is the banner's top corner towards the middle of the screen.</summary>
    private void OnBannerAdDisplayed(Vector2 point)
    {
        _storeManager.ConfigLoaded -= _configLoaded;
        if (!_storeManager.IsConfigLoaded)
        {
            _configLoaded = () => OnBannerAdDisplayed(point);
            _storeManager.ConfigLoaded += _configLoaded;
            return;
        }
        if (RemoveAdsButton == null || !_storeManager.IsRemoveAdsAvailable)
            return;
        RemoveAdsButton.Enabled = true;
        ChangeButtonPos(_adPivot, point);
        // The pivot of a banner of the older mediation may be told only after the banner itself.
        if (SceneObject.IsActive)
            this.DelayedStart(() => ChangeButtonPos(_adPivot, point), PlacingDelay);
    }

    private void ChangeButtonPos(AdPivot pivot, Vector2 point)
    {
        var half = new Vector2(RemoveAdsButton!.Background.Width / Tools.Ratio * 0.5f, 0f);
        RemoveAdsButton.SceneObject.Position = Interface.FromScreen(pivot switch
        {
            AdPivot.TopCentered or AdPivot.TopLeft or AdPivot.BottomCentered or AdPivot.BottomLeft => point + half,
            AdPivot.TopRight or AdPivot.BottomRight => point - half,
            _ => Vector2.Zero,
        });
    }
}
