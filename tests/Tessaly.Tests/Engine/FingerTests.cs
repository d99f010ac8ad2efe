/*
 * Checks which events Fingers raises, and in which order, for touches and for a captured mouse.
 * The constructor subscribes to the events, and each one adds a line such as "down 0", its name
 * and the finger, to _reports. The tests press, move and lift, step the application and compare
 * the whole list, so an event too many fails them as well as a missing one. The events are static,
 * so each subscription leaves its undoing in _unsubscribe, which Dispose runs lest a listener
 * outlive its test.
 */
namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class FingerTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly List<string> _reports = [];
    private readonly List<Action> _unsubscribe = [];

    public FingerTests()
    {
        Listen(report => Fingers.Down += report, report => Fingers.Down -= report, "down");
        Listen(report => Fingers.Tap += report, report => Fingers.Tap -= report, "tap");
        Listen(report => Fingers.DragEnd += report, report => Fingers.DragEnd -= report, "drag end");
        Listen(report => Fingers.StationaryBegin += report, report => Fingers.StationaryBegin -= report, "rest begin");
        ListenMore<float>(report => Fingers.Up += report, report => Fingers.Up -= report, "up");
        ListenMore<float>(report => Fingers.Stationary += report, report => Fingers.Stationary -= report, "rest");
        ListenMore<float>(report => Fingers.StationaryEnd += report, report => Fingers.StationaryEnd -= report, "rest end");
        ListenMore<Vector2>(report => Fingers.DragBegin += report, report => Fingers.DragBegin -= report, "drag begin");
        ListenMore<Vector2>(report => Fingers.DragMove += report, report => Fingers.DragMove -= report, "drag");
    }

    public void Dispose()
    {
        _unsubscribe.ForEach(static step => step());
        _application.Dispose();
    }

    [Fact]
    public void A_short_touch_taps_even_within_one_frame()
    {
        // No frame passes between press and lift, so a reader that only looked at the state in
        // each frame would miss the touch.
        Fingers.Press(0, new Vector2(50f, 60f));
        Fingers.Lift(0);
        _application.Step();
        Assert.Equal(["down 0", "tap 0", "up 0"], _reports);
    }

    [Fact]
    public void A_held_finger_rests_and_does_not_tap()
    {
        Fingers.Press(0, new Vector2(50f, 60f));
        // Three frames give two rests, since the first frame of a touch reports none. The 0.6
        // seconds are too long for a tap.
        _application.Step(frames: 3, seconds: 0.2);
        Fingers.Lift(0);
        _application.Step();
        Assert.Equal(["down 0", "rest begin 0", "rest 0", "rest 0", "rest end 0", "up 0"], _reports);
    }

    [Fact]
    public void A_finger_that_slips_a_little_rests_on_and_one_that_moves_drags_until_it_is_lifted()
    {
        Fingers.Press(0, new Vector2(50f, 60f));
        _application.Step();
        // A slip of 3 leaves the finger at rest, while 20 from the start makes it a drag. Of the
        // two frames after that, only one reports a drag, as the finger stands still in the other.
        Fingers.Move(0, new Vector2(53f, 60f));
        _application.Step();
        Fingers.Move(0, new Vector2(70f, 60f));
        _application.Step(frames: 2);
        Fingers.Lift(0);
        _application.Step();
        Assert.Equal(["down 0", "rest begin 0", "rest 0", "rest end 0", "drag begin 0", "drag 0", "drag end 0", "up 0"], _reports);
    }

    [Fact]
    public void A_captured_mouse_turns_the_view_in_small_steps_and_its_buttons_play_no_fingers()
    {
        // _reports keeps no movements, so this test needs a listener of its own.
        var movements = new List<Vector2>();
        Action<int, Vector2, Vector2> dragged = (_, _, movement) => movements.Add(movement);
        Fingers.DragMove += dragged;
        _unsubscribe.Add(() => Fingers.DragMove -= dragged);
        var mouse = new MouseFingers();
        Input.IsPointerCaptured = true;
        // FollowCapture acts on a change of IsPointerCaptured, so it is called after each change.
        // Capturing puts finger 2 down and starts its drag before the mouse has moved.
        mouse.FollowCapture();
        _application.Step(frames: 20);
        // The look finger never rests: that would dig.
        Assert.Equal(["down 2", "drag begin 2", "drag 2"], _reports);

        mouse.Move(new Vector2(900f, 5f), new Vector2(100f, 0f));
        mouse.PressLeft(new Vector2(900f, 5f), time: 0d);
        _application.Step();
        // The one movement of 100 arrives in pieces, each shorter than 3 % of the screen's height,
        // and none of it may get lost on the way.
        Assert.Equal(100f, movements.Sum(static movement => movement.X), 0.01f);
        Assert.All(movements, static movement => Assert.True(movement.Length() < 0.03f * Screen.Height));
        Assert.True(Input.IsDown(MouseButton.Left));
        Assert.False(Fingers.IsDown(Fingers.Main));

        Input.IsPointerCaptured = false;
        mouse.FollowCapture();
        _application.Step();
        // Only the end is compared, since the number of drags before it depends on how the
        // movement was split.
        Assert.Equal(["drag end 2", "up 2"], _reports[^2..]);
    }

    private void Listen(Action<Action<int, Vector2>> add, Action<Action<int, Vector2>> remove, string name)
    {
        // An event can't be passed as an argument, hence the two callbacks. Both must get this
        // same delegate, or the removal would find nothing to remove.
        Action<int, Vector2> report = (finger, _) => _reports.Add($"{name} {finger}");
        add(report);
        _unsubscribe.Add(() => remove(report));
    }

    private void ListenMore<T>(Action<Action<int, Vector2, T>> add, Action<Action<int, Vector2, T>> remove, string name)
    {
        Action<int, Vector2, T> report = (finger, _, _) => _reports.Add($"{name} {finger}");
        add(report);
        _unsubscribe.Add(() => remove(report));
    }
}
