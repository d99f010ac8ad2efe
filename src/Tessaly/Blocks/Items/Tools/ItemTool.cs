/*
 * Takes the uses and the extra damage from the material and charges wear to the stack when a block
 * breaks or a creature is hit. Subclasses set the amounts through WearPerBlock and WearPerHit and
 * the digging speed through GetStrengthVsBlock.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Wears with every block that it breaks and every creature that it hits.</summary>
public abstract class ItemTool : Item
{
    protected ItemTool(byte id, int baseDamage, ToolMaterial material) : base(id)
    {
        ToolMaterial = material;
        MaxStackSize = 1;
        MaxDurability = material.MaxDurability;
        // An iron axe deals 3 + 2 = 5.
        Damage = baseDamage + material.DamageVsEntity;
    }

    public ToolMaterial ToolMaterial { get; }

    public int Damage { get; }

    public int Enchantability => ToolMaterial.Enchantability;

    protected virtual int WearPerBlock => 1;

    protected virtual int WearPerHit => 2;

    public override int GetDamageVsEntity(Entity entity) => Damage;

    public override bool HitEntity(ItemStack stack, LivingEntity entity, PlayerEntity player)
    {
        stack.DamageItem(WearPerHit);
        return true;
    }

    public override bool OnBlockDestroyed(Map map, ItemStack stack, byte blockId, Vector3i position)
    {
        // Flimsy blocks and ids without a block cost no wear, yet breaking them still counts as a
        // use.
        if (BlockSet.Instance[blockId] is { IsFlimsy: false })
            stack.DamageItem(WearPerBlock);
        return true;
    }
}
