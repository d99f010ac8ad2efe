using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>The part of the screen that a banner of the live ads takes. Whoever draws one says so here, and the screens make room.</summary>
public static class LiveBanner
{
    private static readonly PerRun<Dictionary<object, Rect>> Banners = new(static () => []);

    /// <summary>Of the highest banner, in pixels from the bottom left; null while none shows.</summary>
    public static Rect? Area
    {
        get
        {
            Rect? highest = null;
            foreach (Rect area in Banners.Value.Values)
                if (area.Height > (highest?.Height ?? 0f))
                    highest = area;
            return highest;
        }
    }

    public static event Action? Changed;

    public static void Occupy(object banner, Rect area) => Change(() => Banners.Value[banner] = area);

    public static void Leave(object banner) => Change(() => Banners.Value.Remove(banner));

    private static void Change(Action change)
    {
        Rect? before = Area;
        change();
        if (Area != before)
            Changed?.Invoke();
    }
}
