using Tessaly.Creatures;

namespace Tessaly.Blocks;

/// <summary>A potion at work in a body.</summary>
public sealed class PotionEffect(byte potionId, int duration, byte amplifier)
{
    public byte PotionId { get; } = potionId;

    /// <summary>The ticks left.</summary>
    public int Duration { get; private set; } = duration;

    public byte Amplifier { get; private set; } = amplifier;

    public bool IsCurativeItem(ItemStack stack) => stack.ItemId == BlockSet.BucketMilk;

    /// <summary>One tick. False when it was the last one.</summary>
    public bool OnUpdate(LivingEntity entity)
    {
        if (Duration <= 0)
            return false;
        if (Potion.GetPotion(PotionId) is { } potion && potion.IsReady(Duration, Amplifier))
            potion.PerformEffect(entity, Amplifier);
        Duration--;
        return Duration > 0;
    }

    /// <summary>The same potion again: the stronger one counts, or the longer one of two equals.</summary>
    public void Combine(PotionEffect other)
    {
        if (other.PotionId != PotionId)
            throw new ArgumentException("This method should only be called for matching effects!", nameof(other));
        if (other.Amplifier < Amplifier || (other.Amplifier == Amplifier && other.Duration <= Duration))
            return;
        Amplifier = other.Amplifier;
        Duration = other.Duration;
    }
}
