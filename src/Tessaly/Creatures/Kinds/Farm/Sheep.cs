/*
 * Keeps the state of the wool in its model: Shear sets it and raises Harvested, EatGrassBonus
 * clears it. GetLoot reads it, so a shorn sheep leaves nothing when killed.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>Gives its wool to shears, and grows it again from grass.</summary>
public class Sheep(MobTemplate template) : FarmAnimal(template)
{
    public new SheepModel Model => (SheepModel)base.Model;

    public virtual bool IsSheared
    {
        get => Model.IsShaved;
        set => Model.IsShaved = value;
    }

    protected override Paces Pace => new(Walk: 0.23f, Tempted: 0.25f, Panic: 0.58f);

    protected override MobTemplate Young => MobTemplates.Lamb;

    /// <summary>Takes the wool, which then lies around.</summary>
    public void Shear()
    {
        if (IsSheared)
            throw new InvalidOperationException("Sheep already sheared");
        // A child is left alone without an error, while shearing twice throws.
        if (IsChild)
            return;
        IsSheared = true;
        DoHarvest(this);
    }

    public override void EatGrassBonus()
    {
        // Comes first because the base call can end in GrowUp, which disposes a lamb.
        IsSheared = false;
        base.EatGrassBonus();
    }

    public override IEnumerable<ItemStack> GetLoot() => IsSheared ? [] : [new ItemStack(BlockSet.WOOL_ID)];

    public override IEnumerable<ItemStack> GetResources() => [OneToThree(BlockSet.WOOL_ID)];
}
