using Tessaly.Ads;

namespace Tessaly.Tests.Ads;

/// <summary>A mediation service that is ready at once, notes what it is asked, and answers only when the test says so.</summary>
internal sealed class ScriptedMediation : IMediationSdk
{
    private readonly Dictionary<AdFormat, IAdListener?> _listeners = [];
    private readonly Dictionary<AdFormat, string> _placements = [];
    private readonly HashSet<AdFormat> _ready = [];

    public List<AdFormat> Loads { get; } = [];

    /// <summary>The full-screen ads, each as "format: placement".</summary>
    public List<string> Shown { get; } = [];

    /// <summary>The banner and the rectangle, as far as they show, with their placements.</summary>
    public Dictionary<AdFormat, string> Views { get; } = [];

    public Vector2? Corner { get; private set; }

    /// <summary>Where the banner lies.</summary>
    public Rect Layout { get; set; }

    public int Starts { get; private set; }

    public float ScreenDensity => 2f;

    public event Action<AdInfo>? ImpressionPaid { add { } remove { } }

    public IAdListener this[AdFormat format] => _listeners[format]!;

    public void Deliver(AdFormat format)
    {
        _ready.Add(format);
        this[format].OnLoaded();
    }

    /// <summary>The player closes a full-screen ad.</summary>
    public void Dismiss(AdFormat format) => this[format].OnHidden();

    public void Initialize(Action ready)
    {
        Starts++;
        ready();
    }

    public void Show(UnitKey unit, string placement)
    {
        _ready.Remove(unit.Format);
        Shown.Add($"{unit.Format}: {placement}");
        this[unit.Format].OnDisplayed();
    }

    public void SetListener(AdFormat format, IAdListener? listener) => _listeners[format] = listener;
    public void Load(UnitKey unit) => Loads.Add(unit.Format);
    public bool IsReady(UnitKey unit) => _ready.Contains(unit.Format);
    public void SetPlacement(UnitKey unit, string placement) => _placements[unit.Format] = placement;
    public void ShowView(UnitKey unit) => Views[unit.Format] = _placements[unit.Format];
    public void HideView(UnitKey unit) => Views.Remove(unit.Format);
    public void CreateView(UnitKey unit, Vector2 corner) => Corner = corner;
    public Rect GetBannerLayout(UnitKey unit) => unit.Format == AdFormat.Banner ? Layout : default;
    public void CreateView(UnitKey unit, AdViewPosition position) { }
    public void SetExtraParameter(string key, string value) { }
    public void SetPrivacy(bool hasUserConsent, bool doNotSell) { }
    public void ShowMediationDebugger() { }
    public void SetBannerWidth(UnitKey unit, float width) { }
    public void SetBannerExtraParameter(UnitKey unit, string key, string value) { }
    public void SetBannerBackgroundColor(UnitKey unit, Color color) { }
}
