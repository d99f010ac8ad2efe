using Engine.Widgets;
using Tessaly.Store;
using Tessaly.Texts;

namespace Tessaly.Tests;

/// <summary>Taps what is on the screen, so that a window which is covered or locked fails a test.</summary>
internal static class Shopper
{
    /// <summary>Settings under which no server answers, whatever runs on this machine. Without a host that is known at once.</summary>
    public const string NoServer = "GameServerHost =\nWorldWebAddress = http://127.0.0.1:1/\n";

    /// <summary>The ids of the goods or offers that are listed.</summary>
    public static string[] Listed => [.. Scenes.Find<StoreFrame>()!.Grid.SceneObject.Children.Select(static cell => cell.Name)];

    /// <summary>The id of the item in the buy dialog, if that shows one.</summary>
    public static string? Offered => Scenes.Find<BuyItemWnd>()?.StoreItem?.Id;

    public static void Choose(string id) => Tap(Scenes.Find<StoreFrame>()!.Grid.SceneObject.Find(id)!);

    public static void Click(string textKey) => ClickText(Language.Get(textKey));

    public static void ClickText(string text)
    {
        Step();
        Label? topmost = OnScreen.FindLabels(text).MaxBy(static label => label.Panel?.Depth);
        Tap(topmost?.SceneObject ?? throw new InvalidOperationException($"\"{text}\" is not shown."));
    }

    public static void PressEscape()
    {
        Input.Press(Key.Escape);
        Step();
        Input.Release(Key.Escape);
        Step();
    }

    private static void Tap(SceneObject target)
    {
        Step();
        Fingers.Press(Fingers.Main, Interface.ToScreen(target.Position));
        Step();
        Fingers.Lift(Fingers.Main);
        Step();
    }

    private static void Step()
    {
        for (int i = 0; i < 4; i++)
            Application.Step(1d / 60d);
    }
}
