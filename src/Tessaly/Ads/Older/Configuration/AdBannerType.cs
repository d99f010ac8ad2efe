/*
 * Names the banner sizes that a location's "size" attribute picks when the configuration is
 * parsed.
 */
namespace Tessaly.Ads;

/// <summary>The sizes of a banner.</summary>
public enum AdBannerType
{
    None = -1,
    UniversalSmartBanner = 0,
    UniversalBanner320X50 = 1,
    TabletsIABMRect300x250 = 2,
    TabletsIABBanner468x60 = 3,
    TabletsIABLeaderBoard728x90 = 4,
    TabletsIABSkyScraper120x600 = 5,
}
