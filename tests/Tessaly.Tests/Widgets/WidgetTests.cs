/*
 * Checks how widgets are placed, ordered, resized and animated, by building them under _root,
 * stepping the application and comparing positions and sizes. The anchoring tests lay a sprite
 * over the screen with ScreenCover and hang other widgets on it. The drawing test needs no step:
 * it hands a ColorCanvas to Interface.Draw and reads the order back from the vertex colours.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Tests.Widgets;

[Collection(ApplicationCollection.Name)]
public sealed class WidgetTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly SceneObject _root = new("UI");

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Anchored_edges_follow_their_targets()
    {
        Sprite screen = Look.Sprite(_root, "Screen", "white", 0f, 0f, 10, 10);
        screen.SceneObject.Add<ScreenCover>();
        Sprite bar = Look.Sprite(_root, "Bar", "white", 0f, 0f, 10, 40);
        // An anchor takes a share of its target's extent plus an offset in units. The bar thus
        // runs from 20 right of the left edge to the middle, with its top 10 below the upper edge.
        bar.LeftAnchor = new EdgeAnchor(screen.SceneObject, 0f, 20);
        bar.RightAnchor = new EdgeAnchor(screen.SceneObject, 0.5f);
        bar.TopAnchor = new EdgeAnchor(screen.SceneObject, 1f, -10);
        var corner = new SceneObject("Corner", _root);
        corner.Add<ScreenAnchor>().Side = Side.BottomRight;

        foreach ((int width, int height) in new[] { (1280, 720), (1600, 800) })
        {
            Screen.SetSize(width, height);
            _application.Step(2);
            // The interface is 640 units high at both sizes and only its width changes: 1600 x 800
            // gives 1280. The bar is then 640 - 20 = 620 wide with its middle at -320 + 10 = -310.
            float units = 640f * width / height;
            Assert.Equal((screen.Width / 2 - 20, 40), (bar.Width, bar.Height));
            Assert.Equal(-units * 0.25f + 10f, bar.SceneObject.LocalPosition.X, 1f);
            Assert.Equal(320f - 10f - 20f, bar.SceneObject.LocalPosition.Y, 0.01f);
            Assert.Equal(new Vector3(units * 0.5f, -320f, 0f), corner.Position);
        }

        bar.ClearAnchors();
        // With anchors still in force, the next step would pull the bar back from here.
        bar.SceneObject.LocalPosition = Vector3.Zero;
        _application.Step();
        Assert.Equal(Vector3.Zero, bar.SceneObject.LocalPosition);
    }

    [Fact]
    public void What_hangs_on_an_anchored_widget_is_in_its_place_in_the_first_frame()
    {
        Sprite screen = Look.Sprite(_root, "Screen", "white", 0f, 0f, 10, 10);
        screen.SceneObject.Add<ScreenCover>();
        Sprite bar = Look.Sprite(_root, "Bar", "white", 0f, 0f, 10, 40);
        bar.TopAnchor = new EdgeAnchor(screen.SceneObject, 1f);
        // A chain of three: the cover sizes the screen, the bar hangs on the screen and this
        // anchor on the bar. A single step must settle them in that order, giving 320 - 40 = 280.
        ScreenAnchor below = new SceneObject("Below", _root).Add(new ScreenAnchor { Side = Side.Bottom, Container = bar });

        _application.Step();

        Assert.Equal(320f - 40f, below.SceneObject.Position.Y, 0.01f);
    }

    [Fact]
    public void Widgets_are_drawn_by_panel_then_nearness_then_depth()
    {
        Sprite Add(string name, float z, int depth, SceneObject? parent = null)
        {
            Sprite sprite = Look.Sprite(parent ?? _root, name, "white", 0f, 0f, 10, 10, depth);
            sprite.SceneObject.LocalPosition = new Vector3(0f, 0f, z);
            // The red channel carries the first letter of the name, which ColorCanvas turns back
            // into text.
            sprite.Color = new Color32((byte)name[0], 0, 0);
            return sprite;
        }
        var window = new SceneObject("Window", _root);
        window.Add<Panel>().Depth = 1;
        // Added in mixed order, so that the order of creation can't pass the test. The panel puts
        // "e" last despite its depth of -5, a smaller z puts "c" and "d" after those at 0, and
        // depth only decides between "a" and "b".
        Add("e", 0f, -5, window);
        Add("d", -10f, 0);
        Add("b", 0f, 5);
        Add("a", 0f, -1);
        Add("c", -5f, -9);
        var canvas = new ColorCanvas();
        Interface.Draw(canvas);
        Assert.Equal("abcde", canvas.Order);
    }

    [Fact]
    public void A_resized_button_takes_its_box_and_content_along()
    {
        UIButtonAdv button = Look.Button(_root, "Button", "Text", 0f, 0f, 100, 50);
        button.Content = [button.Label];
        button.Collider.Size = new Vector3(120f, 60f, 5f);
        button.Scale = new Vector2(50.9f, 100f);
        Assert.Equal(new Vector2(50f, 100f), button.Scale);
        // The size is cut to 50 but the factor is taken before that: 50.9 / 100 = 0.509 across and
        // 100 / 50 = 2 up. The box loses its thickness of 5.
        Assert.Equal(new Vector3(120f * 0.509f, 120f, 0f), button.Collider.Size);
        Assert.Equal(new Vector3(0.509f, 2f, 0f), button.Label.SceneObject.LocalScale);

        button.Pivot = Pivot.Left;
        Assert.Throws<ArgumentOutOfRangeException>(() => button.Scale = new Vector2(80f, 40f));
        // The new size is kept although the setter threw.
        Assert.Equal(new Vector2(80f, 40f), button.Scale);
    }

    [Fact]
    public void The_spinner_goes_on_where_it_stood()
    {
        Loader loader = Look.Loader(_root, "Loader", 0f, 0f);
        float Angle() => MathF.Round(loader.SceneObject.Children[0].LocalEulerAngles.Z);
        Assert.Equal(0f, Angle());
        _application.Step(3, 0.11);
        // Three steps turn it by -30 degrees each, which reads as 270.
        Assert.Equal(270f, Angle());
        loader.Enabled = false;
        _application.Step(5, 0.11);
        loader.Enabled = true;
        // Switching it on again moves it one notch at once, from 270 to 240. Had the five steps in
        // between counted, it would be far beyond that.
        Assert.Equal(240f, Angle());
    }

    private sealed class ColorCanvas : ICanvas
    {
        public string Order { get; private set; } = "";

        public void Draw(ReadOnlySpan<CanvasVertex> vertices, ReadOnlySpan<CanvasBatch> batches)
        {
            // Four vertices make up one sprite, so the first of each four is enough.
            for (int i = 0; i < vertices.Length; i += 4)
                Order += (char)vertices[i].Color.R;
        }
    }
}
