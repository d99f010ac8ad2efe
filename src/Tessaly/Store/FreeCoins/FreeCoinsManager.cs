using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>
/// Carries out the free-coin offers and pays them. Most send the player to a page in the browser, and are checked when the
/// player is back.
/// </summary>
public sealed class FreeCoinsManager
{
    private const string VideoPlacement = "FreeCoins";

    private static readonly PerRun<FreeCoinsManager> Current = new(static () => new FreeCoinsManager());
    private readonly Account _account = Account.Instance;
    private Action<bool>? _appStateChanged;

    private FreeCoinsManager()
    {
    }

    public event Action<FreeCoinsItem>? CoinsGained;

    public event Action<CoinsGainFailedReason>? CoinsGainFailed;

    public static FreeCoinsManager Instance => Current.Value;

    /// <summary>The offer that waits for its check. A failed one stays, for another try.</summary>
    public FreeCoinsItem? CurrentItem { get; private set; }

    public static string GetFBParamByKey(IReadOnlyDictionary<string, string> parameters, string key) =>
        parameters.GetValueOrDefault(key, "");

    /// <summary>Pays the offer.</summary>
    public void Purchase(FreeCoinsItem offer)
    {
        offer.Purchased(_account, isRestored: false);
        _account.AddPurchase(offer.Id);
        _account.CompletePurchase();
        CoinsGained?.Invoke(offer);
    }

    /// <summary>Shows a video, which pays when it is closed, watched to its end or not.</summary>
    public void WatchVideo(FreeCoinsItem offer)
    {
        if (!AdsManager.IsRewardedAvailable)
        {
            OnCoinsGainFailed(CoinsGainFailedReason.NoRewardedAds);
            return;
        }
        AdController.cancelRewardedAdMethod += OnDismissed;
        AdController.noRewardedVideoMethod += OnFailed;
        AdsManager.ShowRewardedAd(VideoPlacement, OnDismissed);

        void OnDismissed()
        {
            StopListening();
            Purchase(offer);
        }

        void OnFailed()
        {
            StopListening();
            OnCoinsGainFailed(CoinsGainFailedReason.NoRewardedAds);
        }

        void StopListening()
        {
            AdController.cancelRewardedAdMethod -= OnDismissed;
            AdController.noRewardedVideoMethod -= OnFailed;
        }
    }

    public void VisitWebSite(FreeCoinsItem offer) =>
        CheckOnReturn(offer, offer.Description, new PageCheck(offer.Description), CoinsGainFailedReason.ProblemToVisitWebSite);

    public void PostOnTwitter(FreeCoinsItem offer, string accountName) => CheckOnReturn(
        offer, Twitter.ComposePage(offer.Description),
        new TweetCheck(accountName, offer.Description), CoinsGainFailedReason.CheckTweetProblem);

    public void FollowOnTwitter(FreeCoinsItem offer, string accountName) => CheckOnReturn(
        offer, Twitter.AccountPage(offer.Description), new FollowerCheck(accountName, offer.Description),
        CoinsGainFailedReason.CheckTwitterFollowProblem);

    public void FollowInstagram(FreeCoinsItem offer) => PayAndOpen(offer);

    public void FollowYoutubeChannel(FreeCoinsItem offer) => PayAndOpen(offer);

    public void VisitCommunity(FreeCoinsItem offer) => PayAndOpen(offer);

    public void VisitGooglePlus(FreeCoinsItem offer) => PayAndOpen(offer);

    /// <summary>Does nothing: the game has no tie to that network, and no price list can name these offers.</summary>
    public void ProcessFBAction(FBAction action, FreeCoinsItem offer)
    {
    }

    public void OnCoinsGainFailed(CoinsGainFailedReason reason)
    {
        Logger.Log(Logger.LogComponents.Market, $"Some problem {reason}");
        CoinsGainFailed?.Invoke(reason);
    }

    private void PayAndOpen(FreeCoinsItem offer)
    {
        Purchase(offer);
        OpenPage(offer.Description);
    }

    private void CheckOnReturn(FreeCoinsItem offer, string page, OfferCheck check, CoinsGainFailedReason failure)
    {
        CurrentItem = offer;
        OptionsStorage.ApplicationStateChanged -= _appStateChanged;
        // Who never leaves never comes back.
        if (!OpenPage(page))
        {
            OnCoinsGainFailed(failure);
            return;
        }
        _appStateChanged = isActive =>
        {
            if (!isActive)
                return;
            OptionsStorage.ApplicationStateChanged -= _appStateChanged;
            Immortal.Run(Settle(offer, check, failure));
        };
        OptionsStorage.ApplicationStateChanged += _appStateChanged;
    }

    private IEnumerator<Wait?> Settle(FreeCoinsItem offer, OfferCheck check, CoinsGainFailedReason failure)
    {
        foreach (Wait? wait in check.Run())
            yield return wait;
        // A slow check may have been overtaken by a second try, or by another offer.
        if (CurrentItem != offer)
            yield break;
        if (!check.HasPassed)
        {
            OnCoinsGainFailed(failure);
            yield break;
        }
        CurrentItem = null;
        Purchase(offer);
    }

    // The address comes from a price list that anybody on the way may have changed.
    private static bool OpenPage(string address)
    {
        if (WebRequest.IsWebAddress(address))
            Application.OpenAddress(address);
        return Application.IsPaused;
    }
}
