using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>The ads that cover the screen. The whole program is paused, and game time stands still, until the last one is gone.</summary>
internal static class FullScreenAds
{
    private static readonly PerRun<HashSet<object>> Open = new(static () => []);

    public static void Begin(object ad) => Update(Open.Value.Add(ad));

    public static void End(object ad) => Update(Open.Value.Remove(ad));

    private static void Update(bool hasChanged)
    {
        if (hasChanged)
            Application.SetPaused(PauseReasons.FullScreenAd, Open.Value.Count > 0);
    }
}
