namespace Tessaly.Ads;

/// <summary>The kinds of ad, by the numbers that the network knows them by.</summary>
[Flags]
public enum AppodealFlags
{
    None = 0,
    Interstitial = 3,
    Banner = 4,
    BannerBottom = 8,
    BannerTop = 16,
    RewardedVideo = 128,
}

/// <summary>How the network is to behave, told once before it starts.</summary>
public sealed record AppodealOptions(
    bool IsTesting, int LogLevel, bool MutesVideosIfCallsMuted, bool ChecksLocationPermission, IReadOnlyList<string> DisabledNetworks);

/// <summary>A network of the older mediation. It calls the receiver back on a thread of its own choice.</summary>
public interface IAppodealSdk
{
    void Initialize(string appKey, AppodealFlags kinds, AppodealOptions options, AppodealAd receiver);

    bool IsLoaded(AppodealFlags kind);

    bool IsPrecache(AppodealFlags kind);

    void Cache(AppodealFlags kind);

    void Show(AppodealFlags kind);

    void Hide(AppodealFlags kind);

    void Resume();
}
