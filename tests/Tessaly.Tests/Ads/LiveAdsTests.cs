/*
 * Checks the running ad layer: retries, the pauses between ads, rewards, banners and the second
 * network. TestAds stands for the outside world; its Sdk records loads, shown ads and visible
 * views, and the tests answer through Deliver, Dismiss or the callbacks of a format. Time moves
 * only when a test passes it, so waits can be measured exactly with SecondsUntil. StartLoaded is
 * used where ads have to be ready, and Start where loads are still open.
 */
using Tessaly.Ads;
using Tessaly.Store;
using Tessaly.UI;
using static Tessaly.Ads.VedeZezuzAdController;

namespace Tessaly.Tests.Ads;

/// <summary>
/// The ads are reached through static members such as AdController.Instance, and scenes and time
/// are static too. xunit runs the classes of one collection one after the other, which keeps them
/// from disturbing each other.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class LiveAdsTests : IDisposable
{
    private readonly TestAds _ads = new();

    private ScriptedMediation Sdk => _ads.Sdk;

    public void Dispose() => _ads.Dispose();

    /// <summary>
    /// The wait doubles from 2 seconds to 64 and stays there. A successful load sets it back, so
    /// the next failure waits 2 seconds again.
    /// </summary>
    [Theory]
    [InlineData(AdFormat.Interstitial)]
    [InlineData(AdFormat.Rewarded)]
    [InlineData(AdFormat.AppOpen)]
    [InlineData(AdFormat.Banner)]
    public void Failed_loads_are_tried_again_ever_later_until_one_succeeds(AdFormat format)
    {
        _ads.Start();
        double Fail()
        {
            // Cleared before the failure is reported, or the earlier load would end the
            // measurement at once.
            Sdk.Loads.Clear();
            Sdk[format].OnLoadFailed("NoFill");
            return _ads.SecondsUntil(() => Sdk.Loads.Contains(format));
        }

        Assert.Equal([2, 4, 8, 16, 32, 64, 64], Enumerable.Range(0, 7).Select(_ => Fail()).ToArray());
        Sdk.Deliver(format);
        Assert.Equal(2, Fail());
    }

    /// <summary>
    /// Start asks for a rewarded ad, and nothing here answers it. After 60 seconds the request
    /// counts as lost and a new one is allowed.
    /// </summary>
    [Fact]
    public void A_rewarded_load_that_is_never_answered_blocks_others_for_a_minute()
    {
        _ads.Start();
        Assert.Equal(60d, _ads.SecondsUntil(static () => AdController.Instance!.Rewarded.IsRewardedAdReadyToLoad), 0.02);
    }

    [Fact]
    public void An_interstitial_caps_the_next_for_exactly_ten_seconds()
    {
        _ads.StartLoaded();
        ShowInterAd("First");
        Sdk.Dismiss(AdFormat.Interstitial);
        Sdk.Deliver(AdFormat.Interstitial);
        Sdk.Loads.Clear();
        // One frame short of the limit: the call that follows must neither show an ad nor ask for
        // a load. One frame later the same call succeeds.
        _ads.Pass(10d - TestAds.Frame);
        ShowInterAd("Too early");
        Assert.Empty(Sdk.Loads);
        _ads.Pass(TestAds.Frame);
        ShowInterAd("Second");
        Assert.Equal(["Interstitial: First", "Interstitial: Second"], Sdk.Shown);
    }

    /// <summary>
    /// The failure leads to a new load at once, without the waits of a failed load. Once that is
    /// delivered an interstitial is available immediately, so the ten seconds do not apply to an ad
    /// that was not seen.
    /// </summary>
    [Fact]
    public void An_interstitial_that_fails_to_display_is_loaded_again_and_caps_nothing()
    {
        _ads.StartLoaded();
        ShowInterAd("Lost");
        Sdk[AdFormat.Interstitial].OnDisplayFailed("Broken");
        Assert.Equal([AdFormat.Interstitial], Sdk.Loads);
        Sdk.Deliver(AdFormat.Interstitial);
        Assert.True(AdsManager.IsInterstitialAvailable);
    }

    [Fact]
    public void The_return_from_one_ad_brings_no_other()
    {
        _ads.StartLoaded();
        ShowInterAd("First");
        // The ad stays open longer than the ten seconds, which shows that they count from its
        // closing: 9 seconds after that a return brings nothing, and one second later it brings
        // the app open ad.
        _ads.Pass(30);
        Sdk.Dismiss(AdFormat.Interstitial);
        Assert.False(AdConstants.IsAdWasShowing);
        _ads.Pass(9);
        MinimiseAndReturn();
        Assert.Single(Sdk.Shown);
        _ads.Pass(1);
        MinimiseAndReturn();
        Assert.Equal(["Interstitial: First", "AppOpen: AppOpenOnResume"], Sdk.Shown);
    }

    /// <summary>
    /// Two ads cover the screen at once. In both rounds a second passes in real time and none in
    /// game time; the first round closes the interstitial, which must not yet let the game go on.
    /// </summary>
    [Fact]
    public void The_game_stands_still_until_the_last_ad_that_covers_the_screen_is_gone()
    {
        _ads.StartLoaded();
        ShowInterAd("First");
        Sdk[AdFormat.AppOpen].OnDisplayed();
        foreach (bool isLast in (bool[])[false, true])
        {
            (double then, double real) = (Time.Now, Time.RealNow);
            _ads.Pass(1);
            Assert.Equal((then, real + 1d), (Time.Now, Time.RealNow));
            Sdk.Dismiss(isLast ? AdFormat.AppOpen : AdFormat.Interstitial);
        }
        Assert.False(Application.IsPaused);
    }

    [Fact]
    public void A_banner_that_is_asked_for_before_there_is_one_shows_later_and_the_screens_make_room()
    {
        // Written by hand and followed by AdLayer.Start, so that ShowAds can be called before the
        // SDK is ready. The request is remembered and carried out once isSdkInitialized is true.
        _ads.Write("settings.txt", TestAds.Units);
        AdLayer.Start();
        ShowAds("Menu");
        Assert.Empty(Sdk.Views);
        _ads.SecondsUntil(static () => AdController.Instance!.isSdkInitialized);
        Assert.Equal(("Menu", "Menu"), (Sdk.Views[AdFormat.Banner], Sdk.Views[AdFormat.MRec]));

        Sdk.Layout = new Rect(160f, 10f, 320f, 50f);
        _ads.Pass(TestAds.Frame);
        Assert.Null(LiveBanner.Area);
        Sdk.Deliver(AdFormat.Banner);
        _ads.Pass(TestAds.Frame);
        // The layout is doubled and counted from the other edge: 160 and 320 become 320 and 640,
        // and the lower edge at 10 + 50 = 60 becomes 120 pixels from the bottom. Before the
        // delivery the area is null although a layout is known, so screens do not make room for an
        // empty banner.
        Assert.Equal(new Rect(320f, Screen.Height - 120f, 640f, 100f), LiveBanner.Area);
        HideBanner();
        _ads.Pass(TestAds.Frame);
        Assert.Null(LiveBanner.Area);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_video_pays_when_it_is_closed_after_its_end_and_caps_only_interstitials(bool isWatched, int expected)
    {
        _ads.StartLoaded();
        int rewards = 0;
        AdsManager.ShowRewardedAd("Coins", () => rewards++);
        if (isWatched)
            Sdk[AdFormat.Rewarded].OnRewardReceived();
        // The callback of the SDK alone pays nothing; the reward is held back until the ad is
        // closed. Without that callback, closing pays nothing either.
        Assert.Equal(0, rewards);
        Sdk.Dismiss(AdFormat.Rewarded);
        Assert.Equal(expected, rewards);

        // Closing the video holds back this interstitial but not the app open ad on the return.
        // The next video is delivered at once, yet is offered only 2 seconds later.
        ShowInterAd("Capped");
        MinimiseAndReturn();
        Assert.Equal(["Rewarded: Coins", "AppOpen: AppOpenOnResume"], Sdk.Shown);
        Sdk.Deliver(AdFormat.Rewarded);
        Assert.Equal(2d, _ads.SecondsUntil(static () => AdsManager.IsRewardedAvailable));
    }

    [Fact]
    public void Without_a_video_the_player_is_told_and_gets_nothing()
    {
        _ads.Start();
        AdsManager.ShowRewardedAd("Coins", static () => Assert.Fail("paid"));
        Assert.Equal("Try Later", WindowStack.Find<DefaultWnd>()!.Label.Text);
    }

    /// <summary>
    /// The app open ad takes the rectangle away and leaves the banner. HideAds withdraws the wish
    /// for the rectangle beforehand, so in that case closing the ad does not bring it back, and the
    /// banner carries the placement "Gameplay".
    /// </summary>
    [Theory]
    [InlineData(false, "Menu")]
    [InlineData(true, null)]
    public void The_rectangle_steps_aside_for_an_app_open_ad_and_returns_only_if_still_wanted(bool isPlaying, string? expected)
    {
        _ads.StartLoaded();
        ShowAds("Menu");
        if (isPlaying)
            HideAds("Gameplay");
        MinimiseAndReturn();
        Assert.Equal([AdFormat.Banner], Sdk.Views.Keys);
        Sdk.Dismiss(AdFormat.AppOpen);
        Assert.Equal(expected, Sdk.Views.GetValueOrDefault(AdFormat.MRec));
        Assert.Equal(expected ?? "Gameplay", Sdk.Views[AdFormat.Banner]);
    }

    [Fact]
    public void A_rectangle_at_the_bottom_keeps_clear_of_the_banner()
    {
        _ads.Write("settings.txt", TestAds.Units);
        new SceneObject("Ads").Add(new AdController
        {
            customMrecPosition = true, MrecPosition = CustomMrecPos.Bottom, useBannerHeightForMrecOffset = true,
        }).StartAdController();
        // The rectangle's upper edge comes to 360 - 250 - 78 = 32.
        Assert.Equal(new Vector2(170f, 360f - 250f - 78f), Sdk.Corner);
    }

    /// <summary>
    /// On a first launch the remote value ApOpn_first_time decides whether there is an ad; on later
    /// ones it makes no difference. Where an ad is due its load is the first of three, otherwise
    /// the last. The ad is delivered a second time after it was closed, to show that the splash
    /// does not use it again.
    /// </summary>
    [Theory]
    [InlineData(false, true, true, "AppOpenFirstTime")]
    [InlineData(false, false, false, null)]
    [InlineData(true, true, true, "AppOpenSecondTimeonward")]
    [InlineData(true, false, true, "AppOpenSecondTimeonward")]
    public void An_app_open_ad_for_the_splash_loads_first_and_shows_once(
        bool wasStarted, bool onFirstLaunch, bool loadsFirst, string? placement)
    {
        if (wasStarted)
        {
            // Makes the next start a later launch, which is what the other placement name depends
            // on.
            _ads.Start();
            _ads.Restart();
        }
        Scenes.Register("Splash", static () => { });
        Scenes.Load(0);
        _ads.Start(remote: $$"""{ "ApOpn_first_time": "{{onFirstLaunch}}", "adDelayTime_sdk": 0 }""");
        Assert.Equal((3, loadsFirst ? 0 : 2), (Sdk.Loads.Count, Sdk.Loads.IndexOf(AdFormat.AppOpen)));
        Sdk.Deliver(AdFormat.AppOpen);
        Sdk.Dismiss(AdFormat.AppOpen);
        Sdk.Deliver(AdFormat.AppOpen);
        Assert.Equal(placement == null ? [] : [$"AppOpen: {placement}"], Sdk.Shown);
    }

    /// <summary>
    /// The same checks run twice: first in the session in which ads are removed while banners are
    /// visible, then after a restart, where the removal must have been remembered. The list of
    /// shown ads is empty again after the restart, so a single video is expected both times.
    /// </summary>
    [Fact]
    public void After_ad_removal_and_after_a_restart_only_videos_are_left()
    {
        const string settings = TestAds.Units + "\nSecondNetworkBannerId = a\nSecondNetworkAppOpenId = b";
        _ads.StartLoaded(settings, """{ "use_admob_appOpen": true }""");
        ShowAds("Menu");
        Assert.Equal((2, true), (Sdk.Views.Count, _ads.Network.Banners[0].IsShowing));
        Account.Instance.RemoveAds();
        AskForEverything();

        _ads.Restart();
        _ads.StartLoaded(settings);
        AskForEverything();

        void AskForEverything()
        {
            ShowAds("Menu");
            ShowInterAd("Menu");
            AdsManager.ShowBanner();
            MinimiseAndReturn();
            AdsManager.ShowRewardedAd("Coins", null);
            _ads.Pass(1);
            Assert.Equal(["Rewarded: Coins"], Sdk.Shown);
            Assert.Empty(Sdk.Views);
            Assert.DoesNotContain(_ads.Network.Banners.Concat(_ads.Network.AppOpenAds), static ad => ad.IsShowing);
        }
    }

    /// <summary>
    /// Three tasks are queued at once and must run 0.05 seconds apart. Each notes its time before
    /// it throws, so the list also shows that a failure does not stop those behind it. Steps of
    /// 0.001 seconds keep the measurement within the tolerance of 0.002.
    /// </summary>
    [Fact]
    public void The_second_network_does_one_thing_at_a_time_and_survives_a_failure()
    {
        _ads.Start();
        LoggedErrors.Expect("stumbled");
        var times = new List<double>();
        for (int i = 0; i < 3; i++)
        {
            ZynAdmob.Instance!.EnqueueOnMainThread(() =>
            {
                times.Add(Time.RealNow);
                throw new InvalidOperationException("stumbled");
            });
        }
        while (times.Count < 3)
            Application.Step(0.001);
        Assert.Equal(0.05, times[1] - times[0], 0.002);
        Assert.Equal(0.05, times[2] - times[1], 0.002);
    }

    [Fact]
    public void The_mediations_banner_stands_in_while_the_second_networks_does_not_load()
    {
        _ads.Start(TestAds.Units + "\nSecondNetworkBannerId = a");
        List<ScriptedNetwork.Ad> banners = _ads.Network.Banners;
        banners[0].Report(NetworkAdEvent.LoadFailed);
        Assert.Equal("Banner", Sdk.Views[AdFormat.Banner]);
        Assert.Equal(5d, _ads.SecondsUntil(() => banners.Count == 2), 0.1);
        Assert.False(banners[0].IsShowing);

        // The report comes from another thread. After Join the mediation's banner is still there,
        // because the report is acted on only when the main thread has run its frames.
        var foreign = new Thread(() => banners[1].Report(NetworkAdEvent.Loaded));
        foreign.Start();
        foreign.Join();
        Assert.Single(Sdk.Views);
        _ads.Pass(0.1);
        Assert.Empty(Sdk.Views);
    }

    /// <summary>
    /// An app open ad of the mediation is loaded as well, but its list of shown ads stays empty.
    /// The waits after failures double from 2 to 1 &lt;&lt; 7 = 128 seconds, past the 64 at which
    /// the mediation's own retries stop growing.
    /// </summary>
    [Fact]
    public void The_second_networks_app_open_ad_is_preferred_on_request_and_retried_without_a_limit()
    {
        _ads.StartLoaded(TestAds.Units + "\nSecondNetworkAppOpenId = b", """{ "use_admob_appOpen": true }""");
        LoggedErrors.Expect("failed to open full screen content");
        List<ScriptedNetwork.Ad> ads = _ads.Network.AppOpenAds;
        MinimiseAndReturn();
        _ads.Pass(0.1);
        Assert.True(ads.Single().IsShowing);
        Assert.Empty(Sdk.Shown);
        for (int failures = 1; failures <= 7; failures++)
        {
            ads[^1].Report(NetworkAdEvent.FailedToOpen);
            Assert.Equal(1 << failures, _ads.SecondsUntil(() => ads.Count > failures), 0.1);
        }
    }

    /// <summary>
    /// No frame runs between leaving and returning, so no game or real time passes and the measured
    /// waits stay exact.
    /// </summary>
    private static void MinimiseAndReturn()
    {
        Application.SetPaused(PauseReasons.Minimised, true);
        Application.SetPaused(PauseReasons.Minimised, false);
    }
}
