namespace Tessaly.Creatures;

public abstract class Sheep : LivingEntity
{
    public bool IsSheared { get; private set; }

    /// <summary>Takes the wool, which then lies around.</summary>
    public void Shear() => IsSheared = true;
}
