/*
 * Builds the real menu scene, then opens one window that its buttons don't reach. Build schedules
 * Show on a widget of its own, and Show leaves the main page and picks the window by name.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Menus;

namespace Gallery;

/// <summary>The windows of the menus that no button leads to.</summary>
public sealed class Menus : ScreenCommand
{
    public override string Description => "the windows of the menus that no button leads to: help, links, stores, touch";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // Stored before the menu is built, so the scene never starts with another value.
        Preferences.SetInt("FirstTime", 0);
        MenuScene.Build();
        var host = new SceneObject("Gallery");
        // The menu is looked up when the delay ends, not while this line runs.
        host.Add<Widget>().DelayedStart(() => Show(Scenes.FindOnly<MainMenu>(), arguments.Count > 0 ? arguments[0] : "help"), 0.1f);
    }

    private static void Show(MainMenu menu, string window)
    {
        menu.LeaveMainPage();
        switch (window)
        {
            case "links":
                menu.OnlineHelpWnd.Enabled = true;
                break;
            case "stores":
                HelpTemplates.Promo.Clone(menu.SceneObject);
                break;
            case "touch":
                menu.SetTouchSupport();
                break;
            // Takes "help" and any unknown word; the window's Done button leads back to the main
            // page.
            default:
                HelpTemplates.Help.Clone(menu.SceneObject).Get<HelpWnd>()!.DoneButton.Clicked += menu.ShowMainPage;
                break;
        }
    }
}
