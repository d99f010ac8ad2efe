using Engine.Widgets;

namespace Tessaly.Tests;

/// <summary>What a player would see of the interface, however a test plays.</summary>
internal static class OnScreen
{
    /// <summary>The field that takes the typing.</summary>
    public static TextField? Field => Pointer.Selected?.SceneObject.Get<TextField>();

    public static bool Shows(string text) => FindLabels(text).Any();

    public static IEnumerable<Label> FindLabels(string text) => Scenes.FindAll<Label>().Where(label => label.IsLive && label.Text == text);

    /// <summary>The screen point of a text that can be clicked.</summary>
    public static Vector2? FindTouchable(string text) => FindTouchable(FindLabels(text).Select(static label => label.SceneObject));

    /// <summary>The screen point of the first of these that nothing lies over.</summary>
    public static Vector2? FindTouchable(IEnumerable<SceneObject> nodes)
    {
        foreach (SceneObject node in nodes)
        {
            Vector2 point = Interface.ToScreen(node.Position);
            if (node.IsActive && Pointer.Find(point) is { } box && node.IsWithin(box.SceneObject))
                return point;
        }
        return null;
    }
}
