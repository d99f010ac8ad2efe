namespace Tessaly.Ads;

// The records of the device settings. Their property names are the keys of the JSON text.

/// <summary>Which devices count as weak, and which ads each class of device gets.</summary>
public sealed record DeviceSettings
{
    public DeviceType platform { get; set; }
    public AndroidDevice[] androidSettings { get; init; } = [];
    public IOSDevice[] iosSettings { get; init; } = [];
    public AdsControl allDevicesSettings { get; init; } = new();
    public AdsControl lowEndDeviceSettings { get; init; } = new();
    public AdsControl limitadsettings { get; init; } = new();
    public AdsControl lowMemorySettings { get; init; } = new();
}

public sealed record AndroidDevice(AndroidOS os, DeviceHardwareSettings deviceHardware);

public sealed record IOSDevice(IOSOS os, DeviceHardwareSettings deviceHardware);

/// <summary>A device at or below a threshold is low on that. Memory is in MB, the battery in percent.</summary>
public sealed record DeviceHardwareSettings
{
    public int threshold_SystemMemory { get; init; } = 2048;
    public DeviceLowMemorySettings onLowMemorySettings { get; init; } = new();
    public int threshold_GraphicsMemory { get; init; } = 512;
    public DeviceLowMemorySettings onlowGraphicsMemorySettings { get; init; } = new();
    public int threshold_BatteryLevel { get; init; }
    public DeviceLowMemorySettings onLowBatterySettings { get; init; } = new();
}

/// <summary>What follows from being low on something.</summary>
public sealed record DeviceLowMemorySettings(bool lowEndDevice = false, bool limitAds = false);

/// <summary>The ads that one class of device gets.</summary>
public sealed record AdsControl
{
    public int AdDelay { get; init; }
    public int firstAppOpenAdSession { get; init; }
    public bool showAppOpenAfterEveryAd { get; init; }
    public bool banner { get; init; }
    public bool adaptiveBanner { get; init; }
    public bool native { get; init; }
    public bool staticAd { get; init; }
    public bool interstitialAd { get; init; }
    public bool RewardedAd { get; init; }
    public bool RewardedInterstitialAd { get; init; }
    public bool ApplovinAppOpenAd { get; init; }
    public bool AdmobAppOpenAd { get; init; }
}

public sealed record LowEndDevicesRoot
{
    public List<string> Devices { get; init; } = [];
}
