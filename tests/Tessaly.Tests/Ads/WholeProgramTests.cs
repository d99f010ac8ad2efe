/*
 * Plays the program from Program.Start through splash, menu and world, and checks when ads appear
 * and what they hold up. Start writes settings.txt and launches the program; StartWithInterstitial
 * also ties the wall clock to the application's time and waits for a loaded ad. The tests then
 * step frames, click and press Escape as a player would, and look at the window stack, the scenes
 * and the data folder.
 */
using Engine.Desktop;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Ads;

/// <summary>The program from its splash on, without a window, and with the desktop's own stand-ins.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class WholeProgramTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output, hasScenes: false);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void As_shipped_a_player_meets_no_ad_and_nothing_leaves_the_machine()
    {
        using var contacts = new NetworkContacts();
        Start("");
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
        _game.Step(120);
        Assert.Null(Scenes.Find<CrossAdContainer>());
        VedeZezuzAdController.ShowAnalytics("Seen");
        _game.Enter("Home");
        // 130 steps of one second pass both the minute of the countdown and the two minutes after
        // which Session_2_Minutes is written.
        for (int second = 0; second < 130; second++)
            Application.Step(1d);
        Assert.Null(WindowStack.Top);
        _game.SaveAndLeave();
        _game.Step(120);
        Assert.Empty(Scenes.FindAll<HouseView>());
        Assert.Contains("Session_2_Minutes", File.ReadAllText(Path.Combine(_game.Folder, Journal.FileName)));

        // A request of the test's own shows that one of the game's would have been noticed.
        using var web = new LoopbackWeb();
        WebRequest request = WebRequest.Get(web.Address);
        _game.WaitFor("the answer", () => request.IsDone);
        // EndsWith also accepts the IPv4 address written in its IPv6 form, ::ffff:127.0.0.1.
        Assert.Contains(contacts.Hosts, static host => host.EndsWith("127.0.0.1"));
        Assert.Empty(contacts.Hosts.Except(["localhost", "127.0.0.1", "::1", "::ffff:127.0.0.1"]));
    }

    [Fact]
    public void An_app_open_ad_holds_the_splash_until_it_is_closed()
    {
        Start(Shopper.NoServer + "AppOpenAdUnitId = a");
        // Without the ad's hold, 600 steps would be time to leave the splash; the scene must still
        // be the same.
        _game.Step(600);
        Assert.Equal((SplashScene.Name, "AppOpen: AppOpenFirstTime"), (Scenes.ActiveName, WindowStack.Find<HouseAdWnd>()?.Label.Text));
        Shopper.PressEscape();
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
        Assert.False(Application.IsPaused);
    }

    [Fact]
    public void A_page_that_opens_under_an_ad_does_not_get_its_keys()
    {
        StartWithInterstitial();
        Shopper.Click("MainMenu_NEWGAME");
        Assert.True(HouseAdWnd.IsShowing);
        // This key belongs to the ad alone: it closes, and the page opened beneath it stays on top
        // of the stack.
        Shopper.PressEscape();
        Assert.False(HouseAdWnd.IsShowing);
        Assert.Same(Scenes.FindOnly<MainMenuManager>().ModePanel, WindowStack.Top?.SceneObject);
    }

    [Fact]
    public void Closing_the_inventory_brings_an_ad_under_which_the_program_can_still_be_closed()
    {
        StartWithInterstitial();
        _game.Enter("Home");
        Assert.False(HouseAdWnd.IsShowing);
        _game.Game.ShowToolbox(Toolbox.WindowType.Inventory);
        Shopper.PressEscape();
        Assert.Equal("Interstitial: Inventory_Close_Ad", WindowStack.Find<HouseAdWnd>()?.Label.Text);
        // Quitting under the ad must still go through the normal end, which leaves the world's
        // level.dat behind.
        Assert.True(Application.QuitRequested!());
        _game.WaitFor("the end", static () => Application.IsQuitting);
        Assert.True(File.Exists(Path.Combine(_game.Folder, "Home", "level.dat")));
    }

    [Fact]
    public void The_countdown_to_an_ad_comes_over_nobody_who_is_dead_and_stops_the_world_until_it_is_read()
    {
        StartWithInterstitial();
        _game.Enter("Home", GameType.Survival);
        InGameTimerAd timer = Scenes.FindOnly<InGameTimerAd>();
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        // Called while the death window is up, so the panel has to hold back for these 90 steps
        // and open only after the respawn.
        timer.SetTime();
        _game.Step(90);
        Assert.False(timer.isPanelOpen);
        Scenes.FindOnly<DieWnd>().RespawnBtn.Collider.Click();
        _game.WaitFor("the countdown", () => timer.isPanelOpen);

        // Opening and closing the pause menu must not set the world going again while the
        // countdown is still up, so the tick count has to stay the same.
        long ticks = TimeController.Instance!.Ticks;
        _game.Game.PauseMenu.Open();
        _game.Step(30);
        _game.Game.Hud.GameMenuWnd.Close();
        _game.Step(30);
        _game.WaitFor("a first look", static () => !FirstLook.IsOn);
        Assert.Equal(ticks, TimeController.Instance.Ticks);
        Shopper.Click("Ads_CONTINUE");
        Assert.True(HouseAdWnd.IsShowing);
        Shopper.PressEscape();
        _game.Step(30);
        // The world runs on from where it stood: 30 steps bring 5 to 15 ticks, and the time it was
        // halted isn't made up.
        Assert.InRange(TimeController.Instance.Ticks, ticks + 5, ticks + 15);
    }

    private void StartWithInterstitial()
    {
        // Set before the start, so that waits measured by the wall clock pass with the steps and
        // not in real time.
        OutsideServices.Current.WallClock = static () => DateTime.UnixEpoch.AddSeconds(Time.RealNow);
        Start(Shopper.NoServer + "InterstitialAdUnitId = a");
        _game.WaitFor("an ad to be ready", static () => TestGame.IsInMenu && AdsManager.IsInterstitialAvailable);
    }

    private void Start(string settings)
    {
        File.WriteAllText(Path.Combine(_game.Folder, "settings.txt"), settings);
        Preferences.SetInt("FirstTime", 0);
        Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _game.Folder]));
    }
}
