namespace Engine;

/// <summary>The fog of the world: it thickens evenly from its start to its end, in units from the camera.</summary>
public static class Fog
{
    public static bool IsEnabled { get; set; }

    public static float Start { get; set; }

    public static float End { get; set; } = 100f;

    public static Color Color { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// How far the fog is black instead, from 0 to 1, on what its light doesn't reach. Each vertex says by its alpha how far
    /// it does: <see cref="GetAlpha"/>.
    /// </summary>
    public static float Darkness { get; set; }

    /// <summary>The alpha of a vertex that the fog's light reaches fully (1) or not at all (0). To the eye it is opaque.</summary>
    public static byte GetAlpha(float light) => (byte)(DarkAlpha + (255 - DarkAlpha) * light);

    internal const int DarkAlpha = 248;

    internal static void Reset()
    {
        Darkness = 0f;
        IsEnabled = false;
        Start = 0f;
        End = 100f;
        Color = new Color(0.5f, 0.5f, 0.5f);
    }
}
