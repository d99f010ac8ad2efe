/*
 * Tests the older ad mediation: reading its XML configuration, choosing a network by weight and
 * screen, and showing banners, full-screen ads and videos. Most tests go through StartSession,
 * which serves a configuration from a local web server and steps the application until the
 * mediation is open; the parsing tests hand their text straight to ParseAdsConfiguration. What the
 * network is asked lands in _network, and what it would report is raised by hand on
 * AppodealAd.Instance. AdsManager is static, so Dispose ends its session before the application
 * beneath it goes.
 */
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Tests.Ads;

[Collection(ApplicationCollection.Name)]
public sealed class OlderMediationTests : IDisposable
{
    /// <summary>
    /// Both names are in lower case and still give AdProvider.Appodeal and
    /// AdProvider.Microsoftadvertising, so case doesn't matter in a configuration.
    /// </summary>
    private const string First = "appodeal";
    private const string Second = "microsoftadvertising";
    private readonly TestAds _ads = new();
    private readonly ScriptedAppodeal _network = new();

    /// <summary>
    /// Field initialisers run before this body, so _ads has its application and services up when
    /// the network is put in place.
    /// </summary>
    public OlderMediationTests() => OutsideServices.Current.Appodeal = _network;

    public void Dispose()
    {
        AdsManager.EndSession();
        _ads.Dispose();
    }

    /// <summary>Downloads a configuration from a server of the test's, and begins the session. None is answered with a 404.</summary>
    internal static void StartSession(string? configuration)
    {
        using var web = new LoopbackWeb();
        if (configuration != null)
            web.Pages["/ad/tsly/com.ondrigo.tessalyq(googleplay-v2.9).php"] = configuration;
        // The address is known only once the server runs, so the settings are written here,
        // replacing any settings.txt of the test's.
        File.WriteAllText(Path.Combine(Application.DataFolder, "settings.txt"), $"AdConfigurationServer = {web.Address}");
        // The download is given frames, and those of a test take no time: a busy computer needs more than one try.
        for (int tries = 0; tries < 50 && !AdsManager.Mediation.IsOpen && (configuration != null || web.Requests.IsEmpty); tries++)
        {
            // Each try runs the coroutine to its end, sleeping 10 real milliseconds per frame so
            // that the download can arrive. With a configuration the tries end when the mediation
            // is open, without one at the first request. After 50 tries the method returns without
            // failing, and the test's own assertions have to notice.
            for (Routine session = Immortal.Run(AdsManager.StartSessionCoroutine()); !session.IsDone; Thread.Sleep(10))
                Application.Step(TestAds.Frame);
        }
    }

    /// <summary>
    /// The parts go into the XML unescaped, so locations can hold whole loc elements.
    /// </summary>
    internal static string Service(string type, string network, int weight, string id, string locations = "") =>
        $"""<service type="{type}"><name>{network}</name><weight>{weight}</weight><id>{id}</id><places>{locations}</places></service>""";

    /// <summary>
    /// The cases stand at the edges of the ranges. The total is 152, two more than 100 + 50: draws
    /// of 1 and 100 give the first network, 102 and 151 the second, and 101 falls between them and
    /// gives none.
    /// </summary>
    [Theory]
    [InlineData(1, AdProvider.Appodeal)]
    [InlineData(100, AdProvider.Appodeal)]
    [InlineData(101, null)]
    [InlineData(102, AdProvider.Microsoftadvertising)]
    [InlineData(151, AdProvider.Microsoftadvertising)]
    public void A_network_is_drawn_by_its_weight(int drawn, AdProvider? expected)
    {
        // One type is in lower case and one is capitalised; both must count towards
        // AdsType.Fullscreen to reach the total.
        AdsManager.ParseAdsConfiguration(
            $"<ads>{Service("fullscreen", First, 100, "key")}{Service("Fullscreen", Second, 50, "unit_app")}</ads>");
        Assert.Equal(152, AdsManager.AdTotalWeights[AdsType.Fullscreen]);
        Chance.Source = new FixedDice(drawn);
        Assert.Equal(expected, AdsManager.GetActiveNetwork(AdsType.Fullscreen));
    }

