/*
 * Drives the home page of the menu as a player would, with clicks on texts named by their language
 * key and with key presses, and then reads the window stack, the stored options and the labels.
 * The tests rely on the menu being up when they begin; those that change settings or preferences
 * call ShowMenu again so that a fresh menu picks them up. Static hooks such as Input.KeyNamer and
 * Application.AddressOpener are set for the moment of use and cleared afterwards, since they
 * outlive a single menu.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Menus;

public sealed class HomeTests(ITestOutputHelper output) : TestMenu(output)
{
    /// <summary>
    /// Looked up on each use, because ShowMenu is called again within a test and the manager found
    /// before may be gone by then.
    /// </summary>
    private static ProfileManager Profile => Scenes.FindOnly<ProfileManager>();

    [Fact]
    public void The_first_start_asks_who_plays_and_the_next_one_remembers()
    {
        // Without this entry the menu takes the start for the first one and opens the profile
        // instead of the home page.
        Preferences.Delete("FirstTime");
        ShowMenu();
        Assert.True(Profile.ProfilePanel.IsActive && !Menu.Home.Enabled);
        Field!.Value = " Mira ";
        Press(Key.Tab);
        Field!.Value = "31";
        // Tab leaves the age for the gender list, Right moves that to index 1, and Enter goes on
        // to the avatars. The index is checked after the restart below.
        Press(Key.Tab, Key.Right, Key.Enter);
        Profile.SelectAvatar(3);
        Press(Key.Enter);
        Profile.SelectFlag(5);
        Press(Key.Enter);
        Game.Step(31);
        Click("Front_UNDERSTOOD");
        Assert.True(Shows("Mira"));

        ShowMenu();
        Assert.True(Menu.Home.Enabled && !Profile.ProfilePanel.IsActive);
        Assert.Equal(("Mira", "31", 1), (Profile.NameInput.Value, Profile.AgeInput.Value, Profile.GenderDropdown.SelectedIndex));
        // Lists the indexes of all marked avatars, so the check fails both when the chosen one is
        // unmarked and when a second one is marked as well.
        Assert.Equal([3], Enumerable.Range(0, Profile.Avatars.Length).Where(static i => Profile.Avatars[i].Mark.IsActiveSelf));
        Assert.Equal([5], Enumerable.Range(0, Profile.Flags.Length).Where(static i => Profile.Flags[i].Mark.IsActiveSelf));
    }

    /// <summary>
    /// Each row is a road of keys to click in turn, separated by blanks. A road must open exactly
    /// one page per key, since the test presses Escape once for each.
    /// </summary>
    [Theory]
    [InlineData("SinglePlayerWnd_TITLE")]
    [InlineData("SinglePlayerWnd_TITLE SinglePlayerWnd_CREATE")]
    [InlineData("MainMenu_NEWGAME Front_SURVIVAL")]
    [InlineData("MainMenu_NEWGAME Front_BUILT_WORLDS NewGameWnd_PREDEFINED_MAP")]
    [InlineData("MainMenu_MULTIPLAYER")]
    [InlineData("MainMenu_OPTIONS OptionsWnd_USERNAME")]
    [InlineData("MainMenu_OPTIONS OptionsWnd_SKIN")]
    [InlineData("MainMenu_OPTIONS ParentaControl_PARENTAL_CONTROL")]
    [InlineData("MainMenu_SKIN")]
    [InlineData("MainMenu_EXPORT_SKIN")]
    [InlineData("Front_CONTROLS")]
    [InlineData("MainMenu_NEWGAME Front_SURVIVAL NewGameWnd_RANDOM_MAP")]
    [InlineData("SinglePlayerWnd_TITLE SinglePlayerWnd_CREATE NewGameWnd_NORMAL")]
    [InlineData("Front_PROFILE Front_NEXT Front_NEXT")]
    public void Escape_goes_back_one_page_at_a_time(string road)
    {
        foreach (string key in road.Split(' '))
            Click(key);
        Assert.DoesNotContain(Scenes.FindAll<Label>(), static label => label.Text.Contains("#!#"));
        foreach (string _ in road.Split(' '))
        {
            // Checked before each Escape, so an Escape that closes two pages at once is caught:
            // the home page would be enabled too early.
            Assert.False(Menu.Home.Enabled);
            Press(Key.Escape);
        }
        Assert.Same(Menu.Home, WindowStack.Top);
    }

    [Fact]
    public void Enter_on_the_list_of_languages_leaves_no_page_whether_it_is_open_or_not()
    {
        ClickText("English");
        // The list is open with English as its current row, so Enter takes the same language again
        // and must not act on the page behind it.
        Press(Key.Enter);
        Assert.Equal(("English", Menu.Home), (Language.Current, WindowStack.Top));

        // Walks the focus to the list of languages. The limit of 20 keeps the test from hanging if
        // Tab never gets there; the checks that follow then fail instead.
        for (int i = 0; i < 20 && Scenes.FindOnly<MenuKeys>().Focus?.SceneObject.Get<LanguageList>() == null; i++)
            Press(Key.Tab);
        // On the closed list a single Enter moves from English straight to German, without a
        // second key to confirm.
        Press(Key.Enter);
        Assert.Equal(("German", Menu.Home), (Language.Current, WindowStack.Top));
    }

    [Fact]
    public void The_arrows_move_within_an_open_list_and_Enter_takes_the_row()
    {
        ClickText("English");
        // Two rows down and one up leave the mark one row below English, yet Escape drops it and
        // the language stays. The same position confirmed with Enter gives German below.
        Press(Key.Down, Key.Down, Key.Up, Key.Escape);
        Assert.Equal(("English", Menu.Home), (Language.Current, WindowStack.Top));
        ClickText("English");
        Press(Key.Down, Key.Enter);
        Assert.Equal(("German", Menu.Home), (Language.Current, WindowStack.Top));
    }

    [Fact]
    public void The_controls_name_the_keys_of_the_players_own_keyboard()
    {
        // Stands for a keyboard where the keys at W and A carry other letters. S and D fall
        // through to their own names, hence "Z Q S D" on the page. The hook is static, so it is
        // cleared even if the click fails.
        Input.KeyNamer = static key => key switch { Key.W => "Z", Key.A => "Q", _ => $"{key}" };
        try
        {
            Click("Front_CONTROLS");
        }
        finally
        {
            Input.KeyNamer = null;
        }
        Assert.True(Shows("Z Q S D") && Shows("E") && Shows("Esc, P"));
    }

    [Fact]
    public void Escape_on_the_home_page_asks_before_it_quits()
    {
        // Set to true so that the last check can show that quitting resets it.
        OptionsStorage.IsApplicationStarted = true;
        Menu.SetMainButtonsState(true);
        // The first Escape brings up the question and the second one declines it. In the next pair
        // Enter confirms, and only then does the application quit.
        Press(Key.Escape, Key.Escape);
        Assert.True(Menu.Home.Enabled && !Application.IsQuitting);
        Press(Key.Escape, Key.Enter);
        Assert.True(Application.IsQuitting && !OptionsStorage.IsApplicationStarted);
    }

    [Theory]
    [InlineData("https://games.example/", "privacy.example")]
    [InlineData("games.example", "https://privacy.example")]
    public void Links_that_are_not_set_have_no_button(string games, string privacy)
    {
        // Without links in the settings there are no buttons and no tile for another game.
        Assert.False(
            Shows(Language.Get("MainMenu_MORE")) || Shows(Language.Get("Front_PRIVACY")) || Scenes.Find<CrossAdContainer>() != null);
        var opened = new List<string>();
        Application.AddressOpener = opened.Add;
        WriteSettings($"MoreGamesLink = {games}\nDataProtectionHost = {privacy}");
        ShowMenu();
        Click("MainMenu_MORE", "Front_PRIVACY");
        Application.AddressOpener = null;
        Assert.Equal(["https://games.example/", "https://privacy.example/"], opened);
    }

    [Fact]
    public void After_a_visit_the_tile_rests_for_four_starts()
    {
        WriteSettings("CrossAdsLink = https://other.example/");
        ShowMenu();
        // The first click is declined with Escape, which must leave the tile in place; otherwise
        // the next lookup would find none. The second is confirmed with Enter and counts as the
        // visit.
        Scenes.FindOnly<CrossAdContainer>().OnClicked();
        Press(Key.Escape);
        Scenes.FindOnly<CrossAdContainer>().OnClicked();
        Press(Key.Enter);
        var shown = new List<bool> { Scenes.Find<CrossAdContainer>() != null };
        for (int start = 0; start < 6; start++)
        {
            ShowMenu();
            shown.Add(Scenes.Find<CrossAdContainer>() != null);
        }
        // The first entry is taken right after the visit, without a restart. The next four are the
        // resting starts, and the tile is back at the fifth and stays at the sixth.
        Assert.Equal([false, false, false, false, false, true, true], shown);
    }

    [Fact]
    public void The_agreement_comes_before_the_first_step_online_and_never_again()
    {
        int requests = 0;
        Menu.MultiplayerRequested += _ => requests++;
        // Declining shows the refusal, passes no request on and stores nothing. After the message
        // is closed the agreement is still there to be accepted.
        Click("MainMenu_MULTIPLAYER", "EulaWnd_DECLINE");
        Assert.Equal(Language.Get("EulaWnd_REFUSED"), Message);
        Press(Key.Enter);
        Assert.Equal((0, false), (requests, OptionsStorage.EulaAccepted));
        Click("EulaWnd_ACCEPT");
        Assert.Equal((1, true), (requests, OptionsStorage.EulaAccepted));
        Menu.CloseAllWnd();
        // With the agreement stored, the request goes through at once: the count rises from 1 to 2
        // and the agreement window stays closed.
        Menu.PlayTogether();
        Assert.Equal((2, false), (requests, Menu.EulaWnd.Enabled));
    }

    [Fact]
    public void Change_in_the_crash_notice_leads_to_the_view_distance()
    {
        // The crash notice lowers the view distance by one step, so starting from 5 the slider
        // must show 4 at the end.
        OptionsStorage.ChunkletLookRadius = 5;
        (Immortal.Instance ?? new SceneObject("Immortal").Add<Immortal>()).HasCrashed = true;
        ShowMenu();
        Game.Step(3);
        Assert.False(Menu.Home.Enabled);
        Click("Common_CHANGE");
        Assert.True(Menu.OptionsWnd.ChunkLoadRadius!.SceneObject.IsActive && !Menu.Home.Enabled);
        Assert.Equal("4", Menu.OptionsWnd.ChunkLoadRadius.ValueLabel!.Text);
    }
}
