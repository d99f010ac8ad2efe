using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// The parts of the screen that the live ads take, in pixels from the bottom left. Whoever draws a banner or a medium rectangle
/// says so here, and the screens make room.
/// </summary>
public static class LiveBanner
{
    /// <summary>What is higher than this is a rectangle.</summary>
    public const float MaxHeight = 100f;

    private static readonly PerRun<Dictionary<object, Rect>> Banners = new(static () => []);

    /// <summary>Of the highest banner; null while none shows.</summary>
    public static Rect? Area => FindHighest(isRectangle: false);

    /// <summary>Of the medium rectangle; null while none shows.</summary>
    public static Rect? Rectangle => FindHighest(isRectangle: true);

    /// <summary><see cref="Area"/> has changed.</summary>
    public static event Action? Changed;

    public static void Occupy(object banner, Rect area) => Change(() => Banners.Value[banner] = area);

    public static void Leave(object banner) => Change(() => Banners.Value.Remove(banner));

    private static Rect? FindHighest(bool isRectangle)
    {
        Rect? highest = null;
        foreach (Rect area in Banners.Value.Values)
            if (area.Height > MaxHeight == isRectangle && area.Height > (highest?.Height ?? 0f))
                highest = area;
        return highest;
    }

    private static void Change(Action change)
    {
        Rect? before = Area;
        change();
        if (Area != before)
            Changed?.Invoke();
    }
}
