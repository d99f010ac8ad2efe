namespace Tessaly.Ads;

public enum ConsentType
{
    AdUserData,
    AnalyticsStorage,
    AdPersonalization,
    AdStorage,
}

/// <summary>One value of an event. A secret one is for the service's account alone and is never written down.</summary>
public sealed record EventParameter(string Name, object Value, bool IsSecret = false)
{
    public override string ToString() => IsSecret ? Name : $"{Name}={Value}";
}

/// <summary>The service that counts events and collects crash reports. It calls back on the main thread.</summary>
public interface IAnalyticsService
{
    void GrantConsent(IReadOnlyList<ConsentType> types);

    /// <summary>Calls back with whether the service can be used.</summary>
    void CheckDependencies(Action<bool> done);

    void EnableCrashReports();

    void LogEvent(string name, params IReadOnlyList<EventParameter> parameters);

    /// <summary>An event for the engine's own statistics, which are kept apart from the others.</summary>
    void LogEngineEvent(string name, EventParameter entry);
}
