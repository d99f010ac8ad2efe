using System.Security.Cryptography;
using System.Text;
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// The front of the older, weighted ad mediation. It shows ads only in a session, which <see cref="StartSessionCoroutine"/>
/// begins by downloading a configuration. The game never starts that, so windows that ask here get "none", and only the bridges
/// to the live ads do anything.
/// </summary>
public sealed partial class AdsManager : Component
{
    private static readonly PerRun<OlderMediation> Run = new(static () => new OlderMediation());

    public static AdsManager? instance => One<AdsManager>.Instance;

    /// <summary>Ads other than rewarded ones may be shown.</summary>
    public static bool ShowAds { get => Mediation.ShowAds; set => Mediation.ShowAds = value; }

    public static bool IsConfigAvailable { get => Configuration.IsAvailable; set => Configuration.IsAvailable = value; }

    /// <summary>Some kind of ad is configured.</summary>
    public static bool IsConfigValid => Configuration.AdConfigs.Count > 0;

    public static int ReloadOnFailTimeout { get => Configuration.ReloadOnFailTimeout; set => Configuration.ReloadOnFailTimeout = value; }

    public static Dictionary<AdsType, int> AdTotalWeights
    {
        get => Configuration.AdTotalWeights;
        set => Configuration.AdTotalWeights = value;
    }

    internal static OlderMediation Mediation => Run.Value;

    private static AdsConfiguration Configuration => Mediation.Configuration;

    /// <summary>Only looks whether there is a network. It does not begin the session: <see cref="StartSessionCoroutine"/> does.</summary>
    public static void StartSession(bool isTestMode)
    {
        if (!Mediation.IsSessionStarted)
            _ = Reachability.IsReachable;
    }

    public static IEnumerator<Wait?> StartSessionCoroutine() => Mediation.StartSession();

    public static void EndSession() => Mediation.EndSession();

    public static IEnumerator<Wait?> DownloadAdsConfiguration() => Mediation.Download();

    /// <summary>Success shows in <see cref="IsConfigAvailable"/>.</summary>
    public static void ParseAdsConfiguration(string text) => Mediation.Parse(text);

    /// <summary>Draws a network by weight; null where the draw falls between two.</summary>
    public static AdProvider? GetActiveNetwork(AdsType kind) => Configuration.Draw(kind);

    /// <summary>The heaviest entry whose network has a banner ready for the screen, or null.</summary>
    public static AdConfig? GetConfigByLocation(LocationType screen, AdsType kind) =>
        Mediation.IsOpen ? Configuration.Choose(screen, kind) : null;

    /// <summary>All ads but rewarded ones stay off from now on, the live ones too.</summary>
    public static void RemoveAds()
    {
        ShowAds = false;
        HideAllBannerAds(true);
        AdConstants.disableAds();
        AdController.Instance?.HideBannerAd(BannerAdTypes.NATIVE);
        ZynAdmob.Instance?.HideBanner();
    }

    /// <summary>Starts a web request; null, with an error in the log, where that is not possible.</summary>
    public static WebRequest? OpenURL(string url)
    {
        try
        {
            return WebRequest.Get(url);
        }
        catch (ArgumentException error)
        {
            EngineLog.Error(error.Message);
            return null;
        }
    }

    /// <summary>The member of this name, whose first letter may be small; else member 0.</summary>
    public static T EnumTryParse<T>(string text) where T : struct, Enum
    {
        string name = text.FirstLetterToUpper() ?? "";
        return Enum.GetNames<T>().Contains(name) ? Enum.Parse<T>(name) : NotFound<T>(text);
    }

    /// <summary>The member of this number; else member 0.</summary>
    public static T EnumTryParseInt<T>(string text) where T : struct, Enum
    {
        var member = (T)Enum.ToObject(typeof(T), int.TryParse(text, out int number) ? number : 0);
        return Enum.IsDefined(member) ? member : NotFound<T>(text);
    }

    /// <summary>AES in CBC mode, as Base64.</summary>
    public static string EncryptString(string text, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), iv));
    }

    public static string DecryptString(string text, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), iv));
    }

    protected override void OnCreated()
    {
        One.TryClaim(this);
        SceneObject.SurviveSceneLoads();
    }

    private static T NotFound<T>(string text) where T : struct, Enum
    {
        Logger.LogWarning(Logger.LogComponents.Ads, $"{text} is not found in {typeof(T).Name}");
        return default;
    }

    /// <summary>Puts heavier entries first.</summary>
    public sealed class AdConfigComparer : IComparer<AdConfig>
    {
        public int Compare(AdConfig? x, AdConfig? y) => y!.Weight.CompareTo(x!.Weight);
    }
}
