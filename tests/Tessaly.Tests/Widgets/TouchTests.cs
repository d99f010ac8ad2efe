/*
 * Drives the touch widgets through simulated fingers, pointer and wheel and checks which events
 * and values come out. Tests build a small scene under _root, most of them with AddBox, whose
 * boxes write their events into the shared _events list in the order they arrive. Touch then plays
 * one press, an optional slip and the lift, stepping the application so that the widgets notice.
 * Positions are given in interface units and turned into screen points by Interface.ToScreen. The
 * later tests use whole controls from Look and read their state instead of _events.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Tests.Widgets;

[Collection(ApplicationCollection.Name)]
public sealed class TouchTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly SceneObject _root = new("UI");
    private readonly List<string> _events = [];

    public void Dispose() => _application.Dispose();

    [Fact]
    public void The_foremost_box_gets_the_events()
    {
        AddBox("back", 0f);
        AddBox("front", 50f, depth: 1);
        // The boxes are 100 wide, so "back" covers -50 to 50 and "front" 0 to 100. At 30 both lie
        // under the finger and depth 1 wins, at -30 there is only "back", and 300 hits neither.
        Touch(new Vector3(30f, 0f, 0f));
        Touch(new Vector3(-30f, 0f, 0f));
        Touch(new Vector3(300f, 0f, 0f));
        Assert.Equal(["front down", "front up", "front click", "back down", "back up", "back click"], _events);
    }

    [Fact]
    public void A_drag_takes_the_click_from_those_who_follow_it()
    {
        TouchBox plain = AddBox("plain", 0f);
        TouchBox dragged = AddBox("dragged", 200f);
        Vector2 sum = Vector2.Zero;
        // This subscription is what makes the box follow a drag, and so lose its click. "plain"
        // has no such handler and keeps its click after a slip of 30.
        dragged.Dragged += delta => sum += delta;
        Touch(Vector3.Zero, new Vector3(30f, 0f, 0f));
        // The edge of "plain" is at 50, so lifting at 80 still brings its "up" but no click.
        Touch(Vector3.Zero, new Vector3(80f, 0f, 0f));
        Touch(new Vector3(200f, 0f, 0f), new Vector3(260f, -20f, 0f));
        Assert.Equal(["plain down", "plain up", "plain click", "plain down", "plain up", "dragged down", "dragged up"], _events);
        Assert.Equal(60f, sum.X, 1f);
        Assert.Equal(-20f, sum.Y, 1f);
        Assert.True(plain.IsLive);
    }

    /// <summary>
    /// The box reaches from -50 to 50. A slip of 14 clicks even from 47 to 61, past the edge. A
    /// slip of 40 clicks after 5 frames but not after 20. The last two cases are quick and still
    /// fail: 40 + 20 = 60 ends off the box, and -40 + 60 = 20 ends on it but after too long a way.
    /// </summary>
    [Theory]
    [InlineData(0f, 14f, 20, true)]
    [InlineData(47f, 14f, 20, true)]
    [InlineData(0f, 40f, 5, true)]
    [InlineData(0f, 40f, 20, false)]
    [InlineData(40f, 20f, 5, false)]
    [InlineData(-40f, 60f, 5, false)]
    public void A_click_may_slip_a_little_also_over_the_edge_and_a_quick_one_anywhere_on_its_thing(
        float start, float slip, int frames, bool isClick)
    {
        // An empty handler is enough to make the row follow drags, without which a slip would be
        // no danger to the click.
        AddBox("row", 0f).Dragged += static _ => { };
        Touch(new Vector3(start, 0f, 0f), new Vector3(start + slip, 0f, 0f), frames);
        Assert.Equal(isClick, _events.Contains("row click"));
    }

    [Fact]
    public void Clipped_parts_get_nothing()
    {
        var node = new SceneObject("panel", _root);
        Panel panel = node.Add<Panel>();
        panel.Clips = true;
        // The clip leaves -30 to 30 of a box that reaches from -50 to 50, so 40 lies on the box
        // but outside the clip, while 20 is inside both.
        panel.ClipSize = new Vector2(60f, 60f);
        AddBox("inside", 0f, parent: node);
        Touch(new Vector3(40f, 0f, 0f));
        Assert.Empty(_events);
        Touch(new Vector3(20f, 0f, 0f));
        Assert.Equal(3, _events.Count);
    }

    [Fact]
    public void A_scroll_view_glides_springs_back_and_tells_its_edges()
    {
        UIScrollViewAdv view = Look.ScrollArea(_root, "Area", 0f, 0f, 200, 200);
        // Twenty rows, 40 apart, make 800 units of content for an area 200 high. The view rests at
        // y = 100 when at its top, and so at 100 + 800 - 200 = 700 when at its bottom.
        for (int i = 0; i < 20; i++)
            Look.Sprite(view.SceneObject, "Row", "row", 100f, -20f - i * 40f, 200, 40);
        view.ResetPosition();
        _application.Step();
        var told = new List<string>();
        // The handlers are added after the reset and the first step, so that nothing raised while
        // setting up gets into the list.
        view.TopReached += () => told.Add("top");
        view.BottomReached += () => told.Add("bottom");
        view.MovedTop += () => told.Add("moved");

        Touch(Vector3.Zero, new Vector3(0f, 80f, 0f));
        _application.Step(90);
        Assert.Equal(["moved", "bottom"], told);
        // The finger itself accounts for 80 units, from 100 to 180; whatever lies beyond that is
        // the glide after the lift.
        Assert.True(view.SceneObject.LocalPosition.Y > 100f + 80f, "it glides on");

        Input.MovePointer(Interface.ToScreen(Vector3.Zero));
        for (int i = 0; i < 20; i++)
        {
            Input.TurnWheel(-1f);
            _application.Step(4);
            // Checked during the turning and not just at the end, since a view that overshoots and
            // returns would pass the final check. Two units above 700 are tolerated.
            Assert.True(view.SceneObject.LocalPosition.Y < 100f + 800f - 200f + 2f, "it leaves its window, or trembles");
        }
        _application.Step(120);
        Assert.Contains("bottom", told);
        Assert.Equal(100f + 800f - 200f, view.SceneObject.LocalPosition.Y, 0.5f);
        Assert.Equal(1f, view.VerticalBar!.Value, 0.01f);
        // The bar works in both directions: it showed 1 at the bottom, and writing 0 takes the
        // content back to the top.
        view.VerticalBar.Value = 0f;
        Assert.Equal(100f, view.SceneObject.LocalPosition.Y, 0.5f);
    }

    [Fact]
    public void The_wheel_turns_a_list_between_its_rows_and_its_bar_does_not_jump_when_it_is_taken()
    {
        // The window gets a box of its own behind the list. Rows 30 high stand 40 apart, so
        // between two of them there are 10 units where no row can take the wheel.
        Look.Window(_root, 400, 400).SceneObject.Add<TouchBox>();
        UIScrollViewAdv view = Look.ScrollArea(_root, "Area", 0f, 0f, 200, 200);
        for (int i = 0; i < 20; i++)
            Look.Sprite(view.SceneObject, "Row", "row", 100f, -20f - i * 40f, 200, 30).SceneObject.Add<DragRelay>();
        view.ResetPosition();
        _application.Step();
        Input.MovePointer(Interface.ToScreen(new Vector3(0f, 60f, 0f)));
        _application.Step();
        Input.TurnWheel(-3f);
        _application.Step(120);
        float scrolled = view.SceneObject.LocalPosition.Y;
        Assert.InRange(scrolled, 300f, 320f);

        Sprite thumb = view.VerticalBar!.Foreground;
        // 0.4 of the height from the middle is close to the end of the thumb, which is at 0.5. A
        // bar that centred its thumb on the finger would move the list here.
        Vector3 edge = thumb.SceneObject.ToWorld(new Vector3(0f, thumb.Height * 0.4f, 0f));
        Touch(edge);
        Assert.Equal(scrolled, view.SceneObject.LocalPosition.Y, 0.5f);
        Touch(edge, edge - new Vector3(0f, 10f, 0f));
        // About 800 units of content share a bar of 200, so 10 units on the bar are 40 in the
        // list.
        Assert.Equal(scrolled + 40f, view.SceneObject.LocalPosition.Y, 1f);
    }

    [Fact]
    public void Controls_follow_the_pointer()
    {
        Slider slider = Look.Slider(_root, "Slider", 0f, 0f, 200);
        slider.Steps = 5;
        Toggle first = Look.Toggle(_root, "A", "A", 0f, 100f);
        Toggle second = Look.Toggle(_root, "B", "B", 0f, 150f);
        first.Group = second.Group = 1;
        Toggle third = Look.Toggle(_root, "C", "C", 0f, 250f);
        PopupList popup = Look.Popup(_root, "Popup", 0f, -100f);
        popup.Items.AddRange(["one", "two", "three"]);
        popup.Value = "one";
        UIButtonAdv button = Look.Button(_root, "Button", "Button", 0f, 200f);
        int clicks = 0;
        button.Clicked += () => clicks++;

        Touch(new Vector3(45f, 0f, 0f));
        // Five steps allow 0, 0.25, 0.5, 0.75 and 1. On a slider 200 wide around 0, 45 is at 145 /
        // 200 = 0.725, which goes to 0.75.
        Assert.Equal(0.75f, slider.Value);
        Touch(new Vector3(0f, 100f, 0f));
        Touch(new Vector3(0f, 150f, 0f));
        // Touching the chosen toggle of a group again must not switch it off.
        Touch(new Vector3(0f, 150f, 0f));
        Assert.Equal((false, true), (first.Value, second.Value));
        // By a double click too.
        Touch(new Vector3(0f, 250f, 0f));
        Touch(new Vector3(0f, 250f, 0f));
        Assert.True(third.Value);
        Touch(new Vector3(0f, -100f, 0f));
        Touch(new Vector3(0f, -100f, 0f));
        Assert.True(popup.IsOpen);
        // Below the offsets 22, 2 and 6, one and a half rows of 34 lead to the middle of the
        // second entry, "two".
        Touch(new Vector3(0f, -100f - 22f - 2f - 6f - 34f * 1.5f, 0f));
        Assert.Equal(("two", false), (popup.Value, popup.IsOpen));
        Touch(new Vector3(0f, 200f, 0f));
        button.IsPressable = false;
        Touch(new Vector3(0f, 200f, 0f));
        Assert.Equal(1, clicks);
    }

    private TouchBox AddBox(string name, float x, int depth = 0, SceneObject? parent = null)
    {
        Sprite sprite = Look.Sprite(parent ?? _root, name, "white", x, 0f, 100, 100, depth);
        TouchBox box = sprite.SceneObject.Add<TouchBox>();
        box.Pressed += isPressed => _events.Add($"{name} {(isPressed ? "down" : "up")}");
        box.Clicked += () => _events.Add($"{name} click");
        return box;
    }

    /// <summary>
    /// Holds the finger at the start for the given number of frames, then moves and lifts it within
    /// a single frame. The frames therefore measure the time before the slip, and the last step
    /// lets the widgets handle the lift.
    /// </summary>
    private void Touch(Vector3 from, Vector3? to = null, int frames = 1)
    {
        Fingers.Press(Fingers.Main, Interface.ToScreen(from));
        _application.Step(frames);
        if (to != null)
            Fingers.Move(Fingers.Main, Interface.ToScreen(to.Value));
        Fingers.Lift(Fingers.Main);
        _application.Step();
    }
}
