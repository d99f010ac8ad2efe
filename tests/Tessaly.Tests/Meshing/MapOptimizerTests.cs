/*
 * Runs a MapOptimizer on a test world with a player and checks which land is loaded, lit, shown,
 * saved and dropped as the player moves. Start sets the view radius, begins the first build and
 * waits for it; a test then moves the player, steps the world and lets the workers finish before
 * it looks. Shelf takes the place of the region files, so edits can be followed out of the map and
 * back. The radius is a global option, which Dispose restores.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Tests.Meshing;

[Collection(ApplicationCollection.Name)]
public sealed class MapOptimizerTests : IDisposable
{
    /// <summary>
    /// Read before a test can change it, since Start writes to the global option.
    /// </summary>
    private readonly int _oldRadius = OptionsStorage.ChunkletLookRadius;
    private readonly TestPlayer _game = new();
    private readonly Shelf _shelf = new();
    private readonly List<int> _progress = [];
    private readonly MapOptimizer _optimizer;
    private bool _isBuilt;

    public MapOptimizerTests()
    {
        new SceneObject("Resources").Add<MapResources>();
        _optimizer = Map.SceneObject.Add(new MapOptimizer { Map = Map, Player = Player });
        // Both events are hooked up here, before Start calls Init, so that no report is missed.
        _optimizer.InitialBuildProgressChanged += _progress.Add;
        _optimizer.InitialBuildCompleted += () => _isBuilt = true;
    }

    private Map Map => _game.World.Map;

    private Player Player => _game.Player;

    public void Dispose()
    {
        OptionsStorage.ChunkletLookRadius = _oldRadius;
        _game.Dispose();
    }

    [Theory]
    [InlineData(2, new[] { 20, 95, 100 })]
    [InlineData(3, new[] { 20, 38, 95, 100 })]
    [InlineData(4, new[] { 20, 38, 57, 76, 95, 100 })]
    public void The_first_build_reports_how_far_it_is(int radius, int[] progress)
    {
        Start(radius);
        Assert.Equal(progress, _progress);
        // The view is 2 * radius + 1 chunks wide and has a border of one chunk on either side.
        // Radius 2 gives 7 * 7 = 49.
        Assert.Equal((2 * radius + 3) * (2 * radius + 3), Map.OfType<Chunk>().Count());
        Assert.Equal(new Vector3i(58, TestWorld.GroundHeight, 68), Player.SpawnWorldPosition);
        Assert.Equal(Chunk.ToChunkPosition(58, 68), Chunk.ToChunkPosition(Player.Position3i));
        // Section 3 holds the surface of the ground below the spawn point, which lies in chunk (3,
        // 4), so it must have a mesh.
        Assert.False(Map.GetChunkletData(new Vector3i(3, 3, 4)).IsMeshEmpty);
    }

    [Fact]
    public void The_world_is_put_in_order_when_the_player_turns_away_or_enters_another_chunklet()
    {
        Start(radius: 2);
        var here = new PlayerTransform(Player.Position3i, Player.Rotation);
        Assert.False(_optimizer.IsPlayerTransformChanged(here));
        // The limit for turning lies between 29.9 and 31 degrees. Smaller turns must not cause the
        // work of putting the world in order.
        Assert.False(_optimizer.IsPlayerTransformChanged(here with { Rotation = Turned(29.9f) }));
        Assert.True(_optimizer.IsPlayerTransformChanged(here with { Rotation = Turned(31f) }));
        // The player's chunklet reaches from (48, 64, 64) to (63, 79, 79). This is a corner cell
        // of it, and the next two positions lie one cell outside, in x and in y.
        Assert.False(_optimizer.IsPlayerTransformChanged(here with { Position = new Vector3i(48, 64, 79) }));
        Assert.True(_optimizer.IsPlayerTransformChanged(here with { Position = new Vector3i(47, 64, 79) }));
        Assert.True(_optimizer.IsPlayerTransformChanged(here with { Position = new Vector3i(48, 63, 79) }));

        static Quaternion Turned(float degrees) => Rotations.FromEuler(0f, degrees, 0f);
    }

    [Fact]
    public void All_that_is_near_is_shown_wherever_the_player_goes()
    {
        Start(radius: 3);
        var random = new Random(7);
        for (int walk = 0; walk < 4; walk++)
        {
            // Faster than the workers can follow, with a rest at the end.
            Vector3i way = Vector3i.Directions[random.Next(4)] * 9 + Vector3i.Directions[random.Next(4)] * 5;
            for (int i = 0; i < 12; i++)
            {
                Player.SetPosition(Player.Position3i + way);
                Player.Look(Rotations.FromEuler(0f, random.Next(360), 0f));
                _game.World.Step();
            }
            // What is near is promised once the workers have caught up, not during the walk, so
            // the check has to wait.
            _game.World.WaitForWorkers();
            List<Vector3i> near = [];
            GetColumnsAround(3).GetVectorsIntoList(near);
            // A chunklet that counts as visible must have a mesh; one that can't be seen may do
            // without.
            foreach (Chunklet chunklet in near.Select(Map.GetChunkletData))
                Assert.True(chunklet is { NearPlayer: true } && (!chunklet.IsVisible || !chunklet.IsMeshEmpty), $"{chunklet.Position}");
            // The player may be switched off while land is missing, and must be on again once it
            // is there.
            Assert.True(Player.Enabled);
        }
    }

    [Fact]
    public void The_room_for_the_player_ends_just_inside_the_outer_cells()
    {
        Start(radius: 2, new Bounds2i(Vector2i.Zero, new Vector2i(7, 7)));

        // The limits span 8 chunks, cells 0 to 127, whose outer sides lie at -0.5 and 127.5. The
        // room ends 0.1 inside them, and x is mirrored, so 127.4 becomes -127.4 and -0.4 becomes
        // 0.4.
        Assert.True(Vector3.Distance(new Vector3(-127.4f, 0f, -0.4f), _optimizer.PlayerLimit.Min) < 0.001f);
        Assert.True(Vector3.Distance(new Vector3(0.4f, 126f, 127.4f), _optimizer.PlayerLimit.Max) < 0.001f);
    }

    [Fact]
    public void Nothing_stays_shown_that_the_player_left_far_behind()
    {
        Start(radius: 2, new Bounds2i(Vector2i.Zero, new Vector2i(7, 7)));
        Player.SetPosition(new Vector3i(120, 70, 120));
        _game.World.Step();
        _game.World.WaitForWorkers();
        ChunkletsBounds3i near = GetColumnsAround(2);
        foreach (Chunklet chunklet in Map.SelectMany(static chunk => chunk!.Chunklets))
            Assert.Equal(near.Contains(chunklet.Position), chunklet.NearPlayer);
    }

    [Fact]
    public void The_first_view_is_lit_to_its_corners()
    {
        Start(radius: 2);
        Vector2i center = Chunk.ToChunkPosition(Player.Position3i);
        // Goes over the whole square of 5 * 5 chunks, as a round or growing area of light could
        // miss its corners.
        for (int x = -2; x <= 2; x++)
            for (int z = -2; z <= 2; z++)
                Assert.True(Map.GetChunk(center + new Vector2i(x, z)).LightCalculated, $"{x}, {z}");
    }

    [Fact]
    public void Whoever_walks_away_and_comes_back_finds_every_edit()
    {
        Start(radius: 2);
        var home = new Vector3i(58, 70, 68);
        _game.World.Place(BlockSet.GLASS_ID, home.X, home.Y, home.Z);
        // One step each way is less time than the slow saving takes, so the chunk is wanted again
        // while it may still be on its way to the shelf.
        for (int i = 0; i < 3; i++)
        {
            Player.SetPosition(new Vector3i(400, 70, 68));
            _game.World.Step();
            Player.SetPosition(home);
            _game.World.Step();
        }
        _game.World.WaitForWorkers();
        Assert.Equal(BlockSet.GLASS_ID, Map.GetBlockData(home).Id);

        Player.SetPosition(new Vector3i(400, 70, 68));
        _game.World.Step();
        _game.World.WaitForWorkers();
        // A stub shows that the chunk has left the map, so the edit now lives on the shelf alone.
        Assert.True(Map.GetBlockData(home).IsStub);
        // A chunk that a player leaves is saved, too, if it was loaded in time for the visit.
        Assert.Equal([Chunk.ToChunkPosition(home)], _shelf.Saved.Keys.Where(static chunk => chunk.X < 20));
        // x is mirrored in the scene, so land around 400 stands near -400. Anything shown to the
        // right of -300 would be left over from home.
        Assert.All(ChunkletGO.Cache, shown => Assert.True(shown.SceneObject.Position.X < -300f));
    }

    [Fact]
    public void A_dark_wall_that_was_built_while_the_land_behind_it_was_away_is_whole_when_that_is_back()
    {
        Start(radius: 2);
        // The first lies beyond the border where the view ends. The last lets the section count as one that can be looked into.
        foreach (Vector3i hollow in (Vector3i[])[new(15, 20, 68), new(24, 20, 68), new(24, 40, 68)])
            Map.RemoveBlock(hollow);
        // The hollow within chunklet (1, 1, 4) shows 6 faces. The one at x = 15 touches it from
        // the neighbouring chunk and adds the face of the wall at x = 16.
        Assert.Equal(7, CountFaces());

        // The player has crossed a border, and turns back before the wall is switched off.
        _shelf.DropChunks(Map.Resize(Map.MinChunk + new Vector2i(1, 0), Map.MaxChunk + new Vector2i(1, 0)).Old);
        Map.Build(new Vector3i(1, 1, 4));
        Assert.Equal(6, CountFaces());
        // Rebuilding around the unmoved player brings the dropped column back, and the wall must
        // be built again although its own blocks didn't change.
        _optimizer.Rebuild(new PlayerTransform(Player.Position3i, Player.Rotation));
        Assert.Equal(7, CountFaces());

        int CountFaces()
        {
            // The end of a rebuild may leave marks for the next frame.
            for (int i = 0; i < 2; i++)
                _game.World.WaitForWorkers();
            // A face has 4 vertices, so 28 of them count as 7.
            return Map.GetChunkletData(new Vector3i(1, 1, 4)).ChunkletGo!.MeshRenderer.Mesh!.VertexCount / 4;
        }
    }

    [Fact]
    public void A_player_who_once_outran_the_workers_dies_once()
    {
        Start(radius: 2);
        Chunklet here = Map.GetChunkletData(Chunklet.ToChunkletPosition(Player.Position3i));
        // Takes the land from under the player for one tick, as happens when the workers fall
        // behind, and then gives it back.
        here.Disable();
        _game.Tick();
        here.Enable();
        int deaths = 0;
        Player.DieAction += () => deaths++;
        Player.Health = 0;
        // Several ticks pass with no health left, so a death that was reported twice or at each
        // tick would be counted.
        _game.Tick(10);
        Assert.Equal(1, deaths);
    }

    [Fact]
    public void Land_comes_to_a_player_who_leaves_a_place_before_it_is_switched_on()
    {
        Start(radius: 2);
        // The place where the player stands is switched off, and they move on before it returns.
        // Waiting for the old place must not keep the new land from being loaded.
        Map.GetChunkletData(Chunklet.ToChunkletPosition(Player.Position3i)).Disable();
        Player.SetPosition(new Vector3i(400, 70, 68));
        _game.World.Step(2);
        _game.World.WaitForWorkers();
        _game.World.Step(2);
        Assert.True(Player.Enabled && Map.IsChunkPresent(Chunk.ToChunkPosition(Player.Position3i)));
    }

    [Fact]
    public void Land_that_changes_while_the_player_turns_back_is_there_again()
    {
        Start(radius: 2);
        Vector3i home = Player.Position3i;
        // Two chunks from the player, thus in the outermost column of the view, and in the top
        // layer of the ground.
        Vector3i edge = new(home.X + 2 * Chunk.SizeX, TestWorld.GroundHeight - 1, home.Z);
        Chunklet land = Map.GetChunkletData(Chunklet.ToChunkletPosition(edge));
        using var isDug = new ManualResetEventSlim();
        // Holds up a worker until the block has been removed, so that the change falls between the
        // order to switch the land off and its being done.
        ThreadProcessor.AddTask(isDug.Wait);
        // One chunk away is enough for the outermost column to fall out of the view.
        Player.SetPosition(home - new Vector3i(Chunk.SizeX, 0, 0));
        _game.World.Step();
        _game.World.Remove(edge.X, edge.Y, edge.Z);
        isDug.Set();
        // The land has to be off before the player turns back, or the return would test nothing.
        // The wait gives up after a minute.
        Assert.True(SpinWait.SpinUntil(() => land.IsDisabled, TimeSpan.FromMinutes(1)));
        _game.World.WaitForWorkers();

        Player.SetPosition(home);
        _game.World.Step();
        _game.World.WaitForWorkers();
        Assert.False(land.IsMeshEmpty);
    }

    [Fact]
    public void A_respawn_far_away_loses_nothing()
    {
        Start(radius: 2);
        var home = new Vector3i(58, 70, 68);
        _game.World.Place(BlockSet.GLASS_ID, home.X, home.Y, home.Z);
        bool isBack = false;
        Player.RespawnAction += () => isBack = true;
        Player.SpawnWorldPosition = new Vector3i(-200, 64, 300);
        Player.Respawn();
        _game.World.WaitFor("the player", () => isBack);
        _game.World.WaitForWorkers();
        // The player needn't land on the exact cell; up to 12 cells along the longest axis are
        // accepted.
        Assert.True(Vector3i.MaxiDistance(Player.Position3i, new Vector3i(-200, 64, 300)) <= 12);
        Assert.True(Map.GetBlockData(home).IsStub);

        // Without this reset the second wait would end at once on the first respawn.
        isBack = false;
        Player.SpawnWorldPosition = home;
        Player.Respawn();
        _game.World.WaitFor("the player", () => isBack);
        Assert.Equal(BlockSet.GLASS_ID, Map.GetBlockData(home).Id);
    }

    /// <summary>From a tower one sees down to the ground also with the shortest view.</summary>
    private ChunkletsBounds3i GetColumnsAround(int radius)
    {
        Vector2i center = Chunk.ToChunkPosition(Player.Position3i);
        // Takes in the full height, sections 0 to 7, whatever height the player is at.
        return new ChunkletsBounds3i(new Vector3i(center.X - radius, 0, center.Z - radius), new Vector3i(center.X + radius, 7, center.Z + radius));
    }

    /// <summary>
    /// The radius has to be set before Init begins the build. On return the first build is
    /// complete, the workers are idle and the player is switched on.
    /// </summary>
    private void Start(int radius, Bounds2i? limits = null)
    {
        OptionsStorage.ChunkletLookRadius = radius;
        _optimizer.Init(_shelf, seed: 5, playerPosition: null, limits ?? Bounds2i.Infinite);
        _game.World.WaitFor("the world", () => _isBuilt);
        _game.World.WaitForWorkers();
        Player.Enable();
    }

    /// <summary>Keeps the cells of changed chunks, as the region files do, and makes all others anew.</summary>
    private sealed class Shelf : ChunkProviderBase
    {
        /// <summary>
        /// Holds one copy of the cells for each saved chunk. Saving and creating may run on
        /// different threads, so both lock it.
        /// </summary>
        public Dictionary<Vector2i, BlockData[]> Saved { get; } = [];

        public override void SaveChunks(IReadOnlyList<Chunk> chunks)
        {
            // As slow as a disk, so that the player can be back before it is done.
            Thread.Sleep(5);
            lock (Saved)
                foreach (Chunk chunk in chunks)
                    if (chunk.WasChanged)
                        Saved[chunk.Position] = [.. chunk.Blocks];
        }

        protected override List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions) => [.. positions.Select(Create)];

        private Chunk Create(Vector2i position)
        {
            lock (Saved)
            {
                if (!Saved.TryGetValue(position, out BlockData[]? cells))
                    return TestWorld.NewChunk(position);
                ChunkContent content = ChunkContent.Create();
                // The cells are copied into new content, which keeps the saved ones unchanged when
                // the returned chunk is edited.
                cells.CopyTo(content.Blocks, 0);
                return new Chunk(position, content);
            }
        }
    }
}
