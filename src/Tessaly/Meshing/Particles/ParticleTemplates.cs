/*
 * Builds the flame and smoke of torches and furnaces, each as a particle system of its own.
 * AddSystem turns the greatest size, speed and lifetime into ranges. The systems don't emit by
 * themselves but wait for a call, as ParticleGenerator makes it.
 */
namespace Tessaly.Meshing;

/// <summary>The templates of the particles that blocks give off.</summary>
internal static class ParticleTemplates
{
    private static readonly Color Flame = new(1f, 0.62f, 0.16f, 0.9f);
    private static readonly Color Smoke = new(0.25f, 0.24f, 0.24f, 0.6f);

    public static readonly Template Torch = new("Torch particles", static node =>
    {
        AddSystem(node, Flame, size: 0.1f, speed: 0.5f, lifetime: 0.7f, Vector3.UnitY);
        AddSystem(new SceneObject("Smoke", node), Smoke, size: 0.12f, speed: 0.5f, lifetime: 1.6f, Vector3.UnitY);
        // Added after both systems, because its OnCreated gathers those on the node and below it.
        node.Add(new ParticleType { Type = EnumParticleType.TorchParticle });
    });

    // A furnace breathes out of its front, which looks along +z.
    public static readonly Template Furnace = new("Furnace particles", static node =>
    {
        AddSystem(node, Flame, size: 0.13f, speed: 0.5f, lifetime: 0.7f, new Vector3(0f, 1f, 0.5f));
        AddSystem(new SceneObject("Smoke", node), Smoke, size: 0.16f, speed: 0.5f, lifetime: 1.4f, new Vector3(0f, 1f, 0.3f));
        node.Add(new ParticleType { Type = EnumParticleType.FurnaceParticle });
    });

    /// <summary>
    /// Each range runs from 70 percent of the given value up to the value itself: a lifetime of 1.6
    /// becomes 1.12 to 1.6 seconds.
    /// </summary>
    private static void AddSystem(SceneObject node, Color color, float size, float speed, float lifetime, Vector3 direction) =>
        node.Add(new ParticleSystem
        {
            Material = new Material(Shaders.Blended), StartColor = color, FadesOut = true, EmitsContinuously = false,
            Size = (size * 0.7f, size), Speed = (speed * 0.7f, speed), Lifetime = (lifetime * 0.7f, lifetime),
            Direction = direction, Spread = 0.25f, Area = new Vector3(size, 0f, size),
        });
}
