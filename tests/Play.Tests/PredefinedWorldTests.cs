/*
 * Plays copies of the nine worlds that come with the game, and checks where the player starts and
 * what the first steps lead to. Copy puts chosen files of a world into the test's folder, and
 * Enter opens that copy as a saved creative world, so the delivered files stay unchanged. The
 * walking tests hold W for a number of frames and then judge the height reached.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

[Collection(ApplicationCollection.Name)]
public sealed class PredefinedWorldTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);

    public static TheoryData<int> Numbers => [.. Enumerable.Range(1, 9)];

    [Theory]
    [MemberData(nameof(Numbers))]
    public void The_player_stands_free_and_in_the_light_where_the_level_says(int number)
    {
        Copy(number, ".mcr", ".dat");
        _game.Enter("Copy", GameType.Creative, MapType.Saved);
        _game.Step(60);

        Assert.Equal((GameType.Creative, MapType.Saved), (Globals.GameType, Globals.MapType));
        // After 60 frames the player may be at most 0.1 from the stored position, so a start in
        // the air or inside a block, which would make the body fall or be pushed, fails.
        Assert.InRange(Vector3.Distance(FileProcessor.Instance.Level.PlayerPosition, _game.Player.SafePosition), 0f, 0.1f);
        Assert.True(_game.Player.IsGrounded);
        Vector3i feet = FileProcessor.Instance.Level.SpawnWorldPosition;
        Assert.False(_game.Map.GetBlockData(feet).IsObstacle);
        BlockData head = _game.Map.GetBlockData(feet + Vector3i.Up);
        Assert.True(head.IsAir);
        Assert.InRange(LightComputer.GetLightLevel(head), 8, LightComputer.MaxLight);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(7)]
    [InlineData(8)]
    public void The_first_steps_lead_off_no_lookout_and_into_no_torch(int number)
    {
        Copy(number, ".mcr", ".dat");
        _game.Enter("Copy", GameType.Creative, MapType.Saved);
        float start = _game.Player.SafePosition.Y;
        Input.Press(Key.W);
        _game.Step(120);
        SceneObject head = _game.Player.Head!;
        // Looks 0.7 ahead of the eyes, because standing right before a torch would fill the view
        // without stopping the walk.
        Assert.True(_game.Map.GetBlockData(Vector3i.Scene2MapPosition(head.Position + head.Forward * 0.7f)).IsAir);
        _game.Step(180);
        // The way may lead down by up to 3, as on stairs, but not off a tower and not upwards.
        Assert.InRange(_game.Player.SafePosition.Y, start - 3f, start);
    }

    [Theory]
    [InlineData(2, 55, 38, 45, 180)] // The castle's wall, at a gap of its battlements.
    [InlineData(3, 74, 35, 49, 90)] // The ship.
    [InlineData(8, 85, 28, 65, 90)] // A ledge over the lava.
    public void Whoever_walks_up_to_an_edge_to_look_over_it_stays_up_there(int number, int x, int y, int z, float yaw)
    {
        Copy(number, ".mcr", ".dat");
        _game.Enter("Copy", GameType.Creative, MapType.Saved);
        _game.Player.SetPosition(new Vector3i(x, y, z));
        _game.Step(30);
        float start = _game.Player.SafePosition.Y;
        _game.Player.Look(Rotations.FromEuler(new Vector3(0f, yaw, 0f)));
        Input.Press(Key.W);
        _game.Step(180);
        // Stepping up one block onto the edge is allowed, hence 1.1; anything lower than the start
        // is a fall.
        Assert.InRange(_game.Player.SafePosition.Y, start - 0.1f, start + 1.1f);
    }

    [Fact]
    public void Land_that_comes_without_a_level_is_played_and_not_made_anew()
    {
        // Without ".dat" the copy has land but no level, so the game has to do without a stored
        // position.
        Copy(6, ".mcr");
        _game.Enter("Copy", GameType.Creative, MapType.Saved);

        Assert.Equal(MapType.Saved, Globals.MapType);
        Vector3i player = _game.Player.Position3i;
        // Sand somewhere in the player's column shows that the delivered land was loaded.
        Assert.Contains(Enumerable.Range(0, Chunk.SizeY), y => _game.Map.GetBlockData(player.X, y, player.Z).Id == BlockSet.SAND_ID);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The endings decide what is copied, which lets a test leave the level out.
    /// </summary>
    private void Copy(int number, params string[] endings) =>
        new DirectoryInfo(string.Format(Constants.StreamingAssetsPathMap, Application.ContentFolder, number))
            .CopyTo(new DirectoryInfo(Path.Combine(_game.Folder, "Copy")), endings);
}
