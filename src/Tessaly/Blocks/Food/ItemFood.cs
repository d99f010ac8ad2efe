/*
 * Feeds the player: OnEaten first lets OnFoodEaten roll for a side effect, then raises food level
 * and saturation and takes one item off the stack. The same stack goes back to the caller, even
 * when nothing is left on it. A subclass can replace the side effect by overriding OnFoodEaten.
 */
using Tessaly.Creatures;

namespace Tessaly.Blocks;

/// <summary>Fills the stomach: some for a while, some with a chance of feeling bad afterwards.</summary>
public class ItemFood(byte id, short healAmount, float saturationModifier, bool isMeat = false) : Item(id)
{
    /// <summary>What the food may do besides.</summary>
    public FoodEffect? Effect { get; init; }

    public bool IsWolfsFavoriteMeat => isMeat;

    public override ItemStack OnEaten(ItemStack stack, PlayerEntity player)
    {
        OnFoodEaten(stack, player);
        player.FoodLevel = (short)Math.Min(player.FoodLevel + healAmount, PlayerEntity.MaxFoodLevel);
        // Capped by the food level, which must therefore be raised first. With the level now 9,
        // saturation 7, healAmount 4 and modifier 0.5, the sum 7 + 0.5 * 4 * 2 = 11 is cut to 9.
        player.FoodSaturationLevel =
            Math.Min(player.FoodSaturationLevel + saturationModifier * healAmount * 2f, player.FoodLevel);
        stack.DecreaseItemCount(1);
        player.Inventory.CheckInventoryItems();
        return stack;
    }

    protected virtual void OnFoodEaten(ItemStack stack, PlayerEntity player)
    {
        if (Effect is not { } effect || Chance.Value >= effect.Probability)
            return;
        // Seconds are turned into ticks at 20 each, so 30 become 600.
        player.AddPotionEffect(new PotionEffect(effect.Potion.Id, effect.Seconds * 20, 0));
        player.DoNotifyAddPotionEffect(effect.Potion);
    }

    public readonly record struct FoodEffect(Potion Potion, int Seconds, float Probability);
}
