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
    private const float ChoiceX = 146f;
    private const int ChoiceWidth = 252;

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
        BuildWorldSelection(parent, menu, mainMenu.SinglePlayer);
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
        SceneObject page = menu.ModePanel = AddChoicePage(parent, "ModePanel", "Front_MODE_TITLE", menu.CloseModePanel).SceneObject;
        menu.SurvivalButton = AddChoice(page, "Front_SURVIVAL", "Front_SURVIVAL_HINT", "card-survival", -ChoiceX, menu.OpenSurvivalPanel);
        menu.CreativeButton = AddChoice(page, "Front_CREATIVE", "Front_CREATIVE_HINT", "card-creative", ChoiceX, menu.OpenCreativePanel);
        FrontLook.AddButton(page, "Built worlds", "Front_BUILT_WORLDS", ChoiceX, -182f, ChoiceWidth, menu.OpenSelectModePanel, "button-blue");
    }

    /// <summary>The worlds that need not be made first: those that come with the game, and the player's own.</summary>
    private static void BuildWorldSelection(SceneObject parent, MainMenuManager menu, SinglePlayerRoad road)
    {
        MenuPage page = AddChoicePage(parent, "SelectWorldModePanel", "Front_BUILT_WORLDS", menu.CloseSelectModePanel);
        SceneObject node = menu.SelectWorldModePanel = page.SceneObject;
        page.DefaultButton = AddChoice(node, "NewGameWnd_PREDEFINED_MAP", "Front_PREDEFINED_HINT", "card-built", -ChoiceX, () =>
        {
            page.Enabled = false;
            road.ShowPredefined(cancelled: () => page.Enabled = true);
        });
        AddChoice(node, "SinglePlayerWnd_TITLE", "Front_OWN_WORLDS_HINT", "card-worlds", ChoiceX, () =>
        {
            page.Enabled = false;
            road.ShowWorlds();
        });
    }

    /// <summary>A page with room for two cards.</summary>
    private static MenuPage AddChoicePage(SceneObject parent, string name, string title, Action back)
    {
        MenuPage page = FrontLook.AddPage(parent, name, title, 640, 460, back);
        FrontLook.AddButton(page.SceneObject, "Back", "Front_BACK", -ChoiceX, -182f, ChoiceWidth, back, "button-quiet");
        return page;
    }

    /// <summary>A card, and beneath it what it means.</summary>
    private static UIButtonAdv AddChoice(SceneObject page, string key, string hint, string picture, float x, Action open)
    {
        UIButtonAdv card = FrontLook.AddCard(page, key, key, picture, x, 52f, "button-blue");
        FrontLook.AddHint(page, hint, x, -104f, ChoiceWidth, 72);
        card.Clicked += FrontLook.WithClick(open);
        return card;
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