    /// <summary>
    /// In order: an unclosed document, an external entity, a weight that is no number, a missing
    /// id, the type All, a banner id with two hyphens (top-key is accepted elsewhere), an unknown
    /// place, and the built-in default.
    /// </summary>
    [Theory]
    [InlineData("<ads><service>")]
    [InlineData("""<!DOCTYPE a [<!ENTITY e SYSTEM "settings.txt">]><a><service type="Rewarded"><name>Appodeal</name><weight>1</weight><id>&e;</id></service></a>""")]
    [InlineData("""<a><service type="Rewarded"><name>Appodeal</name><weight>heavy</weight><id>secret</id></service></a>""")]
    [InlineData("""<a><service type="Rewarded"><name>Appodeal</name><weight>1</weight></service></a>""")]
    [InlineData("""<a><service type="All"><name>Appodeal</name><weight>1</weight><id>secret</id></service></a>""")]
    [InlineData("""<a><service type="Banner"><name>Appodeal</name><weight>1</weight><id>top-secret-key</id></service></a>""")]
    [InlineData("""<a><service type="Rewarded"><name>Appodeal</name><weight>1</weight><id>secret</id><loc name="Attic"/></service></a>""")]
    [InlineData(PlatformDependentConstants.DefaultMediationConfiguration)]
    public void A_broken_configuration_brings_no_ads_and_one_line_in_the_log(string text)
    {
        LoggedErrors.Expect("The ad configuration can't be read");
        AdsManager.ParseAdsConfiguration(text);
        Assert.False(AdsManager.IsConfigAvailable || AdsManager.IsConfigValid);
        // The ids in the texts contain "secret", so a log line that quoted a key would fail here.
        Assert.DoesNotContain("secret", Assert.Single(_ads.Complaints));
    }

    /// <summary>
    /// The calls must be harmless rather than throw: the banner answers false, and no counter moves
    /// for a request that had no configuration.
    /// </summary>
    [Fact]
    public void Without_a_configuration_nothing_shows_and_nothing_is_counted()
    {
        Reachability.Override = false;
        StartSession(null);
        Assert.False(AdsManager.ShowBannerAd(LocationType.MainMenu));
        AdsManager.ShowFullscreenAd(LocationType.MainMenu);
        AdsManager.ShowRewardedAd();
        Assert.Equal((0, 0, 0), (OptionsStorage.BannerAdsCallsCount, OptionsStorage.FullscreenAdsCallsCount, _network.Shown.Count));
    }

    /// <summary>
    /// The limits are 2048 for full-screen ads and 1024 for banners. 2047 loses only the first
    /// kind, 1023 both, and with ShowAds off even 4096 leaves none.
    /// </summary>
    [Theory]
    [InlineData(4096, true, AppodealFlags.Banner | AppodealFlags.Interstitial)]
    [InlineData(2047, true, AppodealFlags.Banner)]
    [InlineData(1023, true, AppodealFlags.None)]
    [InlineData(4096, false, AppodealFlags.None)]
    public void A_network_serves_what_the_memory_and_the_ads_switch_allow(int memory, bool showAds, AppodealFlags expected)
    {
        // Memory and switch are set before the session begins, because the network is told its
        // kinds in Initialize.
        TestAds.SetDevice(memory: memory);
        AdsManager.ShowAds = showAds;
        StartSession($"""
            <ads minMemorySizeForAppodealFullscreen="2048" minMemorySizeForAppodealBanner="1024">
            {Service("Banner", First, 1, "top-key")}{Service("Fullscreen", First, 1, "key")}</ads>
            """);
        Assert.Equal(expected, _network.Started.Kinds);
    }

