/*
 * Drives an on-screen joystick with simulated fingers and checks its position, its working finger
 * and the input axis it feeds. The constructor builds the pad and finds its centre in touch
 * coordinates. The tests then go through Touch and Move, which step the application once after
 * changing a finger, because the pad's state is read right afterwards.
 */
using Engine.Widgets;
using Tessaly.Gameplay;
using Tessaly.UI;

namespace Tessaly.Tests.Gameplay;

[Collection(ApplicationCollection.Name)]
public sealed class JoystickTests : IDisposable
{
    private const int Size = 160;
    private readonly TestApplication _application = new();
    private readonly Joystick _pad;
    private readonly Vector2 _center;

    public JoystickTests()
    {
        var node = new SceneObject("Joystick", isActive: false);
        SceneObject buttons = Look.Node(node, "Buttons", Size * 0.5f);
        _pad = node.Add(new Joystick
        {
            Background = Look.Sprite(node, "Background", "joystick", 0f, 0f, Size, Size),
            CenterButton = Look.Button(buttons, "Centre", "", 0f, 0f, 40),
            ForwardButton = Look.Button(buttons, "Forward", "", 0f, 50f, 40),
            BackwardButton = Look.Button(buttons, "Backward", "", 0f, -50f, 40),
            LeftButton = Look.Button(buttons, "Left", "", -50f, 0f, 40),
            RightButton = Look.Button(buttons, "Right", "", 50f, 0f, 40),
        });
        node.SetActive(true);
        // Dividing by the interface ratio brings the pad's size to the scale of the touches; half
        // of it is both the centre and the radius.
        _pad.StartLimit = _pad.Size / Interface.Ratio;
        _center = _pad.StartLimit * 0.5f;
        _application.Step();
    }

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_finger_steers_by_its_place_in_the_circle_and_a_second_one_is_ignored()
    {
        Touch(1, _center);
        Assert.Equal(Vector2.Zero, _pad.Position);
        Move(1, _center + new Vector2(_center.X * 0.5f, 0f));
        Assert.Equal(new Vector2(0.5f, 0f), _pad.Position);
        Assert.Equal(0.5f, Input.GetAxis("Horizontal"));
        Touch(2, _center);
        Move(1, _center * 9f);
        // The drag ends eight radii away on both axes, and each axis is cut to 1 by itself, so the
        // result is (1, 1) and not a vector of length 1.
        Assert.Equal((Vector2.One, 1), (_pad.Position, _pad.WorkingFinger));
        Fingers.Lift(1);
        _application.Step();
        Assert.Equal((Vector2.Zero, false), (_pad.Position, _pad.IsWorking));
    }

    [Fact]
    public void A_pad_that_is_put_away_lets_go_of_its_finger()
    {
        Touch(1, _center);
        Move(1, _center + new Vector2(_center.X * 0.5f, 0f));
        _pad.Enabled = false;
        // No step comes in between: disabling the pad must itself clear the position, the finger
        // and the axis.
        Assert.Equal((Vector2.Zero, false, 0f), (_pad.Position, _pad.IsWorking, Input.GetAxis("Horizontal")));
    }

    [Fact]
    public void A_touch_in_the_corner_outside_the_circle_does_not_steer()
    {
        // This point is inside the pad's square but about 1.4 radii from its centre.
        Touch(1, new Vector2(2f, 2f));
        Assert.False(_pad.IsWorking);
    }

    private void Touch(int finger, Vector2 position)
    {
        Fingers.Press(finger, position);
        _application.Step();
    }

    private void Move(int finger, Vector2 position)
    {
        Fingers.Move(finger, position);
        _application.Step();
    }
}
