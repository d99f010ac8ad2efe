namespace Tessaly.Creatures;

/// <summary>A creature that the player can feed and breed.</summary>
public abstract class AnimalEntity : AgeableEntity
{
    /// <summary>Ticks left in which it looks for a mate.</summary>
    public short InLove { get; set; }
}
