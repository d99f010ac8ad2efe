/*
 * Hands out banners drawn by HouseView and app-open ads drawn by HouseAdWnd, which tell their
 * progress through Reported. A banner is wanted from the start, so it appears once Load has
 * finished; an app-open ad arrives through a callback and is meant for one showing. Both loads
 * take as long as those of HouseMediation.
 */
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Stands in for the second ad network with the same house ads under another label.</summary>
public sealed class HouseSecondNetwork : Component, ISecondNetwork
{
    private const string Label = "Second network";

    public (int Width, int Height) AnchoredAdaptiveSize => (Screen.Width, 50);

    public void Initialize(Action completed) => this.DelayedStart(completed, Wait.RealSeconds(0));

    public INetworkBanner CreateBanner(string unitId, (int Width, int Height) size, AdViewPosition position)
    {
        // In front means one depth above a HouseMediation view of the same kind, so this one
        // covers it where they overlap.
        HouseView view = HouseView.Create(SceneObject, new Vector2(size.Width, size.Height), isInFront: true);
        view.Position = position;
        view.Caption = $"Banner: {Label}";
        view.IsWanted = true;
        return new Banner(view);
    }

    public void LoadAppOpen(string unitId, Action<INetworkAppOpenAd?, NetworkError?> done) =>
        this.DelayedStart(() => done(new AppOpenAd(), null), Wait.RealSeconds(HouseMediation.LoadSeconds));

    private sealed class Banner(HouseView view) : INetworkBanner
    {
        public float HeightInPixels => view.Area.Height;

        public event Action<NetworkAdReport>? Reported;

        public void Load() => view.DelayedStart(() =>
        {
            // Set before the report, so a handler of Loaded finds the view already showing, unless
            // Hide was called.
            view.IsLoaded = true;
            Reported?.Invoke(new NetworkAdReport(NetworkAdEvent.Loaded));
        }, Wait.RealSeconds(HouseMediation.LoadSeconds));

        public void Show() => view.IsWanted = true;

        public void Hide() => view.IsWanted = false;

        public void Destroy() => view.SceneObject.Destroy();
    }

    private sealed class AppOpenAd : INetworkAppOpenAd
    {
        public bool CanShow { get; private set; } = true;

        public string ResponseInfo => HouseMediation.NetworkName;

        public event Action<NetworkAdReport>? Reported;

        public void Show()
        {
            // Spent even when the attempt fails below: the next try needs a new ad from
            // LoadAppOpen.
            CanShow = false;
            // HouseMediation opens the same window, so a full-screen ad of either network blocks
            // this one.
            if (HouseAdWnd.IsShowing)
            {
                Reported?.Invoke(new NetworkAdReport(NetworkAdEvent.FailedToOpen, new NetworkError(1, Label, "Another ad is showing.")));
                return;
            }
            HouseAdWnd.Open($"AppOpen: {Label}", watched: null, closed: () => Reported?.Invoke(new NetworkAdReport(NetworkAdEvent.Closed)));
            Reported?.Invoke(new NetworkAdReport(NetworkAdEvent.Opened));
        }

        public void Destroy() => CanShow = false;
    }
}
