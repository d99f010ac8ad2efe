/*
 * Loads the built-in price list with extra offers added, then opens one store window chosen by the
 * first word. The items must be loaded before a window is cloned, since the windows display what
 * StoreManager holds.
 */
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;

namespace Gallery;

/// <summary>The store as it is in survival, with every free-coin offer that a server's price list can name.</summary>
public sealed class Shop : ScreenCommand
{
    private static readonly string[] Offers =
        ["twitter_post", "twitter_follow", "google_plus", "community_quorv", "community_brennick", "youtube", "facebook_like", "instagram"];

    public override string Description => "the store's windows: items, coins, offers, buy";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        Globals.GameType = GameType.Survival;
        OptionsStorage.SetPlayerName("Visitor");
        // Each id becomes a small text entry worth 50 coins, added to the end of the built-in list
        // so that both are parsed in one go.
        StoreManager.Instance.LoadItems(FileHelper.LoadBuiltInPriceList()
            + string.Concat(Offers.Select(static id => $"{{\nid: {id}\ntype: FREE_COINS\npurchased_amount: 50\n}}\n")));

        SceneObject ui = AddInterface();

        switch (arguments.FirstOrDefault("items"))
        {
            case "offers":
                StoreTemplates.FreeCoins.Clone<FreeCoinsWnd>(ui, isActive: false).Show();
                StoreManager.Instance.RestorePurchaseCoroutine();
                break;
            // Takes every other word. "coins" has its own template; "buy" uses the items window
            // opened at resurrections; "items" and unknown words open it with no item chosen.
            case var name:
                (name == "coins" ? StoreTemplates.Coins : StoreTemplates.Items).Clone<StoreWnd>(ui, isActive: false)
                    .SetEnableState(true, inGame: true, name == "buy" ? StoreItemType.Resurrections : StoreItemType.None);
                break;
        }
    }
}
