namespace Tessaly.UI;

/// <summary>Marks the label that is shown while a single-player world loads.</summary>
public sealed class LoadingSPLabel : Component
{
    public static LoadingSPLabel? Instance => One<LoadingSPLabel>.Instance;

    protected override void OnCreated() => One.TryClaim(this);
}
