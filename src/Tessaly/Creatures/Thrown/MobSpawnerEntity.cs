/*
 * On impact the spawner strikes an entity it met for 0 damage, puts one sheep into the cell of the
 * hit point, whatever the caps and light, and disposes itself.
 */
using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A thrown spawner: a sheep stands where it lands.</summary>
public sealed class MobSpawnerEntity : ThrownItem
{
    public const string EntityId = "Spawner";

    public override string Id => EntityId;

    public MobTemplate SpawnMob => MobTemplates.Sheep;

    protected override Item Item => ItemSet.Instance[BlockSet.MobSpawnerId]!;

    protected override void OnImpact(MovingObjectPosition hit)
    {
        hit.EntityHit?.DamageEntity(0, Thrower);
        MobGenerator.ForceSpawnMob(SpawnMob, hit.HitVec);
        Dispose();
    }
}
