/*
 * Checks how PlayerInput turns touches into building, digging, selecting and looking. The
 * constructor opens the whole screen to touches and subscribes to the events, which Note writes to
 * a log together with the time of a test clock. Step moves that clock and the world on by the same
 * amount, so the tests can compare logged times with digging times. Face aims the player, and Rest
 * holds a finger still for a while.
 */
using Tessaly.Blocks;
using Tessaly.Gameplay;
using Tessaly.Settings;

namespace Tessaly.Tests.Gameplay;

[Collection(ApplicationCollection.Name)]
public sealed class PlayerInputTests : IDisposable
{
    private const double Frame = 0.05;
    private const byte MilkBucketId = 158;
    private static readonly Vector2 Middle = Screen.Size * 0.5f;
    private readonly TestPlayer _test = new();
    private readonly PlayerInput _input;
    private readonly List<string> _log = [];
    private double _time;

    public PlayerInputTests()
    {
        OptionsStorage.IsSplitControlMode = false;
        _input = new SceneObject("Input").Add(new PlayerInput { PlayerCamera = _test.Player.Camera! });
        // With both corners at height zero and the limits at 0 and the screen's height, no part of
        // the screen is shut off.
        _input.SetBorders(Vector2.Zero, 0f, new Vector2(Screen.Width, 0f), Screen.Height, []);
        _input.Build += _ => Note("build");
        _input.DigStart += _ => Note("start");
        _input.Dig += _ => Note("dig");
        _input.DigStop += _ => Note("stop");
        _input.Select += (isOn, _) => Note(isOn ? "select" : "unselect");
        // A pitch of 90 looks straight down at the ground, so there is a block to dig; -90 looks
        // up at nothing.
        Face(90f);
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_finger_that_rests_digs_block_after_block()
    {
        _test.Player.Inventory.AddItemStackToInventory(new ItemStack(ItemSet.Instance[BlockSet.STONE_ID]!));
        float breakTime = _test.Player.Inventory.GetCurrentToolDigTime(BlockSet.Instance[BlockSet.STONE_ID]!);
        // Long enough for delay, dig, delay and the start of a second dig; the log must end before
        // that one finishes, or there would be more than three steps.
        Rest(PlayerInput.DigTimeDelay * 2 + breakTime + 0.2);
        string[] steps = [.. _log.Where(static step => step.StartsWith("start") || step.StartsWith("dig"))];
        Assert.Equal(3, steps.Length);
        Assert.InRange(TimeOf(steps[0]), 0.45, 0.55);
        Assert.InRange(TimeOf(steps[1]), 0.45 + breakTime, 0.6 + breakTime);
        Assert.InRange(TimeOf(steps[2]), 0.9 + breakTime, 1.1 + breakTime);
        Assert.StartsWith("start", steps[2]);
        Assert.StartsWith("select", _log[0]);
    }

    [Fact]
    public void Milk_is_drunk_in_two_seconds_though_nothing_is_aimed_at()
    {
        Face(-90f);
        _test.Player.Inventory.AddItemStackToInventory(new ItemStack(MilkBucketId, 1));
        _test.Player.SetCurrentItem(0);
        Rest(2.6);
        string drink = Assert.Single(_log, static step => step.StartsWith("dig"));
        // The resting delay of about 0.5 seconds comes first, then two seconds of drinking, which
        // puts the event near 2.5.
        Assert.InRange(TimeOf(drink), 2.4, 2.6);
    }

    [Fact]
    public void A_tap_builds_and_a_drag_only_looks()
    {
        Quaternion look = Quaternion.Identity;
        _input.Look += (rotation, _) => look = rotation;
        Fingers.Press(Fingers.Main, Middle);
        // Press and lift fall into the same frame, so even the shortest tap has to build.
        Fingers.Lift(Fingers.Main);
        Step();
        Assert.Contains(_log, static step => step.StartsWith("build"));
        _log.Clear();

        Fingers.Press(Fingers.Main, Middle);
        Step();
        for (int i = 1; i <= 10; i++)
        {
            Fingers.Move(Fingers.Main, Middle + new Vector2(10f * i, 0f));
            Step();
        }
        Fingers.Lift(Fingers.Main);
        Step();
        Assert.DoesNotContain(_log, static step => step.StartsWith("build") || step.StartsWith("start"));
        // Ten moves of 10 pixels, 100 in all, turn the view by 33 degrees.
        Assert.Equal(33f, Rotations.ToEuler(look).Y, 1);
    }

    [Fact]
    public void Touches_on_the_overlay_and_while_input_is_off_start_nothing()
    {
        _input.SetBorders(new Vector2(100f, 100f), 60f, new Vector2(700f, 200f), 500f, [new Rect(300f, 300f, 50f, 50f)]);
        // Each point breaks another border: the left corner box, the bottom edge at 60, the right
        // corner box, the top edge at 500, and the extra rectangle.
        Vector2[] onOverlay = [new(50f, 90f), new(400f, 59f), new(701f, 199f), new(400f, 501f), new(310f, 310f)];
        Assert.All(onOverlay, point => Assert.True(_input.CantAction(point)));
        Assert.False(_input.CantAction(new Vector2(400f, 250f)));
        _input.Enabled = false;
        Assert.True(_input.CantAction(new Vector2(400f, 250f)));
    }

    /// <summary>
    /// Reads back what Note wrote, a name, a space and the seconds; both use the invariant culture,
    /// so the machine's decimal sign doesn't matter.
    /// </summary>
    private static double TimeOf(string step) => double.Parse(step.Split(' ')[1], System.Globalization.CultureInfo.InvariantCulture);

    private void Note(string step) => _log.Add(FormattableString.Invariant($"{step} {_time:0.00}"));

    private void Face(float pitch)
    {
        _test.Player.Rotation = Rotations.FromEuler(pitch, 0f, 0f);
        _test.Tick();
    }

    private void Rest(double seconds)
    {
        Fingers.Press(Fingers.Main, Middle);
        Step();
        // The clock restarts after the frame that saw the press, so logged times count from there.
        // The finger is still down when this method returns.
        _time = 0;
        while (_time < seconds)
            Step();
    }

    private void Step()
    {
        _time += Frame;
        _test.World.Step(1, Frame);
    }
}
