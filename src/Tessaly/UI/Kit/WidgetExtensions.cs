using Engine.Widgets;

namespace Tessaly.UI;

public static class WidgetExtensions
{
    public static Vector2 GetVector2Scale(this Widget widget) => new(widget.Width, widget.Height);

    /// <summary>Gives the widget a size; fractions are cut off.</summary>
    public static void SetVector2Scale(this Widget widget, Vector2 size) => widget.SetVector2Scale(size.X, size.Y);

    public static void SetVector2Scale(this Widget widget, float x, float y) => widget.SetSize((int)x, (int)y);

    public static void SetVector2Scale(this Widget widget, float multiplier) =>
        widget.SetSize((int)(widget.Width * multiplier), (int)(widget.Height * multiplier));

    /// <summary>Lays the rows out once their texts have their size, then makes the background as high as they are.</summary>
    public static IEnumerator<Wait?> FitTo(this Sprite background, UITablePositioned rows, int border)
    {
        // A new table lays itself out before its first picture, and has to do so again when its texts have their size.
        rows.OnReposition += Fit;
        rows.Reposition();
        yield return null;
        rows.Reposition();
        yield return null;
        rows.OnReposition -= Fit;
        Fit();

        void Fit() => background.Height = (int)(2f * WidgetBounds.Measure(rows.SceneObject).Extents.Y) + border;
    }

    /// <summary>Stops the view where it is.</summary>
    public static void StopScroll(this ScrollView scrollView)
    {
        scrollView.Momentum = Vector2.Zero;
        scrollView.IsSpringing = false;
    }
}
