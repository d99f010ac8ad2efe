namespace Tessaly.Ads;

/// <summary>A remote value that is known by name, with its default and with who wants to hear of it.</summary>
public sealed class FirebaseRemoteData
{
    public delegate void RemoteEvent(FirebaseRemoteData data);

    public enum DataType
    {
        NUMBER,
        STRING,
        BOOLEAN,
        JSON,
    }

    public string name { get; init; } = "";

    public DataType type { get; init; }

    public int DefaultValue_Number { get; set; }

    public string DefaultValue_String { get; set; } = "";

    public bool DefaultValue_Boolean { get; set; }

    public string DefaultValue_Json { get; set; } = "";

    public RemoteEvent? onFetched { get; set; }
}
