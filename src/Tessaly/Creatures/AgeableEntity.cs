namespace Tessaly.Creatures;

/// <summary>A creature that is born small and grows up.</summary>
public abstract class AgeableEntity : Mob
{
    /// <summary>Ticks until a child is grown, counted up from below 0; after breeding the ticks of rest, counted down.</summary>
    public int GrowingAge { get; set; }

    public override bool IsChild => GrowingAge < 0;
}
