namespace Tessaly.Ads;

/// <summary>Who is told about ads. Custom events always go to the analytics service.</summary>
public enum AnalyticsType
{
    /// <summary>Counts them.</summary>
    ENGINE,

    /// <summary>Gets what they earn.</summary>
    FIREBASE,
    FACEBOOK,
    NONE,
    FIREBASE_AND_GAMEANALYTICS,
}
