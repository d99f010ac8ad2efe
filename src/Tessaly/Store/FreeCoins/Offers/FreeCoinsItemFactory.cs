/*
 * Picks the offer class by the exact id, case included. Page visits such as "youtube" or
 * "instagram" become VisitWebSiteFreeCoins, so they are paid on return after a page check, not in
 * advance.
 */
namespace Tessaly.Store;

public static class FreeCoinsItemFactory
{
    /// <summary>The offer that the entry's id stands for, or null.</summary>
    public static FreeCoinsItem? GetFreeCoinsItem(PriceListEntry entry) => entry.Id switch
    {
        "twitter_post" => new TwitterPostFreeCoins(entry),
        "twitter_follow" => new TwitterFollowFreeCoins(entry),
        "sponsored_video" => new WatchVideoFreeCoins(entry),
        "google_plus" or "community_quorv" or "community_brennick" or "youtube" or "facebook_like" or "instagram" =>
            new VisitWebSiteFreeCoins(entry),
        _ => null,
    };
}
