/*
 * Keeps each ad it hands out in Banners or AppOpenAds, so that a test can raise events on it
 * through Report and read whether it shows.
 */
using Tessaly.Ads;
using Tessaly.Foundation;

namespace Tessaly.Tests.Ads;

/// <summary>A second network that hands out ads at once, and leaves it to the test what becomes of them.</summary>
internal sealed class ScriptedNetwork : ISecondNetwork
{
    public List<Ad> Banners { get; } = [];

    public List<Ad> AppOpenAds { get; } = [];

    public (int Width, int Height) AnchoredAdaptiveSize => (400, 60);

    /// <summary>
    /// The callback goes through ZynAdmob's own DelayedStart, so ZynAdmob.Instance must exist by
    /// then.
    /// </summary>
    public void Initialize(Action completed) => ZynAdmob.Instance!.DelayedStart(completed, Wait.RealSeconds(0));

    public INetworkBanner CreateBanner(string unitId, (int Width, int Height) size, AdViewPosition position)
    {
        // A banner shows from its creation on, whereas an app-open ad waits for Show.
        Banners.Add(new Ad { HeightInPixels = size.Height, IsShowing = true });
        return Banners[^1];
    }

    public void LoadAppOpen(string unitId, Action<INetworkAppOpenAd?, NetworkError?> done)
    {
        AppOpenAds.Add(new Ad());
        done(AppOpenAds[^1], null);
    }

    internal sealed class Ad : INetworkBanner, INetworkAppOpenAd
    {
        public float HeightInPixels { get; init; }

        public bool IsShowing { get; set; }

        /// <summary>
        /// False while the ad is on the screen; a test sets IsShowing back, or calls Hide or
        /// Destroy, to make it showable again.
        /// </summary>
        public bool CanShow => !IsShowing;

        public string ResponseInfo => "";

        public event Action<NetworkAdReport>? Reported;

        public void Report(NetworkAdEvent what) => Reported?.Invoke(new NetworkAdReport(what));
        public void Show() => IsShowing = true;
        public void Hide() => IsShowing = false;
        public void Destroy() => IsShowing = false;
        public void Load() { }
    }
}
