namespace Tessaly.Meshing;

/// <summary>The particles that blocks give off by themselves.</summary>
public enum EnumParticleType
{
    TorchParticle = 0,
    FurnaceParticle = 1,
}
