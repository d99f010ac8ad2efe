using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Now and then lets a creature that has nothing to do be heard, and fidget.</summary>
public sealed class EntityAiLookIdle(Mob entity) : EntityAIBase(TaskMutex.Move | TaskMutex.Look)
{
    private const float Possibility = 0.02f;
    private double _endTime;

    public override bool ShouldExecute() => Chance.Value < Possibility;

    public override bool ContinueExecuting() => Time.Now < _endTime;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "Start idle ai task: ", entity.SceneObject.Name);
        entity.PlayIdleSound();
        if (Time.Now >= _endTime)
            _endTime = Time.Now + entity.PlayIdleAnimation();
    }
}
