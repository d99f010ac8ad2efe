using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>The crumbs that fly when a block is hit or breaks.</summary>
public sealed class BlockCrushParticles : Component
{
    private static BlockCrushParticles? _instance;

    public static BlockCrushParticles? Instance => Alive(_instance);

    /// <summary>The burst of a breaking block. The light is a brightness from 0 to 1.</summary>
    public void ShowCrashParticles(Vector3i position, BlockData blockData, float light) => throw new NotImplementedException();

    protected override void OnCreated()
    {
        if (Instance != null)
            throw new InvalidOperationException("Duplicate BlockData Crush Particles");
        _instance = this;
    }
}
