namespace Tessaly.Store;

/// <summary>What the player owns. Nothing is sold yet.</summary>
public sealed class Account
{
    public static readonly Account Instance = new();

    public bool IsCompassUnlocked { get; private set; }

    public int Resurrections => 0;

    public event Action? CompassUnlocked;

    /// <summary>Spends a resurrection; false when none is left.</summary>
    public bool ResurrectPlayer() => false;

    public void UnlockCompass()
    {
        IsCompassUnlocked = true;
        CompassUnlocked?.Invoke();
    }
}
