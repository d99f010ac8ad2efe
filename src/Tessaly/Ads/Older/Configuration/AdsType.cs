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

public static class AdsTypeExtensions
{
    /// <summary>True when the two share any kind, unlike <see cref="Enum.HasFlag"/>, which wants all of the flag's.</summary>
    public static bool HasFlag(AdsType value, AdsType flag) => (value & flag) != AdsType.None;
}
