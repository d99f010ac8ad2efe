/*
 * Keeps one set of particles for a cell and reuses the sets that have burnt out. UpdateTick asks
 * the chunks around the player to emit, and less often looks for sets with no live particle left.
 * GenerateParticle takes an idle set of the type or clones a template, and enters it in _particles
 * under its cell. RemoveParticle queues PutBack, which takes the set out of _particles and lays it
 * on the stack of its type in _cacheParticles.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Lets torches and lit furnaces near the player give off flames.</summary>
public sealed class ParticleGenerator : Component
{
    // In chunks around the player's own.
    private const int ShowParticleRadius = 1;
    private const int EmitPeriod = 5;
    private const int RemovePeriod = 20;
    private const int LeastCount = 3;
    private const int MostCount = 4;

    private readonly Dictionary<Vector3i, ParticleType> _particles = [];
    private readonly Dictionary<EnumParticleType, Stack<ParticleType>> _cacheParticles = [];

    public static ParticleGenerator? Instance => One<ParticleGenerator>.Instance;

    public Template TorchParticle { get; init; } = ParticleTemplates.Torch;

    public Template FurnaceParticle { get; init; } = ParticleTemplates.Furnace;

    /// <summary>Subscribed to the game clock where there are such particles.</summary>
    public void UpdateTick()
    {
        // Emission comes every 5 ticks and the search for dead sets every 20, so tick 40 does both
        // in this order, while tick 45 only emits.
        long ticks = TimeController.Instance!.Ticks;
        if (ticks % EmitPeriod == 0 && Player.Instance is { Chunk: { } chunk } player)
            LetBlocksEmit(chunk.Position, (Vector3i)player.Position);
        if (ticks % RemovePeriod == 0)
            CheckParticleForRemove();
    }

    /// <summary>
    /// Lets a block give off its particles at a place of the scene, turned about the vertical axis. Nothing happens while the
    /// last ones of that cell live.
    /// </summary>
    public void GenerateParticle(EnumParticleType type, Map map, Vector3 position, float rotation)
    {
        var key = (Vector3i)position;
        // A set that is still entered for the cell is used as it is, whatever type is asked for. A
        // destroyed one is replaced under the same key.
        if (!_particles.TryGetValue(key, out ParticleType? particle) || particle.IsDestroyed)
            particle = InstantiateParticle(type, position, rotation);
        if (particle.IsPlaying)
            return;
        particle.IsPlaying = true;
        particle.SceneObject.SetActive(true);
        // The delays add up, so later systems start one after another: draws of 0.4 and 0.3 would
        // start the second system after 0.4 seconds and the third after 0.7.
        float delay = 0f;
        foreach (ParticleSystem system in particle.ParticleSystems)
        {
            if (system == particle.ParticleSystems[0])
                Emit(system);
            else
                particle.DelayedStart(() => Emit(system), delay += Chance.Value);
        }
    }

    /// <summary>Takes the particles of a cell back with the next tasks of the main thread.</summary>
    public void RemoveParticle(Vector3i key)
    {
        if (_particles.ContainsKey(key))
            ThreadProcessor.AddTask(() => PutBack(key), ThreadProcessor.Priority.MainThread);
    }

    protected override void OnCreated() => One.Claim(this, "Duplicate ParticleGenerator");

    private static void Emit(ParticleSystem system) => system.Emit(Chance.Range(LeastCount, MostCount + 1));

    private static void LetBlocksEmit(Vector2i center, Vector3i place)
    {
        for (int x = -ShowParticleRadius; x <= ShowParticleRadius; x++)
            for (int z = -ShowParticleRadius; z <= ShowParticleRadius; z++)
                Map.Instance!.GetChunk(center + new Vector2i(x, z)).GenerateParticles(place);
    }

    private ParticleType InstantiateParticle(EnumParticleType type, Vector3 position, float rotation)
    {
        Template template = type == EnumParticleType.TorchParticle ? TorchParticle : FurnaceParticle;
        ParticleType particle = GetCache(type).TryPop(out ParticleType? idle) ? idle : template.Clone<ParticleType>(SceneObject);
        // A reused set still stands where its last block was, so place and rotation are set for
        // idle and new ones alike.
        particle.SceneObject.Position = position;
        particle.SceneObject.Rotation = Rotations.FromEuler(0f, rotation, 0f);
        return _particles[(Vector3i)position] = particle;
    }

    private void CheckParticleForRemove()
    {
        // RemoveParticle only queues the work, which keeps the dictionary unchanged while this
        // loop walks through it.
        foreach ((Vector3i key, ParticleType particle) in _particles)
            if (!Array.Exists(particle.ParticleSystems, static system => system.IsAlive()))
                RemoveParticle(key);
    }

    private void PutBack(Vector3i key)
    {
        // A cell can be queued again before its first task has run. The later task finds no entry
        // and leaves, so the same set isn't pushed onto the stack twice.
        if (!_particles.Remove(key, out ParticleType? particle))
            return;
        particle.SceneObject.SetActive(false);
        particle.IsPlaying = false;
        GetCache(particle.Type).Push(particle);
    }

    private Stack<ParticleType> GetCache(EnumParticleType type) =>
        _cacheParticles.TryGetValue(type, out Stack<ParticleType>? cache) ? cache : _cacheParticles[type] = new Stack<ParticleType>();
}
