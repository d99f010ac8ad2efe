/*
 * A use spawns the named entity at the ray's origin, gives it the local player and the ray, then
 * takes one from the stack.
 */
using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Flies off as an entity of that name.</summary>
public abstract class ItemThrowable(byte id, string entityId) : Item(id)
{
    public override void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
        // The name must belong to a ThrowableEntity, or the cast throws before the stack is
        // touched.
        var thrown = (ThrowableEntity)EntityList.Instance!.Instantiate(entityId, ray.Origin);
        thrown.Initialize(Player.Instance!, ray);
        BlockPlacement.TakeOne(stack);
    }
}

public sealed class ItemMobSpawner(byte id) : ItemThrowable(id, MobSpawnerEntity.EntityId);

public sealed class ItemEgg : ItemThrowable
{
    public ItemEgg(byte id) : base(id, EggEntity.EntityId) => MaxStackSize = 16;
}
