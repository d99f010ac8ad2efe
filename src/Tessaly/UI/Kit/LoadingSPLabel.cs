namespace Tessaly.UI;

/// <summary>Marks the label that is shown while a single-player world loads.</summary>
public sealed class LoadingSPLabel : Component
{
    private static LoadingSPLabel? _instance;

    public static LoadingSPLabel? Instance => Alive(_instance);

    protected override void OnCreated() => _instance = Instance ?? this;

    protected override void OnDestroyed() => _instance = null;
}
