namespace Tessaly.Ads;

public enum AdFormat
{
    Banner,
    MRec,
    Interstitial,
    Rewarded,
    AppOpen,
}

/// <summary>Where a banner or a medium rectangle sits, row by row from the top left.</summary>
public enum AdViewPosition
{
    TopLeft,
    TopCenter,
    TopRight,
    CenterLeft,
    Centered,
    CenterRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
}

/// <summary>One ad unit of the publisher's account. The identifier is a credential: keep it out of logs.</summary>
public readonly record struct UnitKey(AdFormat Format, string Id);

/// <summary>What one impression has earned.</summary>
public sealed record AdInfo(double Revenue, string NetworkName, string AdUnitIdentifier, string AdFormat);

/// <summary>
/// The mediation service. It calls back on the main thread: ready once, exactly one of loaded and load failed for each load, and
/// for each full-screen ad either display failed, or displayed and later hidden. Sizes and places are in density-independent
/// points. All else is up to the game: it stands still between displayed and hidden, shows no view before it was created, and
/// keeps its screens clear of the views by their layout.
/// </summary>
public interface IMediationSdk
{
    /// <summary>Pixels in a point.</summary>
    float ScreenDensity { get; }

    /// <summary>Every paid impression, of whatever unit.</summary>
    event Action<AdInfo>? ImpressionPaid;

    void SetExtraParameter(string key, string value);

    void SetPrivacy(bool hasUserConsent, bool doNotSell);

    void Initialize(Action ready);

    void ShowMediationDebugger();

    /// <summary>Who hears the callbacks of a format; null for nobody.</summary>
    void SetListener(AdFormat format, IAdListener? listener);

    /// <summary>Creates a banner or a medium rectangle, hidden, and starts its first load.</summary>
    void CreateView(UnitKey unit, AdViewPosition position);

    /// <summary>The same with its top left corner measured from that of the screen.</summary>
    void CreateView(UnitKey unit, Vector2 corner);

    void SetBannerWidth(UnitKey unit, float width);

    void SetBannerExtraParameter(UnitKey unit, string key, string value);

    void SetBannerBackgroundColor(UnitKey unit, Color color);

    /// <summary>Where a banner or a medium rectangle lies, from the top left of the screen. Empty while there is none.</summary>
    Rect GetBannerLayout(UnitKey unit);

    void SetPlacement(UnitKey unit, string placement);

    void ShowView(UnitKey unit);

    void HideView(UnitKey unit);

    void Load(UnitKey unit);

    bool IsReady(UnitKey unit);

    /// <summary>Shows a full-screen ad. The unit stops being ready at once.</summary>
    void Show(UnitKey unit, string placement);
}
