/*
 * Builds the home page as a hidden tree of objects and returns the HomePage that holds its
 * buttons. Build places the cards, the dock and the corners first, then switches off what is not
 * offered, and only then spaces the dock. Texts that depend on the player or the language are set
 * in Caption callbacks. Most clicks are wired elsewhere; only the links to more games and to the
 * privacy page are wired here.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The template of the home page: three ways to play in the middle, everything else small around them.</summary>
internal static class HomeTemplate
{
    /// <summary>
    /// Distance between the centres of the cards, which stand at x = -270, 0 and 270.
    /// </summary>
    private const float CardStep = 270f;
    private const float CardY = 2f;
    private const int DockStep = 124;
    private const int CornerHeight = FrontLook.CornerHeight;

    /// <param name="topBanner">The buttons in the upper corners stay beneath it.</param>
    public static HomePage Build(SceneObject parent, Widget topBanner)
    {
        // Built inactive: the main menu decides when the page is first shown, and a new player
        // sees the profile before it.
        var page = new SceneObject("Home", parent, isActive: false);
        page.Add<Panel>().Depth = FrontLook.PageDepth;
        FrontLook.AddLogo(page, 202f, 390);
        SceneObject dock = Look.Node(page, "Dock", y: -190f);
        SceneObject topLeft = FrontLook.AddTopLeft(page, topBanner);
        SceneObject topRight = FrontLook.AddTopRight(page, topBanner);
        // Made ahead of the initializer because the picture of the last world needs this card as
        // its parent.
        UIButtonAdv worlds = FrontLook.AddCard(page, "Worlds", "SinglePlayerWnd_TITLE", "card-worlds", -CardStep, CardY, "button");
        // Initializers run from top to bottom, so the order of the AddSmall calls is the order of
        // the dock's children, and LayOutDock places them from left to right in that order. Moving
        // a line moves its button.
        var home = new HomePage
        {
            SinglePlayerButton = worlds,
            LastWorld = WorldPicture.Build(worlds.SceneObject, 0f, 24f, 226, 144, []),
            NewWorldButton = FrontLook.AddCard(page, "New world", "MainMenu_NEWGAME", "card-new", 0f, CardY, "button-blue"),
            MultiplayerButton = FrontLook.AddCard(
                page, "Together", "MainMenu_MULTIPLAYER", "card-together", CardStep, CardY, "button-blue"),
            OptionsButton = AddSmall(dock, "MainMenu_OPTIONS", "icon-options"),
            SkinsButton = AddSmall(dock, "MainMenu_SKIN", "icon-player"),
            ExportSkinButton = AddSmall(dock, "MainMenu_EXPORT_SKIN", "icon-camera"),
            StoreButton = AddSmall(dock, "Front_STORE", "icon-store"),
            ControlsButton = AddSmall(dock, "Front_CONTROLS", "icon-keys"),
            MoreButton = AddSmall(dock, "MainMenu_MORE", "icon-star"),
            HelpButton = AddSmall(dock, "OptionsWnd_HELP", "icon-help"),
            ProfileButton = AddProfile(topLeft),
            LeaveButton = Look.IconButton(topRight, "Leave", "icon-exit", -CornerHeight / 2, 0f, CornerHeight),
        };
        LanguageList.Build(topRight);
        // Whatever is to be left out of the dock has to be switched off before LayOutDock, which
        // makes room only for the children active at that time. AddLinks may switch off the button
        // for more games, so it comes first as well.
        home.HelpButton.Enabled = false;
        AddLinks(page, home);
        LayOutDock(dock);
        AddVersion(page);
        return page.Add(home);
    }

    /// <summary>A picture with its caption beneath it; both can be clicked.</summary>
    private static UIIconButton AddSmall(SceneObject dock, string key, string icon)
    {
        // The picture sits 13 above the middle of the dock to leave room for the caption. The
        // collider is shifted down by the same 13, so the area to click is centred on the dock
        // again and covers both. It is 10 narrower than DockStep, which keeps neighbours from
        // overlapping.
        UIIconButton button = Look.IconButton(dock, key, icon, 0f, 13f);
        FrontLook.AddLine(button.SceneObject, "Label", key, 0f, -44f, DockStep - 10, Look.SmallTextSize);
        button.Collider.Center = new Vector3(0f, -13f, 0f);
        button.Collider.Size = new Vector3(DockStep - 10, 92f, 0f);
        return button;
    }

    private static void LayOutDock(SceneObject dock)
    {
        // Copied to a list before the backing is added, so the backing is neither counted nor
        // moved.
        List<SceneObject> buttons = [.. dock.Children.Where(static child => child.IsActiveSelf)];
        // Centres the row on the dock whatever the number of buttons. With six, the middle index
        // is 2.5, so the first moves to -2.5 * 124 = -310 and the last to 310; the backing is then
        // 6 * 124 + 20 = 764 wide.
        for (int i = 0; i < buttons.Count; i++)
            buttons[i].LocalPosition += new Vector3((i - (buttons.Count - 1) * 0.5f) * DockStep, 0f, 0f);
        Look.Sprite(dock, "Backing", "backing", 0f, 0f, buttons.Count * DockStep + 20, 108, -5);
    }

    private static UIButtonAdv AddProfile(SceneObject corner)
    {
        const int width = 196;
        // Half the width as x makes the button start at the corner's origin and grow to the right.
        UIButtonAdv button = Look.Button(corner, "Profile", "", width / 2, 0f, width, CornerHeight, "button-quiet");
        Sprite avatar = Look.Sprite(button.SceneObject, "Avatar", "", -74f, 2f, 32, 32, depth: 1);
        Sprite flag = Look.Sprite(button.SceneObject, "Flag", "", 73f, 2f, 30, 20, depth: 1);
        button.Label.SetSize(108, 30);
        // The label shows a name the player chose, so its characters are shown as they are and not
        // read as markup.
        button.Label.HasTags = false;
        // A callback, since name, avatar, flag and language can all change after the page is
        // built. An empty or missing name falls back to the caption for the profile, and a
        // negative avatar to the plain player icon; avatar 3 gives "avatar-3".
        button.SceneObject.Add(new Caption(() =>
        {
            button.Text = OptionsStorage.PlayerName is { Length: > 0 } name ? name : Language.Get("Front_PROFILE");
            avatar.SpriteName = ProfileManager.Avatar >= 0 ? $"avatar-{ProfileManager.Avatar}" : "icon-player";
            flag.SpriteName = $"flag-{ProfileManager.Flag}";
        }));
        return button;
    }

    /// <summary>Only links that are set get a button.</summary>
    private static void AddLinks(SceneObject page, HomePage home)
    {
        string more = GameSettings.Get("MoreGamesLink");
        home.MoreButton.Enabled = more.Length > 0;
        home.MoreButton.Clicked += FrontLook.WithClick(() => StoreLinks.Open(more));
        // Without a host there is no privacy page to open, so the line is left out. The return
        // must stay below the part for more games, which does not depend on it.
        if (GameSettings.Get("DataProtectionHost").Length == 0)
            return;
        SceneObject corner = FrontLook.AddCorner(page, Side.Bottom, 0f, 22f);
        Label privacy = FrontLook.AddLine(corner, "Privacy", "Front_PRIVACY", 0f, 0f, 220, 16);
        privacy.SceneObject.Add<TouchBox>().Clicked += static () => Application.OpenAddress(PlatformDependentConstants.DataProtectionLink);
    }

    private static void AddVersion(SceneObject page)
    {
        SceneObject corner = FrontLook.AddCorner(page, Side.BottomRight, -FrontLook.Margin, 22f);
        // Held at its right end, so a longer text grows to the left, away from the edge of the
        // screen.
        Label version = Look.Text(corner, "Version", "", 0f, 0f, 16, Pivot.Right);
        version.SceneObject.Add(new Caption(
            () => version.Text = $"{Language.Get("MainMenu_VERSION")} {PlatformDependentConstants.ClientVersionActual} "));
    }
}
