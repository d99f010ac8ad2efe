namespace Tessaly.Ads;

/// <summary>One network's part in showing one kind of ad, with its range in the weighted draw.</summary>
public sealed class AdConfig(AdProvider adNetworkName, int weight, List<Location> locations, int start, int end)
{
    public AdProvider AdNetworkName { get; set; } = adNetworkName;

    public int Weight { get; set; } = weight;

    public List<Location> Locations { get; set; } = locations;

    public int Start { get; set; } = start;

    public int End { get; set; } = end;

    public bool IsEnabledOn(LocationType screen) => Locations.Exists(location => location.LocationType == screen && location.Enabled);
}
