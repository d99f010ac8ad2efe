using Engine.Widgets;

namespace Tessaly.Online;

/// <summary>Shows developers how much of what the server sent is still waiting.</summary>
public sealed class NetworkDebug : Component
{
    public static NetworkDebug? Instance => One<NetworkDebug>.Instance;

    public required Label Label { get; init; }

    /// <summary>Shown while there is no connection.</summary>
    public string Text { get; set; } = "";

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate NetworkDebug");
        StartRoutine(Show());
    }

    private IEnumerator<Wait?> Show()
    {
        while (true)
        {
            Label.Text = One<NetworkWorker>.Instance is { IsConnected: true } worker
                ? $"Read queue: {worker.ReadEventsCount}/{worker.BufferEnd}"
                : Text;
            yield return Wait.RealSeconds(1d);
        }
    }
}
