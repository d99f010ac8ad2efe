using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>The report of earlier versions, which asked for no text. No screen uses it since <see cref="ReportAbuseWnd"/>.</summary>
public sealed class Abuse : Component
{
    public event Action? Closed;

    public event Action<string>? ReportAbuse;

    public static Abuse? Instance => One<Abuse>.Instance;

    public required UIButtonAdv ReportButton { get; init; }

    public required UIButtonAdv CancelButton { get; init; }

    protected override void OnCreated()
    {
        One<Abuse>.Replace(this);
        ReportButton.Clicked += () => ReportAbuse?.Invoke("");
        CancelButton.Clicked += () => Closed?.Invoke();
    }
}
