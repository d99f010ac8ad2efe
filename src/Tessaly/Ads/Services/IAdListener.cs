namespace Tessaly.Ads;

/// <summary>Hears what the mediation service does with the ads of one format.</summary>
public interface IAdListener
{
    void OnLoaded();

    void OnLoadFailed(string errorCode);

    void OnRevenuePaid(AdInfo info);

    void OnDisplayed();

    void OnDisplayFailed(string errorCode);

    void OnClicked();

    /// <summary>A rewarded ad was watched long enough. It is still on the screen.</summary>
    void OnRewardReceived();

    void OnHidden();
}
