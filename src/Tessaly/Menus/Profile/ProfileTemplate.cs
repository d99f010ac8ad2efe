using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The recipe of the three pages on which players say who they are.</summary>
internal static class ProfileTemplate
{
    private const int ChoicesCount = 12;
    private const int ChoicesPerRow = 6;

    public static ProfileManager Build(SceneObject parent, HomePage home)
    {
        var profile = new ProfileManager { MainMenuPanel = home.SceneObject, LoadingTime = 0.5f };
        home.ProfileButton.Clicked += FrontLook.WithClick(profile.OpenProfilePanel);
        BuildPerson(parent, profile);

        MenuPage avatars = BuildPage(parent, "AvatarPanel", "Front_AVATAR_TITLE", profile.BackToProfile, "Front_NEXT", profile.OpenFlagPanel);
        profile.AvatarPanel = avatars.SceneObject;
        profile.Avatars = BuildChoices(avatars.SceneObject, "avatar", 64);

        MenuPage flags = BuildPage(parent, "FlagPanel", "Front_FLAG_TITLE", profile.BackToAvatar, "Front_DONE", profile.FinishProfileFlow);
        profile.FlagPanel = flags.SceneObject;
        profile.Flags = BuildChoices(flags.SceneObject, "flag", 43);

        profile.LoadingPanel = FrontLook.AddPage(parent, "StoringPanel", "Front_LOADING", 360, 200, back: null).SceneObject;
        Look.Loader(profile.LoadingPanel, "Loader", 0f, -20f);
        return profile;
    }

    private static void BuildPerson(SceneObject parent, ProfileManager profile)
    {
        const int width = 330;
        const float x = 105f;
        SceneObject page = profile.ProfilePanel = BuildPage(
            parent, "ProfilePanel", "Front_PROFILE_TITLE", profile.OpenMainMenuPanel, "Front_NEXT", profile.OpenAvatarPanel, "Front_LATER")
            .SceneObject;
        profile.NameInput = Look.Field(AddRow("Front_NAME", 92f), "Name", "", x, 0f, width);
        profile.NameInput.CharacterLimit = Constants.InputMaxLengths.PlayerName;
        profile.AgeInput = Look.Field(AddRow("Front_AGE", 28f), "Age", "", x, 0f, width);
        profile.AgeInput.CharacterLimit = 3;
        profile.AgeInput.Keyboard = KeyboardKind.NumberPad;
        profile.GenderDropdown = Caption.Bind(
            Look.Popup(AddRow("Front_GENDER", -36f), "Gender", x, 0f, width, 48), "Front_GENDER_0", "Front_GENDER_1", "Front_GENDER_2");

        SceneObject AddRow(string key, float y)
        {
            SceneObject row = Look.Node(page, key, y: y);
            FrontLook.AddLine(row, "Caption", key, -270f, 0f, 200, 20, Pivot.Left);
            return row;
        }
    }

    private static MenuPage BuildPage(
        SceneObject parent, string name, string title, Action back, string nextKey, Action next, string backKey = "Front_BACK")
    {
        MenuPage page = FrontLook.AddPage(parent, name, title, 660, 390, back);
        FrontLook.AddButton(page.SceneObject, "Back", backKey, -120f, -145f, 220, back, "button-quiet");
        page.DefaultButton = FrontLook.AddButton(page.SceneObject, "Next", nextKey, 120f, -145f, 220, next);
        return page;
    }

    /// <summary>Two rows of pictures, each with the mark that shows it as chosen.</summary>
    private static (UIButtonAdv Button, SceneObject Mark)[] BuildChoices(SceneObject panel, string sprites, int height)
    {
        const float step = 100f;
        var choices = new (UIButtonAdv, SceneObject)[ChoicesCount];
        for (int i = 0; i < ChoicesCount; i++)
        {
            float x = (i % ChoicesPerRow - (ChoicesPerRow - 1) * 0.5f) * step;
            float y = 72f - i / ChoicesPerRow * step;
            UIIconButton button = Look.IconButton(panel, $"{sprites}-{i}", $"{sprites}-{i}", x, y, 88);
            button.Icon.SetSize(64, height);
            button.Icon.Depth = 2;
            Sprite mark = Look.Sprite(button.SceneObject, "Mark", "slot-selected", 0f, 0f, 92, 92, depth: 1);
            mark.SceneObject.SetActive(false);
            choices[i] = (button, mark.SceneObject);
        }
        return choices;
    }
}
