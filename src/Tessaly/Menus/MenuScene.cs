using Engine.Widgets;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The recipe of the menu: profile, kind of game, name of the world.</summary>
public static class MenuScene
{
    public const string Name = Constants.Scenes.Menu;
    private const int ChoicesCount = 12;
    private const int ChoicesPerRow = 6;
    private const int WorldPanelDepth = 10;
    private static readonly Color KeyColor = new(1f, 0.83f, 0.48f);

    public static void Build()
    {
        var root = new SceneObject(Name);
        root.Add<Panel>();
        new SceneObject("Audio", root).Add<Audio>();
        FrontLook.AddLandscape(root);

        var messages = new SceneObject("Messages", root);
        messages.Add<Panel>().Depth = 100;
        messages.Add(new MemoryController { UiCameraPanel = messages });

        var profile = new ProfileManager();
        var menu = new MainMenuManager
        {
            MessageWnd = WindowTemplates.Message.Clone<MessageWnd>(messages, isActive: false),
            LoadingPanel = BuildLoadingPanel(root),
        };
        SceneObject controls = BuildControls(root);
        menu.MainMenuPanel = profile.MainMenuPanel = BuildMainPanel(root, menu, profile, controls);
        BuildProfile(root, profile);
        profile.LoadingPanel = BuildStoringPanel(root);
        profile.Finished += () => controls.SetActive(true);
        BuildExit(root, menu);
        BuildModes(root, menu);
        BuildWorldPanels(root, menu);
        root.Add(menu);
        root.Add(profile);
    }

    private static SceneObject BuildMainPanel(SceneObject root, MainMenuManager menu, ProfileManager profile, SceneObject controls)
    {
        var panel = new SceneObject("MainMenuPanel", root, isActive: false);
        panel.Add<Panel>().Depth = 5;
        FrontLook.AddLogo(panel, 170f, 560);
        AddButton(panel, "Play", "Front_PLAY", 0f, 10f, 300, menu.OpenModePanel);
        AddButton(panel, "Profile", "Front_PROFILE", 0f, -55f, 300, profile.OpenProfilePanel, "button-blue");
        AddButton(panel, "Controls", "Front_CONTROLS", 0f, -120f, 300, () => controls.SetActive(true), "button-blue");
        AddButton(panel, "Leave", "Front_LEAVE", 0f, -185f, 300, menu.OpenExitPanel, "button-quiet");
        return panel;
    }

    private static void BuildProfile(SceneObject root, ProfileManager profile)
    {
        SceneObject panel = profile.ProfilePanel = FrontLook.AddPanel(root, "ProfilePanel", "Front_PROFILE_TITLE", 520, 380);
        profile.NameInput = Look.Field(panel, "Name", Language.Get("Front_NAME"), 0f, 85f, 400);
        profile.NameInput.CharacterLimit = Constants.InputMaxLengths.PlayerName;
        profile.AgeInput = Look.Field(panel, "Age", Language.Get("Front_AGE"), 0f, 25f, 400);
        profile.AgeInput.CharacterLimit = 3;
        profile.AgeInput.Keyboard = KeyboardKind.NumberPad;
        profile.GenderDropdown = Look.Popup(panel, "Gender", 0f, -35f, 400, 48);
        profile.GenderDropdown.Items.AddRange(Enumerable.Range(0, 3).Select(static i => Language.Get($"Front_GENDER_{i}")));
        profile.GenderDropdown.SelectedIndex = 0;
        AddButton(panel, "Next", "Front_NEXT", 0f, -130f, 240, profile.OpenAvatarPanel);

        SceneObject avatars = profile.AvatarPanel = FrontLook.AddPanel(root, "AvatarPanel", "Front_AVATAR_TITLE", 680, 400);
        profile.Avatars = BuildChoices(avatars, "avatar");
        AddButton(avatars, "Back", "Front_BACK", -130f, -145f, 220, profile.OpenProfilePanel, "button-quiet");
        AddButton(avatars, "Next", "Front_NEXT", 130f, -145f, 220, profile.OpenFlagPanel);

        SceneObject flags = profile.FlagPanel = FrontLook.AddPanel(root, "FlagPanel", "Front_FLAG_TITLE", 680, 400);
        profile.Flags = BuildChoices(flags, "flag");
        AddButton(flags, "Back", "Front_BACK", -130f, -145f, 220, profile.OpenAvatarPanel, "button-quiet");
        AddButton(flags, "Done", "Front_DONE", 130f, -145f, 220, profile.FinishProfileFlow);
    }

