/*
 * Checks ScriptHost as the source of frame and end events, the delayed actions that run on it, and
 * the singleton base class. Time passes only through the Step calls of the TestApplication, so
 * each delay can be counted in frames.
 */
using Tessaly.Foundation;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class ScriptTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void The_host_relays_frames_and_its_end()
    {
        LoggedErrors.Expect("must be singletone");
        var log = new List<string>();
        ScriptHost host = new SceneObject("host").Add<ScriptHost>();
        host.OnUpdate += () => log.Add("frame");
        host.OnDestroying += () => log.Add("end");
        new SceneObject("second").Add<ScriptHost>();
        // The second host logs the expected error and does not replace the first. It does not take
        // over later either, as Instance is null once the first is destroyed.
        Assert.Same(host, ScriptHost.Instance);

        _application.Step(frames: 2);
        host.SceneObject.Destroy();
        _application.Step(frames: 2);
        Assert.Equal(["frame", "frame", "end"], log);
        Assert.Null(ScriptHost.Instance);
    }

    [Fact]
    public void Delayed_actions_follow_their_clock_and_die_with_their_component()
    {
        var log = new List<string>();
        ScriptHost host = new SceneObject("host").Add<ScriptHost>();
        Time.Scale = 0.5f;
        host.DelayedStart(() => log.Add("game"), 2f);
        // Seven frames of 0.25 make 1.75 seconds, too few for the delay of 2; the eighth completes
        // it, even at half the time scale.
        _application.Step(frames: 7, seconds: 0.25);
        Assert.Empty(log);
        _application.Step(frames: 1, seconds: 0.25);
        Assert.Equal(["game"], log);

        Time.Scale = 0f;
        host.DelayedStartPause(() => log.Add("paused"), 1f);
        host.DelayedStartPause(() => log.Add("at once"), 0f);
        _application.Step(frames: 4, seconds: 0.25);
        // With the scale at zero these delays still elapse. The action without delay comes first
        // although it was started second.
        Assert.Equal(["game", "at once", "paused"], log);

        host.DelayedStartPause(() => log.Add("never"), 1f);
        host.SceneObject.Destroy();
        // Eight frames make 2 seconds, twice the delay, so the action would have run if it had
        // survived its host.
        _application.Step(frames: 8, seconds: 0.25);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void A_singleton_is_made_once_and_outlives_the_scene()
    {
        Only first = Only.Instance;
        Assert.Equal(nameof(Only), first.SceneObject.Name);
        var copy = new SceneObject("copy");
        copy.Add<Only>();
        _application.Step();
        Assert.True(copy.IsDestroyed);

        Scenes.Register("next", () => { });
        Scenes.Load("next");
        Assert.Same(first, Only.Instance);
    }

    /// <summary>
    /// Needs no body, since the base class creates the object and names it after this type.
    /// </summary>
    private sealed class Only : GenericSingletonClass<Only>;
}
