using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Lets torches and lit furnaces near the player give off flames.</summary>
public sealed class ParticleGenerator : Component
{
    private static ParticleGenerator? _instance;

    public static ParticleGenerator? Instance => Alive(_instance);

    /// <summary>Lets a block give off its particles at a place of the scene, turned about the vertical axis.</summary>
    public void GenerateParticle(EnumParticleType type, Map map, Vector3 position, float rotation) =>
        throw new NotImplementedException();

    protected override void OnCreated()
    {
        if (Instance != null)
            throw new InvalidOperationException("Duplicate ParticleGenerator");
        _instance = this;
    }
}
