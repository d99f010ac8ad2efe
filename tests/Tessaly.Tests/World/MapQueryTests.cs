/*
 * Asks a loaded map with a player in it what bodies collide with, which materials and entities a
 * box touches, and what a tap on a block does. Blocks are placed in map coordinates, but boxes and
 * rays live in the scene, where x has the opposite sign; BoxAround and Map2ScenePosition convert
 * between the two.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class MapQueryTests : IDisposable
{
    private readonly TestPlayer _game = new();

    private Map Map => _game.World.Map;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Bodies_meet_the_obstacles_that_they_touch()
    {
        _game.World.Place(BlockSet.STONE_ID, 5, 70, 5);
        _game.World.Place(BlockSet.FLOWER_ID, 6, 70, 5);
        // The box also touches the flower at x = 6, but only the stone comes back: flowers stop
        // nobody. Map x = 5 is scene x = -5.
        Assert.Equal(-5f, Assert.Single(Map.GetAllCollidingBoundingBoxes(BoxAround(5, 70, 5, 1.5f))).Center.X);
        Assert.Empty(Map.GetAllCollidingBoundingBoxes(BoxAround(5, 80, 5, 1.5f)));
        Assert.True(Map.CheckAverageLength(5, 70, 5));

        // The land beyond the loaded chunks and the air above the world are as hard as rock.
        Assert.NotEmpty(Map.GetAllCollidingBoundingBoxes(BoxAround(40, 80, 0, 0.5f)));
        // The highest cell of the world is y = 127, so this box reaches past it.
        Assert.NotEmpty(Map.GetAllCollidingBoundingBoxes(BoxAround(0, 128, 0, 0.5f)));
    }

    [Fact]
    public void A_body_knows_what_it_stands_in()
    {
        _game.World.Place(BlockSet.STILL_WATER_ID, 5, 70, 5);
        AABB wet = BoxAround(5, 70, 5, 0.4f);
        Assert.True(Map.IsAnyLiquid(wet));
        Assert.True(Map.IsMaterialInAABB(wet, BlockMaterial.Water));
        Assert.False(Map.IsMaterialInAABB(wet, BlockMaterial.Lava));
        Assert.False(Map.IsAnyLiquid(BoxAround(9, 70, 9, 0.4f)));
    }

    [Fact]
    public void Entities_are_found_across_the_borders_of_chunks()
    {
        AABB body = _game.Player.BoundingBox;
        // The box is widened by three to each side so that it can reach into neighbouring chunks,
        // and the player must still be listed only once.
        Assert.Equal([_game.Player], Map.GetEntitiesWithinAABB(typeof(LivingEntity), body.Expand(3f, 0f, 3f)));
        Assert.Empty(Map.GetEntitiesWithinAABB(typeof(Mob), body));
        // The player is the only entity here, so leaving it out leaves nothing.
        Assert.Empty(Map.GetEntitiesWithinAABBExcludingEntity(_game.Player, body));
        Assert.Null(Map.FindNearestEntityWithinAABB(typeof(LivingEntity), body, _game.Player));
        _game.Player.Disable();
        Assert.Empty(Map.GetEntitiesWithinAABB(typeof(LivingEntity), body));
    }

    [Fact]
    public void A_tap_reaches_the_block_unless_the_player_stands_in_it()
    {
        Vector3i feet = _game.Player.Position3i;
        var above = new Ray(Vector3i.Map2ScenePosition(feet) + new Vector3(0f, 4f, 0f), -Vector3.UnitY);
        // The ray falls down the player's own column, where the tap would concern the cell the
        // player fills, and so it is refused.
        Assert.False(Map.PerformActionOnBlock(above));

        _game.World.Place(BlockSet.CHEST_ID, feet.X + 1, feet.Y, feet.Z);
        // Subtracting along the scene's x goes to map x + 1, right above the chest.
        var beside = new Ray(above.Origin - Vector3.UnitX, -Vector3.UnitY);
        Assert.True(Map.PerformActionOnBlock(beside));
        Map.GetPositions(beside, out Vector3i? point, out Vector3i? pointOut);
        // The first result is the free cell in front of the face that was hit, the second the
        // block itself: here the cell above the chest, and the chest.
        Assert.Equal((feet + Vector3i.Left + Vector3i.Up, feet + Vector3i.Left), (point, pointOut));
    }

    [Fact]
    public void A_door_that_was_closed_on_oneself_opens_again()
    {
        Vector3i feet = _game.Player.Position3i;
        _game.World.Place(BlockSet.CLOSED_WOOD_DOOR_ID, feet.X, feet.Y, feet.Z);
        Vector3 panel = Vector3i.Map2ScenePosition(feet) + new Vector3(0f, 0f, 0.45f);
        // Puts the player 0.2 away from the door's panel, inside the door's own cell. Unlike in
        // the test above, the tap must work there, or the player would be stuck.
        _game.Player.SetPosition(panel - new Vector3(0f, 0.5f, 0.2f));
        Assert.True(Map.PerformActionOnBlock(new Ray(panel + new Vector3(0f, 4f, 0f), -Vector3.UnitY)));
    }

    private static AABB BoxAround(int x, int y, int z, float half) =>
        AABB.NewBoundingBox(-x - half, y - half, z - half, -x + half, y + half, z + half);
}
