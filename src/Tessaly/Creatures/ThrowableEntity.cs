using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>Something that the player threw.</summary>
public abstract class ThrowableEntity : Entity
{
    /// <summary>Sends it on its way along the ray.</summary>
    public abstract void Initialize(Item item, Player thrower, Ray ray);
}
