using Engine.Widgets;

namespace Tessaly.Menus;

/// <summary>A bar with a percentage, as both waiting screens show it.</summary>
public sealed class LoadingBar(Sprite fill, Label percent)
{
    /// <summary>How much is done, from 0 to 1.</summary>
    public void Show(float value)
    {
        fill.Fill = Math.Clamp(value, 0f, 1f);
        percent.Text = GetText(fill.Fill);
    }

    /// <summary>Halves go to the even neighbour.</summary>
    public static string GetText(float value) => $"{(int)MathF.Round(value * 100f, MidpointRounding.ToEven)}%";
}
