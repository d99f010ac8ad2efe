/*
 * Checks the rules of the player's body in a small test world: moving, falling, respawning,
 * armour, hunger, death and facing. Each test makes its own TestPlayer, changes the player or the
 * blocks around it, and compares the feet, health or inventory, in most cases after a fixed number
 * of ticks. Many expectations rest on those tick counts and on the block geometry, so a change to
 * speed, gravity or body width can move them.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Gameplay;

[Collection(ApplicationCollection.Name)]
public sealed class PlayerTests
{
    /// <summary>
    /// Blocks are centred on whole coordinates, so the top of the uppermost ground block, at
    /// GroundHeight - 1, lies half a block below GroundHeight.
    /// </summary>
    private const float Ground = TestWorld.GroundHeight - 0.5f;

    [Fact]
    public void A_player_walks_ahead_and_climbs_one_block_but_not_two()
    {
        using var test = new TestPlayer();
        Assert.True(test.Player.IsGrounded);
        Assert.Equal(Ground, test.Feet.Y, 3);

        // A single block at z = 3 can be climbed; the column of three at z = 6 can't.
        test.World.Place(BlockSet.STONE_ID, 0, 64, 3);
        test.World.Place(BlockSet.STONE_ID, 0, 64, 6);
        test.World.Place(BlockSet.STONE_ID, 0, 65, 6);
        test.World.Place(BlockSet.STONE_ID, 0, 66, 6);
        test.Player.SetStrafingAndForward(1f, 0f);
        test.Tick(25);
        Assert.InRange(test.Feet.Z, 2.2f, 5.2f);
        test.Tick(60);
        // The column's face is at 5.5 and the body reaches 0.3 ahead of its centre, which leaves
        // 5.2. The feet are back on the ground behind the first block.
        Assert.Equal(5.2f, test.Feet.Z, 2);
        Assert.True(test.Player.IsCollidedHorizontally);
        Assert.Equal(Ground, test.Feet.Y, 3);
    }

    [Fact]
    public void A_step_up_ends_exactly_on_the_ledge()
    {
        using var test = new TestPlayer();
        test.World.Place(BlockSet.STONE_ID, 0, 64, 1);
        // The block's face is at z = 0.5, so a body 0.3 deep would stop at 0.2 without the step.
        // The slight downward part must not leave the feet below or above the ledge.
        test.Player.MoveEntity(0f, -0.1f, 0.5f);
        Assert.Equal(Ground + 1f, test.Feet.Y, 3);
        Assert.Equal(0.5f, test.Feet.Z, 3);
    }

    [Fact]
    public void A_sneaking_player_stays_on_the_edge()
    {
        using var test = new TestPlayer();
        test.World.Place(BlockSet.STONE_ID, 0, 66, 0);
        test.Player.SetPosition(new Vector3(0f, 66.5f, 0f));
        test.Tick(3);
        test.Player.Crouch();
        test.Player.SetStrafingAndForward(1f, 0f);
        test.Tick(60);
        Assert.Equal(66.5f, test.Feet.Y, 3);
        // The block ends at z = 0.5, and the body still touches it until its centre is 0.3 further
        // out.
        Assert.InRange(test.Feet.Z, 0.5f, 0.8f);
        test.Player.SetStrafingAndForward(0f, 0f);
        test.Player.CrouchReleased();
        // Standing up must not make the player slip off; only the next walk forward does.
        test.Tick(20);
        Assert.Equal(66.5f, test.Feet.Y, 3);
        test.Player.SetStrafingAndForward(1f, 0f);
        test.Tick(20);
        Assert.Equal(Ground, test.Feet.Y, 3);
    }

    /// <summary>
    /// Three blocks are free, and each further block, even a begun one, costs a point: 3.5 - 3 =
    /// 0.5 counts as 1, and 9 - 3 = 6 leaves 14.
    /// </summary>
    [Theory]
    [InlineData(3f, 20)]
    [InlineData(3.5f, 19)]
    [InlineData(4f, 19)]
    [InlineData(9f, 14)]
    public void A_long_fall_hurts(float height, int health)
    {
        using var test = new TestPlayer();
        test.Player.SetPosition(new Vector3(0f, Ground + height, 0f));
        test.Tick(60);
        Assert.Equal(Ground, test.Feet.Y, 3);
        Assert.Equal(health, test.Player.Health);
    }

    [Fact]
    public void Water_breaks_a_fall_however_shallow_it_is()
    {
        using var test = new TestPlayer();
        for (int x = -1; x <= 1; x++)
            for (int z = -1; z <= 1; z++)
                test.World.Place(BlockSet.STILL_WATER_ID, x, TestWorld.GroundHeight, z);
        // The water is one block deep. Steps of 0.4 vary the speed and the place at which a tick
        // meets it, so a fall that could skip the water between two ticks would show up.
        for (float height = 5f; height < 15f; height += 0.4f)
        {
            test.Player.SetPosition(new Vector3(0f, Ground + height, 0f));
            test.Tick(40);
            Assert.Equal((Ground, 20), (test.Feet.Y, test.Player.Health));
        }
    }

    [Fact]
    public void Nobody_starts_again_in_a_mattress()
    {
        using var test = new TestPlayer();
        var bed = new Vector3i(3, TestWorld.GroundHeight, 3);
        test.World.Map.SetBlock(new BlockData(BlockSet.BED_ID, 1, 1, 1), bed);
        test.Player.RestorePlayerPosition(bed);
        test.Tick(10);
        // The feet must rest on top of the bed, 9/16 of a block high, and not inside it.
        Assert.Equal(Ground + 0.5625f, test.Feet.Y, 3);
    }

    [Fact]
    public void Nobody_starts_again_at_the_bottom_of_a_hole()
    {
        using var test = new TestPlayer();
        byte soil = BiomeGenBase.BiomeList[0].TopBlock;
        for (int x = -12; x <= 12; x++)
            for (int z = -12; z <= 12; z++)
            {
                // Everything with x < 3 is sunk by 15 blocks, and the rest keeps its height; both
                // parts get the same soil on top.
                int ground = x < 3 ? TestWorld.GroundHeight - 15 : TestWorld.GroundHeight;
                for (int y = ground; y < TestWorld.GroundHeight; y++)
                    test.World.Map.SetBlock(TestWorld.Air, new Vector3i(x, y, z));
                test.World.Map.SetBlock(TestWorld.Cell(soil), new Vector3i(x, ground - 1, z));
            }
        // The start lies above the pit, and a place down there would give a Y lower by 15. One
        // answer could be right by chance, so a hundred are checked.
        for (int i = 0; i < 100; i++)
            Assert.Equal(TestWorld.GroundHeight, test.Player.GetRespawnPosition(new Vector3i(0, TestWorld.GroundHeight, 0)).Y);
    }

    [Fact]
    public void A_flying_player_rises_stops_at_once_and_lands_unhurt()
    {
        using var test = new TestPlayer(GameType.Creative);
        test.Player.IsGravity = false;
        test.Player.IsJumping = true;
        test.Tick(20);
        Assert.InRange(test.Feet.Y, Ground + 7f, Ground + 9f);
        test.Player.JumpReleased();
        // Two ticks are allowed for stopping; after that the height must not change.
        test.Tick(2);
        float height = test.Feet.Y;
        test.Tick(20);
        Assert.Equal(height, test.Feet.Y, 3);
        test.Player.IsGravity = true;
        // In survival a drop of seven to nine blocks would cost several points.
        test.Tick(60);
        Assert.Equal((Ground, 20), (test.Feet.Y, test.Player.Health));
    }

    [Fact]
    public void Armour_takes_its_share_and_keeps_the_fractions()
    {
        using var test = new TestPlayer();
        InventoryPlayer inventory = test.Player.Inventory;
        // Each slot takes the best piece that fits into what is still missing from 10, so the
        // total has to be read anew for every slot.
        for (int slot = 0; slot < inventory.ArmorContents.Length; slot++)
            inventory.ArmorContents[slot] = ArmorWorth(slot, 10 - inventory.TotalArmorValue);
        Assert.Equal(10, inventory.TotalArmorValue);

        // With 10 armour points 15/25 of a blow gets through, and the remainder is carried on: 60
        // gives 2 and leaves 10, 70 gives 2 and leaves 20, 80 gives 3 and leaves 5.
        Assert.Equal([2, 2, 3], new[] { 4, 4, 4 }.Select(test.Player.ApplyArmorCalculations));
        Assert.Equal(5, test.Player.CarryoverDamage);
    }

    [Fact]
    public void Exhaustion_uses_up_saturation_then_food()
    {
        using var test = new TestPlayer();
        test.Player.FoodSaturationLevel = 1f;
        test.Player.FoodExhaustionLevel = 9f;
        test.Tick();
        // Eight of the nine points of exhaustion are used up. They empty the single point of
        // saturation, and what is left over isn't charged to food.
        Assert.Equal((0f, (short)20), (test.Player.FoodSaturationLevel, test.Player.FoodLevel));
        Assert.Equal(1f, test.Player.FoodExhaustionLevel, 1);
        test.Player.FoodExhaustionLevel = 9f;
        test.Tick();
        // With no saturation left, the same eight points cost two points of food.
        Assert.Equal((short)18, test.Player.FoodLevel);
    }

    /// <summary>
    /// Food heals from 17 up, 16 does nothing, and hunger at 0 takes a point but stops at a health
    /// of 1.
    /// </summary>
    [Theory]
    [InlineData(17, 19, 20)]
    [InlineData(16, 19, 19)]
    [InlineData(0, 2, 1)]
    [InlineData(0, 1, 1)]
    public void Food_heals_and_hunger_hurts_after_eighty_ticks(short food, int health, int expected)
    {
        using var test = new TestPlayer();
        test.Player.FoodLevel = food;
        test.Player.Health = health;
        test.Tick(79);
        Assert.Equal(health, test.Player.Health);
        test.Tick(1);
        Assert.Equal(expected, test.Player.Health);
    }

    [Fact]
    public void Death_scatters_the_inventory_and_a_resurrection_protects_for_a_while()
    {
        using var test = new TestPlayer();
        SurvivalController rules = test.World.Map.SurvivalController;
        test.Tick();
        int deaths = 0;
        rules.PlayerDie += () => deaths++;
        test.Player.Inventory.AddItemStackToInventory(new ItemStack(BlockSet.STONE_ID, 10));
        test.Player.DamageEntity(50, null);
        // The blow itself doesn't announce the death; the event comes in the ticks that follow,
        // and just once.
        Assert.Equal(0, deaths);
        test.Tick(3);
        Assert.Equal(1, deaths);
        Assert.All(test.Player.Inventory.Contents, Assert.Null);
        // The ten stones must lie in the world as one stack, not as ten entities.
        var drop = Assert.Single(test.World.Map.GetChunk(Vector2i.Zero).Entities.OfType<DroppableItem>());
        Assert.Equal((BlockSet.STONE_ID, 10), (drop.ItemStack.ItemId, drop.ItemStack.StackSize));

        test.Player.Resurrect();
        test.Tick();
        test.Player.DamageEntity(5, null);
        Assert.Equal(20, test.Player.Health);
        // The first blow, one tick after the resurrection, is ignored; after 101 more ticks the
        // same blow counts and 20 - 5 leaves 15.
        test.Tick(101);
        test.Player.DamageEntity(5, null);
        Assert.Equal(15, test.Player.Health);
    }

    [Fact]
    public void A_creative_player_walks_on_after_any_blow()
    {
        using var test = new TestPlayer(GameType.Creative);
        test.Player.DamageEntity(50, null);
        test.Player.SetStrafingAndForward(1f, 0f);
        test.Tick(20);
        Assert.True(test.Feet.Z > 1f);
    }

    /// <summary>
    /// Each yaw, in radians, is just past a diagonal, where the nearest side changes: 0.79 against
    /// 0.785, 2.4 against 2.356, 4 against 3.927, 5.5 against 5.498.
    /// </summary>
    [Theory]
    [InlineData(0.79f, CardinalDirections.East)]
    [InlineData(2.4f, CardinalDirections.South)]
    [InlineData(4f, CardinalDirections.West)]
    [InlineData(5.5f, CardinalDirections.North)]
    public void The_player_faces_the_nearest_side(float yaw, CardinalDirections side)
    {
        using var test = new TestPlayer();
        // The angles are given in radians but FromEuler takes degrees, hence the division.
        test.Player.Rotation = Rotations.FromEuler(0f, yaw / Rotations.DegreesToRadians, 0f);
        Assert.Equal(side, test.Player.GetPlayerDirection());
    }

    /// <summary>The strongest piece for a slot that is not worth more than wanted.</summary>
    private static ItemStack? ArmorWorth(int slot, int most) => Enumerable.Range(1, 202)
        .Select(static id => ItemSet.Instance[(byte)id])
        .OfType<ItemArmor>()
        .Where(armor => (int)armor.Type == slot && armor.DamageReduceAmount <= most)
        .OrderByDescending(static armor => armor.DamageReduceAmount)
        .Select(static armor => new ItemStack(armor))
        .FirstOrDefault();
}
