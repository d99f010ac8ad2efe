using Engine.Widgets;
using Tessaly.Ads;

namespace Tessaly.Menus;

/// <summary>The template of the first scene: the game's name over its land.</summary>
public static class SplashScene
{
    public const string Name = "Splash";

    public static void Build()
    {
        var root = new SceneObject(Name);
        root.Add<Panel>();
        root.Add<PageFit>();
        FrontLook.AddLandscape(root);
        FrontLook.AddLogo(root, 60f, 620);
        root.Add(new SplashManager { MinimumSplashTime = AdLayer.GreetsWithAd ? 2f : 1f, Progress = FrontLook.AddLoadingBar(root, -200f) });
    }
}
