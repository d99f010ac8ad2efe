namespace Tessaly.Gameplay;

/// <summary>What the player asks for with fingers and keys.</summary>
public sealed class PlayerInput : Component
{
    /// <summary>
    /// Once for each press of the escape key, in the menus as well as in play. Everyone who listens hears it, in the order of
    /// listening: windows listen while they show.
    /// </summary>
    public static event Action? EscapePressed
    {
        add
        {
            _escapePressed += value;
            EscapeKey.Watch();
        }
        remove => _escapePressed -= value;
    }

    private static Action? _escapePressed;

    public static void OnEscapePressed() => _escapePressed?.Invoke();
}
