using System.Text;
using System.Text.Json;

namespace Tessaly.Ads;

/// <summary>
/// Stands in for the analytics service: each event is one JSON line in the player's data folder, and errors that nobody
/// handled go to a file beside it. Nothing leaves the machine.
/// </summary>
public sealed class Journal : Component, IAnalyticsService
{
    public const string FileName = "journal.jsonl";
    public const string ErrorsFileName = "errors.log";

    private readonly CappedFile _events = new(Path.Combine(Application.DataFolder, FileName));
    private readonly CappedFile _errors = new(Path.Combine(Application.DataFolder, ErrorsFileName));

    /// <summary>There is nobody to give it to.</summary>
    public void GrantConsent(IReadOnlyList<ConsentType> types)
    {
    }

    public void CheckDependencies(Action<bool> done) => done(true);

    public void EnableCrashReports()
    {
        EngineLog.Written += OnLogged;
        AtEnd(() => EngineLog.Written -= OnLogged);
        AppDomain.CurrentDomain.UnhandledException += OnCrashed;
        AtEnd(() => AppDomain.CurrentDomain.UnhandledException -= OnCrashed);
    }

    public void LogEvent(string name, params IReadOnlyList<EventParameter> parameters)
    {
        using var line = new MemoryStream();
        using (var json = new Utf8JsonWriter(line))
        {
            json.WriteStartObject();
            json.WriteString("time", DateTime.UtcNow);
            json.WriteString("event", name);
            foreach (EventParameter parameter in parameters.Where(static parameter => !parameter.IsSecret))
            {
                if (parameter.Value is double number && double.IsFinite(number))
                    json.WriteNumber(parameter.Name, number);
                else
                    json.WriteString(parameter.Name, parameter.Value.ToString());
            }
            json.WriteEndObject();
        }
        _events.Append(Encoding.UTF8.GetString(line.ToArray()));
    }

    public void LogEngineEvent(string name, EventParameter entry) => LogEvent(name, entry);

    private void OnLogged(string text, string stack, LogKind kind)
    {
        if (kind == LogKind.Exception)
            WriteError(stack);
    }

    private void OnCrashed(object sender, UnhandledExceptionEventArgs crash) => WriteError(crash.ExceptionObject);

    private void WriteError(object error) => _errors.Append($"{DateTime.UtcNow:u} {error}");
}
