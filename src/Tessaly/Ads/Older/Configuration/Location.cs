namespace Tessaly.Ads;

/// <summary>Where an ad may stand on one screen. The overlay changes <see cref="Parent"/> when a banner does not fit.</summary>
public sealed class Location(LocationType locationType, bool enabled)
{
    public LocationType LocationType { get; set; } = locationType;

    public bool Enabled { get; set; } = enabled;

    /// <summary>Percent of the screen's width.</summary>
    public int X { get; set; }

    /// <summary>Percent of the screen's height.</summary>
    public int Y { get; set; }

    public Parent Parent { get; set; }

    /// <summary>Takes the place of <see cref="Parent"/> when the banner does not fit beside the hotbar.</summary>
    public Parent ReserveParent { get; set; }

    public AdPivot AdPivot { get; set; }

    public AdBannerType BannerType { get; set; }

    /// <summary>Seconds between two banners.</summary>
    public int RefreshFrequency { get; set; }
}
