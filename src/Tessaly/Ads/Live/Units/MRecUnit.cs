/*
 * Places the medium rectangle and keeps apart whether it is wanted (showMrecAfterAppOpen) and
 * whether it has loaded (isMRECBannerAdShowing). ShowMRec and HideMRec change the wish, and the
 * listener's methods report the loading. Around an app-open ad, AdController calls StepAside and
 * then ComeBack, which repeats the last request with its stored placement.
 */
namespace Tessaly.Ads;

/// <summary>The medium rectangle. It steps aside for an app-open ad and comes back after it.</summary>
public sealed class MRecUnit(AdController controller) : ViewUnit(controller, AdFormat.MRec, AdsIds.MRECBannerAdUnitId, "MRec ad")
{
    private const float Width = 300f;
    private const float Height = 250f;
    private const float UsualBannerHeight = 60f;

    public bool isMRECBannerAdShowing { get; private set; }

    /// <summary>It was asked for and not hidden since.</summary>
    public bool showMrecAfterAppOpen { get; private set; }

    public string mrecPlacement { get; private set; } = "";

    public bool IsMRecBannerAdReadToLoad => IsUsable && AdConstants.shouldDisplayAds() && AdConstants.showNativeBannerAd;

    public bool IsMRecBannerAdAvailable => IsMRecBannerAdReadToLoad && !IsBeingLoaded;

    /// <summary>The mediation loads a rectangle when it is asked to show it.</summary>
    public void LoadMRec()
    {
        IsBeingLoaded = true;
        isMRECBannerAdShowing = false;
        SetViewVisible(true);
    }

    public void ShowMRec(string placement)
    {
        // Kept for ComeBack, which has no placement of its own to pass.
        mrecPlacement = placement;
        if (!HasIdentifier)
            return;
        showMrecAfterAppOpen = true;
        EngineLog.Warning("$$Tag: Showing MRec ");
        ShowView(placement);
    }

    public void HideMRec()
    {
        isMRECBannerAdShowing = showMrecAfterAppOpen = false;
        SetViewVisible(false);
    }

    public void ToggleMRecVisibility(bool show)
    {
        // Leaves the wish alone, unlike HideMRec, so a rectangle toggled off still counts as asked
        // for.
        if (isMRECBannerAdShowing)
            SetViewVisible(show);
    }

    public override void OnLoaded()
    {
        ZYNAnalysisManager.Instance?.AdAnalysis(BannerAdTypes.NATIVE);
        base.OnLoaded();
        isMRECBannerAdShowing = true;
    }

    public override void OnLoadFailed(string errorCode)
    {
        base.OnLoadFailed(errorCode);
        isMRECBannerAdShowing = false;
    }

    internal void InitializeMRecAds()
    {
        if (!HasIdentifier)
            return;
        Log("Initializing MRec Banner Ad ");
        Listen();
        if (Controller.customMrecPosition)
            CreateMrecAtCustomPos();
        else
            Sdk.CreateView(Key, Controller.NativeBannerPos);
        Sdk.SetPlacement(Key, "MRec");
        OnViewCreated();
    }

    internal void StepAside()
    {
        if (!showMrecAfterAppOpen)
            return;
        HideMRec();
        // HideMRec has just cleared the wish. Without setting it again, ComeBack would find
        // nothing to bring back.
        showMrecAfterAppOpen = true;
    }

    internal void ComeBack()
    {
        if (showMrecAfterAppOpen)
            ShowMRec(mrecPlacement);
    }

    /// <summary>Loading shows it, so one that nobody wants waits for its next request.</summary>
    protected override void Retry()
    {
        // Skipping the load also ends the chain, because without a load there is no further
        // failure to plan a retry.
        if (showMrecAfterAppOpen)
            LoadMRec();
    }

    private void CreateMrecAtCustomPos()
    {
        float density = Sdk.ScreenDensity;
        // The controller sets the banner up before this unit, so its height can be known here. A
        // height of 0 is replaced by 60, which gives an offset of 1.3 * 60 = 78.
        float bannerHeight = Sdk.GetBannerLayout(Controller.Banner.Key).Height;
        float offset = Controller.useBannerHeightForMrecOffset
            ? 1.3f * (bannerHeight == 0f ? UsualBannerHeight : bannerHeight)
            : Controller.mrecOffset;
        // The screen is measured in pixels and the view is placed in units of density. With a
        // width of 1080 and a density of 3, the rectangle takes 900 pixels and x is 180 * 0.5 / 3
        // = 30, which centres it.
        float x = (Screen.Width - Width * density) * 0.5f / density;
        // This is the upper edge of the rectangle. At the bottom, with a height of 2400, a density
        // of 3 and an offset of 70, it is (2400 - 750) / 3 - 70 = 480.
        float y = Controller.MrecPosition == CustomMrecPos.Top ? offset : (Screen.Height - Height * density) / density - offset;
        Sdk.CreateView(Key, new Vector2(x, y));
    }
}
