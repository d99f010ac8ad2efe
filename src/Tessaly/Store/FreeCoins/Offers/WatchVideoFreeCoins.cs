using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>Coins for a video. With the description "[1:10][2:15]" the first video pays 10 and every later one 15.</summary>
public sealed class WatchVideoFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    /// <summary>Not enforced.</summary>
    public const int MaxShowCountPerDay = 5;

    private readonly OrderedDictionary<string, string> _additionalParams = JsonUtils.ParseAdditionalParams(entry.Description);

    // Asked each time: when the price list is read, at the start, no ad has been loaded yet.
    public override bool CanBeShowen() => AdsManager.IsRewardedAvailable;

    public override void GetFreeCoins(string data) => Manager.WatchVideo(this);

    public override void UpdateInfo()
    {
        string next = (OptionsStorage.SponsoredVideoShowCount + 1).ToString();
        if (int.TryParse(_additionalParams.GetValueOrDefault(next) ?? _additionalParams.Values.LastOrDefault(), out int amount)
            && amount >= 0)
            PurchasedAmount = amount;
        else
            Logger.Log(Logger.LogComponents.Market, "Problem with parsing additional params for free coins by watching video");
    }

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored);
        OptionsStorage.SponsoredVideoShowCount++;
    }
}
