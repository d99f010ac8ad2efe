namespace Tessaly.Foundation;

/// <summary>Lets a scene's template react when an object is switched on or off.</summary>
public sealed class EventGame : Component
{
    public event Action? OnEnableEvent;

    public event Action? OnDisableEvent;

    protected override void OnEnabled() => OnEnableEvent?.Invoke();

    protected override void OnDisabled() => OnDisableEvent?.Invoke();
}
