namespace Engine;

/// <summary>The fog of the world: it thickens evenly from its start to its end, in units from the camera.</summary>
public static class Fog
{
    public static bool IsEnabled { get; set; }

    public static float Start { get; set; }

    public static float End { get; set; } = 100f;

    public static Color Color { get; set; } = new(0.5f, 0.5f, 0.5f);

    internal static void Reset()
    {
        IsEnabled = false;
        Start = 0f;
        End = 100f;
        Color = new Color(0.5f, 0.5f, 0.5f);
    }
}
