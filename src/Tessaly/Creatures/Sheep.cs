namespace Tessaly.Creatures;

public abstract class Sheep : AnimalEntity
{
    public bool IsSheared { get; set; }

    /// <summary>Takes the wool, which then lies around.</summary>
    public void Shear() => IsSheared = true;
}
