/*
 * Checks what a running application does from frame to frame: its garbage, its pace, the reuse of
 * mesh buffers, tweens, particles and pauses. Most tests set up scene objects, let TestApplication
 * step a given number of frames of a given length, and then look at the state, so time is counted
 * and not waited for. Tests that reach the graphics call Gl.LoadNothing before anything else of
 * them.
 */
using Engine.Desktop;

namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class FrameTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_frame_in_which_nothing_changes_makes_no_garbage()
    {
        new SceneObject("Camera").Add<Camera>();
        for (int i = 0; i < 100; i++)
        {
            // The blocks stand at z = 5 to 104, all in front of the camera, so each of the 100
            // must be drawn.
            var node = new SceneObject("Block") { LocalPosition = new Vector3(0f, 0f, i + 5f) };
            node.Add(new MeshRenderer(Shapes.Cube(), new Material(Shaders.Opaque)));
            node.Add<Waiter>();
        }
        // The drawing takes part, with a driver that does nothing.
        Gl.LoadNothing();
        var renderer = new SceneRenderer(new TextureStore());
        Application.Draw = renderer.DrawAll;
        // These frames let everything that is made only once come into being. Without them it
        // would count as garbage of the measured frames.
        _application.Step(frames: 10);
        Assert.Equal(100, renderer.DrawCount);
        Assert.Equal(0, Garbage.Measure(() => _application.Step(frames: 100)));
    }

    /// <summary>
    /// An unknown rate of 0 and a slow one of 50 give 60. Rates of 59.94 and 75 give one more than
    /// the monitor shows, and 119.88 and 144 give half. At 144 each frame thus stands for two
    /// refreshes, where 100 frames a second would stand for one or two by turns.
    /// </summary>
    [Theory]
    [InlineData(0d, 60d)]
    [InlineData(50d, 60d)]
    [InlineData(59.94, 60.94)]
    [InlineData(75d, 76d)]
    [InlineData(119.88, 59.94)]
    [InlineData(144d, 72d)]
    public void Each_frame_is_seen_equally_long(double monitorRate, double framesPerSecond) =>
        Assert.Equal(framesPerSecond, FramePace.GetRate(monitorRate), 6);

    [Theory]
    [InlineData(4)]
    [InlineData(64)]
    [InlineData(1000)]
    public void The_buffers_of_an_emptied_mesh_serve_the_next_one_of_its_size(int vertices)
    {
        Gl.LoadNothing();
        var pool = new MeshBufferPool();
        Mesh first = new(), second = new();
        first.SetVertices(new Vector3[vertices]);
        second.SetVertices(new Vector3[vertices]);
        MeshBuffers buffers = pool.Get(first);
        first.Clear();
        // A hundred times the vertices can't fit into the old buffers, so the first mesh gets
        // others and leaves the old ones to the second. The second mesh must therefore ask last.
        first.SetVertices(new Vector3[vertices * 100]);
        Assert.NotSame(buffers, pool.Get(first));
        Assert.Same(buffers, pool.Get(second));
    }

    [Fact]
    public void A_tween_eases_to_its_end_and_ends_with_its_object()
    {
        var log = new List<string>();
        var node = new SceneObject("Node");
        Tween move = Tween.MoveTo(node, new Vector3(0f, 8f, 0f), seconds: 1f, Easing.QuadraticIn);
        move.Completed += () => log.Add("completed");
        // Half of the time has passed, and the quadratic easing gives 0.5 * 0.5 * 8 = 2.
        _application.Step(frames: 2, seconds: 0.25);
        Assert.Equal(2f, node.LocalPosition.Y, 0.001f);
        // This makes 1.25 seconds in all, more than the tween lasts, and it must stop at 8 without
        // going past it.
        _application.Step(frames: 3, seconds: 0.25);
        Assert.Equal((8f, false), (node.LocalPosition.Y, move.IsRunning));

        Tween fade = Tween.Run(node, 1f, static _ => { });
        fade.Completed += () => log.Add("must not complete");
        fade.Stopped += () => log.Add("stopped");
        node.Destroy();
        // The steps outlast the tween's 1 second, so a completion after the object's end would
        // show up in the log.
        _application.Step(frames: 5, seconds: 0.25);
        Assert.Equal(["completed", "stopped"], log);
    }

    [Fact]
    public void Particles_live_their_time_and_follow_the_game_clock()
    {
        ParticleSystem system = new SceneObject("Particles").Add<ParticleSystem>();
        system.Rate = 10f;
        system.Emit(7);
        // With the clock at a standstill, 2 seconds of frames age no particle. Afterwards 1.1
        // seconds are enough to end them all.
        Time.Scale = 0f;
        _application.Step(frames: 20, seconds: 0.1);
        Assert.Equal(7, system.Count);
        Time.Scale = 1f;
        _application.Step(frames: 11, seconds: 0.1);
        Assert.False(system.IsAlive());

        system.Play();
        _application.Step(frames: 30, seconds: 0.1);
        // Of the 30 or so particles sent out in 3 seconds, only those of about the last second are
        // still alive.
        Assert.InRange(system.Count, 9, 11);
        // Stop ends the sending alone. The particles in the air live on, and the system counts as
        // alive until the last is gone.
        system.Stop();
        Assert.True(system.IsAlive());
        _application.Step(frames: 11, seconds: 0.1);
        Assert.False(system.IsAlive());
    }

    [Fact]
    public void The_application_pauses_once_for_all_reasons_and_until_the_player_is_back_from_a_page()
    {
        var opened = new List<string>();
        var log = new List<bool>();
        Application.AddressOpener = opened.Add;
        new SceneObject("Listener").Add(new PauseListener(log));
        _application.Step();
        // Of the two addresses only the second reaches the opener, with its space escaped.
        Application.OpenAddress("file:///etc/passwd");
        Application.OpenAddress("https://example.org/a b");
        Application.SetPaused(PauseReasons.Minimised, true);
        Application.SetFocus(false);
        _application.Step(frames: 5, seconds: 1);
        // One reason is gone, but the player hasn't come back from the page, so the listener hears
        // nothing until the focus returns.
        Application.SetPaused(PauseReasons.Minimised, false);
        Assert.Equal([true], log);
        Application.SetFocus(true);
        _application.Step();
        Assert.Equal([true, false], log);
        Assert.Equal(["https://example.org/a%20b"], opened);
    }

    private sealed class PauseListener(List<bool> log) : Component
    {
        protected internal override void OnApplicationPause(bool isPaused) => log.Add(isPaused);
    }

    private sealed class Waiter : Component
    {
        public int Frames { get; private set; }

        protected internal override void OnFrame() => Frames++;

        /// <summary>
        /// The routine never ends and wakes in each frame, so the measured frames include the cost
        /// of resuming it and of OnFrame.
        /// </summary>
        protected override void OnCreated() => StartRoutine(Wait());

        private IEnumerator<Wait?> Wait()
        {
            while (true)
                yield return null;
        }
    }
}
