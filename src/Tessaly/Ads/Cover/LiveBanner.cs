using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// The parts of the screen that the live ads take, in pixels from the bottom left. Whoever shows a banner or a medium rectangle
/// reports it here, and the screens make room.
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

    /// <summary>Where a banner is now; null while it doesn't show.</summary>
    public static void Report(object banner, Rect? area)
    {
        Dictionary<object, Rect> banners = Banners.Value;
        if (area == (banners.TryGetValue(banner, out Rect last) ? last : null))
            return;
        Rect? before = Area;
        if (area is { } place)
            banners[banner] = place;
        else
            banners.Remove(banner);
        if (Area != before)
            Changed?.Invoke();
    }

    /// <summary>The area of a banner of this size, in pixels, at one of the nine positions.</summary>
    public static Rect GetArea(Vector2 size, AdViewPosition position)
    {
        Vector2 corner = (Screen.Size - size) * new Vector2((int)position % 3, (int)position / 3) * 0.5f;
        return new Rect(corner.X, Screen.Height - corner.Y - size.Y, size.X, size.Y);
    }

    private static Rect? FindHighest(bool isRectangle)
    {
        Rect? highest = null;
        foreach (Rect area in Banners.Value.Values)
            if (area.Height > MaxHeight == isRectangle && area.Height > (highest?.Height ?? 0f))
                highest = area;
        return highest;
    }
}
