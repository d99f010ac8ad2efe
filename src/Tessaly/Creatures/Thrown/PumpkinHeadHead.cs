using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The head that a pumpkin head threw. It glows, so the light of the place doesn't matter to it.</summary>
public sealed class PumpkinHeadHead : ThrowableEntity
{
    public const string EntityId = "PumpkinHeadHead";

    public override string Id => EntityId;

    public override bool CanBeSaved => false;

    protected override Item Item => ItemSet.Instance[BlockSet.PUMPKIN_ID]!;

    protected override float ThrowSpeed => 3f;

    protected override float Accuracy => 0.7f;

    /// <summary>The grin comes first.</summary>
    protected override void StartInternal() => SceneObject.Rotation = Rotations.Look(Motion);

    protected override void ProcessEntityLighting()
    {
    }

    protected override void OnImpact(MovingObjectPosition hit)
    {
        if (Thrower is not PumpkinHead thrower || hit.EntityHit == thrower)
            return;
        hit.EntityHit?.DamageEntity(thrower.AttackPoints, thrower);
        BlockCrushParticles.Instance?.ShowCrashParticles(
            Vector3i.Scene2MapPosition(Position), new BlockData(Item.GetBlockId(), 0, 1, 1), light: 1f);
        Dispose();
    }
}