    /// <summary>Two rows of pictures, each with the mark that shows it as chosen.</summary>
    private static (UIButtonAdv Button, SceneObject Mark)[] BuildChoices(SceneObject panel, string sprites)
    {
        const float step = 100f;
        var choices = new (UIButtonAdv, SceneObject)[ChoicesCount];
        for (int i = 0; i < ChoicesCount; i++)
        {
            float x = (i % ChoicesPerRow - (ChoicesPerRow - 1) * 0.5f) * step;
            float y = 80f - i / ChoicesPerRow * step;
            UIIconButton button = Look.IconButton(panel, $"{sprites}-{i}", $"{sprites}-{i}", x, y, 88);
            button.Icon.SetSize(64, 64);
            button.Icon.Depth = 2;
            Sprite mark = Look.Sprite(button.SceneObject, "Mark", "slot-selected", 0f, 0f, 92, 92, depth: 1);
            mark.SceneObject.SetActive(false);
            choices[i] = (button, mark.SceneObject);
        }
        return choices;
    }

    private static SceneObject BuildStoringPanel(SceneObject root)
    {
        SceneObject panel = FrontLook.AddPanel(root, "StoringPanel", "Front_LOADING", 360, 200);
        Look.Loader(panel, "Loader", 0f, -20f);
        return panel;
    }

    private static void BuildExit(SceneObject root, MainMenuManager menu)
    {
        SceneObject panel = menu.ExitPanel = FrontLook.AddPanel(root, "ExitPanel", "Front_LEAVE_QUESTION", 460, 170, depth: 60);
        Look.ScreenShade(panel);
        AddButton(panel, "No", "Front_NO", -105f, -20f, 190, menu.ExitNo);
        AddButton(panel, "Yes", "Front_YES", 105f, -20f, 190, menu.ExitYes, "button-red");
    }

    private static void BuildModes(SceneObject root, MainMenuManager menu)
    {
        SceneObject panel = menu.ModePanel = FrontLook.AddPanel(root, "ModePanel", "Front_MODE_TITLE", 800, 500);
        menu.SurvivalPicture = AddMode(panel, "SURVIVAL", "mode-survival", -190f, menu.OpenSurvivalPanel);
        menu.CreativePicture = AddMode(panel, "CREATIVE", "mode-creative", 190f, menu.OpenCreativePanel);
        AddButton(panel, "Back", "Front_BACK", 0f, -205f, 220, menu.CloseModePanel, "button-quiet");
    }

    /// <summary>A large picture that is a button, with the name of the kind of game and what it means.</summary>
    private static Sprite AddMode(SceneObject panel, string key, string sprite, float x, Action open)
    {
        Sprite picture = Look.Sprite(panel, key, sprite, x, 70f, 340, 212);
        SceneObject node = Look.Open(picture.SceneObject);
        Look.Text(node, "Name", Language.Get($"Front_{key}"), 0f, -135f, 26);
        Look.Paragraph(node, "Hint", Language.Get($"Front_{key}_HINT"), 0f, -180f, 320, Look.SmallTextSize).Color = Look.Quiet;
        UIButtonAdv button = node.Add<UIButtonAdv>();
        button.Background = picture;
        // The words beneath the picture can be clicked too.
        button.Collider.Center = new Vector3(0f, -49f, 0f);
        button.Collider.Size = new Vector3(340f, 310f, 0f);
        button.Clicked += WithClick(open);
        node.SetActive(true);
        return picture;
    }

