using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>All that a game shows whose data folder belongs to another running one. It writes nothing there, and ends.</summary>
internal static class SecondGameScene
{
    public static void Build()
    {
        var root = new SceneObject("Second game");
        root.Add<Panel>();
        root.Add<PageFit>();
        new SceneObject("Keys", root).Add<MenuKeys>();
        FrontLook.AddLandscape(root);
        (string title, string text) = (Language.Get("Game_FOLDER_TAKEN_TITLE"), Language.Get("Game_FOLDER_TAKEN"));
        EngineLog.Warning($"{title}. {text}");
        new Prompts(root).Tell(title, text, Application.Quit);
    }
}
