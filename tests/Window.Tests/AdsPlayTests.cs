/*
 * Plays two sessions in one data folder to follow the ads from the first banner to their removal.
 * The first meets banners and a timed ad, then buys the removal; the second earns coins with a
 * video and expects no other ads. Two clocks matter: _now is the wall clock and moves only when
 * the test adds to it, while Hurry drives game time forward.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Store;
using Tessaly.UI;
using Tessaly.World;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Window;

/// <summary>The house ads in the game's window. The wall clock is the test's, so that a slow computer lifts no capping.</summary>
public sealed class AdsPlayTests : PlayedTest
{
    private const string Settings = Shopper.NoServer + """
        BannerAdUnitId = a
        MRECBannerAdUnitId = b
        InterstitialAdUnitId = c
        RewardedAdUnitId = d
        """;

    /// <summary>
    /// Start hands this to the game through a lambda that reads the field on each call, so adding
    /// to it also moves the clock of a running game.
    /// </summary>
    private DateTime _now = DateTime.UnixEpoch;

    [ScreenFact(Xdotool.Path)]
    public void A_player_meets_the_ads_earns_coins_by_one_and_buys_the_others_away()
    {
        SkipProfile("Mira");
        // Written once for both sessions: Start passes no settings, so PlayedGame leaves this file
        // as it is.
        File.WriteAllText(Path.Combine(Folder, "settings.txt"), Settings);
        using (PlayedGame game = Start())
        {
            game.WaitFor("the ads of the home page", static () => LiveBanner.Area != null && LiveBanner.Rectangle != null);
            ExpectNoButtonCovered(game);
            game.Enter("Front_SURVIVAL", "Wild", isFlat: true);
            Assert.Equal((true, false), (LiveBanner.Area != null, LiveBanner.Rectangle != null));
            ExpectNoButtonCovered(game);

            _now += TimeSpan.FromMinutes(1);
            Assert.InRange(Hurry(game, "the countdown", static () => Scenes.FindOnly<InGameTimerAd>().isPanelOpen), 30d, 75d);
            Hurry(game, "its end", static () => Shows("Loading AD In 0"));
            game.Click("Ads_CONTINUE");
            game.WaitFor("the ad", static () => Shows("Interstitial: TimerAd"));
            (long ticks, double since) = (TimeController.Instance!.Ticks, Time.RealNow);
            Hurry(game, "some seconds", () => Time.RealNow > since + 3d);
            Assert.Equal(ticks, TimeController.Instance.Ticks);
            Assert.False(Input.IsPointerCaptured);
            game.Click("Ads_CLOSE");
            game.WaitFor("the world to go on", () => TimeController.Instance.Ticks > ticks + 5 && Input.IsPointerCaptured);
            Assert.Single(File.ReadLines(Path.Combine(Folder, Journal.FileName)), static line => line.Contains("\"Interstitial\""));

            // Click finds no target while the window holds the pointer, so this key has to free it
            // first.
            game.Press(Key.M, "m");
            game.Click("Ads_REMOVE");
            game.WaitFor("the offer", static () => Shopper.Offered == "remove_ads");
            // Exactly the price, so the purchase leaves 0 coins, which is where the second session
            // starts.
            Account.Instance.Coins = (int)StoreManager.Instance.GetItem("remove_ads")!.Price;
            game.Click("Store_BUY");
            game.WaitFor("the banner to go", static () => LiveBanner.Area == null);
            game.Close();
        }
        using (PlayedGame game = Start())
        {
            WaitForVideo(game);
            game.Click("Front_STORE");
            game.Click("Store_BUY_MORE_COINS");
            game.Click("Store_GET_FREE_COINS");
            game.ClickObject("sponsored_video");
            Hurry(game, "the video's end", static () => Shows("The reward is yours!"));
            // The end of the video pays nothing yet; the 10 coins come only after the ad is
            // closed.
            Assert.Equal(0, Account.Instance.Coins);
            game.Click("Ads_CLOSE");
            game.WaitFor("the coins", static () => Account.Instance.Coins == 10);
            WaitForVideo(game);
            game.WaitFor("the offer again", static () => Shopper.Listed is ["sponsored_video"]);

            // Lifts the capping again, so that it cannot be the reason why no ad comes.
            _now += TimeSpan.FromMinutes(1);
            Scenes.Load("Menu");
            game.Enter("Front_CREATIVE", "Calm");
            double start = Time.Now;
            Hurry(game, "more than a minute", () => Time.Now > start + 65d);
            Assert.Equal((null, null, null), (WindowStack.Top, LiveBanner.Area, LiveBanner.Rectangle));
            game.Close();
        }
    }

    /// <summary>Waits with long frames in between, and returns the seconds of game time that it took.</summary>
    private static double Hurry(PlayedGame game, string what, Func<bool> isThere)
    {
        // Each check first steps the game by a second and then asks, on top of the frames that
        // WaitFor runs itself. The time returned is thus game time, not how long the computer
        // took.
        double start = Time.Now;
        game.WaitFor(what, () =>
        {
            Application.Step(1d);
            return isThere();
        });
        return Time.Now - start;
    }

    private static void ExpectNoButtonCovered(PlayedGame game)
    {
        long frame = Time.FrameCount;
        game.WaitFor("the layout", () => Time.FrameCount > frame + 5);
        List<TouchBox> buttons = Scenes.FindAll<TouchBox>().FindAll(static box => box.IsLive && box.SceneObject.Get<Button>() != null);
        // Without enough buttons the loop below would prove little or nothing.
        Assert.True(buttons.Count > 2);
        foreach (TouchBox box in buttons)
        {
            // Each box shrinks by a pixel on every side, so that touching is no overlap: a button
            // ending at x = 100 counts as 99 and clears an ad that starts at 100.
            Vector2 low = Interface.ToScreen(box.SceneObject.ToWorld(box.Center - box.Size * 0.5f)) + Vector2.One;
            Vector2 high = Interface.ToScreen(box.SceneObject.ToWorld(box.Center + box.Size * 0.5f)) - Vector2.One;
            foreach (Rect ad in new[] { LiveBanner.Area, LiveBanner.Rectangle }.OfType<Rect>())
                Assert.False(low.X < ad.XMax && ad.X < high.X && low.Y < ad.YMax && ad.Y < high.Y, $"an ad covers {box.SceneObject.Name}");
        }
    }

    private void WaitForVideo(PlayedGame game) => game.WaitFor("a video", () =>
    {
        // Nothing else moves the wall clock during this wait, so each check adds a second.
        _now += TimeSpan.FromSeconds(1);
        return AdsManager.IsRewardedAvailable;
    });

    private PlayedGame Start()
    {
        // Set before the game is made, because the constructor of PlayedGame already starts the
        // program.
        OutsideServices.Current.WallClock = () => _now;
        return new PlayedGame(Folder);
    }
}
