namespace Engine.Widgets;

public static class PivotExtensions
{
    /// <summary>The pivot as parts of the width and height, from the bottom left.</summary>
    public static Vector2 ToVector(this Pivot pivot) => new((int)pivot % 3 * 0.5f, 1f - (int)pivot / 3 * 0.5f);
}
