namespace Tessaly.Ads;

/// <summary>What happens to an ad of the second network.</summary>
public enum NetworkAdEvent
{
    Loaded,
    LoadFailed,
    Paid,
    ImpressionRecorded,
    Clicked,
    Opened,
    Closed,
    FailedToOpen,
}

/// <summary>An event with what belongs to it: the error of a failure, the value of a payment.</summary>
public sealed record NetworkAdReport(NetworkAdEvent Event, NetworkError? Error = null, long Value = 0, string CurrencyCode = "");

public sealed record NetworkError(int Code, string Domain, string Message, string Adapter = "", string ResponseInfo = "")
{
    public override string ToString() => Message;
}

/// <summary>The second ad network, for a banner and an app-open ad. It may call back on any thread.</summary>
public interface ISecondNetwork
{
    /// <summary>The size, in points, of a banner as wide as the screen.</summary>
    (int Width, int Height) AnchoredAdaptiveSize { get; }

    void Initialize(Action completed);

    /// <summary>Makes a banner. It shows as soon as it is loaded, unless it was hidden.</summary>
    INetworkBanner CreateBanner(string unitId, (int Width, int Height) size, AdViewPosition position);

    /// <summary>Calls back with an ad or with an error.</summary>
    void LoadAppOpen(string unitId, Action<INetworkAppOpenAd?, NetworkError?> done);
}

public interface INetworkAd
{
    event Action<NetworkAdReport>? Reported;

    void Show();

    void Destroy();
}

public interface INetworkBanner : INetworkAd
{
    float HeightInPixels { get; }

    void Load();

    void Hide();
}

public interface INetworkAppOpenAd : INetworkAd
{
    bool CanShow { get; }

    string ResponseInfo { get; }
}
