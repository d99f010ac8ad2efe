/*
 * Drives the mouse as a player would, holding the right button while the cross moves from point to
 * point, and checks which blocks get laid. The constructor starts a creative game, puts stone in
 * the hand and listens to BlockAdded, so laid blocks gather in _laid as offsets from the starting
 * cell. A test may build scenery with Put, which empties that list again, and lift the player with
 * Fly; then it draws and compares the cells.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What the right button builds while the cross is led over the work.</summary>
public sealed class DrawingTests : MouseTest
{
    private readonly Vector3i _feet;
    private readonly List<Vector3i> _laid = [];

    public DrawingTests(ITestOutputHelper output)
        : base(output)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        _feet = Game.Player.Position3i;
        Game.Map.BlockAdded += (cell, _) => _laid.Add(cell - _feet);
    }

    [Fact]
    public void A_wall_that_is_drawn_to_and_fro_is_whole_and_flat()
    {
        Fly(3f);
        // The x of the points runs -3, 3, 3, -3, -3, 3 while y climbs by one after two points:
        // three rows of seven cells, joined at their ends, which makes 21.
        Draw(3f, [.. Enumerable.Range(0, 6).Select(static i => new Vector3((i + 1) / 2 % 2 == 0 ? -3f : 3f, i / 2 - 0.5f, 3.8f))]);
        Assert.All(_laid, static cell => Assert.Equal(4, cell.Z));
        Assert.Equal(21, _laid.Count);
    }

    [Fact]
    public void Walls_that_are_drawn_from_within_leave_the_room_free()
    {
        // Rounds at y -0.5, 0.5 and 1.5. A ring three cells from the player has 24 cells, so three
        // rounds give 72.
        for (float y = -0.5f; y < 2f; y++)
        {
            Fly(y + 0.5f);
            Draw(2f, new(-2.7f, y, -2.7f), new(2.7f, y, -2.7f), new(2.7f, y, 2.7f), new(-2.7f, y, 2.7f), new(-2.7f, y, -2f));
            // Draw leaves the button down, and the next round has to begin with a new press.
            Input.Release(MouseButton.Right);
            Game.Step();
        }
        Assert.All(_laid, static cell => Assert.Equal(3, Math.Max(Math.Abs(cell.X), Math.Abs(cell.Z))));
        Assert.Equal(72, _laid.Count);
    }

    /// <summary>Each row hangs on the one before.</summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(3.5f)]
    public void A_roof_that_is_drawn_from_above_is_whole_and_flat(float speed)
    {
        Put(Box(-2, 0, 2, width: 5, height: 3, depth: 5).Where(static cell => Math.Abs(cell.X) == 2 || cell.Z is 2 or 6));
        Fly(5f);
        // The first row goes on the wall's top at y 2.5. From i = 2 on the cross aims at the near
        // side of the row laid before: 6.5 - 2 / 2 = 5.5 is the face of the row at z 6.
        Draw(speed, [.. Enumerable.Range(0, 10).Select(static i =>
            new Vector3((i + 1) / 2 % 2 == 0 ? -2f : 2f, i < 2 ? 2.5f : 3f, i < 2 ? 6f : 6.5f - i / 2))]);
        Assert.All(_laid, static cell => Assert.Equal(3, cell.Y));
        Assert.Equal(25, _laid.Count);
    }

    /// <summary>The button stays down on the way back to the beginning of the next row.</summary>
    [Fact]
    public void A_floor_whose_rows_all_begin_on_the_same_side_is_whole_and_flat()
    {
        Put(Box(-2, 0, 7, width: 5, height: 4));
        Fly(5f);
        Draw(3.5f, new(-2f, 3.1f, 6.5f), new(2f, 3.1f, 6.5f));
        for (float z = 5.5f; z > 2f; z--)
        {
            Game.Step(6);
            Lead(_feet, 9f, new(2f, 3.1f, z + 1f), new(-2f, 3.1f, z));
            Game.Step(18);
            Lead(_feet, 3.5f, new(-2f, 3.1f, z), new(2f, 3.1f, z));
        }
        Assert.All(_laid, static cell => Assert.Equal(3, cell.Y));
        Assert.Equal(25, _laid.Count);
    }

    [Fact]
    public void Nothing_is_laid_on_top_of_a_hole_in_a_roof_that_is_filled_with_a_long_press()
    {
        Put(Box(-1, 3, 2, width: 3, depth: 3).Where(static cell => cell != new Vector3i(0, 3, 3)));
        Fly(5f);
        LookAt(_feet, new Vector3(0f, 3.2f, 3.5f));
        Game.Click(MouseButton.Right, frames: 50);
        Assert.Equal([new(0, 3, 3)], _laid);
    }

    [Fact]
    public void A_cross_that_rests_at_a_ledge_lays_only_what_it_rests_on()
    {
        Put(Box(-1, 0, 3, width: 4, height: 3));
        Fly(2f, -1f);
        Draw(2.5f, new(0f, 2f, 2.5f), new(1f, 2f, 2.5f));
        foreach ((float x, int frames) in new[] { (0f, 2), (1f, 20) })
        {
            LookAt(_feet, new Vector3(x, 2f, 1.5f));
            Game.Step(frames);
        }
        Assert.Equal([new(0, 2, 2), new(-1, 2, 2), new(-1, 2, 1)], _laid);
    }

    [Fact]
    public void One_layer_covers_a_cliff_though_the_cross_wanders_over_it()
    {
        Put(Box(-2, 0, 5, width: 5, height: 4));
        Draw(3f, new(-1f, 1f, 4.5f), new(1f, 1f, 4.5f), new(1f, 2f, 4.5f), new(-1f, 2f, 4.5f));
        // Now the cross moves over the new layer's own face at z 3.5, where a second layer would
        // land at z 3.
        Lead(_feet, 5f, new(-1f, 2f, 3.5f), new(1f, 1f, 3.5f), new(-1f, 1f, 3.5f));
        Assert.All(_laid, static cell => Assert.Equal(4, cell.Z));
        Assert.Equal(6, _laid.Count);
    }

    [Fact]
    public void A_kerb_that_is_drawn_away_from_oneself_over_a_cellar_is_one_block_high()
    {
        // The cells two and three below the feet go, so a ground one block thick stays over the
        // hollow.
        foreach (Vector3i cell in Box(-2, -3, 1, width: 5, height: 2, depth: 7))
            Game.Map.RemoveBlock(_feet + cell);
        Fly(4f, 3f);
        Draw(2.5f, new(0f, -0.5f, 2f), new(0f, -0.5f, 6.1f));
        Assert.Equal(Enumerable.Range(2, 5).Select(static z => new Vector3i(0, 0, z)), _laid);
    }

    /// <summary>Only in the air does a whole row follow.</summary>
    [Fact]
    public void The_way_back_along_a_row_on_the_ground_costs_one_block_at_most()
    {
        Draw(4f, new(-2f, -0.5f, 3f), new(2f, -0.5f, 3f));
        Lead(_feet, 3f, new(2f, 0f, 2.5f), new(-1.5f, 0f, 2.5f));
        Assert.InRange(_laid.Count, 5, 6);
    }

    [Fact]
    public void A_field_that_is_sown_to_and_fro_has_no_gaps()
    {
        Put(Box(-2, -1, 2, width: 5, depth: 3), BlockSet.FARMLAND_ID);
        Pasture.Hold(BlockSet.Seeds, 64);
        Draw(2.3f, [.. Enumerable.Range(0, 6).Select(static i => new Vector3((i + 1) / 2 % 2 == 0 ? -2f : 2f, -0.5f, 4.2f - i / 2 * 0.9f))]);
        Assert.Equal(15, _laid.Distinct().Count());
    }

    /// <summary>
    /// Counts x fastest, then y, then z: with width 3 and height 2, i = 7 gives x + 1, y + 0 and z
    /// + 1.
    /// </summary>
    private static IEnumerable<Vector3i> Box(int x, int y, int z, int width = 1, int height = 1, int depth = 1) =>
        Enumerable.Range(0, width * height * depth).Select(i => new Vector3i(x + i % width, y + i / width % height, z + i / width / height));

    /// <summary>All cells and points are told from where the player stood at first.</summary>
    private void Put(IEnumerable<Vector3i> cells, byte id = BlockSet.DIRT_ID)
    {
        foreach (Vector3i cell in cells)
            Game.Place(id, _feet + cell);
        // Scenery raises BlockAdded too and must not count as laid.
        _laid.Clear();
    }

    private void Fly(float up, float ahead = 0f)
    {
        // Without gravity the player stays where he is put. Half a block is taken off because the
        // scene position is a cell's middle: up = 0 stands on its lower side.
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Vector3i.Map2ScenePosition(_feet) + new Vector3(0f, up - 0.5f, ahead));
    }

    /// <summary>Presses the button, and leads the cross over points at so many blocks a second.</summary>
    private void Draw(float speed, params Vector3[] points)
    {
        // The cross must be in place before the press, or the first block could land where it
        // pointed earlier. The button is still down on return.
        LookAt(_feet, points[0]);
        Input.Press(MouseButton.Right);
        Lead(_feet, speed, points);
    }
}
