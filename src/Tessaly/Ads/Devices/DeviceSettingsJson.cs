namespace Tessaly.Ads;

/// <summary>
/// <see cref="DeviceSettings"/> as they are written: systems by name, and each entry with a battery threshold of its own.
/// </summary>
public sealed record DeviceSettingsJson
{
    public string platform { get; init; } = nameof(DeviceType.Android);
    public DeviceJson[] androidSettings { get; init; } = [];
    public DeviceJson[] iosSettings { get; init; } = [];
    public AdsControl allDevicesSettings { get; init; } = new();
    public AdsControl lowEndDeviceSettings { get; init; } = new();
    public AdsControl limitadsettings { get; init; } = new();
    public AdsControl lowMemorySettings { get; init; } = new();

    /// <exception cref="ArgumentException">A name is not that of a platform or a system, or an entry is null.</exception>
    public DeviceSettings Convert() => new()
    {
        platform = Enum.Parse<DeviceType>(platform),
        androidSettings = [.. androidSettings.Select(entry => new AndroidDevice(Enum.Parse<AndroidOS>(entry?.os!), entry!.GetHardware()))],
        iosSettings = [.. iosSettings.Select(entry => new IOSDevice(Enum.Parse<IOSOS>(entry?.os!), entry!.GetHardware()))],
        allDevicesSettings = allDevicesSettings,
        lowEndDeviceSettings = lowEndDeviceSettings,
        limitadsettings = limitadsettings,
        lowMemorySettings = lowMemorySettings,
    };
}

public sealed record DeviceJson
{
    public string os { get; init; } = "";
    public DeviceHardwareSettings deviceHardware { get; init; } = new();
    public int threshold_BatteryLevel { get; init; } = 20;

    internal DeviceHardwareSettings GetHardware() => deviceHardware with { threshold_BatteryLevel = threshold_BatteryLevel };
}
