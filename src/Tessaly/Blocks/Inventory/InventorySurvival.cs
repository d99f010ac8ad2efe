/*
 * Decides from the stack in hand how long digging takes and whether a block yields anything. Dig
 * time is hardness times Globals.DigTime times a modifier that shrinks as the tool's strength
 * grows. A meal in hand replaces it with a fixed time, except on crops.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Texts;

namespace Tessaly.Blocks;

public sealed class InventorySurvival(PlayerEntity player) : InventoryPlayer(player, Size)
{
    private const int Size = 36;
    private const float TimeToEat = 2f;
    private const float HandFactor = 1.5f;
    private const float WrongToolFactor = 4.995f;

    public override string Name { get; } = Language.Get("InventorySurvival_SURVIVAL_INVENTORY");

    /// <summary>
    /// Milk counts even when the player is not hungry, other food only when they are.
    /// </summary>
    private bool IsMealInHand => CurrentItem?.Item is ItemBucketMilk || (CurrentItem?.Item is ItemFood && Player.IsHungry);

    public override bool CanHarvestBlock(Block block) =>
        !block.Material.RequiresTool
        || (CurrentItem is { } tool && tool.CanHarvestBlock(block) && tool.GetStrVsBlock(block) > 1f);

    // The gesture that digs also eats and drinks, but for a harvest.
    public override float GetCurrentToolDigTime(Block block) =>
        IsMealInHand && block is not CropsBlock ? TimeToEat : block.BlockHardness * GetCurrentToolDigModifier(block) * Globals.DigTime;

    public override float GetCurrentToolDigModifier(Block block)
    {
        if (CurrentItem is not { } tool)
            return block.Material.RequiresTool ? WrongToolFactor : HandFactor;
        float factor = block is OreBlock && !tool.CanHarvestBlock(block) ? WrongToolFactor : HandFactor;
        // On a block that is no ore, strength 4 gives 1.5 / 4 = 0.375.
        return factor / tool.GetStrVsBlock(block);
    }
}
