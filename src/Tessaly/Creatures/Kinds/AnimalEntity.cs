using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A creature that the player can feed and breed.</summary>
public abstract class AnimalEntity(MobTemplate template) : AgeableEntity(template)
{
    private const short LoveTicks = 600;
    private const int RestTicks = 6000;

    /// <summary>Ticks left in which it looks for a mate.</summary>
    public short InLove
    {
        get;
        set
        {
            if (field > 0 != value > 0)
                SetBreedingParticlesEnabled(value > 0);
            field = value;
        }
    }

    public bool IsInLove => InLove > 0;

    /// <summary>Within the last second.</summary>
    public bool HasJustEaten => InLove > LoveTicks - 20;

    public byte LuringItemId => Template.LuringItemId;

    public virtual bool IsBreedingItem(ItemStack stack) => stack.ItemId == LuringItemId;

    public bool CanMateWith(AnimalEntity other) => other != this && other.GetType() == GetType() && IsInLove && other.IsInLove;

    public void ResetInLove() => InLove = 0;

    public void RestAfterBreeding()
    {
        GrowingAge = RestTicks;
        ResetInLove();
    }

    /// <summary>Takes one from the player's hand, unless the animal is young, rests or has eaten.</summary>
    public void Feed(ItemStack food)
    {
        if (GrowingAge != 0 || IsInLove)
            return;
        BlockPlacement.TakeOne(food);
        InLove = LoveTicks;
    }

    /// <summary>The player's hand feeds it while that holds its food.</summary>
    public override void DamageEntity(int damage, Entity? source)
    {
        if (IsDead)
            return;
        if (source is Player { Inventory.CurrentItem: { } held } && IsBreedingItem(held))
        {
            Feed(held);
            return;
        }
        ResetInLove();
        base.DamageEntity(damage, source);
    }

    /// <summary>Tall grass first, then the brightest place.</summary>
    public override float GetBlockPathWeight(int x, int y, int z) => Map!.GetBlockData(x, y - 1, z).Id == BlockSet.GRASS_ID
        ? 10f
        : (float)LightComputer.GetLightLevel(Map.GetBlockData(x, y, z)) / LightComputer.MaxLight - 0.5f;

    protected override void OnLivingUpdate()
    {
        base.OnLivingUpdate();
        if (GrowingAge != 0)
            ResetInLove();
        else if (IsInLove)
            InLove--;
    }
}
