/*
 * Tells listeners of CoinsGainFailed why an offer paid nothing, and tells posting from inviting.
 */
namespace Tessaly.Store;

public enum CoinsGainFailedReason
{
    FBFailed,
    NoRewardedAds,
    CheckTweetProblem,
    CheckTwitterFollowProblem,
    ProblemToVisitWebSite,
}

public enum FBAction
{
    Post,
    Invite,
}
