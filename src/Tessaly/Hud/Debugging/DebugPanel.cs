using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The labels that a development build shows over the game. Holding Tab hides them, and shows them again.</summary>
public static class DebugPanel
{
    private const int TextSize = 14;
    private const float LineHeight = 18f;

    public static readonly Template Template = new(nameof(DebugPanel), root =>
    {
        root.Add<Panel>();
        root.Add(new ScreenAnchor { Side = Side.Left, PixelOffset = new Vector2(10f, 5f * LineHeight) });
        AddLine<FPSDebug>(root);
        AddLine<ThreadsDebug>(root);
        AddLine<PoolsDebug>(root);
        AddLine<PlayerDebug>(root);
    });

    private static void AddLine<T>(SceneObject root) where T : Component, new() =>
        Look.Text(root, typeof(T).Name, "", 0f, -LineHeight * root.Children.Count, TextSize, Pivot.TopLeft).SceneObject.Add<T>();
}
