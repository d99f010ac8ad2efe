namespace Tessaly.Ads;

/// <summary>The service that finds out which campaign brought a player.</summary>
public interface IAttributionService
{
    /// <summary>Reports the launch, from this store, to the account of the key.</summary>
    void Connect(string key, string appStore);

    void ReportImpression(AdInfo impression);
}
