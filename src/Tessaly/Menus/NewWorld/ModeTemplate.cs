/*
 * Builds the pages between the home page and a new world, together with the question before
 * leaving, and returns the MainMenuManager that drives them. Build first makes the pages, then
 * fills the manager with them, and only then connects clicks and Back actions, because these are
 * methods of the finished manager. The page of built worlds differs: its cards call the
 * SinglePlayerRoad that Build takes from the main menu. The two world pages share one set of rows
 * for land and creatures, which lies above them and starts hidden.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The template of the pages that lead to a new world, and of the question before leaving.</summary>
internal static class ModeTemplate
{
    private const int WorldPageWidth = 580;
    /// <summary>
    /// Leaves (580 - 480) / 2 = 50 free on either side of a world page.
    /// </summary>
    private const int RowWidth = 480;
    /// <summary>
    /// Distance of both columns from the middle. Buttons and hints 252 wide span 20 to 272 on
    /// either side, within the half width of 320 that AddChoicePage gives the page.
    /// </summary>
    private const float ChoiceX = 146f;
    private const int ChoiceWidth = 252;

    public static MainMenuManager Build(SceneObject parent, HomePage home, MainMenu mainMenu)
    {
        MenuPage exit = BuildExit(parent);
        MenuPage modes = AddChoicePage(parent, "ModePanel", "Front_MODE_TITLE");
        // SinglePlayer is read here once, so the main menu must have it before Build runs.
        MenuPage builtWorlds = BuildWorldSelection(parent, mainMenu.SinglePlayer);
        (MenuPage survival, TextField survivalName) = BuildWorldPage(parent, GameType.Survival);
        (MenuPage creative, TextField creativeName) = BuildWorldPage(parent, GameType.Creative);
        var menu = new MainMenuManager
        {
            MainMenuPanel = home.SceneObject,
            LoadingPanel = LoadingPanelManager.Build(parent),
            Prompts = new Prompts(parent),
            ExitPanel = exit.SceneObject,
            ModePanel = modes.SceneObject,
            SelectWorldModePanel = builtWorlds.SceneObject,
            SurvivalModePanel = survival.SceneObject,
            CreativeModePanel = creative.SceneObject,
            SurvivalButton = AddChoice(modes, "Front_SURVIVAL", "Front_SURVIVAL_HINT", "card-survival", -ChoiceX),
            CreativeButton = AddChoice(modes, "Front_CREATIVE", "Front_CREATIVE_HINT", "card-creative", ChoiceX),
            SurvivalInput = survivalName,
            CreativeInput = creativeName,
            WorldSettings = BuildWorldSettings(parent),
        };
        // Added after the manager, since its click handler is a method of it.
        FrontLook.AddButton(
            modes.SceneObject, "Built worlds", "Front_BUILT_WORLDS", ChoiceX, -182f, ChoiceWidth, menu.OpenSelectModePanel, "button-blue");

        home.NewWorldButton.Clicked += FrontLook.WithClick(menu.OpenModePanel);
        home.LeaveButton.Clicked += FrontLook.WithClick(menu.OpenExitPanel);
        menu.SurvivalButton.Clicked += FrontLook.WithClick(menu.OpenSurvivalPanel);
        menu.CreativeButton.Clicked += FrontLook.WithClick(menu.OpenCreativePanel);
        modes.Back = menu.CloseModePanel;
        builtWorlds.Back = menu.CloseSelectModePanel;
        exit.Lead(menu.ExitNo, menu.ExitYes);
        // Both pages hand over the same method for Start, which gets no argument that says which
        // page it was.
        survival.Lead(menu.CloseSurvivalPanel, menu.OnOkButtonPressed);
        creative.Lead(menu.CloseCreativePanel, menu.OnOkButtonPressed);
        return menu;
    }

    private static MenuPage BuildExit(SceneObject parent)
    {
        MenuPage page = FrontLook.AddPage(parent, "ExitPanel", "MainMenu_WANTEXIT", 480, 140);
        page.DefaultButton = FrontLook.AddButton(page.SceneObject, "Yes", "Common_YES", -106f, -22f, 196);
        page.DefaultButton.Collider.IsAnswer = true;
        // No takes the place of the back button, so going back and answering No are one path,
        // which ends in ExitNo.
        FrontLook.AddBackButton(page, 106f, -22f, 196, "Common_NO");
        return page;
    }

    /// <summary>The worlds that need not be made first: those that come with the game, and the player's own.</summary>
    private static MenuPage BuildWorldSelection(SceneObject parent, SinglePlayerRoad road)
    {
        MenuPage page = AddChoicePage(parent, "SelectWorldModePanel", "Front_BUILT_WORLDS");
        page.DefaultButton = AddChoice(page, "NewGameWnd_PREDEFINED_MAP", "Front_PREDEFINED_HINT", "card-built", -ChoiceX);
        page.DefaultButton.Clicked += FrontLook.WithClick(() =>
        {
            // The page makes way for the list, and the callback brings it back if the player
            // cancels there.
            page.Enabled = false;
            road.ShowPredefined(cancelled: () => page.Enabled = true);
        });
        AddChoice(page, "SinglePlayerWnd_TITLE", "Front_OWN_WORLDS_HINT", "card-worlds", ChoiceX).Clicked += FrontLook.WithClick(() =>
        {
            page.Enabled = false;
            road.ShowWorlds();
        });
        return page;
    }

    /// <summary>A page with room for two cards.</summary>
    private static MenuPage AddChoicePage(SceneObject parent, string name, string title)
    {
        MenuPage page = FrontLook.AddPage(parent, name, title, 640, 460);
        FrontLook.AddBackButton(page, -ChoiceX, -182f, ChoiceWidth);
        return page;
    }

    /// <summary>A card, and beneath it what it means.</summary>
    private static UIButtonAdv AddChoice(MenuPage page, string key, string hint, string picture, float x)
    {
        FrontLook.AddHint(page.SceneObject, hint, x, -104f, ChoiceWidth, 72);
        return FrontLook.AddCard(page.SceneObject, key, key, picture, x, 52f, "button-blue");
    }

    private static (MenuPage Page, TextField Name) BuildWorldPage(SceneObject parent, GameType mode)
    {
        // A mode other than Survival gets the title of creative.
        string title = mode == GameType.Survival ? "Front_SURVIVAL" : "Front_CREATIVE";
        MenuPage page = FrontLook.AddPage(parent, $"{mode} panel", title, WorldPageWidth, 430);
        SceneObject node = page.SceneObject;
        // Starts at -240, the left edge of the field below, which is 480 wide around 0.
        FrontLook.AddLine(node, "Question", "Front_WORLD_NAME", -RowWidth / 2, 138f, RowWidth, 20, Pivot.Left);
        TextField name = Look.Field(node, "Name", "", 0f, 96f, RowWidth);
        name.CharacterLimit = Constants.InputMaxLengths.RoomName;
        // The notice reads the same field that the manager gets, so it follows what the player
        // types. Its label starts empty and is filled by the notice alone.
        node.Add(new NewWorldNotice { Mode = mode, Name = name, Label = FrontLook.AddHint(node, "", 0f, -87f, RowWidth, 76) });
        FrontLook.AddBackButton(page, -125f, -165f, 230);
        page.DefaultButton = FrontLook.AddButton(node, "Start", "Front_START", 125f, -165f, 230);
        return (page, name);
    }

    /// <summary>The choices for a new world. They lie over the page of either kind of game; creatures matter in survival alone.</summary>
    private static WorldSettingsDropdownController BuildWorldSettings(SceneObject parent)
    {
        var node = new SceneObject("World settings", parent, isActive: false);
        node.Add<Panel>().Depth = FrontLook.PageDepth + 1;
        // Creatures lie below the land, so hiding their row for creative leaves no hole.
        SceneObject creatures = Look.Node(node, "Creatures", y: -20f);
        // The controller goes on the parent and not on the node: its Show and Hide switch the
        // node, and they must not switch off the controller with it.
        return parent.Add(new WorldSettingsDropdownController
        {
            Panel = node,
            MobRow = creatures,
            WorldDropdown = AddDropdown(Look.Node(node, "Land", y: 34f), "Front_LAND", "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP"),
            MobDropdown = AddDropdown(creatures, "Front_CREATURES", "NewGameWnd_NORMAL", "NewGameWnd_PEACEFUL"),
        });
    }

    /// <summary>
    /// The order of the options counts: WorldSettingsDropdownController reads index 1 as flat land
    /// or peaceful creatures, and index 0 as random land or normal creatures.
    /// </summary>
    private static PopupList AddDropdown(SceneObject row, string name, params string[] options)
    {
        // The name spans -240 to -70 and the list -60 to 240, so together they fill RowWidth with
        // a gap of 10.
        FrontLook.AddLine(row, "Name", name, -RowWidth / 2, 0f, 170, 20, Pivot.Left);
        return Caption.Bind(Look.Popup(row, "List", 90f, 0f, 300), options);
    }
}
