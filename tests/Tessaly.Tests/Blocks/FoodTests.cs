/*
 * Covers what eating does to a player: food and saturation, the time bread takes, poison and its
 * cure. Each test puts one item into the hand with Hold and then calls Player.Eat. The constructor
 * swaps the static Chance.Source for LowDice to make chance predictable, and Dispose has to put
 * Random.Shared back because other tests share it.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Tests.Blocks;

[Collection(ApplicationCollection.Name)]
public sealed class FoodTests : IDisposable
{
    private readonly TestPlayer _test = new();

    public FoodTests() => Chance.Source = new LowDice();

    private Player Player => _test.Player;

    public void Dispose()
    {
        Chance.Source = Random.Shared;
        _test.Dispose();
    }

    /// <summary>
    /// A steak adds 8 food and 12.8 saturation: 10 and 2 become 18 and 14.8, while 18 and 18 would
    /// pass 20 and are cut to 20. In no row does saturation end above the food level.
    /// </summary>
    [Theory]
    [InlineData(STEAK_ID, 10, 2f, 18, 14.8f)]
    [InlineData(STEAK_ID, 18, 18f, 20, 20f)]
    [InlineData(Carrot, 0, 0f, 4, 4f)]
    public void Food_fills_up_to_the_brim(byte itemId, short food, float saturation, short foodAfter, float saturationAfter)
    {
        Hold(itemId);
        Player.FoodLevel = food;
        Player.FoodSaturationLevel = saturation;

        Player.Eat();

        Assert.Equal(foodAfter, Player.FoodLevel);
        Assert.Equal(saturationAfter, Player.FoodSaturationLevel, 4);
        // The stack held a single item, so eating it empties the hand.
        Assert.Null(Player.Inventory.CurrentItem);
    }

    [Fact]
    public void Bread_is_eaten_in_two_seconds_by_the_hungry()
    {
        Hold(Bread);
        Player.FoodLevel = 19;
        Assert.Equal(2f, Player.Inventory.GetCurrentToolDigTime(Instance[STONE_ID]!));

        // At 20 the player is full, and bread digs stone like a plain stick does: 1.6875 seconds.
        Player.FoodLevel = 20;
        Assert.Equal(1.5f * 1.5f * 0.75f, Player.Inventory.GetCurrentToolDigTime(Instance[STONE_ID]!), 4);
    }

    [Fact]
    public void Poison_hurts_now_and_then_and_milk_ends_it()
    {
        var effect = new PotionEffect(Potion.Poison.Id, 100, 0);
        var hurtAt = new List<int>();
        while (effect.Duration > 0)
        {
            int ticksLeft = effect.Duration;
            // Health is filled up before each tick, so a drop below 20 belongs to this tick alone.
            // The ticks left are read earlier because OnUpdate counts them down.
            Player.Health = 20;
            effect.OnUpdate(Player);
            if (Player.Health < 20)
                hurtAt.Add(ticksLeft);
        }
        Assert.Equal([100, 75, 50, 25], hurtAt);

        Hold(SpiderEye);
        Player.Eat();
        // The effect above was run by hand, so this one comes from the spider eye.
        Assert.True(Player.HasPotionEffects);

        // Another bucket of milk comes first in the inventory; the one in the hand gets empty.
        Player.Inventory.AddItemStackToInventory(new ItemStack(BucketMilk, 2));
        Player.Inventory.CurrentItem = Player.Inventory.HotBar[1];
        Player.Eat();
        Assert.False(Player.HasPotionEffects);
        Assert.Equal([BucketMilk, BucketEmpty], Player.Inventory.MainInventory.OfType<ItemStack>().Select(stack => stack.ItemId));
        Assert.Same(Player.Inventory.MainInventory[1], Player.Inventory.CurrentItem);
    }

    private void Hold(byte itemId)
    {
        // The inventory is emptied first so that the new item lands in the first hotbar place.
        Player.Inventory.Clear();
        Player.Inventory.AddItemStackToInventory(new ItemStack(itemId));
        Player.Inventory.CurrentItem = Player.Inventory.HotBar[0];
    }
}
