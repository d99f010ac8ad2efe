using Tessaly.Creatures;
using Tessaly.Texts;

namespace Tessaly.Blocks;

/// <summary>Something that goes on in a body for a while.</summary>
public sealed class Potion
{
    public static readonly Potion Hunger = new(1, "Potion_Hunger", new Vector4(0.48f, 0.53f, 0.21f, 1f));
    public static readonly Potion Poison = new(2, "Potion_Poison", new Vector4(0.31f, 0.58f, 0.19f, 1f));
    private static readonly Potion?[] PotionTypes = [null, Hunger, Poison];

    private const int PoisonPeriod = 25;
    private const float HungerExhaustion = 0.025f;
    private readonly string _nameKey;

    private Potion(byte id, string nameKey, Vector4 color)
    {
        Id = id;
        _nameKey = nameKey;
        Color = color;
    }

    public byte Id { get; }

    public string Name => Language.Get(_nameKey);

    public Vector4 Color { get; }

    public static Potion? GetPotion(int id) => (uint)id < PotionTypes.Length ? PotionTypes[id] : null;

    /// <summary>Whether the potion acts at the tick with so many left. A stronger poison acts more often.</summary>
    public bool IsReady(int ticksLeft, int amplifier)
    {
        if (this == Hunger)
            return true;
        int period = PoisonPeriod >> amplifier;
        return period == 0 || ticksLeft % period == 0;
    }

    /// <summary>Poison hurts but never kills.</summary>
    public void PerformEffect(LivingEntity entity, int amplifier)
    {
        if (this == Poison && entity.Health > 1)
            entity.DamageEntity(1, null);
        else if (this == Hunger && entity is PlayerEntity player)
            player.FoodExhaustionLevel += HungerExhaustion * (amplifier + 1);
    }
}
