/*
 * Checks when coroutine code runs and when a background scene load takes hold, by stepping a test
 * application frame by frame. Routine bodies are local iterators that append to `_log`, so the
 * order of its entries shows which waits have passed. xUnit builds a new instance for each test,
 * which gives it its own application and an empty log, and Dispose then ends that application.
 */
namespace Tessaly.Tests.Engine;

/// <summary>
/// Tests of one xUnit collection do not run side by side, which matters because Time.Scale and
/// Scenes are static.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class RoutineTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly List<string> _log = [];

    public void Dispose() => _application.Dispose();

    private sealed class Host : Component;

    [Fact]
    public void A_routine_runs_to_its_first_wait_at_once_and_then_follows_its_clock()
    {
        Host host = new SceneObject("host").Add<Host>();
        Time.Scale = 0.5f;
        host.StartRoutine(Body());
        Assert.Equal(["start"], _log);

        // Three frames of 0.5 s at half scale make 0.75 game seconds, short of the wait; the
        // fourth completes 1.0.
        _application.Step(frames: 3, seconds: 0.5);
        Assert.Equal(["start"], _log);
        _application.Step(frames: 1, seconds: 0.5);
        Assert.Equal(["start", "game second"], _log);
        // The game clock now stands still, so only real time, two frames of 0.5 s, can end the
        // second wait.
        Time.Scale = 0f;
        _application.Step(frames: 2, seconds: 0.5);
        Assert.Equal(["start", "game second", "real second"], _log);

        IEnumerator<Wait?> Body()
        {
            _log.Add("start");
            yield return Wait.Seconds(1);
            _log.Add("game second");
            yield return Wait.RealSeconds(1);
            _log.Add("real second");
        }
    }

    [Fact]
    public void A_routine_that_stops_itself_cleans_up_at_its_next_wait()
    {
        Host host = new SceneObject("host").Add<Host>();
        host.StartRoutine(Body());
        _application.Step(frames: 3);
        Assert.Equal(["last words", "clean"], _log);

        IEnumerator<Wait?> Body()
        {
            try
            {
                yield return null;
                // Stopping does not cut off the code that is running: the body reaches its next
                // yield, and there its finally block runs instead of the line after.
                host.StopAllRoutines();
                _log.Add("last words");
                yield return null;
                _log.Add("must not come");
            }
            finally
            {
                _log.Add("clean");
            }
        }
    }

    [Fact]
    public void A_routine_ends_when_its_object_is_switched_off()
    {
        Host host = new SceneObject("host").Add<Host>();
        Routine routine = host.StartRoutine(Body());
        // Disabling the component leaves the routine alive. Only switching off the object ends it,
        // at once and without a further step, and runs its finally block.
        host.IsEnabled = false;
        _application.Step();
        Assert.False(routine.IsDone);
        host.SceneObject.SetActive(false);
        Assert.True(routine.IsDone);
        Assert.Equal(["ended"], _log);

        IEnumerator<Wait?> Body()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                _log.Add("ended");
            }
        }
    }

    [Fact]
    public void A_held_scene_waits_at_nine_tenths_and_a_later_load_wins()
    {
        Scenes.Register("Menu", () => new SceneObject("menu"));
        Scenes.Register("Game", () => new SceneObject("game"));
        SceneLoad load = Scenes.LoadInBackground("Game", allowActivation: false);
        _application.Step(5);
        Assert.Equal((0.9f, false), (load.Progress, load.IsDone));
        load.AllowActivation = true;
        _application.Step();
        Assert.True(load.IsDone);
        Assert.Equal("Game", Scenes.ActiveName);

        SceneLoad late = Scenes.LoadInBackground("Game");
        // This load comes while "Game" is still pending and supersedes it, so the older load never
        // reports done and its object never appears.
        Scenes.Load("Menu");
        _application.Step(5);
        Assert.False(late.IsDone);
        Assert.NotNull(Scenes.FindObject("menu"));
        Assert.Null(Scenes.FindObject("game"));
    }
}
