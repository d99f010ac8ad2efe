/*
 * Supplies the titles, hints and messages of the store and of the tasks that earn coins. A title
 * and its hint have separate keys and are read separately, each from the sheet that is current at
 * that moment, so a window that stays open over a change of language has to read both again.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The store, the skins and the free coins.</summary>
    public static class Store
    {
        /// <summary>
        /// The keys with NOT_ENOUGHT_ are spelled differently from their properties; the sheets
        /// have to follow the key.
        /// </summary>
        public static string NotEnoughCoinsTitle => Get("Store_NOT_ENOUGHT_COINS_TITLE");
        public static string NotEnoughCoinsHint => Get("Store_NOT_ENOUGHT_COINS_HINT");
        public static string PurchaseFailedTitle => Get("Store_PURCHASE_FAILED_TITLE");
        public static string PurchaseFailedHint => Get("Store_PURCHASE_FAILED_HINT");
        public static string BuyCoins => Get("Store_BUY_COINS");
        public static string NotEnoughResurrectionsTitle => Get("Store_NOT_ENOUGHT_RESURRECTIONS_TITLE");
        public static string NotEnoughResurrectionsHint => Get("Store_NOT_ENOUGHT_RESURRECTIONS_HINT");
        public static string NotEnoughResourcesTitle => Get("Store_NOT_ENOUGHT_RESOURCES_TITLE");
        public static string BuyMore => Get("Store_BUY_MORE");
        public static string TryAgainLater => Get("Store_TRY_AGAIN_LATER");
        public static string ProblemOccurred => Get("Store_PROBLEM_OCCURRED");
        public static string CheckTwitterMessage => Get("Store_CHECK_TWITTER_MESSAGE");
        public static string RewardedVideoPorblemTitle => Get("Store_REWARDED_VIDEO_PROBLEM_TITLE");
        public static string CheckTweetFailedMessage => Get("Store_CHECK_TWITTER_FAILED_MESSAGE");
        public static string CheckTwitterFollowFailedMessage => Get("Store_CHECK_TWITTER_FOLLOW_FAILED_MESSAGE");
        /// <summary>
        /// The text comes as it stands in the sheet. If it has a numbered place for the amount, the
        /// caller has to fill it, for example with string.Format.
        /// </summary>
        public static string NeedXCoins => Get("Store_NeedXCoins");
        public static string Free => Get("Store_FREE");
    }
}
