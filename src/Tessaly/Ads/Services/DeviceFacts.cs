namespace Tessaly.Ads;

/// <summary>What ads want to know of the device. Memory is in MB, the battery from 0 to 1; a dpi of 0 is unknown.</summary>
public sealed record DeviceFacts(
    string OperatingSystem, int SystemMemory, int GraphicsMemory, float BatteryLevel, float Dpi, IReadOnlyList<string> InstalledPackages);
