using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>An icon button with a second icon for its active state.</summary>
public sealed class UIStateButton : UIIconButton
{
    private bool _active;

    public required Sprite IconActive { get; init; }

    public bool Active
    {
        get => _active;
        set
        {
            _active = value;
            Icon.IsEnabled = !value;
            IconActive.IsEnabled = value;
        }
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        if (!_active)
            IconActive.IsEnabled = false;
    }
}
