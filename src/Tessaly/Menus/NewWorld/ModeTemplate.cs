using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The recipe of the pages that lead to a new world, and of the question before leaving.</summary>
internal static class ModeTemplate
{
    private const int WorldPageWidth = 580;
    private const int RowWidth = 480;

    public static MainMenuManager Build(SceneObject parent, HomePage home, MainMenu mainMenu)
    {
        var menu = new MainMenuManager
        {
            MainMenuPanel = home.SceneObject,
            LoadingPanel = LoadingPanelManager.Build(parent),
            Prompts = new Prompts(parent),
        };
        home.NewWorldButton.Clicked += FrontLook.WithClick(menu.OpenModePanel);
        home.LeaveButton.Clicked += FrontLook.WithClick(menu.OpenExitPanel);
        BuildExit(parent, menu);
        BuildModes(parent, menu);
        BuildWorldSelection(parent, menu, mainMenu);
        (menu.SurvivalModePanel, menu.SurvivalInput) = BuildWorldPage(parent, menu, GameType.Survival, menu.CloseSurvivalPanel);
        (menu.CreativeModePanel, menu.CreativeInput) = BuildWorldPage(parent, menu, GameType.Creative, menu.CloseCreativePanel);
        menu.WorldSettings = BuildWorldSettings(parent);
        return menu;
    }

    private static void BuildExit(SceneObject parent, MainMenuManager menu)
    {
        MenuPage page = FrontLook.AddPage(parent, "ExitPanel", "MainMenu_WANTEXIT", 480, 140, menu.ExitNo);
        menu.ExitPanel = page.SceneObject;
        page.DefaultButton = FrontLook.AddButton(menu.ExitPanel, "Yes", "Common_YES", -106f, -22f, 196, menu.ExitYes);
        FrontLook.AddButton(menu.ExitPanel, "No", "Common_NO", 106f, -22f, 196, menu.ExitNo, "button-quiet");
    }

    private static void BuildModes(SceneObject parent, MainMenuManager menu)
    {
        SceneObject page = menu.ModePanel = FrontLook.AddPage(parent, "ModePanel", "Front_MODE_TITLE", 780, 500, menu.CloseModePanel).SceneObject;
        menu.SurvivalButton = AddMode(page, "Front_SURVIVAL", "Front_SURVIVAL_HINT", -182f, menu.OpenSurvivalPanel);
        menu.CreativeButton = AddMode(page, "Front_CREATIVE", "Front_CREATIVE_HINT", 182f, menu.OpenCreativePanel);
        FrontLook.AddButton(page, "Back", "Front_BACK", -182f, -200f, 320, menu.CloseModePanel, "button-quiet");
        FrontLook.AddButton(page, "Built worlds", "Front_BUILT_WORLDS", 182f, -200f, 320, menu.OpenSelectModePanel, "button-blue");
    }

    /// <summary>A large picture that is a button, with the name of the kind of game and what it means.</summary>
    private static UIButtonAdv AddMode(SceneObject page, string name, string hint, float x, Action open)
    {
        Sprite picture = Look.Sprite(page, name, "", x, 68f, 320, 224);
        SceneObject node = Look.Open(picture.SceneObject);
        FrontLook.AddLine(node, "Name", name, 0f, -138f, 320, 26);
        FrontLook.AddHint(node, hint, 0f, -184f, 320);
        UIButtonAdv button = node.Add<UIButtonAdv>();
        button.Background = picture;
        // The words beneath the picture can be clicked too.
        button.Collider.Center = new Vector3(0f, -49f, 0f);
        button.Collider.Size = new Vector3(332f, 334f, 0f);
        button.Clicked += FrontLook.WithClick(open);
        node.SetActive(true);
        return button;
    }

    /// <summary>The worlds that need not be made first: those that come with the game, and the player's own.</summary>
    private static void BuildWorldSelection(SceneObject parent, MainMenuManager menu, MainMenu mainMenu)
    {
        MenuPage page = FrontLook.AddPage(parent, "SelectWorldModePanel", "Front_BUILT_WORLDS", 640, 460, menu.CloseSelectModePanel);
        SceneObject node = menu.SelectWorldModePanel = page.SceneObject;
        page.DefaultButton = AddChoice("NewGameWnd_PREDEFINED_MAP", "Front_PREDEFINED_HINT", "card-built", -146f, mainMenu.SinglePlayer.ShowPredefined);
        AddChoice("SinglePlayerWnd_TITLE", "Front_OWN_WORLDS_HINT", "card-worlds", 146f, mainMenu.SinglePlayer.ShowWorlds);
        FrontLook.AddButton(node, "Back", "Front_BACK", 0f, -182f, 220, menu.CloseSelectModePanel, "button-quiet");

        UIButtonAdv AddChoice(string key, string hint, string picture, float x, Action open)
        {
            UIButtonAdv card = FrontLook.AddCard(node, key, key, picture, x, 52f, "button-blue");
            FrontLook.AddHint(node, hint, x, -102f, 270, 72);
            card.Clicked += FrontLook.WithClick(() =>
            {
                page.Enabled = false;
                open();
            });
            return card;
        }
    }

    private static (SceneObject Page, TextField Name) BuildWorldPage(SceneObject parent, MainMenuManager menu, GameType mode, Action back)
    {
        string title = mode == GameType.Survival ? "Front_SURVIVAL" : "Front_CREATIVE";
        MenuPage page = FrontLook.AddPage(parent, $"{mode} panel", title, WorldPageWidth, 430, back);
        SceneObject node = page.SceneObject;
        FrontLook.AddLine(node, "Question", "Front_WORLD_NAME", -RowWidth / 2, 138f, RowWidth, 20, Pivot.Left);
        TextField name = Look.Field(node, "Name", "", 0f, 96f, RowWidth);
        name.CharacterLimit = Constants.InputMaxLengths.RoomName;
        node.Add(new NewWorldNotice { Mode = mode, Name = name, Label = FrontLook.AddHint(node, "", 0f, -87f, RowWidth, 76) });
        FrontLook.AddButton(node, "Back", "Front_BACK", -125f, -165f, 230, back, "button-quiet");
        page.DefaultButton = FrontLook.AddButton(node, "Start", "Front_START", 125f, -165f, 230, menu.OnOkButtonPressed);
        return (node, name);
    }

    /// <summary>The choices for a new world. They lie over the page of either kind of game; creatures matter in survival alone.</summary>
    private static WorldSettingsDropdownController BuildWorldSettings(SceneObject parent)
    {
        var node = new SceneObject("World settings", parent, isActive: false);
        node.Add<Panel>().Depth = FrontLook.PageDepth + 1;
        SceneObject creatures = Look.Node(node, "Creatures", y: -20f);
        return parent.Add(new WorldSettingsDropdownController
        {
            Panel = node,
            MobRow = creatures,
            WorldDropdown = AddDropdown(Look.Node(node, "Land", y: 34f), "Front_LAND", "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP"),
            MobDropdown = AddDropdown(creatures, "Front_CREATURES", "NewGameWnd_NORMAL", "NewGameWnd_PEACEFUL"),
        });
    }

    private static PopupList AddDropdown(SceneObject row, string name, params string[] options)
    {
        FrontLook.AddLine(row, "Name", name, -RowWidth / 2, 0f, 170, 20, Pivot.Left);
        return Caption.Bind(Look.Popup(row, "List", 90f, 0f, 300), options);
    }
}
