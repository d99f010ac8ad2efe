using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>A potion at work in a body.</summary>
public sealed class PotionEffect(byte potionId, int duration, byte amplifier)
{
    public byte PotionId { get; } = potionId;

    /// <summary>The ticks left.</summary>
    public int Duration { get; private set; } = duration;

    public byte Amplifier { get; private set; } = amplifier;

    public List<ItemStack> CurativeItems { get; } = [new ItemStack(BlockSet.BucketMilk)];

    public string EffectName => Potion.GetPotion(PotionId)?.Name ?? "";

    public bool IsCurativeItem(ItemStack stack) => CurativeItems.Exists(stack.IsItemEqual);

    /// <summary>One tick. False when it was the last one.</summary>
    public bool OnUpdate(LivingEntity entity)
    {
        if (Duration <= 0)
            return false;
        if (Potion.GetPotion(PotionId) is { } potion && potion.IsReady(Duration, Amplifier))
            PerformEffect(entity);
        DeincrementDuration();
        return Duration > 0;
    }

    public void PerformEffect(LivingEntity entity)
    {
        if (Duration > 0)
            Potion.GetPotion(PotionId)?.PerformEffect(entity, Amplifier);
    }

    public void DeincrementDuration() => Duration--;

    /// <summary>The same potion again: the stronger one counts, or the longer one of two equals.</summary>
    public void Combine(PotionEffect other)
    {
        if (other.PotionId != PotionId)
            Logger.LogError("This method should only be called for matching effects!");
        if (other.Amplifier < Amplifier || (other.Amplifier == Amplifier && other.Duration <= Duration))
            return;
        Amplifier = other.Amplifier;
        Duration = other.Duration;
    }
}
