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

    /// <summary>Stops the view where it is.</summary>
    public static void StopScroll(this ScrollView scrollView)
    {
        scrollView.Momentum = Vector2.Zero;
        scrollView.IsSpringing = false;
    }
}
