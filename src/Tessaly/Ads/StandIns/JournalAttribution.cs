namespace Tessaly.Ads;

/// <summary>Stands in for the attribution service: with a key, what it would be told goes to the journal. The key does not.</summary>
internal sealed class JournalAttribution(IAnalyticsService journal) : IAttributionService
{
    private bool _isConnected;

    public void Connect(string key, string appStore)
    {
        _isConnected = key.Length > 0;
        if (_isConnected)
            journal.LogEvent("attribution_connect", new EventParameter("store", appStore));
    }

    public void ReportImpression(AdInfo impression)
    {
        if (_isConnected)
            journal.LogEvent("attribution_impression", new("format", impression.AdFormat), new("value", impression.Revenue));
    }
}
