namespace Tessaly.Ads;

/// <summary>How the request itself has ended.</summary>
public enum FetchEnd
{
    Completed,
    Canceled,
    Faulted,
}

public enum FetchStatus
{
    Success,
    Failed,
    Throttled,
    Pending,
}

/// <summary>The outcome of a fetch. Its time is that of the fetch, or the end of the throttle.</summary>
public sealed record FetchResult(FetchEnd End, FetchStatus Status, DateTime Time);

/// <summary>The service that hands out values which tune the game. It calls back on the main thread.</summary>
public interface IRemoteConfigService
{
    /// <summary>The values that were activated last.</summary>
    IReadOnlyDictionary<string, string> AllValues { get; }

    /// <summary>Asks for fresh values, never for cached ones.</summary>
    void Fetch(Action<FetchResult> done);

    void Activate(Action done);
}