    private static void BuildWorldPanels(SceneObject root, MainMenuManager menu)
    {
        menu.SurvivalModePanel = BuildWorldPanel(root, menu, "SURVIVAL", out TextField survivalName);
        menu.CreativeModePanel = BuildWorldPanel(root, menu, "CREATIVE", out TextField creativeName);
        menu.SurvivalInput = survivalName;
        menu.CreativeInput = creativeName;
        menu.WorldSettings = BuildWorldSettings(root);
    }

    private static SceneObject BuildWorldPanel(SceneObject root, MainMenuManager menu, string mode, out TextField name)
    {
        SceneObject panel = FrontLook.AddPanel(root, $"{mode} panel", $"Front_{mode}", 560, 430, depth: WorldPanelDepth);
        name = Look.Field(panel, "Name", Language.Get("Front_WORLD_NAME"), 0f, 110f, 440);
        name.CharacterLimit = Constants.InputMaxLengths.RoomName;
        name.AddSubmit(menu.OnOkButtonPressed);
        Look.Paragraph(panel, "Hint", Language.Get("Front_WORLD_HINT"), 0f, 55f, 440, Look.SmallTextSize).Color = Look.Quiet;
        AddButton(panel, "Back", "Front_BACK", -120f, -160f, 210, menu.CloseWorldPanel, "button-quiet");
        AddButton(panel, "Start", "Front_START", 120f, -160f, 210, menu.OnOkButtonPressed);
        return panel;
    }

    /// <summary>The choices for a new world. They lie over the panel of either kind of game; creatures matter in survival alone.</summary>
    private static WorldSettingsDropdownController BuildWorldSettings(SceneObject root)
    {
        var node = new SceneObject("World settings", root, isActive: false);
        node.Add<Panel>().Depth = WorldPanelDepth + 1;
        SceneObject creatures = Look.Node(node, "Creatures", y: -75f);
        return root.Add(new WorldSettingsDropdownController
        {
            Panel = node,
            MobRow = creatures,
            WorldDropdown = AddChoice(Look.Node(node, "Land", y: -20f), "Front_LAND"),
            MobDropdown = AddChoice(creatures, "Front_CREATURES"),
        });
    }

    private static PopupList AddChoice(SceneObject row, string text)
    {
        Look.Text(row, "Name", Language.Get(text), -220f, 0f, pivot: Pivot.Left);
        return Look.Popup(row, "List", 80f, 0f, 280);
    }

    private static LoadingPanelManager BuildLoadingPanel(SceneObject root)
    {
        var panel = new SceneObject("LoadingPanel", root, isActive: false);
        panel.Add<Panel>().Depth = 80;
        FrontLook.AddLandscape(panel);
        Look.ScreenShade(panel);
        Look.Text(panel, "Title", Language.Get("Front_LOADING"), 0f, 50f, 30);
        return panel.Add(new LoadingPanelManager { Progress = FrontLook.AddLoadingBar(panel, -10f) });
    }

    private static SceneObject BuildControls(SceneObject root)
    {
        const float lineHeight = 29f;
        SceneObject panel = FrontLook.AddPanel(root, "ControlsPanel", "Front_CONTROLS_TITLE", 600, 520, depth: 60);
        Look.ScreenShade(panel);
        float y = 178f;
        foreach (string line in Language.Get("Front_CONTROLS_TEXT").Split('\n'))
        {
            string[] parts = line.Split('|');
            Look.Text(panel, "Key", parts[0], -50f, y, 20, Pivot.Right).Color = KeyColor;
            Look.Text(panel, "Meaning", parts[^1], -25f, y, 20, Pivot.Left);
            y -= lineHeight;
        }
        AddButton(panel, "Understood", "Front_UNDERSTOOD", 0f, -212f, 220, () => panel.SetActive(false));
        return panel;
    }

    private static void AddButton(
        SceneObject parent, string name, string text, float x, float y, int width, Action action, string face = "button") =>
        Look.Button(parent, name, Language.Get(text), x, y, width, face: face).Clicked += WithClick(action);

    private static Action WithClick(Action action) => () =>
    {
        Audio.PlayButtonClick();
        action();
    };
}
