/*
 * On impact the egg strikes the entity it met, if there is one, for 0 damage, may hatch in
 * survival, then shows particles and disposes itself.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A thrown egg. In survival one in eight hatches, and seldom into four chickens.</summary>
public sealed class EggEntity : ThrownItem
{
    public const string EntityId = "Egg";

    public override string Id => EntityId;

    protected override Item Item => ItemSet.Instance[BlockSet.Egg]!;

    protected override void OnImpact(MovingObjectPosition hit)
    {
        hit.EntityHit?.DamageEntity(0, Thrower);
        // The second draw is made once, as the loop starts: 0.125 × 0.03, about one egg in 267,
        // gives four.
        if (Chance.Value <= 0.125f && Globals.IsSurvival)
            for (int count = Chance.Value <= 0.03f ? 4 : 1; count > 0; count--)
                MobGenerator.ForceSpawnMob(MobTemplates.Chicken, hit.HitVec);
        BlockCrushParticles.Instance?.ShowCrashParticles(Vector3i.Scene2MapPosition(hit.HitVec), Item, light: 1f);
        Dispose();
    }
}
