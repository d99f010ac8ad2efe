using System.Runtime.InteropServices;
using Tessaly.Foundation;

namespace Tessaly.Ads;

internal static class DesktopFacts
{
    private const int UsualGraphicsMemory = 2048;

    /// <summary>A desktop counts as plugged in, has a pixel for a point, and knows of no other applications.</summary>
    public static DeviceFacts Read() => new(
        RuntimeInformation.OSDescription,
        Device.MemorySize,
        int.TryParse(GameSettings.Get("GraphicsMemory"), out int megabytes) ? megabytes : UsualGraphicsMemory,
        BatteryLevel: 1f,
        DisplayMetricsUtil.DefaultDPI,
        InstalledPackages: []);
}
