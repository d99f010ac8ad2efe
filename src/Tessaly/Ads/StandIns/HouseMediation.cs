/*
 * Plays the part of an ad network for banners, rectangles and full-screen ads, reporting to one
 * listener per format. Load marks a unit ready after a short delay and tells its view, if it has
 * one; Show uses that readiness up and opens a HouseAdWnd. Impressions go through Pay: for a view
 * when it appears, for a full-screen ad when it closes. A view must be created before ShowView or
 * HideView, which throw for an unknown unit.
 */
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// Stands in for the mediation service with house ads: plain panels that say "TEST AD", earn nothing and load from nowhere.
/// </summary>
public sealed class HouseMediation : Component, IMediationSdk
{
    public const string NetworkName = "House";
    internal const double LoadSeconds = 0.2;

    private readonly Dictionary<AdFormat, IAdListener?> _listeners = [];
    private readonly Dictionary<UnitKey, HouseView> _views = [];
    private readonly HashSet<UnitKey> _ready = [];
    /// <summary>
    /// Shared by all units and read only in CreateView, so a change leaves existing views as they
    /// are.
    /// </summary>
    private float _bannerWidth = 320f;

    public float ScreenDensity => 1f;

    public event Action<AdInfo>? ImpressionPaid;

    /// <summary>House ads have nothing to tune.</summary>
    public void SetExtraParameter(string key, string value)
    {
    }

    public void SetBannerExtraParameter(UnitKey unit, string key, string value)
    {
    }

    /// <summary>House ads know nothing about the player.</summary>
    public void SetPrivacy(bool hasUserConsent, bool doNotSell)
    {
    }

    public void Initialize(Action ready) => this.DelayedStart(ready, Wait.RealSeconds(0));

    public void ShowMediationDebugger() => EngineLog.Information($"The only ad network is {NetworkName}.");

    public void SetListener(AdFormat format, IAdListener? listener) => _listeners[format] = listener;

    public void CreateView(UnitKey unit, AdViewPosition position) => CreateView(unit).Position = position;

    public void CreateView(UnitKey unit, Vector2 corner) => CreateView(unit).Corner = corner;

    public void SetBannerWidth(UnitKey unit, float width) => _bannerWidth = width;

    public void SetBannerBackgroundColor(UnitKey unit, Color color) => _views.GetValueOrDefault(unit)?.BackgroundColor = color;

    /// <summary>
    /// Turns an area counted from the bottom into one counted from the top: on a screen 1080 high,
    /// a banner with Y 0 and height 50 gets Y 1030. A unit without a view gets a rectangle of
    /// zeros.
    /// </summary>
    public Rect GetBannerLayout(UnitKey unit) =>
        _views.GetValueOrDefault(unit)?.Area is { } area ? area with { Y = Screen.Height - area.YMax } : default;

    public void SetPlacement(UnitKey unit, string placement) => _views.GetValueOrDefault(unit)?.Caption = $"{unit.Format}: {placement}";

    public void ShowView(UnitKey unit) => _views[unit].IsWanted = true;

    public void HideView(UnitKey unit) => _views[unit].IsWanted = false;

    public void Load(UnitKey unit) => this.DelayedStart(() =>
    {
        _ready.Add(unit);
        // A view that is already wanted appears right here, so its revenue is reported before
        // OnLoaded.
        _views.GetValueOrDefault(unit)?.IsLoaded = true;
        Listener(unit)?.OnLoaded();
    }, Wait.RealSeconds(LoadSeconds));

    public bool IsReady(UnitKey unit) => _ready.Contains(unit);

    public void Show(UnitKey unit, string placement)
    {
        // While another ad shows, Remove isn't reached and the unit stays ready; otherwise showing
        // uses up the load.
        if (HouseAdWnd.IsShowing || !_ready.Remove(unit))
        {
            Listener(unit)?.OnDisplayFailed(HouseAdWnd.IsShowing ? "FullscreenAdAlreadyShowing" : "FullscreenAdNotReady");
            return;
        }
        Action? watched = unit.Format == AdFormat.Rewarded ? () => Listener(unit)?.OnRewardReceived() : null;
        HouseAdWnd.Open($"{unit.Format}: {placement}", watched, closed: () =>
        {
            Pay(unit);
            Listener(unit)?.OnHidden();
        });
        Listener(unit)?.OnDisplayed();
    }

    private IAdListener? Listener(UnitKey unit) => _listeners.GetValueOrDefault(unit.Format);

    private HouseView CreateView(UnitKey unit)
    {
        Vector2 size = unit.Format == AdFormat.MRec ? new Vector2(300f, 250f) : new Vector2(_bannerWidth, 50f);
        HouseView view = _views[unit] = HouseView.Create(SceneObject, size);
        view.Appeared += () => Pay(unit);
        // The view places itself only when refreshed, so the callers set Position or Corner at
        // once, ahead of the delayed load.
        Load(unit);
        return view;
    }

    private void Pay(UnitKey unit)
    {
        var info = new AdInfo(0d, NetworkName, unit.Id, unit.Format.ToString());
        Listener(unit)?.OnRevenuePaid(info);
        ImpressionPaid?.Invoke(info);
    }
}
