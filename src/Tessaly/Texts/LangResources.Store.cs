namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The store, the skins and the free coins.</summary>
    public static class Store
    {
        public static readonly string NotEnoughCoinsTitle = Get("Store_NOT_ENOUGHT_COINS_TITLE");
        public static readonly string NotEnoughCoinsHint = Get("Store_NOT_ENOUGHT_COINS_HINT");
        public static readonly string PurchaseFailedTitle = Get("Store_PURCHASE_FAILED_TITLE");
        public static readonly string PurchaseFailedHint = Get("Store_PURCHASE_FAILED_HINT");
        public static readonly string BuyCoins = Get("Store_BUY_COINS");
        public static readonly string NotEnoughResurrectionsTitle = Get("Store_NOT_ENOUGHT_RESURRECTIONS_TITLE");
        public static readonly string NotEnoughResurrectionsHint = Get("Store_NOT_ENOUGHT_RESURRECTIONS_HINT");
        public static readonly string NotEnoughResourcesTitle = Get("Store_NOT_ENOUGHT_RESOURCES_TITLE");
        public static readonly string BuyMore = Get("Store_BUY_MORE");
        public static readonly string TryAgainLater = Get("Store_TRY_AGAIN_LATER");
        public static readonly string ProblemOccurred = Get("Store_PROBLEM_OCCURRED");
        public static readonly string CheckTwitterMessage = Get("Store_CHECK_TWITTER_MESSAGE");
        public static readonly string RewardedVideoPorblemTitle = Get("Store_REWARDED_VIDEO_PROBLEM_TITLE");
        public static readonly string CheckTweetFailedMessage = Get("Store_CHECK_TWITTER_FAILED_MESSAGE");
        public static readonly string CheckTwitterFollowFailedMessage = Get("Store_CHECK_TWITTER_FOLLOW_FAILED_MESSAGE");
        public static readonly string NeedXCoins = Get("Store_NeedXCoins");
        public static readonly string Free = Get("Store_FREE");

        // Fills the whole group at the first read of any text, not earlier.
        static Store()
        {
        }
    }
}
