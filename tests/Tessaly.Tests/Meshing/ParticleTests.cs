/*
 * Checks the life of a torch's particles and the part of a block's picture that its crumbs show.
 * The clock is paused in the constructor, so Tick sets the time by hand, runs the generator's
 * update and then steps the world. Emit asks for a flame and returns the ParticleType found under
 * the generator, which lets the tests see whether the same object is used again.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Tests.Meshing;

[Collection(ApplicationCollection.Name)]
public sealed class ParticleTests : IDisposable
{
    private static readonly Vector3 Flame = new(-5f, 64.38f, 5f);

    private readonly TestWorld _world = new();
    private readonly TimeController _clock;
    private readonly ParticleGenerator _generator;

    public ParticleTests()
    {
        _clock = new SceneObject("Clock").Add<TimeController>();
        TimeController.PauseTime(this);
        _generator = new SceneObject("Particles").Add<ParticleGenerator>();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_flame_burns_out_before_the_next_one()
    {
        ParticleType particle = Emit();
        int count = particle.ParticleSystems[0].Count;
        Assert.InRange(count, 3, 4);
        // Asking again while the flame still burns must neither make a second object nor add
        // particles.
        Assert.Same(particle, Emit());
        Assert.Equal(count, particle.ParticleSystems[0].Count);

        // Nothing is taken back between the ticks for that.
        _world.Step(frames: 300);
        Tick(25);
        Assert.True(particle.IsPlaying);
        // The flame ends somewhere after tick 25 and no later than tick 40.
        Tick(40);
        Assert.False(particle.IsPlaying);
        Assert.Same(particle, Emit());
        Assert.InRange(particle.ParticleSystems[0].Count, 3, 4);
    }

    [Fact]
    public void Crumbs_are_cut_out_of_the_blocks_own_tile()
    {
        // The corner may differ from call to call, so each block is tried 50 times.
        for (int i = 0; i < 50; i++)
            foreach (Block block in BlockSet.Instance)
            {
                Rect tile = block.GetPreviewFace(block is BedBlock or TrapDoorBlock ? CubeFace.Top : CubeFace.Left, 0);
                Vector2 corner = BlockCrushParticles.GetCrashParticleFace(block, 0);
                Assert.InRange(corner.X, tile.X, tile.XMax - 0.0225f + 1e-6f);
                // A crumb is 0.0225 wide, so its corner may lie at most 0.0625 - 0.0225 = 0.04
                // above the tile's lower edge; 1e-6 allows for rounding.
                Assert.InRange(corner.Y, tile.Y, tile.Y + 0.0625f - 0.0225f + 1e-6f);
            }
    }

    private ParticleType Emit()
    {
        _generator.GenerateParticle(EnumParticleType.TorchParticle, _world.Map, Flame, 0f);
        return _generator.SceneObject.GetInChildren<ParticleType>()!;
    }

    private void Tick(long tick)
    {
        _clock.Ticks = tick;
        _generator.UpdateTick();
        _world.Step();
    }
}
