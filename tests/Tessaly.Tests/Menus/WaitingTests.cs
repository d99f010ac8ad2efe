/*
 * Checks what the player sees while waiting: the percent on the loading bar, the splash, the
 * loading panel and the pause menu. Time is moved by stepping the game a fixed number of frames,
 * so the step counts in these tests are tied to the durations in the code they test.
 */
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Menus;

public sealed class WaitingTests(ITestOutputHelper output) : TestMenu(output)
{
    /// <summary>
    /// 12.5 goes down to 12 and 13.5 up to 14. Rounding halves up would give 13% for the first.
    /// </summary>
    [Theory]
    [InlineData(0.125f, "12%")]
    [InlineData(0.135f, "14%")]
    public void Halves_go_to_the_even_percent(float fill, string text) => Assert.Equal(text, LoadingBar.GetText(fill));

    [Fact]
    public void The_splash_stays_for_its_time_however_quick_the_load_is()
    {
        Scenes.Register("Splash", static () => new SceneObject("Splash").Add(new SplashManager { NextSceneIndex = 0 }));
        Scenes.Load("Splash");
        // The splash has to end between step 295 and step 310, although the next scene has next to
        // nothing to load.
        Game.Step(295);
        Assert.False(TestGame.IsInMenu);
        Game.Step(15);
        Assert.True(TestGame.IsInMenu);
    }

    [Fact]
    public void A_panel_starts_anew_when_shown_again_and_loads_nothing_once_cancelled()
    {
        LoadingPanelManager panel = LoadingPanelManager.Build(new SceneObject("Test"));
        panel.SceneObject.SetActive(true);
        Game.Step(299);
        Assert.True(Shows("33%"));
        panel.SceneObject.SetActive(false);
        panel.SceneObject.SetActive(true);
        Assert.True(Shows("0%"));

        panel.LoadScene = false;
        Click("Common_CANCEL");
        // Loading is allowed again before the long wait, so a panel that still counted would leave
        // the menu. 1000 steps are over three times those that led to 33%.
        panel.LoadScene = true;
        Game.Step(1000);
        Assert.True(TestGame.IsInMenu && Shows("0%"));
    }

    [Fact]
    public void The_panel_of_the_mode_page_covers_it_only_under_an_ad()
    {
        LoadingPanelManager panel = Scenes.FindOnly<MainMenuManager>().LoadingPanel;
        string survival = Language.Get("Front_SURVIVAL");
        Click("MainMenu_NEWGAME");
        // The panel is active here, yet the button beneath it can still be touched. Once an ad is
        // displayed the button must be out of reach.
        Assert.True(panel.SceneObject.IsActive && FindTouchable(survival) != null);
        AdsManager.OnFullscreenAdDisplayed();
        Game.Step(2);
        Assert.Null(FindTouchable(survival));
        AdsManager.OnFullscreenAdDismissed();
        Game.Step(280);
        Assert.False(panel.SceneObject.IsActive);
    }

    [Fact]
    public void P_stops_time_and_leaving_from_there_saves()
    {
        Game.Enter("Home");
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        Game.Place(BlockSet.DIRT_ID, cell);
        Press(Key.P);
        Assert.Equal((0f, true, false), (Time.Scale, PauseMenuController.IsPaused, Game.Game.UserInput.Enabled));
        Press(Key.Escape);
        // Escape has to undo the whole pause: time runs again and no window is left open.
        Assert.True(Time.Scale == 1f && TestGame.IsPlaying && WindowStack.Top == null);

        Press(Key.P);
        Click("GameMenuWnd_QUIT_TITLE");
        Game.WaitFor("the menu", static () => TestGame.IsInMenu);
        Game.Enter("Home");
        // The block was placed just before the pause, so finding it after entering again shows
        // that quitting from the pause menu saved the world.
        Assert.Equal(BlockSet.DIRT_ID, Game.Map.GetBlockData(cell).Id);
    }
}
