/*
 * Follows changes in the map through the background builds to the meshes on scene objects. The
 * constructor sets up materials, enables and builds the chunklets and steps once, so each test
 * starts from a finished picture. Tests then dig, dirty or switch something, let the workers
 * finish and compare. GetQuads turns what is shown into a set of strings, so two pictures can be
 * subtracted from each other. Several tests depend on what happens between two frames, so the
 * order of Step and WaitForWorkers matters.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Tests.Meshing;

/// <summary>The meshes that the player sees, from the map over the workers to the objects of the scene.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class ShownWorldTests : IDisposable
{
    private readonly TestWorld _world = new();

    public ShownWorldTests()
    {
        var scene = new SceneObject("Materials");
        scene.Add<MapResources>();
        TexturePacks.Create(scene);
        foreach (Chunklet chunklet in Chunklets)
        {
            chunklet.Enable();
            chunklet.BuildSync();
        }
        _world.Step();
    }

    private IEnumerable<Chunklet> Chunklets => _world.Map.SelectMany(chunk => chunk!.Chunklets);

    public void Dispose()
    {
        // The offset is static and would otherwise darken the worlds of later tests.
        SunLightController.CurrentLightLevelOffset = 0;
        _world.Dispose();
    }

    [Fact]
    public void Digging_changes_the_picture_there_and_nowhere_else()
    {
        HashSet<string> before = GetQuads();
        // Map x 15 is scene x -15. The cell is at a corner of its chunk, so two of its neighbours
        // belong to other chunks.
        var hole = new Vector3(-15f, TestWorld.GroundHeight - 1, 0f);
        _world.Remove(15, TestWorld.GroundHeight - 1, 0);
        _world.WaitForWorkers();
        HashSet<string> after = GetQuads();

        // The top of the block goes; its bed and the sides of its neighbours appear, in three chunks.
        Assert.Single(before.Except(after), quad => IsAt(quad, hole));
        Assert.Equal(5, after.Except(before).Count(quad => IsAt(quad, hole)));
        // The total equals the count at the hole, so nothing new appeared elsewhere; as light is
        // part of each string, a changed colour would count too.
        Assert.Equal(5, after.Except(before).Count());
    }

    [Fact]
    public void A_hole_is_seen_though_an_older_build_comes_back_empty_after_it()
    {
        Chunklet buried = _world.Map.GetChunk(Vector2i.Zero).Chunklets[2];
        _world.Remove(8, 56, 8);
        _world.WaitForWorkers();

        buried.SetPriorityDirty();
        int finished = ThreadProcessor.Instance!.FinishedTasksCount;
        _world.Step();
        // Waits for the worker without another Step, so no frame passes between the end of the
        // empty build and the digging. The newer build, which has the hole, must win over that
        // older result.
        Assert.True(SpinWait.SpinUntil(() => ThreadProcessor.Instance.FinishedTasksCount > finished, TimeSpan.FromMinutes(1)));
        _world.Remove(8, 40, 8);
        _world.WaitForWorkers();
        Assert.False(buried.IsMeshEmpty);
    }

    [Fact]
    public void New_colours_that_a_dig_has_overtaken_are_dropped_in_silence()
    {
        var log = new List<string>();
        EngineLog.Written += Listen;
        using var isDug = new ManualResetEventSlim();
        // Occupies a worker until isDug is set, so that the new colours are still waiting when the
        // block is removed.
        ThreadProcessor.AddTask(isDug.Wait, ThreadProcessor.Priority.Normal);
        // Subtraction binds tighter than the shift: this is (GroundHeight - 1) >> SizeYBits, the
        // chunklet of the topmost ground block.
        _world.Map.GetChunk(Vector2i.Zero).Chunklets[TestWorld.GroundHeight - 1 >> Chunklet.SizeYBits].SetLightDirty();
        _world.Step();
        _world.Remove(8, TestWorld.GroundHeight - 1, 8);
        // Must come before WaitForWorkers, which would otherwise wait for a task that can't end.
        isDug.Set();
        _world.WaitForWorkers();
        EngineLog.Written -= Listen;
        Assert.Empty(log);

        void Listen(string text, string stack, LogKind kind) => log.Add(text);
    }

    [Fact]
    public void What_a_worker_hides_and_shows_again_within_a_frame_is_still_seen()
    {
        HashSet<string> before = GetQuads();
        var worker = new Thread(() =>
        {
            foreach (Chunklet chunklet in Chunklets)
            {
                chunklet.NearPlayer = false;
                chunklet.Disable();
                chunklet.Enable();
            }
        });
        worker.Start();
        // Both changes are complete before the next frame, which sees only their sum.
        worker.Join();
        _world.WaitForWorkers();
        Assert.True(before.SetEquals(GetQuads()));
    }

    /// <summary>Blended faces of one mesh aren't sorted, so far lava would show through near lava.</summary>
    [Fact]
    public void Water_lets_one_see_through_and_lava_does_not()
    {
        Material[] materials = AtlasResources.Instance!.GetBlockMaterials();
        Assert.Equal(Shaders.Blended, materials[BlockSet.Instance[BlockSet.WATER_ID]!.AtlasId].Shader);
        Assert.Equal(Shaders.Opaque, materials[BlockSet.Instance[BlockSet.LAVA_ID]!.AtlasId].Shader);
    }

    [Fact]
    public void Another_texture_pack_reaches_what_is_shown()
    {
        // The renderer is fetched before the switch, so the test shows that existing objects
        // follow the new pack without being built again.
        MeshRenderer renderer = Chunklets.First(chunklet => !chunklet.IsMeshEmpty).ChunkletGo!.SceneObject.Get<MeshRenderer>()!;
        Texture? classic = renderer.Material!.Texture;
        OptionsStorage.TexturePack = AtlasTypeEnum.Modern;
        Assert.NotSame(classic, renderer.Material!.Texture);
        Assert.Equal(AtlasResources.Instance!.GetBlockMaterials(), renderer.Materials);
    }

    [Fact]
    public void Dusk_reaches_a_mesh_that_is_under_way()
    {
        var scene = new SceneObject("Unseen sky", isActive: false);
        var sunLight = new SunLightController(_world.Map, SkyRig.Create(scene, scene.Add<Camera>(), _world.Map), new TimeController());
        Chunklet chunklet = Chunklets.First(chunklet => !chunklet.IsMeshEmpty);
        chunklet.SetDirty();
        _world.Step();
        // Lets the build get under way before dusk falls. The wait ends after a second at the
        // latest, and its result isn't checked.
        SpinWait.SpinUntil(() => ThreadProcessor.Instance is { QueuedTasksCount: 1, IsBusy: false }, 1000);
        SunLightController.CurrentLightLevelOffset = -11;
        sunLight.UpdateMap();
        _world.WaitForWorkers();

        Mesh mesh = chunklet.ChunkletGo!.SceneObject.Get<MeshRenderer>()!.Mesh!;
        // Full sky light gives 15 - 11 = 4, so the brightest colour must be level 4 at full shade.
        // A mesh that kept the old offset would be brighter.
        Assert.Equal(FaceLight.GetColor(4, 255), mesh.Colors.ToArray().MaxBy(color => color.R));
    }

    /// <summary>
    /// Reads the centre back from the first field, written by Vector3 as &lt;x, y, z&gt;; this
    /// needs a culture that separates numbers with ", ". A face lies 0.5 from the centre of its
    /// block, so 0.51 takes in the six faces around the cell.
    /// </summary>
    private static bool IsAt(string quad, Vector3 place)
    {
        float[] center = [.. quad.Split(';')[0].Trim('<', '>').Split(", ").Select(float.Parse)];
        return Vector3.Distance(new Vector3(center), place) < 0.51f;
    }

    // Each face by its centre in the scene, with its corners, picture and light.
    private HashSet<string> GetQuads()
    {
        var quads = new HashSet<string>();
        foreach (Chunklet chunklet in Chunklets)
        {
            // Checked first, because ChunkletGo is taken for granted below.
            if (chunklet.IsMeshEmpty)
                continue;
            SceneObject shown = chunklet.ChunkletGo!.SceneObject;
            Mesh mesh = shown.Get<MeshRenderer>()!.Mesh!;
            for (int i = 0; i < mesh.VertexCount; i += 4)
            {
                Vector3 first = shown.ToWorld(mesh.Vertices[i]);
                Vector3 third = shown.ToWorld(mesh.Vertices[i + 2]);
                quads.Add($"{(first + third) / 2f};{first};{mesh.UV[i]};{mesh.Colors[i]}");
            }
        }
        return quads;
    }
}
