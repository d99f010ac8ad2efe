/*
 * Builds the pages of the profile and the short storing panel, then joins them into one chain
 * driven by ProfileManager. The pages come first, because the manager needs their scene objects
 * and controls; the wiring comes last, because it needs the manager's methods. The way forward
 * runs from person to avatar to flag to storing, and each back button leads one step back, from
 * the first page to the home page.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The template of the three pages on which players say who they are.</summary>
internal static class ProfileTemplate
{
    private const int ChoicesCount = 12;
    private const int ChoicesPerRow = 6;
    private const int FieldWidth = 330;
    private const float FieldX = 105f;

    public static ProfileManager Build(SceneObject parent, HomePage home, Widget topBanner)
    {
        MenuPage person = BuildPage(parent, "ProfilePanel", "Front_PROFILE_TITLE", "Front_LATER", "Front_NEXT");
        // A new player meets this page before the home page.
        LanguageList.Build(FrontLook.AddTopRight(person.SceneObject, topBanner));
        MenuPage avatars = BuildPage(parent, "AvatarPanel", "Front_AVATAR_TITLE", "Front_BACK", "Front_NEXT");
        MenuPage flags = BuildPage(parent, "FlagPanel", "Front_FLAG_TITLE", "Front_BACK", "Front_DONE");
        MenuPage storing = FrontLook.AddPage(parent, "StoringPanel", "Front_LOADING", 360, 200);
        Look.Loader(storing.SceneObject, "Loader", 0f, -20f);
        // The storing panel stays for half a second here, in place of the default of 2.5. Its time
        // is not tied to the saving, which is finished before the panel shows.
        var profile = new ProfileManager
        {
            MainMenuPanel = home.SceneObject,
            ProfilePanel = person.SceneObject,
            AvatarPanel = avatars.SceneObject,
            FlagPanel = flags.SceneObject,
            LoadingPanel = storing.SceneObject,
            LoadingTime = 0.5f,
            NameInput = AddField(AddRow(person, "Front_NAME", 92f), "Name", Constants.InputMaxLengths.PlayerName),
            AgeInput = AddField(AddRow(person, "Front_AGE", 28f), "Age", 3, KeyboardKind.NumberPad),
            GenderDropdown = Caption.Bind(
                Look.Popup(AddRow(person, "Front_GENDER", -36f), "Gender", FieldX, 0f, FieldWidth, 48),
                "Front_GENDER_0", "Front_GENDER_1", "Front_GENDER_2"),
            Avatars = BuildChoices(avatars.SceneObject, "avatar", 64),
            Flags = BuildChoices(flags.SceneObject, "flag", 43),
        };

        home.ProfileButton.Clicked += FrontLook.WithClick(profile.OpenProfilePanel);
        // The first action belongs to the back button and the second to the next button. On this
        // page, back means later: it opens the home page without saving the fields.
        person.Lead(profile.OpenMainMenuPanel, profile.OpenAvatarPanel);
        avatars.Lead(profile.BackToProfile, profile.OpenFlagPanel);
        flags.Lead(profile.BackToAvatar, profile.FinishProfileFlow);
        return profile;
    }

    /// <summary>
    /// The key serves twice, as the name of the node and as the key of the caption. The row carries
    /// the height, so the controls placed in it can use 0 for y.
    /// </summary>
    private static SceneObject AddRow(MenuPage page, string key, float y)
    {
        SceneObject row = Look.Node(page.SceneObject, key, y: y);
        FrontLook.AddLine(row, "Caption", key, -270f, 0f, 200, 20, Pivot.Left);
        return row;
    }

    private static TextField AddField(SceneObject row, string name, int limit, KeyboardKind keyboard = KeyboardKind.Default)
    {
        TextField field = Look.Field(row, name, "", FieldX, 0f, FieldWidth);
        field.CharacterLimit = limit;
        field.Keyboard = keyboard;
        return field;
    }

    /// <summary>
    /// The next button becomes the default one but gets no action yet; Build supplies it through
    /// Lead once the manager exists.
    /// </summary>
    private static MenuPage BuildPage(SceneObject parent, string name, string title, string backKey, string nextKey)
    {
        MenuPage page = FrontLook.AddPage(parent, name, title, 660, 390);
        FrontLook.AddBackButton(page, -120f, -145f, 220, backKey);
        page.DefaultButton = FrontLook.AddButton(page.SceneObject, "Next", nextKey, 120f, -145f, 220);
        return page;
    }

    /// <summary>Two rows of pictures, each with the mark that shows it as chosen.</summary>
    private static (UIButtonAdv Button, SceneObject Mark)[] BuildChoices(SceneObject panel, string sprites, int height)
    {
        const float step = 100f;
        var choices = new (UIButtonAdv, SceneObject)[ChoicesCount];
        for (int i = 0; i < ChoicesCount; i++)
        {
            // Centres six columns around 0: column 0 lies at (0 - 2.5) * 100 = -250 and column 5
            // at 250. Picture 6 begins the second row at -250 again.
            float x = (i % ChoicesPerRow - (ChoicesPerRow - 1) * 0.5f) * step;
            // The division of the two integers drops the remainder and gives the row: pictures 0
            // to 5 lie at 72, and 6 to 11 at 72 - 100 = -28.
            float y = 72f - i / ChoicesPerRow * step;
            // The index names the sprite, from 0 to 11, and is also the number that the profile
            // stores. Renumbering the sprites would therefore change the picture of players who
            // have already chosen, and a larger ChoicesCount needs more sprites.
            UIIconButton button = Look.IconButton(panel, $"{sprites}-{i}", $"{sprites}-{i}", x, y, 88);
            button.Icon.SetSize(64, height);
            button.Icon.Depth = 2;
            Sprite mark = Look.Sprite(button.SceneObject, "Mark", "slot-selected", 0f, 0f, 92, 92, depth: 1);
            // Starts hidden, since nothing is chosen yet; ProfileManager switches the marks
            // afterwards.
            mark.SceneObject.SetActive(false);
            // The position in the array has to match the index in the sprite's name, because
            // ProfileManager numbers the buttons by their position.
            choices[i] = (button, mark.SceneObject);
        }
        return choices;
    }
}
