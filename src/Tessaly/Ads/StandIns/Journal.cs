using System.Text;
using System.Text.Json;

namespace Tessaly.Ads;

/// <summary>
/// Stands in for the analytics service: each event is one JSON line in the player's data folder, and errors go to a file
/// beside it. Nothing leaves the machine.
/// </summary>
public sealed class Journal : Component, IAnalyticsService
{
    public const string FileName = "journal.jsonl";
    public const string ErrorsFileName = "errors.log";

    private const int MostErrors = 200;

    private readonly CappedFile _events = new(Path.Combine(Application.DataFolder, FileName));
    private readonly CappedFile _errors = new(Path.Combine(Application.DataFolder, ErrorsFileName));

    /// <summary>The errors of this run. One that came back in each frame would push its own cause out of the file.</summary>
    private readonly HashSet<string> _knownErrors = [];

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
        string error = stack.Length > 0 ? stack : text;
        if (kind is LogKind.Error or LogKind.Assertion or LogKind.Exception && IsNew(error))
            WriteError(error);
    }

    private void OnCrashed(object sender, UnhandledExceptionEventArgs crash) => WriteError(crash.ExceptionObject);

    private bool IsNew(string error)
    {
        lock (_knownErrors)
            return _knownErrors.Count < MostErrors && _knownErrors.Add(error);
    }

    private void WriteError(object error) => _errors.Append($"{DateTime.UtcNow:u} {error}");
}
