/*
 * Checks that what a player sets in the options window is shown, stored and applied. The tests
 * open a group of rows by clicking, change a row or a slider, and then compare OptionsStorage, the
 * label or the preferences file with the expected value. Two of them go on into a world, as
 * brightness and the rows used during play take effect there. The window exists both in the menu
 * and in the game, and the last test covers how the second differs.
 */
using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.World;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Menus;

public sealed class OptionsTests(ITestOutputHelper output) : TestMenu(output)
{
    private static OptionsWnd Options => Menu.OptionsWnd;

    /// <summary>
    /// Each row names the group, the rows to click and the exact line expected in the file.
    /// Clicking the sound twice switches it off and on again, which stores 0.3 and not 1.
    /// </summary>
    [Theory]
    [InlineData("OptionsWnd_GRAPHICS", "OptionsWnd_EnableClouds", "EnableSkies=0")]
    [InlineData("OptionsWnd_GRAPHICS", "OptionsWnd_ENABLE_SOUND", "SoundValue=0")]
    [InlineData("OptionsWnd_GRAPHICS", "OptionsWnd_ENABLE_SOUND OptionsWnd_ENABLE_SOUND", "SoundValue=0.3")]
    [InlineData("OptionsWnd_CONTROL", "OptionsWnd_SLITCONTROLS", "SplitControlsMode=1")]
    [InlineData("OptionsWnd_CONTROL", "OptionsWnd_INVERTY", "InvertYAxis=1")]
    [InlineData("OptionsWnd_CONTROL", "OptionsWnd_AutoJump", "Autojump=0")]
    [InlineData("OptionsWnd_CONTROL", "OptionsWnd_HideMovePad", "HideMovePad=1")]
    [InlineData("OptionsWnd_CONTROL", "OptionsWnd_LEFTHANDED", "LeftHandedMode=1")]
    [InlineData("TexturePack_Label", "TexturePack_TECHNOLOGY", "TexturePackPref=3")]
    public void A_row_is_kept_also_when_Escape_closes_the_window(string group, string rows, string stored)
    {
        Click(["MainMenu_OPTIONS", group, .. rows.Split(' ')]);
        Press(Key.Escape);
        string preferences = Path.Combine(Game.Folder, "preferences.txt");
        // Escape does not have to write the file at once, so the test waits for it. Whole lines
        // are compared, so "SoundValue=0" is not satisfied by "SoundValue=0.3".
        Game.WaitFor(stored, () => File.Exists(preferences) && File.ReadAllLines(preferences).Contains(stored));
    }

    [Fact]
    public void The_sliders_show_and_store_their_steps()
    {
        Click("MainMenu_OPTIONS", "OptionsWnd_GRAPHICS");
        (OptionWndItem distance, OptionWndItem brightness) = (Options.ChunkLoadRadius!, Options.DarkAreaBrightness);
        Assert.Equal(("8", 0.835f), (brightness.ValueLabel!.Text, OptionsStorage.DarkAreaBrightness));
        // The ten brightness steps run from 0.8 to 0.845, so each adds 0.005: step 8 is 0.8 + 7 ×
        // 0.005 = 0.835, the default checked above.
        foreach ((float position, string shown, float stored) in new[] { (0f, "1", 0.8f), (1f, "10", 0.845f) })
        {
            brightness.Slider!.Value = position;
            Assert.Equal(shown, brightness.ValueLabel.Text);
            Assert.Equal(stored, OptionsStorage.DarkAreaBrightness, 0.0001f);
        }
        // Five positions map to the radii 2 to 6, as 2 + 4 × position: 0.75 gives 5. It starts at
        // the far end so that each assignment really changes the value.
        foreach ((float position, int radius) in new[] { (1f, 6), (0.75f, 5), (0.5f, 4), (0.25f, 3), (0f, 2) })
        {
            distance.Slider!.Value = position;
            Assert.Equal((radius, $"{radius}"), (OptionsStorage.ChunkletLookRadius, distance.ValueLabel!.Text));
        }
    }

    [Theory]
    [InlineData(0.8f, 0.126f)]
    [InlineData(0.835f, 0.23f)]
    [InlineData(0.845f, 0.272f)]
    public void The_brightness_that_was_chosen_shows_in_the_next_game(float setting, float darkest)
    {
        // Has to be set before the world is entered, since the light table is checked right after
        // that. A higher setting gives a lighter darkest step.
        OptionsStorage.DarkAreaBrightness = setting;
        Game.Enter("Cave");
        Assert.Equal(darkest, LightComputer.LightCoef[1], 0.001f);
    }

    /// <summary>
    /// An empty entry keeps the old name without a message, and blanks at the ends are cut. "Zoë"
    /// is refused as a new name but accepted when it is already the player's name, so an older name
    /// does not trap its owner in the window.
    /// </summary>
    [Theory]
    [InlineData("Mira7", "Mira7", false)]
    [InlineData("", "Old", false)]
    [InlineData(" Mira Lee ", "Mira Lee", false)]
    [InlineData("Mi_ra", "Old", true)]
    [InlineData("Zoë", "Old", true)]
    [InlineData("Zoë", "Zoë", false, "Zoë")]
    public void A_name_is_made_of_English_letters_digits_and_blanks(string typed, string kept, bool isRefused, string old = "Old")
    {
        OptionsStorage.PlayerName = old;
        Click("MainMenu_OPTIONS", "OptionsWnd_USERNAME");
        // The old name is selected in full when the field opens, so typing replaces it instead of
        // adding to it.
        Assert.Equal(old, Field!.SelectedText);
        Answer(typed);
        // Message must be null where the name was accepted, so a needless complaint fails the test
        // too.
        Assert.Equal((kept, isRefused ? LangResources.Messages.EnglishOnly : null), (OptionsStorage.PlayerName, Message));
        Assert.True(Shows(kept));
    }

    [Fact]
    public void The_copy_in_the_game_has_no_view_distance_and_applies_the_rest_when_it_closes()
    {
        Game.Enter("Home");
        Press(Key.Escape);
        Game.Step(15);
        Assert.False(Shows(Language.Get("MainMenu_OPTIONS")));
        // In the game the options are reached through the button of the game menu, which Escape
        // has opened.
        Game.Game.Hud.GameMenuWnd.OptionsBtn.OnClicked();
        Click("OptionsWnd_GRAPHICS", "OptionsWnd_EnableClouds");
        Assert.False(Shows(Language.Get("OptionsWnd_CHUNK_LOAD_RADIUS")));
        Click("OptionsWnd_CONTROL", "OptionsWnd_AutoJump", "SinglePlayerWnd_BACK");
        Assert.True(TestGame.IsPlaying && !OptionsWnd.IsShowing);
        // Clouds and automatic jumping were on and have been switched off. Once the window closes,
        // the running world follows: the clouds are inactive and the player's step height is 0.5.
        Assert.Equal((false, 0.5f), (Game.Game.Environment.Clouds.SceneObject.IsActiveSelf, Game.Player.StepHeight));
    }
}
