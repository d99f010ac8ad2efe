/*
 * Tests the windows that come up over a game, and the links, tiles and offers beside them. Most
 * tests start the scripted ads or put a single component into a scene, then step frames on the
 * test's clock until a window is there, or long enough to show that none comes. SecondsUntil
 * measures these waits to the frame, which is why exact values such as 60 can be compared. Buttons
 * are pressed by calling their handlers.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Tests.Ads;

/// <summary>The countdown, the rating prompt, the system's dialogs and the cross-promotion.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class PromptTests : IDisposable
{
    private readonly TestAds _ads = new();

    /// <summary>
    /// Looked up anew at each use, so it follows one window replacing another, and is null when
    /// none is open.
    /// </summary>
    private static DefaultWnd? Window => WindowStack.Find<DefaultWnd>();

    public void Dispose() => _ads.Dispose();

    [Fact]
    public void A_minute_of_play_brings_a_countdown_that_waits_and_then_exactly_one_ad()
    {
        _ads.StartLoaded();
        AdLayer.AddToGame();
        InGameTimerAd timer = Scenes.FindOnly<InGameTimerAd>();
        // With the time scale at 0 these 100 seconds don't count: the full 60 are still to come
        // afterwards.
        Time.Scale = 0f;
        _ads.Pass(100);
        Time.Scale = 1f;
        Assert.Equal(60d, _ads.SecondsUntil(() => timer.adCounter.Enabled));
        // The text stays at 0 once it gets there, and the ad waits for the button however long
        // that takes.
        foreach (int count in (int[])[4, 3, 2, 1, 0, 0])
        {
            Assert.Equal($"Loading AD In {count}", timer.timerText.Text);
            _ads.Pass(1);
        }
        _ads.Pass(100);
        Assert.Empty(_ads.Sdk.Shown);
        timer.adCounter.OkButtonOnClick();
        Assert.Equal(["Interstitial: TimerAd"], _ads.Sdk.Shown);
        // The time under an ad doesn't count either; the next minute begins when it is dismissed.
        _ads.Pass(30);
        _ads.Sdk.Dismiss(AdFormat.Interstitial);
        Assert.Equal(60d, _ads.SecondsUntil(() => timer.adCounter.Enabled));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData(TestAds.Units, true)]
    public void Nothing_interrupts_a_game_as_shipped_or_after_ad_removal(string settings, bool isRemoved)
    {
        _ads.StartLoaded(settings);
        AdLayer.AddToGame();
        if (isRemoved)
            AdsManager.RemoveAds();
        // 130 seconds would hold two countdowns of a minute each.
        _ads.Pass(130);
        Assert.Null(Window);
    }

    [Fact]
    public void Three_stars_are_thanked_and_asked_again_and_five_are_final()
    {
        _ads.Start("RatingPrompt = true", """{ "Rate_us_popup": 120 }""");
        AdLayer.AddToGame();
        RateUsPopup popup = Scenes.FindOnly<RateUsPopup>();
        Assert.Equal(60d, _ads.SecondsUntil(() => Window == popup.rateUsPanel));
        // Stars are numbered from 0, so this is the third. The second click comes too late to
        // change the rating.
        popup.StarClick(2);
        popup.StarClick(4);
        Assert.Equal(3, popup.stars.Count(static star => star.IsActive));
        Assert.Equal(0.5, _ads.SecondsUntil(() => Window == popup.thankYouPanel));
        // The interval doesn't run while the thanks are open; the 120 seconds are counted from
        // their closing.
        _ads.Pass(200);
        Window!.OkButtonOnClick();

        Assert.Equal(120d, _ads.SecondsUntil(() => Window == popup.rateUsPanel));
        popup.StarClick(4);
        Assert.Equal(1d, _ads.SecondsUntil(static () => Window == null));
        Assert.Equal(["Rate_US_Less_Then_4", "Rate_US_5_Star"], _ads.Events.Where(static name => name.StartsWith("Rate")));
        Assert.Contains(_ads.Log, static line => line.Text == "<color=orange>ReviewUnavailable</color>");

        // Five stars are remembered in the data folder, so even a new start doesn't ask again.
        _ads.Restart();
        AdLayer.AddToGame();
        _ads.Pass(200);
        Assert.Null(Window);
    }

    /// <summary>
    /// Zero and negative intervals switch the prompt off, including the first one, which would come
    /// after 60 seconds.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void Without_an_interval_no_rating_is_asked_for(int seconds)
    {
        _ads.Start("RatingPrompt = true", $$"""{ "Rate_us_popup": {{seconds}} }""");
        AdLayer.AddToGame();
        _ads.Pass(130);
        Assert.Null(Window);
    }

    /// <summary>
    /// At level 33 each start is counted and the 1st, 6th and 11th ask. A granted permission is
    /// counted but not asked for; level 32 isn't even counted.
    /// </summary>
    [Theory]
    [InlineData(33, false, 11, new[] { 1, 6, 11 })]
    [InlineData(33, true, 11, new int[0])]
    [InlineData(32, false, 0, new int[0])]
    public void The_permission_to_notify_is_asked_for_at_every_fifth_start(int level, bool isGranted, int counted, int[] expected)
    {
        var asked = new List<int>();
        for (int start = 1; start <= 11; start++)
        {
            _ads.Restart();
            // Set after Restart, which begins a new application. The lambda shares the loop's one
            // start variable, so the request has to come within this turn to note the right
            // number.
            OutsideServices.Current.Permission = new Permission(level, isGranted, () => asked.Add(start));
            new SceneObject("Permission").Add<ZYN_NotificationPermission>();
            _ads.Pass(TestAds.Frame);
            Assert.Equal(asked.Contains(start), AdConstants.IsAdWasShowing);
        }
        Assert.Equal(expected, asked);
        Assert.Equal(counted, ZYN_NotificationPermission.PremissionCount);
    }

    [Fact]
    public void Offline_one_alert_stays_until_a_new_try_finds_the_network()
    {
        Reachability.Override = false;
        new SceneObject("Watch").Add<InternetCheck>();
        // The first try is still offline and must bring the alert back; the second finds the
        // network. Escape must leave the alert open, and Single fails if alerts pile up.
        foreach (bool isBack in (bool[])[false, true])
        {
            _ads.Pass(1);
            Window!.PlayerInputOnEscapePressed();
            Reachability.Override = isBack;
            Assert.Single(Scenes.FindAll<DefaultWnd>()).OkButtonOnClick();
        }
        _ads.Pass(1);
        Assert.Null(Window);
    }

    [Fact]
    public void A_dialog_is_answered_at_most_once_and_escape_is_no_answer()
    {
        var answers = new List<(bool, string)>();
        string Ask() => NativePopups.ShowPrompt("Name", "Yours", "Yes", "No", (ok, text) => answers.Add((ok, text)));
        Ask();
        Window!.PlayerInputOnEscapePressed();
        Assert.Null(Window);

        string id = Ask();
        Scenes.FindOnly<TextField>().Value = "Mira";
        Window!.OkButtonOnClick();
        // This id was answered by the button, so a second result for it is dropped.
        NativePopups.Bootstrap().OnPromptResult($"{id}|again");
        // Only the first bar separates id and text, so "a|b" arrives whole. A result without a
        // bar, as in the next line, means refusal with an empty text.
        NativePopups.Bootstrap().OnPromptResult($"{Ask()}|a|b");
        NativePopups.Bootstrap().OnPromptResult(Ask());
        Assert.Equal([(true, "Mira"), (true, "a|b"), (false, "")], answers);
    }

    [Theory]
    [InlineData("https://games.invalid/other", true)]
    [InlineData("market://details?id=other", false)]
    [InlineData("file:///etc/passwd", false)]
    public void Only_a_web_address_reaches_the_browser(string link, bool isOpened)
    {
        string? opened = null;
        // Replaces the browser, so a refused link leaves opened at null.
        Application.AddressOpener = address => opened = address;
        StoreLinks.Open(link);
        Assert.Equal(isOpened ? link : null, opened);
    }

    [Fact]
    public void Tiles_take_turns_and_the_quarry_loses_a_block_with_each_swing()
    {
        Chance.Source = new LowDice();
        CrossAdContainer holder = CrossAdTemplates.Container.Clone<CrossAdContainer>();
        foreach (int expected in (int[])[0, 1, 0, 1])
        {
            holder.Show();
            Assert.Same(holder.Ads[expected], holder.Ads.Single(static tile => tile.Enabled));
        }
        var quarry = (BuildCrossAd)holder.Ads[1];
        // The quarry has four blocks; after the last is gone, the next swing finds all four back.
        foreach (int left in (int[])[3, 2, 1, 0, 4])
        {
            // Waits for the new swing to begin first, or the finished state of the last one would
            // be read twice.
            _ads.SecondsUntil(() => !quarry.Finished);
            _ads.SecondsUntil(() => quarry.Finished);
            Assert.Equal(left, quarry.Blocks.Count(static block => block.IsEnabled));
        }
    }

    [Fact]
    public void The_offer_beside_a_banner_changes_its_language_with_the_page()
    {
        UIButtonAdv offer = AdsService.Build(new SceneObject("Page")).RemoveAdsButton!;
        offer.Enabled = true;
        string english = offer.Text;
        Language.Current = "German";
        // The second half fails if the German text is missing and the English one comes back in
        // its place.
        Assert.Equal((Language.Get("Ads_REMOVE"), false), (offer.Text, offer.Text == english));
    }

    private sealed record Permission(int ApiLevel, bool IsGranted, Action OnRequest) : INotificationPermission
    {
        public void Request() => OnRequest();
    }
}
