/*
 * Offers one shared object on which game code can report its moments, and does nothing with them.
 * Each reporting method has an empty body, so a call leaves no trace and can't fail, whatever it
 * is given. The two enums only type the parameters of rewarded_watch and LevelStatus.
 */
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>The moments that the maker's games may report. This game reports none of them: see <see cref="ZYNAnalysisManager"/>.</summary>
public sealed class AnalyticsManager : GenericSingletonClass<AnalyticsManager>
{
#pragma warning disable CS8981 // The name is shared with the maker's other games.
    /// <summary>
    /// The values are numbered by position, from FREE_COINS = 0 to DOUBLE_COINS = 7, so a member
    /// put in the middle shifts the numbers of those after it.
    /// </summary>
    public enum rewardedstate
#pragma warning restore CS8981
    {
        FREE_COINS,
        EXTRA_LIFE,
        POWER_INCREASE,
        HEALTH_INCREASE,
        UNLOCK_LEVEL,
        NO_VIDEO,
        UNLOCK_PLAYER,
        DOUBLE_COINS,
    }

    /// <summary>
    /// Numbered by position as well, from LEVEL_STARTED = 0 to OTHER_MODES = 4.
    /// </summary>
    public enum levelState
    {
        LEVEL_STARTED,
        LEVEL_ENDED,
        HIGH_LEVEL_STARTED,
        HIGH_LEVEL_ENDED,
        OTHER_MODES,
    }

    public bool TimeSpentAnalytics { get; set; } = true;

    /// <summary>
    /// None of these methods returns anything, so a caller can't tell that nothing was recorded.
    /// </summary>
    public void MoreGamesQuit() { }
    public void MoreGamesCancel() { }
    public void MoreGamesMore() { }
    public void PrivacyPolicyConsentYes() { }
    public void PrivacyPolicyConsentNo() { }
    public void PrivacyPolicyDocumentReading() { }
    public void HouseAdsNameEvent(string name) { }
    public void HouseAds_SpecificGameEvent_Click(string name, string input) { }
    public void otherads(string adCompany, int count) { }
    public void adsServed(string type) { }
    public void currentVersion() { }
    public void GameStartStatus() { }
    public void InternetConnection(bool check, bool isConnected) { }
    public void characterUnlock(int characterId) { }
    public void characterDeath(int levelId, int characterId) { }
    public void miniEvents(string events, bool status) { }
    public void userTimeSpent() { }
    /// <summary>
    /// No argument is checked: a negative player or level passes as quietly as a real one.
    /// </summary>
    public void rewarded_watch(rewardedstate state, int playerId, int levelNumber) { }
    public void LevelStatus(levelState state, int levelNumber) { }
    public void rateus() { }
    public void moregames() { }
    public void AdsLoadStatus(string location) { }
    public void InHouseLoadStatus(string location) { }
    public void languageSelect(string language) { }
    public void inAppPurchaseAnalytics(string itemName, bool status) { }
    public void AutoFire(string itemName, bool status) { }
    public void MatchesWon() { }
    public void MatchesLoss() { }
    public void NeverAskAgainForRemoveAds() { }
    public void crossPromotionAnalysis(bool status) { }
}
