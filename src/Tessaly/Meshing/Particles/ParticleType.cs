namespace Tessaly.Meshing;

/// <summary>The particles of one block. The first system starts at once, the others follow.</summary>
public sealed class ParticleType : Component
{
    public required EnumParticleType Type { get; init; }

    public ParticleSystem[] ParticleSystems { get; private set; } = [];

    /// <summary>From the first emission until the object goes back to the pool.</summary>
    public bool IsPlaying { get; set; }

    protected override void OnCreated() => ParticleSystems = [.. SceneObject.GetAllInChildren<ParticleSystem>(includeInactive: true)];
}
