namespace Tessaly.Ads;

// Where other code, or a publisher's, can hook in.
public sealed partial class AdController
{
    /// <summary>The units are set up.</summary>
    public static event Action? maxSdkInitializationAddition;

    /// <summary>Somebody wants the player to be asked for a rating.</summary>
    public static event Action? reviewDialogMethod;

    /// <summary>A rewarded ad was asked for, and there was none.</summary>
    public static event Action? noRewardedVideoMethod;

    /// <summary>A rewarded ad was closed before it had earned its reward.</summary>
    public static event Action? cancelRewardedAdMethod;

    public static event Action<bool>? updateGameSoundMethod;

    public static event Action<IReadOnlyDictionary<string, string>>? onFirebaseRemoteConfigSuccess;

    // These can be subscribed to, but the controller never raises them.
#pragma warning disable CS0067
    public static event Action? bannerLoadingFailedMethod;
    public static event Action? bannerLoadingSuccessfulMethod;
    public static event Action? nativeBannerLoadingFailedMethod;
    public static event Action? nativeBannerShowMethod;
    public static event Action? rewardedAdLoadMethod;
    public static event Action? rewardedAdLoadFailedMethod;
    public static event Action? rewardedAdShowingMethod;
    public static event Action? rewardedAdShowingFailedMethod;
#pragma warning restore CS0067

    public void UpdateGameSound(bool status)
    {
        EngineLog.Information($"-------- Game Sound => {(status ? "ON" : "OFF")} --------");
        updateGameSoundMethod?.Invoke(status);
    }

    public void OnFirebaseCompleteFetching(IReadOnlyDictionary<string, string> values) => onFirebaseRemoteConfigSuccess?.Invoke(values);

    // Notices that ask nothing of this game.
    public void LoadAdapters() { }
    public void UpdateGame_Sounds_Banners(bool status) { }
    public void BannerAdLoadingSuccessful() { }
    public void BannerLoadingFailed() { }
    public void NativeBannerLoadSuccessful() { }
    public void NativeBannerLoadingFailed() { }
    public void RewardedAdLoaded() { }
    public void RewardedAdLoadFailed() { }
    public void RewardedAdShowing() { }
    public void RewardedAdShowingFailed() { }
    public void OnAlertCompleteHandler(int button) { }

    public IEnumerator<Wait?> showingIOSRate(bool status)
    {
        yield return null;
    }

    internal static void OnNoRewardedVideo() => noRewardedVideoMethod?.Invoke();

    internal static void OnRewardedAdCancelled() => cancelRewardedAdMethod?.Invoke();
}
