using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Finds what the keys can work: the buttons, fields and rows that the pointer could reach as well.</summary>
internal static class Controls
{
    /// <summary>In the order of reading: row by row, from left to right.</summary>
    public static List<TouchBox> FindAll() =>
    [
        .. Scenes.FindAll<TouchBox>().Where(static box => IsControl(box) && IsReachable(box) && IsOnTop(box))
            .OrderByDescending(static box => MathF.Round(GetSeenPoint(box).Y))
            .ThenByDescending(static box => MathF.Round(GetCenter(box).Y))
            .ThenBy(static box => GetCenter(box).X),
    ];

    /// <summary>Nothing lies over the box. It may be scrolled out of sight.</summary>
    public static bool IsReachable(TouchBox box)
    {
        if (!box.IsLive || Pointer.Find(Interface.ToScreen(GetSeenPoint(box))) is not { } top)
            return false;
        SceneObject area = box.SceneObject.GetInParents<ScrollView>()?.SceneObject.Parent ?? box.SceneObject;
        return top.SceneObject.IsWithin(area);
    }

    /// <summary>The box is neither covered nor scrolled out of sight.</summary>
    public static bool IsInSight(TouchBox box) =>
        Pointer.Find(Interface.ToScreen(GetCenter(box)))?.SceneObject.IsWithin(box.SceneObject) == true;

    /// <summary>The control that lies nearest in a direction, or null.</summary>
    public static TouchBox? FindNeighbour(TouchBox from, Vector2 direction)
    {
        Vector3 start = GetCenter(from);
        return FindAll().Where(box => GetWay(box).Along > 1f).MinBy(box => GetWay(box).Along + 3f * GetWay(box).Aside);

        (float Along, float Aside) GetWay(TouchBox box)
        {
            Vector2 way = (GetCenter(box) - start).AsVector2();
            float along = Vector2.Dot(way, direction);
            return (along, (way - along * direction).Length());
        }
    }

    /// <summary>Scrolls the list that holds the box until all of the box shows.</summary>
    public static void Reveal(TouchBox box)
    {
        if (box.SceneObject.GetInParents<ScrollView>() is not { } view)
            return;
        Vector2 center = view.SceneObject.ToLocal(GetCenter(box)).AsVector2();
        Vector2 half = (box.Size * box.SceneObject.Scale / view.SceneObject.Scale).AsVector2() * 0.5f;
        view.MoveRelative(view.Panel.GetConstrainOffset(center - half, center + half));
        view.UpdateScrollbars();
    }

    public static Vector3 GetCenter(TouchBox box) => box.SceneObject.ToWorld(box.Center);

    public static Slider? GetSlider(TouchBox box) =>
        box.SceneObject.GetInParents<Slider>() is { IsInteractive: true } slider ? slider : null;

    /// <summary>Keys don't leave a list that is open.</summary>
    private static bool IsOnTop(TouchBox box) => WindowStack.Top is not PopupList list || list.IsInList(box.SceneObject);

    private static bool IsControl(TouchBox box) =>
        box.SceneObject.Get<Button>() is not { IsPressable: false }
        && (box.TakesClicks || box.SceneObject.Get<TextField>() != null || GetSlider(box) != null);

    /// <summary>The middle of the box, or the nearest point of its list that shows.</summary>
    private static Vector3 GetSeenPoint(TouchBox box)
    {
        if (box.SceneObject.GetInParents<ScrollView>() is not { } view)
            return GetCenter(box);
        Rect area = view.Panel.ClipRect;
        Vector3 point = view.SceneObject.ToLocal(GetCenter(box));
        return view.SceneObject.ToWorld(point with
        {
            X = Math.Clamp(point.X, area.X + 1f, area.XMax - 1f),
            Y = Math.Clamp(point.Y, area.Y + 1f, area.YMax - 1f),
        });
    }
}
