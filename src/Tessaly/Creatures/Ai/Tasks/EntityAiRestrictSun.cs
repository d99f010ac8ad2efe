using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Keeps a creature that is under cover there for as long as it is day.</summary>
public sealed class EntityAiRestrictSun(Mob entity) : EntityAIBase(TaskMutex.None)
{
    public override bool ShouldExecute() => TimeController.IsDay;

    public override void StartExecuting() => entity.PathNavigate.IsAvoidSun = true;

    public override void ResetTask() => entity.PathNavigate.IsAvoidSun = false;
}
