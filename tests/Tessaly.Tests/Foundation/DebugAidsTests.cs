/*
 * Checks the debugging helpers: the frame-rate label, the line drawings for boxes and arrows, and
 * the runner for test fixtures. The drawing tests step a TestApplication and read what the
 * components hold afterwards, while the runner tests pass fixture types to UnitTestManager and
 * look at its items. xUnit builds a new instance of the class for each case, so each case has its
 * own application.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Foundation.SelfTest;
using Tessaly.UI;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class DebugAidsTests : IDisposable
{
    /// <summary>
    /// Static because the runner gets only the type of Fixture, which leaves the test no instance
    /// to ask.
    /// </summary>
    private static readonly List<string> Calls = [];
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Theory]
    [InlineData(60, "FPS: 60.0", 0f, 1f)]
    [InlineData(25, "FPS: 25.0", 1f, 0.92156863f)]
    [InlineData(9, "FPS: 9.0", 1f, 0f)]
    public void The_frame_rate_shows_in_its_colour(int rate, string text, float red, float green)
    {
        Label label = Look.Text(new SceneObject("Panel"), "Rate", "", 0f, 0f);
        label.SceneObject.Add<FPSDebug>();
        // Runs about 2.5 seconds at each rate: 60 gives 150 frames, 25 gives 62 because the
        // integer division truncates, and 9 gives 22.
        _application.Step(rate * 5 / 2, seconds: 1d / rate);
        Assert.Equal((text, red, green), (label.Text, label.Color.R, label.Color.G));
    }

    [Fact]
    public void A_box_has_twelve_edges_and_an_arrow_points_ahead_for_one_frame()
    {
        var lines = new SceneObject("Lines").Add<DebugLines>();
        DrawBounds.ForDebug(new Bounds(Vector3.One, new Vector3(1f, 2f, 3f)), Color.Black, duration: 1f);
        DrawArrow.ForDebug(Vector3.Zero, Vector3.UnitX * 5f);
        // The last two lines form the arrow's head and end 0.235 short of its tip at x = 5.
        Assert.All(lines.Lines.TakeLast(2), static head => Assert.Equal(5f - 0.235f, head.To.X, 0.001f));
        _application.Step();
        // After one frame only the box is left, as it lasts a second. Four edges each of 2, 4 and
        // 6 add up to 48, and Distinct keeps a repeated line from counting twice.
        Assert.Equal(4 * (2f + 4f + 6f), lines.Lines.Distinct().Sum(static line => Vector3.Distance(line.From, line.To)));
    }

    [Fact]
    public void The_runner_sets_a_fixture_up_once_and_expects_only_the_exact_exception()
    {
        Calls.Clear();
        var manager = new UnitTestManager([typeof(string), typeof(Fixture)]);
        manager.RunTests();
        Assert.Equal(["set up", "first", "second", "tear down"], Calls);
        // The type string adds no item. ArgumentNullException derives from ArgumentException, yet
        // Second counts as failed because the type must match exactly.
        Assert.Equal([("Fixture::First", true), ("Fixture::Second", false)],
            manager.TestItems.Select(static item => (item.Name, item.Success == true)));
        Assert.Contains("ArgumentNullException", manager.TestItems[1].Message);
        Assert.Null(Scenes.FindObject("MessageWnd (Test)"));
    }

    [Fact]
    public void A_failing_set_up_ends_the_run_but_not_the_runner()
    {
        var manager = new UnitTestManager([typeof(BrokenFixture)]);
        Assert.Throws<IOException>(manager.RunTests);
        Assert.False(manager.IsRunning);
    }

    [TestFixture]
    private sealed class Fixture : TestBase
    {
        public override void SetUp()
        {
            base.SetUp();
            Calls.Add("set up");
        }

        public override void TearDown()
        {
            base.TearDown();
            Calls.Add("tear down");
        }

        [Test, ExpectedException(typeof(ArgumentException))]
        public void First()
        {
            Assert.Equal("MessageWnd (Test)", ScriptInstantiator!.InstantiateScript<MessageWnd>().SceneObject.Name);
            Calls.Add("first");
            throw new ArgumentException();
        }

        [Test, ExpectedException(typeof(ArgumentException))]
        public void Second()
        {
            Calls.Add("second");
            throw new ArgumentNullException();
        }
    }

    [TestFixture]
    private sealed class BrokenFixture : TestBase
    {
        public override void SetUp() => throw new IOException();
    }
}
