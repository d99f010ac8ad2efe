namespace Tessaly.Ads;

/// <summary>The kinds of full-screen ad.</summary>
public enum AdType
{
    STATIC,
    INTERSTITIAL,
    REWARDED,
    REWARDED_INTERSTITIAL,
    NO_AD,
    OPEN_AD,
    OPEN_AD_MAX,
    INTERSTITIAL_LIMITED,
}

/// <summary>The kinds of ad that share the screen with the game. <see cref="NATIVE"/> is the medium rectangle.</summary>
public enum BannerAdTypes
{
    BANNER,
    ADAPTIVE,
    NATIVE,
    IDLE_NATIVE,
}

public enum AdStatus
{
    Test,
    Live,
}

public enum CustomMrecPos
{
    Top,
    Bottom,
}

/// <summary>The sizes of the second network's banner.</summary>
public enum BannerType
{
    SimpleBanner,
    MediumRectangleBanner,
    IABBanner,
    leaderBoardBanner,
    AnchoredBannerAutoHeight,
    AnchoredBannerCustomHeight,
}
