using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Flies off as an entity of that name.</summary>
public abstract class ItemThrowable(byte id, string entityId) : Item(id)
{
    public override void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
        Chunk chunk = map.GetChunk(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(ray.Origin)));
        var thrown = (ThrowableEntity)EntityList.Instance!.Instantiate(entityId, ray.Origin, chunk);
        thrown.Initialize(this, Player.Instance!, ray);
        BlockPlacement.TakeOne(stack);
    }
}

public sealed class ItemMobSpawner(byte id) : ItemThrowable(id, "Spawner");

public sealed class ItemEgg : ItemThrowable
{
    public ItemEgg(byte id) : base(id, "Egg") => MaxStackSize = 16;
}
