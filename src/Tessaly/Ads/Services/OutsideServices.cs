using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// Everything outside the game that ads and analytics talk to. Each is its desktop stand-in, made when it is first needed,
/// unless a publisher or a test has set another before that.
/// </summary>
public sealed class OutsideServices
{
    private static readonly PerRun<OutsideServices> Run = new(static () => new OutsideServices());

    public static OutsideServices Current => Run.Value;

    public IMediationSdk Mediation { get => field ??= Host<HouseMediation>(); set; }

    public ISecondNetwork SecondNetwork { get => field ??= Host<HouseSecondNetwork>(); set; }

    public IAnalyticsService Analytics { get => field ??= Host<Journal>(); set; }

    public IAttributionService Attribution { get => field ??= new JournalAttribution(Analytics); set; }

    public IRemoteConfigService RemoteConfig { get => field ??= new RemoteConfigFile(); set; }

    public IDialogs Dialogs { get => field ??= Host<DesktopDialogs>(); set; }

    public IPushService Push { get; set; } = new NoPush();

    public IReviewService Review { get; set; } = new NoReviews();

    public INotificationPermission Permission { get; set; } = new NoPermissions();

    public IAppodealSdk Appodeal { get; set; } = new NoAppodeal();

    public DeviceFacts Device { get => field ??= DesktopFacts.Read(); set; }

    /// <summary>The local date and time, by which full-screen ads are spaced.</summary>
    public Func<DateTime> WallClock { get; set; } = static () => DateTime.Now;

    private static T Host<T>() where T : Component, new()
    {
        var host = new SceneObject(typeof(T).Name);
        host.SurviveSceneLoads();
        return host.Add<T>();
    }
}
