namespace Engine;

/// <summary>The fog of the world: it thickens evenly from its start to its end, in units from the camera.</summary>
public static class Fog
{
    public static bool IsEnabled { get; set; }

    public static float Start { get; set; }

    public static float End { get; set; } = 100f;

    public static Color Color { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>True where only the way over the ground counts, so that one sees down to the land from any height.</summary>
    public static bool IsFlat { get; set; }

    /// <summary>
    /// How black the fog is, from 0 to 1, where no light of the sky falls. Each vertex says by its alpha how much does:
    /// <see cref="GetAlpha"/>.
    /// </summary>
    public static float Darkness { get; set; }

    /// <summary>
    /// How far over the ground anything is drawn: in the open land the sky takes the place of what is all fog. Below water and in
    /// caves that would let the sky in.
    /// </summary>
    internal static float Sight => IsEnabled && IsFlat && Darkness == 0f ? End : 1e6f;

    /// <summary>The alpha of a vertex in the full light of the sky (1), or in none (0). To the eye it is opaque.</summary>
    public static byte GetAlpha(float light) => (byte)(DarkAlpha + (255 - DarkAlpha) * light);

    internal const int DarkAlpha = 248;

    internal static void Reset()
    {
        Darkness = 0f;
        IsEnabled = false;
        IsFlat = false;
        Start = 0f;
        End = 100f;
        Color = new Color(0.5f, 0.5f, 0.5f);
    }
}
