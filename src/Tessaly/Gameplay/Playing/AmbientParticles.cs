/*
 * Ties the particle generator to the game's tick and relays chunk notices about blocks that need
 * particles. Subscribe needs TimeController and ParticleGenerator to exist already.
 */
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Lets the torches and furnaces of loaded chunks flicker and smoke.</summary>
internal static class AmbientParticles
{
    public static void Subscribe(Component host)
    {
        TimeController.Instance!.Tick += ParticleGenerator.Instance!.UpdateTick;
        Chunk.NotifyAddNeedParticlesBlock += AddNeedParticlesBlock;
        // The chunk events are static and outlast the host, so each handler is taken off when the
        // host ends.
        host.AtEnd(static () => Chunk.NotifyAddNeedParticlesBlock -= AddNeedParticlesBlock);
        Chunk.NotifyRemoveNeedParticlesBlock += RemoveNeedParticlesBlock;
        host.AtEnd(static () => Chunk.NotifyRemoveNeedParticlesBlock -= RemoveNeedParticlesBlock);
    }

    private static void AddNeedParticlesBlock(InteractableItem item, Chunk chunk) => chunk.AddNeedParticlesBlock(item);

    private static void RemoveNeedParticlesBlock(InteractableItem item, Chunk chunk)
    {
        chunk.RemoveNeedParticlesBlock(item);
        ParticleGenerator.Instance?.RemoveParticle(item.Position);
    }
}
