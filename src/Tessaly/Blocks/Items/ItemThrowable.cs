using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Flies off as an entity of that name.</summary>
public abstract class ItemThrowable(byte id, string entityId) : Item(id)
{
    public override void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
        if (EntityList.Instance is not { } entities || !entities.Has(entityId))
            return;
        var thrown = (ThrowableEntity)entities.Instantiate(entityId, ray.Origin);
        thrown.Initialize(this, Player.Instance!, ray);
        BlockPlacement.TakeOne(stack);
    }
}

public sealed class ItemMobSpawner(byte id) : ItemThrowable(id, "Spawner");

public sealed class ItemEgg : ItemThrowable
{
    public ItemEgg(byte id) : base(id, "Egg") => MaxStackSize = 16;
}
