using System.Text.Json;

namespace Tessaly.Ads;

/// <summary>Stands in for the remote configuration: each fetch reads one JSON object from the player's data folder.</summary>
public sealed class RemoteConfigFile : IRemoteConfigService
{
    public const string FileName = "remote-config.json";

    private Dictionary<string, string> _fetched = [];

    public IReadOnlyDictionary<string, string> AllValues { get; private set; } = new Dictionary<string, string>();

    public void Fetch(Action<FetchResult> done)
    {
        string path = Path.Combine(Application.DataFolder, FileName);
        bool isRead = File.Exists(path) && TryRead(path);
        done(new FetchResult(
            isRead ? FetchEnd.Completed : FetchEnd.Faulted, isRead ? FetchStatus.Success : FetchStatus.Failed, DateTime.Now));
    }

    public void Activate(Action done)
    {
        AllValues = _fetched;
        done();
    }

    private bool TryRead(string path)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(File.ReadAllText(path));
            var values = new Dictionary<string, string>();
            // A value may stand as a text or as itself: "12" and 12 are the same.
            foreach (JsonProperty entry in document.RootElement.EnumerateObject())
                values[entry.Name] = entry.Value.ValueKind == JsonValueKind.String ? entry.Value.GetString()! : entry.Value.GetRawText();
            _fetched = values;
            return true;
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is JsonException or InvalidOperationException)
        {
            // The error's message may quote the file, and with it a device's identifier.
            EngineLog.Warning($"{FileName} can't be read ({error.GetType().Name}); the defaults stay.");
            return false;
        }
    }
}
