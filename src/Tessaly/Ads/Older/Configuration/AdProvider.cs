namespace Tessaly.Ads;

/// <summary>The networks of the older ad mediation.</summary>
public enum AdProvider
{
    Flurry = 0,
    Appodeal = 1,
    Vendorads = 2,
    Microsoftadvertising = 3,
}
