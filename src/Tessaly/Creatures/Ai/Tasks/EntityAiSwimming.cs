namespace Tessaly.Creatures;

/// <summary>Keeps a creature afloat.</summary>
public sealed class EntityAiSwimming : EntityAIBase
{
    private readonly Mob _entity;

    public EntityAiSwimming(Mob entity) : base(TaskMutex.Jump)
    {
        _entity = entity;
        entity.PathNavigate.CanSwim = true;
    }

    public override bool ShouldExecute() => _entity.IsInWater;

    public override void UpdateTask()
    {
        if (Chance.Value < 0.8f)
            _entity.DoJump();
    }
}
