using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Keeps a creature afloat, with its head above the water.</summary>
public sealed class EntityAiSwimming : EntityAIBase
{
    private const float Draught = 0.65f;
    private readonly Mob _entity;

    public EntityAiSwimming(Mob entity) : base(TaskMutex.Jump)
    {
        _entity = entity;
        entity.PathNavigate.CanSwim = true;
    }

    public override bool ShouldExecute() => _entity.IsInWater;

    /// <summary>Where the water would reach to in the next tick, so that nobody bounces like a cork.</summary>
    private bool IsDeep => MapInstance.GetBlock(Vector3i.Scene2MapPosition(
        _entity.NextPosition + _entity.Motion + Vector3.UnitY * (Draught * _entity.Height)))?.Material == BlockMaterial.Water;

    public override void UpdateTask()
    {
        if (IsDeep || _entity.IsCollidedHorizontally)
            _entity.DoJump();
    }
}
