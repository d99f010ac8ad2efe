using System.Runtime.InteropServices;

namespace Engine.Widgets;

/// <summary>
/// All widgets together. Their space has its origin in the middle of the screen, y up, and is always 640 units high;
/// its width follows the window. What has the lower z is nearer the viewer.
/// </summary>
public static class Interface
{
    public const float Height = 640f;

    private static readonly List<Widget> Widgets = [];
    private static readonly List<Widget> Anchored = [];
    private static readonly CanvasBuilder Builder = new();
    private static Component? _driver;
    private static int _lastId;

    /// <summary>Units in a screen pixel.</summary>
    public static float Ratio => Height / Screen.Height;

    public static float Width => Screen.Width * Ratio;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Where a point of the interface lies on the screen, in pixels from the bottom left.</summary>
    public static Vector2 ToScreen(Vector3 position) =>
        new(position.X / Ratio + Screen.Width * 0.5f, position.Y / Ratio + Screen.Height * 0.5f);

    /// <summary>The point of the interface at a screen point.</summary>
    public static Vector3 FromScreen(Vector2 point) =>
        new((point.X - Screen.Width * 0.5f) * Ratio, (point.Y - Screen.Height * 0.5f) * Ratio, 0f);

    /// <summary>Draws everything that shows, from the back to the front.</summary>
    public static void Draw(ICanvas canvas)
    {
        Panel.BeginPass();
        Sort();
        Builder.Begin();
        foreach (Widget widget in Widgets)
        {
            Rect? clip = widget.Panel?.ScreenClip;
            if (!widget.IsOnScreen(clip))
                continue;
            Builder.Place(widget.SceneObject.LocalToWorld, clip);
            widget.Draw(Builder);
        }
        canvas.Draw(Builder.Vertices, Builder.Batches);
    }

    /// <summary>Moves and sizes all anchored widgets now, in the order in which they were made.</summary>
    public static void ApplyAnchors()
    {
        for (int i = 0; i < Anchored.Count; i++)
            Anchored[i].UpdateAnchors();
    }

    internal static int NextId() => ++_lastId;

    internal static void Add(Widget widget)
    {
        EnsureDriver();
        Widgets.Add(widget);
    }

    internal static void Remove(Widget widget)
    {
        Widgets.Remove(widget);
        Anchored.Remove(widget);
    }

    internal static void SetAnchored(Widget widget, bool isAnchored)
    {
        bool was = Anchored.Contains(widget);
        if (isAnchored && !was)
            Anchored.Add(widget);
        else if (!isAnchored && was)
            Anchored.Remove(widget);
    }

    /// <summary>The object that steps the pointer and the layout. It lives as long as the application.</summary>
    internal static void EnsureDriver()
    {
        if (Component.Alive(_driver) != null)
            return;
        var driver = new SceneObject("Interface");
        driver.SurviveSceneLoads();
        _driver = driver.Add<PointerStep>();
        driver.Add<LayoutStep>();
    }

    private static void Sort()
    {
        bool isSorted = true;
        Widget? last = null;
        foreach (Widget widget in Widgets)
        {
            widget.UpdateSortKey();
            isSorted &= last == null || Compare(last, widget) <= 0;
            last = widget;
        }
        if (!isSorted)
            CollectionsMarshal.AsSpan(Widgets).Sort(static (a, b) => Compare(a, b));
    }

    private static int Compare(Widget a, Widget b)
    {
        int order = a.SortKey.CompareTo(b.SortKey);
        return order != 0 ? order : a.Id.CompareTo(b.Id);
    }
}
