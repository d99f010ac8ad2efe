/*
 * Times one graze by the length of its animation. StartExecuting halts the creature and works out
 * when the bite falls, UpdateTask takes that bite once, and a successful one earns the bonus.
 * ResetTask drops a bite that is still pending.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Stops to graze. Tall grass is gone when the head comes up again; the green of the ground stays, since it never grows back.</summary>
public sealed class EntityAiEatGrass(Mob entity) : EntityAIBase(TaskMutex.Move | TaskMutex.Look | TaskMutex.Jump)
{
    private const string LastClip = "EatEnd";
    private double _biteTime;
    private double _endTime;
    private bool _isBiteDue;

    private bool IsInTallGrass => MapInstance.GetBlockData(entity.Position3i).Id == BlockSet.GRASS_ID;

    private bool IsOnGrass => MapInstance.GetBlockData(entity.Position3i + Vector3i.Down).Id == BlockSet.DIRT_WITH_GRASS_ID;

    public override bool ShouldExecute() => Chance.OneIn(entity.IsChild ? 50 : 500) && (IsInTallGrass || IsOnGrass);

    /// <summary>
    /// A pending bite holds the task open past the end time, so a late tick can't skip it. Any path
    /// ends the graze, which is why StartExecuting clears the old one.
    /// </summary>
    public override bool ContinueExecuting() => (_isBiteDue || Time.Now < _endTime) && entity.PathNavigate.NoPath;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "start ai grass task : ", entity.SceneObject.Name);
        entity.PathNavigate.ClearPathEntity();
        entity.Model.Stop();
        float seconds = entity.Play(entity.EatAnimation);
        _endTime = Time.Now + seconds;
        // The bite falls as the last clip begins: with 4 s in all and 1 s of EatEnd, that is 3 s
        // after the start.
        _biteTime = _endTime - entity.Model.GetLength(LastClip);
        _isBiteDue = seconds > 0f;
    }

    public override void UpdateTask()
    {
        if (!_isBiteDue || Time.Now < _biteTime)
            return;
        _isBiteDue = false;
        if (Bite())
            entity.EatGrassBonus();
    }

    public override void ResetTask()
    {
        Logger.Log(Logger.LogComponents.Mobs, "stop ai grass task : ", entity.SceneObject.Name);
        _isBiteDue = false;
        _endTime = 0d;
        entity.Model.Stop();
    }

    private bool Bite() => IsInTallGrass ? MapInstance.RemoveBlock(entity.Position3i) : IsOnGrass;
}
