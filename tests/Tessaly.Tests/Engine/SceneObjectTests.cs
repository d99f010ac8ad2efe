/*
 * Checks the life cycle of scene objects and components, cloning from templates, parent and child
 * positions, and rotation helpers. The nested Recorder writes its callbacks into one static list,
 * and TakeSteps returns and empties that list, so an assertion sees only what happened since the
 * previous call. Because the list outlives a test, tests that read it drain it first. Frames
 * advance only when a test calls Step.
 */
using Engine.Widgets;

namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class SceneObjectTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_component_finds_its_neighbours_when_a_scene_creates_it()
    {
        TakeSteps();
        Scenes.Register("Room", () =>
        {
            // "b" does not exist yet when this component is added. It is found all the same,
            // because OnCreated is held back until the whole factory has run.
            new SceneObject("a").Add(new Recorder { Neighbour = "b" });
            var b = new SceneObject("b");
            b.Add<Recorder>();
            new SceneObject("c", b, isActive: false).Add<Recorder>();
        });

        Scenes.Load("Room");
        // Creation is finished for both objects before either is enabled. The inactive "c" gets no
        // callback at all.
        Assert.Equal(["created a sees b", "created b", "enabled a", "enabled b"], TakeSteps());

        _application.Step(2);
        Assert.Equal(["first a", "first b", "frame a", "frame b", "frame a", "frame b"], TakeSteps());

        SceneObject found = Scenes.FindObject("b")!;
        // Destruction comes in two parts: lookups lose the object at once, while its callbacks
        // wait for the next step, in which it gets no more OnFrame.
        found.Destroy();
        Assert.Null(Scenes.FindObject("b"));
        Assert.Empty(TakeSteps());
        _application.Step();
        Assert.Equal(["frame a", "disabled b", "destroyed b"], TakeSteps());
    }

    [Fact]
    public void What_was_set_up_on_enabling_is_undone_once_at_each_disabling()
    {
        var node = new SceneObject("button");
        Button button = node.Add<Button>();
        int undone = 0;
        button.AtDisable(() => undone++);
        node.SetActive(false);
        node.SetActive(true);
        // The first action ran at the first disabling and must be forgotten by now. Destroying
        // then adds only 10, giving 11; an action that was kept would make it 12.
        button.AtDisable(() => undone += 10);
        Assert.Equal(1, undone);
        node.DestroyNow();
        Assert.Equal(11, undone);
    }

    [Fact]
    public void A_template_clone_is_whole_before_its_components_are_created()
    {
        TakeSteps();
        var template = new Template("pair", root =>
        {
            root.Add(new Recorder { Neighbour = "child" });
            new SceneObject("child", root).Add<Recorder>();
        });
        // The prototype already holds its components, yet none of their callbacks has run; those
        // belong to clones.
        Assert.NotNull(template.Prototype.Get<Recorder>());
        Assert.Empty(TakeSteps());

        SceneObject clone = template.Clone(localPosition: new Vector3(1, 2, 3));
        Assert.Equal(["created pair sees child", "created child", "enabled pair", "enabled child"], TakeSteps());
        // The child has no offset of its own, so its world position equals that given to the root.
        Assert.Equal(new Vector3(1, 2, 3), clone.Children[0].Position);
    }

    [Fact]
    public void Of_a_template_that_fails_nothing_stays()
    {
        TakeSteps();
        var template = new Template("half", root =>
        {
            root.Add<Recorder>();
            new SceneObject("child", root).Add<Recorder>();
            throw new InvalidOperationException("on purpose");
        });
        Assert.Throws<InvalidOperationException>(() => template.Clone());
        Assert.Null(Scenes.FindObject("half"));
        // Callbacks left pending by the failed clone would show up here, together with those of
        // the new object.
        new SceneObject("next").Add<Recorder>();
        Assert.Equal(["created next", "enabled next"], TakeSteps());
    }

    [Fact]
    public void Moving_a_parent_moves_what_is_beneath_it()
    {
        var parent = new SceneObject("parent") { LocalPosition = new Vector3(10, 0, 0) };
        var child = new SceneObject("child", parent) { LocalPosition = new Vector3(0, 0, 2) };
        Assert.Equal(new Vector3(10, 0, 2), child.Position);

        // A quarter turn about Y carries the child's local offset (0, 0, 2) to (2, 0, 0), hence 10
        // + 2 = 12 on X. The tolerance absorbs float error from the rotation.
        parent.LocalEulerAngles = new Vector3(0, 90, 0);
        Assert.True(Vector3.Distance(new Vector3(12, 0, 0), child.Position) < 1e-5f);

        var other = new SceneObject("other") { LocalPosition = new Vector3(0, 5, 0) };
        // A new parent keeps the local position, not the world position: (0, 5, 0) + (0, 0, 2).
        child.Parent = other;
        Assert.Equal(new Vector3(0, 5, 2), child.Position);
    }

    [Fact]
    public void A_failing_step_is_logged_and_the_frame_goes_on()
    {
        LoggedErrors.Expect("on purpose");
        var lines = new List<string>();
        void Listen(string text, string stack, LogKind kind) => lines.Add($"{kind} {text}");
        // The event is static, so the handler has to be removed in the finally block or it would
        // go on listening during later tests.
        EngineLog.Written += Listen;
        try
        {
            TakeSteps();
            new SceneObject("bad").Add<Failing>();
            new SceneObject("good").Add<Recorder>();
            // Drops the created and enabled entries, leaving just those of the coming frame.
            TakeSteps();
            // "bad" was added first and throws in its OnFrame; "good" must still get its first
            // frame and its frame.
            _application.Step();
            Assert.Equal(["first good", "frame good"], TakeSteps());
            Assert.Equal(["Exception InvalidOperationException: on purpose"], lines);
        }
        finally
        {
            EngineLog.Written -= Listen;
        }
    }

    /// <summary>
    /// The angles themselves are compared, not the rotations, so 350 has to come back as 350 and
    /// not as the equivalent -10.
    /// </summary>
    [Theory]
    [InlineData(10, 200, 30)]
    [InlineData(350, 0, 0)]
    [InlineData(0, 90, 270)]
    public void Angles_survive_the_way_through_a_rotation(float x, float y, float z)
    {
        Vector3 angles = Rotations.ToEuler(Rotations.FromEuler(x, y, z));
        Assert.True(Vector3.Distance(new Vector3(x, y, z), angles) < 0.01f, angles.ToString());
    }

    [Fact]
    public void Looking_along_a_direction_turns_forward_into_it()
    {
        // Rotating the unit Z vector keeps its length at one, so the target must have length one
        // too.
        var direction = Vector3.Normalize(new Vector3(1, -0.5f, -2));
        Assert.True(Vector3.Distance(direction, Vector3.Transform(Vector3.UnitZ, Rotations.Look(direction))) < 1e-5f);
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, 90, 0))) < 1e-5f);
    }

    private static string[] TakeSteps()
    {
        // The spread copies the entries before Clear; returning the list itself would hand out an
        // empty one.
        string[] steps = [.. Recorder.Steps];
        Recorder.Steps.Clear();
        return steps;
    }

    private sealed class Recorder : Component
    {
        public static readonly List<string> Steps = [];

        public string Neighbour = "";

        /// <summary>
        /// The lookup happens inside the callback, so it shows what the scene held at that moment.
        /// A missing neighbour leaves nothing after "sees".
        /// </summary>
        protected override void OnCreated() =>
            Steps.Add($"created {SceneObject.Name}" + (Neighbour == "" ? "" : $" sees {Scenes.FindObject(Neighbour)?.Name}"));

        protected override void OnEnabled() => Steps.Add($"enabled {SceneObject.Name}");

        protected override void OnFirstFrame() => Steps.Add($"first {SceneObject.Name}");

        protected internal override void OnFrame() => Steps.Add($"frame {SceneObject.Name}");

        protected override void OnDisabled() => Steps.Add($"disabled {SceneObject.Name}");

        protected override void OnDestroyed() => Steps.Add($"destroyed {SceneObject.Name}");
    }

    private sealed class Failing : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("on purpose");
    }
}
