/*
 * Puts the menu scene together in one pass. The landscape, the fade, the banners and the pages are
 * siblings under one root, layered by panel depth. The home page and the banners come first,
 * because the menu and the other pages are built around them. The components that run the menu are
 * created early but added to the scene last, once all they refer to exists.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The template of the menu: the home page, and the pages for the profile and for a new world.</summary>
public static class MenuScene
{
    public const string Name = Constants.Scenes.Menu;
    private const int FadeDepth = 2;
    private const int BannersDepth = 20;
    private const int MessagesDepth = 100;

    public static void Build()
    {
        var root = new SceneObject(Name);
        root.Add<Panel>();
        // Has to be in the scene before the main menu is added, which looks it up when it is
        // created.
        root.Add<FileHelper>();
        new SceneObject("Audio", root).Add<Audio>();
        new SceneObject("Keys", root).Add<MenuKeys>();
        FrontLook.AddLandscape(root);

        var pages = new SceneObject("Pages", root);
        var banners = new SceneObject("Banners", root);
        banners.Add<Panel>().Depth = BannersDepth;
        AdsService ads = AdsService.Build(banners);
        pages.Add(new PageFit { Banners = ads });
        HomePage home = HomeTemplate.Build(pages, ads.TopBannerField!);
        var menu = new MainMenu { Home = home, Banners = ads, Fade = BuildFade(root) };
        ProfileManager profile = ProfileTemplate.Build(pages, home, ads.TopBannerField!);
        MainMenuManager modes = ModeTemplate.Build(pages, home, menu);
        MenuPage controls = HelpTemplates.BuildControls(pages, home);
        // When the profile is finished, the home page gives way to the page of controls.
        profile.Finished += () => home.Open(controls);

        var messages = new SceneObject("Messages", pages);
        messages.Add<Panel>().Depth = MessagesDepth;

        // First frames come in this order: each may show its page over that of the one before.
        pages.Add(menu);
        pages.Add(modes);
        pages.Add(profile);
        // The main menu looks this up in its first frame, so it has to be added in this same pass.
        pages.Add(new MemoryController { UiCameraPanel = messages });
    }

    private static TweenColor BuildFade(SceneObject root)
    {
        Sprite shade = Look.ScreenShade(root);
        shade.SceneObject.Name = "Fade";
        shade.SceneObject.Add<Panel>().Depth = FadeDepth;
        var dusk = new Color(0.11f, 0.13f, 0.2f);
        // The fade starts fully clear. Its end colour is opaque only here: the main menu sets the
        // alpha of To before each fade.
        shade.Color = dusk.WithAlpha(0f);
        return shade.SceneObject.Add(new TweenColor { From = shade.Color, To = dusk, Duration = 0.2f });
    }
}
