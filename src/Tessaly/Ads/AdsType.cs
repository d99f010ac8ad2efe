namespace Tessaly.Ads;

/// <summary>The kinds of ad.</summary>
[Flags]
public enum AdsType
{
    None = 0,
    Banner = 1,
    Fullscreen = 2,
    Rewarded = 4,
    All = 7,
}
