using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Stops to graze. The tall grass, or else the green of the ground, is gone when the head comes up again.</summary>
public sealed class EntityAiEatGrass(Mob entity) : EntityAIBase(TaskMutex.Move | TaskMutex.Look | TaskMutex.Jump)
{
    private const string LastClip = "EatEnd";
    private double _biteTime;
    private double _endTime;
    private bool _isBiteDue;

    private bool IsInTallGrass => MapInstance.GetBlockData(entity.Position3i).Id == BlockSet.GRASS_ID;

    private bool IsOnGrass => MapInstance.GetBlockData(entity.Position3i + Vector3i.Down).Id == BlockSet.DIRT_WITH_GRASS_ID;

    public override bool ShouldExecute() => Chance.OneIn(entity.IsChild ? 50 : 500) && (IsInTallGrass || IsOnGrass);

    public override bool ContinueExecuting() => (_isBiteDue || Time.Now < _endTime) && entity.PathNavigate.NoPath;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "start ai grass task : ", entity.SceneObject.Name);
        entity.PathNavigate.ClearPathEntity();
        entity.Model.Stop();
        float seconds = entity.Play(entity.EatAnimation);
        _endTime = Time.Now + seconds;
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

    private bool Bite()
    {
        if (IsInTallGrass)
            return MapInstance.RemoveBlock(entity.Position3i);
        var dirt = new BlockData(BlockSet.DIRT_ID, 0, 1, 1);
        return IsOnGrass && MapInstance.SetBlockAndRecompute(dirt, entity.Position3i + Vector3i.Down, invokeEvent: true);
    }
}
