/*
 * Checks that the sky, the fog, the cave darkness and the light level follow the hour, the game
 * mode and the place of the eye. The constructor gives each test its own scene: a paused clock, a
 * camera as the eye, and an environment over a TestWorld. A test typically sets the clock, the eye
 * or some blocks, lets _world.Step run frames so that the controllers react, and then reads their
 * state. Fog, the options and the light level offset are static, so they outlive a single test.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;
using Environment = Tessaly.World.Environment;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class SkyTests : IDisposable
{
    private readonly TestWorld _world = new(radius: 3);
    private readonly TimeController _clock;
    private readonly Environment _environment;
    private readonly SceneObject _eye;

    public SkyTests()
    {
        // Some tests set the static ChunkletLookRadius to 2, so the options are initialised anew
        // before each test.
        OptionsStorage.Init();
        var scene = new SceneObject("Sky test");
        _clock = scene.Add<TimeController>();
        // While paused, the clock keeps the hour a test has set, however many frames it steps. The
        // test that needs ticks resumes it with the same object.
        TimeController.PauseTime(this);
        _eye = new SceneObject("Player camera", scene) { LocalPosition = new Vector3(0f, 80f, 0f) };
        _environment = SkyRig.Create(scene, _eye.Add<Camera>(), _world.Map);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The cases mirror each other around noon: 7.5 hours to either side take the sun 96.4 degrees
    /// from 90, which is 6.4 beyond 0 and 180.
    /// </summary>
    [Theory]
    [InlineData(4, 30, -6.4f)]
    [InlineData(12, 0, 90f)]
    [InlineData(19, 30, 186.4f)]
    public void The_sun_crosses_the_sky_by_day(int hours, int minutes, float angle) =>
        Assert.Equal(angle, SunController.GetAngle(new TimeDate(hours, minutes, 0)), 0.1f);

    [Theory]
    [InlineData(12, 0, true, false, false)]
    [InlineData(18, 45, true, false, false)]
    [InlineData(21, 0, false, true, true)]
    [InlineData(5, 15, true, false, false)]
    public void Sun_moon_and_stars_keep_their_hours(int hours, int minutes, bool sun, bool moon, bool stars)
    {
        _clock.Init(new TimeDate(hours, minutes, 0).Ticks);
        _environment.Init(isSurvivalMode: true);
        _world.Step(frames: 20);
        Assert.Equal(
            (sun, moon, stars),
            (_environment.Sun.Sun.IsActive, _environment.Moon.Moon.IsActive, _environment.Stars.Dome.IsEnabled));
    }

    [Theory]
    [InlineData(19, 31, 2f, 0f)]
    [InlineData(20, 29, 1f, 1f)]
    [InlineData(4, 1, 1f, 1f)]
    [InlineData(4, 59, 2f, 0f)]
    public void The_moon_grows_and_fades_towards_the_horizon(int hours, int minutes, float scale, float alpha)
    {
        // At 19:31 the moon has twice its usual size, so half of what is measured here serves as
        // the unit. The clock then jumps without another Init of the environment, so the moon has
        // to follow the hour by its frames alone.
        _clock.Init(new TimeDate(19, 31, 0).Ticks);
        _environment.Init(isSurvivalMode: true);
        _world.Step(frames: 20);
        SceneObject moon = _environment.Moon.Moon;
        float usual = moon.LocalScale.X / 2f;
        _clock.Init(new TimeDate(hours, minutes, 0).Ticks);
        _world.Step(frames: 20);
        Assert.Equal(scale, moon.LocalScale.X / usual, 0.1f);
        Assert.Equal(alpha, moon.Get<MeshRenderer>()!.Material!.Color.A, 0.1f);
    }

    [Fact]
    public void Creative_worlds_have_clouds_alone()
    {
        _environment.Init(isSurvivalMode: false);
        _world.Step(frames: 20);
        Assert.False(
            _environment.Sun.SceneObject.IsActive || _environment.Moon.SceneObject.IsActive || _environment.Stars.SceneObject.IsActive);
        Assert.Equal(20, _environment.Clouds.Clouds.Count);
    }

    [Fact]
    public void Clouds_that_leave_are_replaced_on_the_other_side()
    {
        CloudController clouds = _environment.Clouds;
        SceneObject cloud = clouds.Clouds[0].Cloud;
        // Just short of 100, so that one step carries the cloud over the limit. Its successor is
        // last in the list and has drifted less than 0.1 from -100.
        cloud.LocalPosition = new Vector3(99.999f, 0f, 0f);
        _world.Step();
        Assert.Equal(20, clouds.Clouds.Count);
        Assert.True(cloud.IsDestroyed);
        Assert.InRange(clouds.Clouds[^1].Cloud.LocalPosition.X, -100f, -99.9f);
    }

    [Fact]
    public void The_sky_is_the_same_after_the_computer_has_slept()
    {
        CloudController clouds = _environment.Clouds;
        // Clouds from 99 on are left out, because even a short drift may rightly take them over
        // the limit at 100. The others must survive a step of eight hours, which would sweep them
        // away if it counted in full.
        SceneObject[] before = [.. clouds.Clouds.Select(static cloud => cloud.Cloud).Where(static cloud => cloud.LocalPosition.X < 99f)];
        _world.Step(seconds: 8 * 3600d);
        Assert.Equal(20, clouds.Clouds.Count);
        Assert.All(before, static cloud => Assert.False(cloud.IsDestroyed));
    }

    [Fact]
    public void Water_and_lava_close_in_on_the_eyes()
    {
        _environment.Init(isSurvivalMode: false);
        // The cell is taken before the eye rises by one, so the water set above it surrounds the
        // raised eye. Lowering the eye later brings it back into this cell, out of the water.
        var cell = Vector3i.Scene2MapPosition(_eye.Position);
        _eye.Position += Vector3.UnitY;
        _world.Map.SetBlock(TestWorld.Cell(BlockSet.STILL_WATER_ID), cell + Vector3i.Up);
        // The background colour depends on the light, so it gets a known value: at 0.5 the
        // expected red is 53.5 / 255, about 0.21.
        _environment.Light = 0.5f;
        _world.Step();
        Assert.Equal(OptionsStorage.FogDistance * 0.3f, Fog.End, 0.001f);
        Assert.False(Fog.IsFlat, "water must hide what is deep below");
        Assert.Equal(53.5f / 255f, _environment.BackgroundCamera.ClearColor.R, 0.001f);
        Assert.False(_environment.Clouds.IsVisible);

        _eye.Position -= Vector3.UnitY;
        _world.Step();
        Assert.Equal((OptionsStorage.FogDistance * 0.9f, (float)OptionsStorage.FogDistance), (Fog.Start, Fog.End));
        Assert.True(Fog.IsFlat, "the land must be seen from above");
        Assert.True(_environment.Clouds.IsVisible);
        // Assert.Throws compares the parameter name too, so renaming "et" in SetEnvironment breaks
        // this line.
        Assert.Throws<ArgumentOutOfRangeException>("et", () => _environment.SetEnvironment((EnvironmentType)3));
    }

    [Fact]
    public void Caves_end_in_darkness_and_the_open_land_in_the_colour_of_the_sky()
    {
        OptionsStorage.ChunkletLookRadius = 2;
        CaveDarkness cave = Scenes.FindOnly<CaveDarkness>();
        Vector3 outside = _eye.Position;
        // Darkness is compared exactly with 0 and 1 in this test, so sixty frames must be enough
        // for the change to finish.
        _world.Step(frames: 60);
        Assert.Equal((0f, true), (Fog.Darkness, cave.Dome.IsHidden));

        _eye.Position = new Vector3(0f, TestWorld.GroundHeight - 10f, 0f);
        _world.Map.SetBlock(new BlockData(0).WithLight(1, 1), Vector3i.Scene2MapPosition(_eye.Position));
        _world.Step(frames: 60);
        Assert.Equal((1f, false), (Fog.Darkness, cave.Dome.IsHidden));
        Mesh dome = cave.Dome.Mesh!;
        // Takes the corners that the triangles use, in scene coordinates. With the eye 10 below
        // the ground, the highest must lie 5 to 10 above the eye, so the dome never rises out of
        // the land.
        float[] heights = [.. dome.GetIndices(0).ToArray().Select(corner => Vector3.Transform(dome.Vertices[corner], cave.Dome.ToWorld).Y)];
        Assert.InRange(heights.Max(), TestWorld.GroundHeight - 5f, TestWorld.GroundHeight);

        _eye.Position = outside;
        _world.Step(frames: 60);
        Assert.Equal((0f, true), (Fog.Darkness, cave.Dome.IsHidden));
    }

    /// <summary>The eyes are two blocks from the edge.</summary>
    [Theory]
    [InlineData("down from a tower", 10, -1f, false)]
    [InlineData("along a tunnel", -20, 0f, true)]
    [InlineData("up out of a tunnel's end", -20, 1f, true)]
    [InlineData("out of a house at the edge", 2, -0.15f, false)]
    [InlineData("through a window far from the ends of its wall", -20, 0f, false, BlockSet.GLASS_ID)]
    public void Beyond_the_edge_of_a_small_world_only_tunnels_end_in_darkness(
        string look, int height, float slope, bool isDark, byte outermost = 0)
    {
        OptionsStorage.ChunkletLookRadius = 2;
        MakeSmall(radius: 3);
        // The outermost cell of the land that MakeSmall loads for radius 3; the two numbers must
        // change together.
        const int Edge = 63;
        // Sets a strip three cells long, nine wide and one high with faint light. Only its last
        // row, at the edge, takes the block of the case, such as glass.
        for (int x = Edge - 2; x <= Edge; x++)
            for (int z = -4; z <= 4; z++)
                _world.Map.SetBlock(
                    new BlockData(x == Edge ? outermost : (byte)0, 0, 1, 1), new Vector3i(x, TestWorld.GroundHeight + height, z));
        // The map's x runs against that of the scene: cells 61 to 63 lie towards negative x, so
        // the eye at 2 - 63 = -61 is in the first row of the strip and looks along -x to the edge.
        _eye.Position = new Vector3(2 - Edge, TestWorld.GroundHeight + height, 0f);
        _world.Step(frames: 60);

        Mesh dome = Scenes.FindOnly<CaveDarkness>().Dome.Mesh!;
        Vector3 direction = Vector3.Normalize(new Vector3(-1f, slope, 0f));
        // The largest dot product of unit vectors marks the corner closest to the line of sight. A
        // slope of -0.15, for instance, looks about 8.5 degrees down.
        int nearest = Enumerable.Range(0, dome.Vertices.Length).MaxBy(i => Vector3.Dot(Vector3.Normalize(dome.Vertices[i]), direction));
        // The comparison with MaxValue binds first: a corner counts as dark when its alpha is
        // below 255.
        Assert.True(isDark == dome.Colors[nearest].A < byte.MaxValue, look);
    }

    [Fact]
    public void Night_reaches_the_light_of_the_world()
    {
        new SceneObject("Meshes").Add<MapResources>();
        var light = new SunLightController(_world.Map, _environment, _clock);
        List<int> offsets = [];
        // Listening starts before SubscribeForTicks, so an offset reported too early or twice
        // would also be in the list and fail the comparison with a single -11.
        light.CurrentLightLevelOffsetChanged += offsets.Add;
        light.SubscribeForTicks();
        // One tick before 13800, so that the few short frames after ResumeTime are enough to bring
        // the change.
        _clock.Init(13799);
        TimeController.ResumeTime(this);
        _world.Step(frames: 3, seconds: 0.05);
        Assert.Equal([-11], offsets);
        Assert.Equal(-11, SunLightController.CurrentLightLevelOffset);
        // Index 4 is 15 - 11, the offset taken from 15.
        Assert.Equal(LightComputer.LightCoef[4], _environment.Light);
        // The offset is static, so lighting is updated with 0 at the end rather than leaving the
        // night to later tests.
        light.UpdateLighting(0);
    }

    [Fact]
    public void A_world_that_is_entered_at_night_is_dark_before_its_first_tick()
    {
        // The clock is set first and stays paused, so the offset must be right without any tick to
        // bring it.
        _clock.Init(15000);
        var light = new SunLightController(_world.Map, _environment, _clock);
        light.SubscribeForTicks();
        Assert.Equal(-11, SunLightController.CurrentLightLevelOffset);
        light.UpdateLighting(0);
    }

    [Fact]
    public void A_seed_always_has_the_same_stars()
    {
        Vector3[] stars = [.. StarsController.CreateStars(5).Vertices];
        Assert.Equal(400, stars.Length);
        Assert.True(stars.AsSpan().SequenceEqual(StarsController.CreateStars(5).Vertices));
        Assert.False(stars.AsSpan().SequenceEqual(StarsController.CreateStars(6).Vertices));
    }

    /// <summary>The world ends with the loaded land.</summary>
    private void MakeSmall(int radius)
    {
        var chunks = new Bounds2i(Vector2i.Zero, radius);
        List<Vector2i> positions = [];
        chunks.GetVectorsIntoList(positions);
        // Init comes before the chunks are set, and takes the same bounds twice so that the world
        // reaches no further than what is loaded.
        _world.Map.Init(chunks, chunks, seed: 5);
        positions.ForEach(position => _world.Map.SetChunk(TestWorld.NewChunk(position)));
    }
}
