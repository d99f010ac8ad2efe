namespace Tessaly.Ads;

/// <summary>The device settings that come with the game.</summary>
public sealed class AdsSettings : Component
{
    public DeviceSettings deviceSettings { get; set; } = new();

    public LowEndDevicesRoot lowEndDevices { get; set; } = new();
}
