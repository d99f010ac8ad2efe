/*
 * Checks how InputQueue spreads the player's input over frames. The tests queue events, and a
 * frame is one call of Deal, which passes on as much as a single frame may see, followed by one
 * step of the application. Drain repeats this until the queue is empty. Its callback runs between
 * the two, while presses, wheel and typed text of that frame can still be read. One test leaves
 * the queue aside and checks how InputReader turns wheel events into notches.
 */
using Engine.Desktop;
using Engine.Widgets;
using SDL;
using Tessaly.UI;

namespace Tessaly.Tests.Engine;

/// <summary>Everything here is done by the player within one frame.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class InputQueueTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly InputQueue _queue = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Each_stroke_of_a_key_is_seen_down_and_then_up()
    {
        // Down and up in the same frame would cancel out and leave nothing to see, so two strokes
        // take four frames.
        Stroke(Key.Space);
        Stroke(Key.Space);
        var seen = new List<bool>();
        Drain(() => seen.Add(Input.IsDown(Key.Space)));
        Assert.Equal([true, false, true, false], seen);
    }

    [Fact]
    public void The_repeats_of_a_held_key_do_not_pile_up()
    {
        // With a text field in focus, the press and its 30 repeats all go into a single frame.
        Input.IsTextFocused = true;
        Add(InputKind.KeyDown, Key.Backspace);
        for (int i = 0; i < 30; i++)
            Add(InputKind.KeyRepeat, Key.Backspace);
        Assert.Equal(1, Drain());
    }

    [Fact]
    public void Letters_keep_their_place_among_keys_and_take_no_frame_each()
    {
        TextField field = Look.Field(new SceneObject("UI"), "Field", "", 0f, 0f);
        field.IsSelected = true;
        for (Key key = Key.A; key <= Key.Z; key++)
            Stroke(key, $"{key}");
        Assert.Equal(1, Drain());

        // Control and A select what was typed, "o" replaces it, "x" falls to the backspace and "k"
        // follows. Any other order of letters and keys would leave something else than "ok".
        Add(InputKind.KeyDown, Key.LeftControl);
        Stroke(Key.A);
        Add(InputKind.KeyUp, Key.LeftControl);
        Stroke(Key.O, "o");
        Stroke(Key.X, "x");
        Stroke(Key.Backspace);
        Stroke(Key.K, "k");
        Drain();
        Assert.Equal("ok", field.Value);
    }

    [Fact]
    public void A_letter_stays_with_its_key_though_the_mouse_moves_in_between()
    {
        Add(InputKind.KeyDown, Key.T);
        // The system reports a key and its letter as two events. A movement between them must not
        // push the letter into a later frame, where it would no longer belong to the key.
        _queue.Add(new InputEvent(InputKind.Move));
        _queue.Add(new InputEvent(InputKind.Text) { Text = "t" });
        _queue.Deal();
        Assert.Equal((true, "t"), (Input.WentDown(Key.T), Input.TypedText));
    }

    [Fact]
    public void A_caught_mouse_that_moves_on_after_a_press_turns_the_view_in_the_next_frame()
    {
        Input.IsPointerCaptured = true;
        Drain();
        var turns = new List<float>();
        Action<int, Vector2, Vector2> note = (_, _, movement) => turns.Add(movement.X);
        Fingers.DragMove += note;
        // The movement of 1 came before the press and goes with it. The movement of 2 came after
        // it and must wait, or the press would act on a view that had already turned.
        _queue.Add(new InputEvent(InputKind.Move) { Movement = new Vector2(1f, 0f) });
        _queue.Add(new InputEvent(InputKind.LeftDown));
        _queue.Add(new InputEvent(InputKind.Move) { Movement = new Vector2(2f, 0f) });
        _queue.Deal();
        _application.Step();
        Fingers.DragMove -= note;
        Assert.Equal([1f], turns.Where(static turn => turn > 0f));
    }

    /// <summary>
    /// A press of 0.08 seconds is a tap even if a frame takes a whole second. One of 0.6 seconds is
    /// none, although its few frames of 0.01 seconds are over much sooner. The times in the events
    /// decide.
    /// </summary>
    [Theory]
    [InlineData(0.08, 1d, true)]
    [InlineData(0.6, 0.01, false)]
    public void The_length_of_a_press_is_that_of_the_mouse_not_of_the_frames(double held, double frame, bool isTap)
    {
        int taps = 0;
        Action<int, Vector2> count = (_, _) => taps++;
        Fingers.Tap += count;
        _queue.Add(new InputEvent(InputKind.LeftDown) { Time = 5d });
        _queue.Add(new InputEvent(InputKind.LeftUp) { Time = 5d + held });
        Drain(seconds: frame);
        Fingers.Tap -= count;
        Assert.Equal(isTap ? 1 : 0, taps);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Quick_clicks_keep_no_key_waiting_while_the_mouse_is_caught_and_all_count_in_a_menu(bool isCaught)
    {
        Input.IsPointerCaptured = isCaught;
        int presses = 0;
        // One click comes in per frame but takes two to play, so the queue falls behind by one
        // frame each time.
        for (int frame = 0; frame < 40; frame++)
        {
            Click();
            _queue.Deal();
            Count();
            _application.Step(seconds: 0.1);
        }
        Stroke(Key.E);
        int frames = Drain(Count);
        // A frame sees the button down, and the next one sees it up.
        Assert.InRange(presses, isCaught ? 20 : 40, isCaught ? 21 : 40);
        // In a menu the 40 clicks need 80 frames, of which 40 have passed, so at least 40 remain.
        // With the mouse caught, the surplus clicks are dropped and the key gets its turn within 4
        // frames.
        Assert.InRange(frames, isCaught ? 1 : 40, isCaught ? 4 : 50);
        Assert.False(Input.IsDown(MouseButton.Left) || Input.IsDown(Key.E));

        // This must run after Deal and before the step, since WentDown holds for one frame only.
        void Count() => presses += Input.WentDown(MouseButton.Left) ? 1 : 0;
    }

    [Fact]
    public void A_fast_wheel_keeps_no_key_waiting_and_turns_what_was_under_the_pointer()
    {
        float turned = 0f;
        for (int i = 0; i < 400; i++)
        {
            // The last notch comes while the pointer is at 399, and a last movement then takes it
            // to 400. All 400 notches are added up, and the wheel keeps the place where it was
            // turned.
            _queue.Add(new InputEvent(InputKind.Wheel) { Notches = 1f });
            _queue.Add(new InputEvent(InputKind.Move) { Position = new Vector2(i + 1f, 0f) });
        }
        Stroke(Key.Escape);
        int frames = Drain(() =>
        {
            turned += Input.Wheel;
            Assert.Equal((399f, 400f), (Input.WheelPosition.X, Input.PointerPosition.X));
        });
        Assert.Equal((3, 400f), (frames, turned));
    }

    /// <summary>
    /// What counts as a finger's way is worth 0.15 each: 0.4321 gives 0.0648, and -21.7 gives
    /// -3.255. On a Mac, turns such as 0.1000061 and -2.7312622 count as one whole notch in their
    /// direction, whatever their size. Elsewhere 7/15 stays as it is.
    /// </summary>
    [Theory]
    [InlineData(false, 1f, 1f)]
    [InlineData(false, 7 / 15f, 7 / 15f)]
    [InlineData(false, 0.4321f, 0.0648f)]
    [InlineData(true, 0.1000061f, 1f)]
    [InlineData(true, -2.7312622f, -1f)]
    [InlineData(true, 0.3f, 0.045f)]
    [InlineData(true, -21.7f, -3.255f)]
    public void Wheels_count_by_notches_and_fingers_by_their_way(bool isMac, float turn, float notches)
    {
        Assert.Equal(notches, InputReader.GetNotches(new SDL_MouseWheelEvent { y = turn }, isMac), 0.0001f);
        // With Shift held, a Mac's turn arrives in x with the opposite sign and must still count
        // the same. On other systems x counts for nothing.
        Input.Press(Key.LeftShift);
        Assert.Equal(isMac ? notches : 0f, InputReader.GetNotches(new SDL_MouseWheelEvent { x = -turn }, isMac), 0.0001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_click_that_brings_the_window_to_the_front_is_spared_in_play_alone(bool isInPlay)
    {
        Input.SparesFirstClick = isInPlay;
        _queue.Add(new InputEvent(InputKind.LeftDown) { BringsWindow = true });
        // The release bears no mark of its own, so the queue has to spare it together with its
        // press and yet let the next click through.
        _queue.Add(new InputEvent(InputKind.LeftUp));
        Click();
        int presses = 0;
        Drain(() => presses += Input.WentDown(MouseButton.Left) ? 1 : 0);
        Assert.Equal(isInPlay ? 1 : 2, presses);
    }

    /// <param name="held">How long each click lasts, in seconds.</param>
    /// <param name="pause">What lies between the clicks.</param>
    [Theory]
    [InlineData(false, 0.07, 0.1, 0)]
    [InlineData(false, 0.07, 0.35, 0)]
    [InlineData(false, 0.07, 0.5, 1)]
    [InlineData(false, 0.15, 0.3, 0)]
    [InlineData(false, 0.7, 0.35, 0)]
    [InlineData(false, 0.7, 0.5, 1)]
    [InlineData(true, 0.07, 0.3, 0)]
    [InlineData(true, 0.07, 0.5, 1)]
    [InlineData(false, 0.07, 0.1, 0, "Back")]
    [InlineData(false, 0.1, 0.2, 1, "Back")]
    [InlineData(true, 0.1, 0.2, 0, "Back")]
    public void A_second_click_doesnt_press_what_the_first_one_has_brought(
        bool isAnswer, double held, double pause, int clicks, string name = "Next")
    {
        var root = new SceneObject("UI");
        // Both buttons lie in the same place, so after the swap the resting pointer is over the
        // second one.
        UIButtonAdv first = Look.Button(root, name, "", 0f, 0f), next = Look.Button(root, name, "", 0f, 0f);
        // The pause is counted from the release: after a press of 0.7 seconds, 0.35 is still too
        // short and 0.5 is enough. A button named "Back" already takes a click after 0.2, unless
        // it is an answer.
        next.Collider.IsAnswer = isAnswer;
        next.SceneObject.SetActive(false);
        first.Clicked += () =>
        {
            first.SceneObject.SetActive(false);
            next.SceneObject.SetActive(true);
        };
        int pressed = 0;
        next.Clicked += () => pressed++;
        for (int click = 0; click < 2; click++)
        {
            _queue.Add(new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f });
            Pass(held);
            _queue.Add(new InputEvent(InputKind.LeftUp) { Time = held });
            Pass(pause);
        }
        Assert.Equal(clicks, pressed);

        void Pass(double seconds)
        {
            // Parts of a frame are rounded up at 60 frames a second: 0.07 seconds are 4.2 frames,
            // so 5 are played.
            for (int frame = 0; frame < seconds * 60d; frame++)
            {
                _queue.Deal();
                _application.Step();
            }
        }
    }

    [Fact]
    public void Who_misses_a_button_hits_it_at_once_with_the_next_click()
    {
        UIButtonAdv button = Look.Button(new SceneObject("UI"), "Button", "", 0f, 0f);
        int pressed = 0;
        button.Clicked += () => pressed++;
        Vector2 edge = Interface.ToScreen(button.SceneObject.ToWorld(new Vector3(0f, button.Collider.Size.Y * 0.5f, 0f)));
        // The offsets are from the button's upper edge: 5 above misses, and 5 below hits twice.
        // Nothing new has appeared under the pointer, so no click has to wait.
        foreach (float aside in new[] { 5f, -5f, -5f })
        {
            Click(edge + new Vector2(0f, aside));
            Drain();
        }
        Assert.Equal(2, pressed);
    }

    private void Click(Vector2 position = default)
    {
        _queue.Add(new InputEvent(InputKind.LeftDown) { Position = position });
        _queue.Add(new InputEvent(InputKind.LeftUp));
    }

    private void Add(InputKind kind, Key key) => _queue.Add(new InputEvent(kind) { Key = key });

    private void Stroke(Key key, string? letter = null)
    {
        // The letter comes between the key's down and up, as when someone types. Without a letter
        // the stroke is that of a key that writes nothing.
        Add(InputKind.KeyDown, key);
        if (letter != null)
            _queue.Add(new InputEvent(InputKind.Text) { Text = letter });
        Add(InputKind.KeyUp, key);
    }

    /// <summary>Steps until nothing waits, and returns how many frames that took.</summary>
    private int Drain(Action? look = null, double seconds = 0.1)
    {
        int frames = 0;
        // An empty queue takes no frame, and then look isn't called either, so checks made in it
        // need events queued beforehand.
        for (; !_queue.IsEmpty; frames++)
        {
            _queue.Deal();
            look?.Invoke();
            _application.Step(seconds: seconds);
        }
        return frames;
    }
}
