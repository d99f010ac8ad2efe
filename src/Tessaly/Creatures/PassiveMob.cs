namespace Tessaly.Creatures;

/// <summary>An animal that fights back once it is angry.</summary>
public abstract class PassiveMob : AnimalEntity
{
    public virtual bool IsAngry { get; set; }
}