    /// <summary>
    /// The second entry weighs 50 and names HUDSurvival. A first entry of 100 that names it too
    /// wins, but at 50 to 50 the later one does. If the heaviest entry names only MainMenu the
    /// answer is null, with no falling back to the lighter one.
    /// </summary>
    [Theory]
    [InlineData("""<loc name="HUDSurvival"/>""", 100, AdProvider.Appodeal)]
    [InlineData("""<loc name="HUDSurvival"/>""", 50, AdProvider.Microsoftadvertising)]
    [InlineData("""<loc name="8" enabled="true"/>""", 100, AdProvider.Microsoftadvertising)]
    [InlineData("""<loc name="MainMenu"/>""", 100, null)]
    public void The_heaviest_entry_decides_about_a_screen(string location, int weight, AdProvider? expected)
    {
        StartSession($"<ads>{Service("Banner", First, weight, "top-key", location)}{Service("Banner", Second, 50, "unit_app", """<loc name="HUDSurvival"/>""")}</ads>");
        Assert.Equal(expected, AdsManager.GetConfigByLocation(LocationType.HUDSurvival, AdsType.Banner)?.AdNetworkName);
    }

    [Fact]
    public void Full_screen_ads_begin_with_the_third_request_and_then_keep_their_distance()
    {
        StartSession($"""<ads fullscreenStartFrom="3" fullscreenCooldown="30">{Service("Fullscreen", First, 1, "key")}</ads>""");
        // Returns the running total of full-screen ads shown, not whether this request showed one.
        int Request()
        {
            AdsManager.ShowFullscreenAd(LocationType.MainMenu);
            return _network.Shown.Count(static kind => kind == AppodealFlags.Interstitial);
        }

        Assert.Equal([0, 0, 1], [Request(), Request(), Request()]);
        // The scripted network reports nothing by itself, so the test plays both the opening and
        // the closing of the ad.
        AppodealAd.Instance!.onInterstitialShown();
        AppodealAd.Instance.onInterstitialClosed();
        // This stops one frame short of the 30 seconds. The request there shows nothing and isn't
        // counted either, so the counter stays at 3; one frame later the next ad may come.
        _ads.Pass(30d - TestAds.Frame);
        Assert.Equal((1, 3), (Request(), OptionsStorage.FullscreenAdsCallsCount));
        _ads.Pass(TestAds.Frame);
        Assert.Equal(2, Request());
    }

    [Fact]
    public void A_video_is_reported_once_and_on_the_main_thread_even_in_a_second_session()
    {
        string configuration = $"<ads>{Service("Rewarded", First, 1, "key")}</ads>";
        // Rewarded videos are shown even with the other ads switched off.
        AdsManager.ShowAds = false;
        StartSession(configuration);
        AdsManager.EndSession();
        StartSession(configuration);
        AdsManager.ShowRewardedAd();
        Assert.Equal([AppodealFlags.RewardedVideo], _network.Shown);

        var threads = new List<int>();
        void Note() => threads.Add(Environment.CurrentManagedThreadId);
        AdsManager.RewardedAdDisplayed += Note;
        AdsManager.RewardedAdDismissed += Note;
        AppodealAd agent = AppodealAd.Instance!;
        // The thread has ended before the next frame, so the reports must be kept and handed over
        // while the test's thread steps. Two entries are expected, one per event; handlers left
        // over from the first session would double them.
        var foreign = new Thread(() =>
        {
            agent.onRewardedVideoShown();
            agent.onSkippableVideoClosed();
        });
        foreign.Start();
        foreign.Join();
        _ads.Pass(1);
        AdsManager.RewardedAdDisplayed -= Note;
        AdsManager.RewardedAdDismissed -= Note;
        Assert.Equal([Environment.CurrentManagedThreadId, Environment.CurrentManagedThreadId], threads);
    }

    /// <summary>
    /// The ad is shown only when the host has reported it ready and OnReceivedInterstitialAd runs.
    /// An error after that must end the display, or IsDisplayingFullscreenAds would stay true with
    /// nothing on the screen.
    /// </summary>
    [Fact]
    public void An_awaited_ad_of_the_host_that_fails_on_the_screen_counts_as_dismissed()
    {
        StartSession($"<ads>{Service("Fullscreen", Second, 1, "unit_app", """<loc name="MainMenu"/>""")}</ads>");
        AdsManager.ShowFullscreenAdWhenCached(LocationType.MainMenu);
        Assert.False(AdsManager.IsDisplayingFullscreenAds);
        StaticInterop.InterstitialAdReadFromWindowsStore();
        AdsManager.OnReceivedInterstitialAd();
        Assert.True(AdsManager.IsDisplayingFullscreenAds);
        StaticInterop.InterstitialAdErrorFromWindowsStore("torn");
        Assert.False(AdsManager.IsDisplayingFullscreenAds);
    }

    [Fact]
    public void A_banner_gets_a_cover_of_its_height_until_it_is_hidden()
    {
        Screen.SetSize(1080, 1280);
        TestAds.SetDevice(dpi: 320f);
        AdsService cover = AdsService.Build(new SceneObject("Screen"));
        StartSession($"<ads>{Service("Banner", First, 1, "bottom-key", """<loc name="MainMenu" pivot="bottomCentered" x="-5" y="10"/>""")}</ads>");
        Assert.True(AdsManager.ShowBannerAd(LocationType.MainMenu));
        _ads.Pass(1);
        Assert.Equal([AppodealFlags.BannerBottom], _network.Shown);
        // The loc offsets are percentages of the screen: -5 % of 1080 is -54 and 10 % of 1280 is
        // 128. The banner is 640 by 100 pixels and centred, so its inner corner lies at -54 + 860
        // = 806 and 100 + 128 = 228.
        Assert.Equal(new Vector2(-54f + (1080f + 640f) / 2f, 100f + 128f), AdsManager.Mediation.Banners.Last.GetInnerCorner());
        Assert.Equal((true, 50), (AdsManager.IsBanneCoverShoven, cover.BottomBannerField!.Height));

        // Hiding the ad alone leaves the cover up; only hideCover: true takes it away, and its
        // height is back at 0 after further frames.
        AdsManager.HideAllBannerAds(hideCover: false);
        Assert.Equal([AppodealFlags.BannerBottom], _network.Hidden);
        Assert.True(AdsManager.IsBanneCoverShoven);
        AdsManager.HideAllBannerAds(hideCover: true);
        _ads.Pass(1);
        Assert.Equal((false, 0), (AdsManager.IsBanneCoverShoven, cover.BottomBannerField.Height));
    }

    /// <summary>
    /// Pixels are 50 × density / 160, with the density first brought to a step: 352 and 368 both
    /// count as 320 and give 100. 400 lies midway between 320 and 480 and goes up, to 150. An
    /// unknown density of 0 counts as 160. The banner scale has steps of its own, so 352 and 368
    /// differ there.
    /// </summary>
    [Theory]
    [InlineData(213f, 66, 1.5f)]
    [InlineData(240f, 75, 1f)]
    [InlineData(352f, 100, 2f)]
    [InlineData(368f, 100, 2.5f)]
    [InlineData(400f, 150, 2f)]
    [InlineData(560f, 175, 3f)]
    [InlineData(0f, 50, 1f)]
    public void Fifty_points_become_pixels_by_the_nearest_density(float dpi, int pixels, float bannerScale)
    {
        TestAds.SetDevice(dpi);
        Assert.Equal((pixels, bannerScale), (DisplayMetricsUtil.DpToPixelRound(50), AdsManager.GetBannerScale()));
    }

    /// <summary>
    /// At 320 dpi a point is two pixels. 1440 pixels are 720 points and get 320 by 50 points; 1442
    /// are 721 and get 730 by 90.
    /// </summary>
    [Theory]
    [InlineData(1440, 640, 100)]
    [InlineData(1442, 1460, 180)]
    public void A_high_screen_has_the_large_banner(int screenHeight, int width, int height)
    {
        TestAds.SetDevice(dpi: 320f);
        Screen.SetSize(2560, screenHeight);
        Assert.Equal(new Vector2i(width, height), AdsManager.GetBannerSizeInPx(AdBannerType.None));
    }

    /// <summary>
    /// 100 × 420 / 160 is 262.5, which goes to the even 262 and not to 263.
    /// </summary>
    [Theory]
    [InlineData(420f, 262)]
    [InlineData(480f, 300)]
    public void The_second_networks_height_rounds_halves_to_even(float dpi, int expected)
    {
        TestAds.SetDevice(dpi);
        Assert.Equal(expected, ZynAdmob.GetBannerHeightDp(100f));
    }

    private sealed class FixedDice(int number) : Random
    {
        public override int Next(int minValue, int maxValue)
        {
            // The upper bound is exclusive, as in Random. A number the real dice could not give
            // fails the test instead of passing unnoticed.
            Assert.InRange(number, minValue, maxValue - 1);
            return number;
        }
    }
}
