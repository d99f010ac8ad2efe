namespace Tessaly.Ads;

/// <summary>Where every screen asks for ads. Nobody answers: without a live facade there are none.</summary>
public sealed class VedeZezuzAdController : Component
{
    public static VedeZezuzAdController? Instance => null;

    public void ShowInterAd(string placement)
    {
    }

    public void ShowAds(string placement)
    {
    }

    public void HideAds(string placement)
    {
    }

    public void ShowAnalytics(string name)
    {
    }
}
