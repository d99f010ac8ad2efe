using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Lets creatures appear in survival games.</summary>
public class MobGenerator
{
    /// <summary>Tries to place one group of creatures into a chunk. Every choice is drawn from the given source.</summary>
    public virtual void Decorate(Chunk? chunk, SeededRandom random, CreatureType type)
    {
    }
}
