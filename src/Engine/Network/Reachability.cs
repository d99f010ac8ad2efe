using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Whether this machine is on any network. It asks the system and sends nothing.</summary>
public static class Reachability
{
    private const long KeepMilliseconds = 1000;
    private static long _askedAt = -KeepMilliseconds;
    private static bool _isReachable;

    /// <summary>The value that a test wants in place of the system's.</summary>
    public static bool? Override { get; set; }

    /// <summary>True when an interface besides loopback is up. Cheap enough for every frame: the result is kept for a second.</summary>
    public static bool IsReachable
    {
        get
        {
            if (Override is { } value)
                return value;
            if (Environment.TickCount64 - _askedAt >= KeepMilliseconds)
            {
                _askedAt = Environment.TickCount64;
                _isReachable = NetworkInterface.GetIsNetworkAvailable();
            }
            return _isReachable;
        }
    }
}
