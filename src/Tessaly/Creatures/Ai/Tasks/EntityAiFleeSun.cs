/*
 * Looks for a shaded cell by random tries and runs there with the speed modifier doubled.
 * FindShelter leaves the spot in _shelter during ShouldExecute, so StartExecuting relies on a
 * question just answered with true. The task lasts as long as there is a path, and ResetTask puts
 * the modifier back to 1.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Hurries into the shade when the sun shines on the creature.</summary>
public sealed class EntityAiFleeSun(Mob creature, float speed) : EntityAIBase(TaskMutex.Move)
{
    private const int Tries = 10;
    private Vector3 _shelter;

    public override bool ShouldExecute() =>
        TimeController.IsDay && MapInstance.CanBlockSeeTheSky(creature.Position3i) && FindShelter();

    public override bool ContinueExecuting() => !creature.PathNavigate.NoPath;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "Start EntityAiFleeSun: ", creature.SceneObject.Name);
        creature.SpeedModifier = 2f;
        creature.PathNavigate.TryMoveToXYZ(_shelter, speed);
    }

    public override void ResetTask() => creature.SpeedModifier = 1f;

    /// <summary>
    /// A cell will do when it can't see the sky and its path weight is below zero; ten misses give
    /// false.
    /// </summary>
    private bool FindShelter()
    {
        for (int i = 0; i < Tries; i++)
        {
            Vector3i cell = creature.Position3i + new Vector3i(Chance.Range(-10, 10), Chance.Range(-3, 3), Chance.Range(-10, 10));
            // Dark cells weigh more, but most of those lie inside the ground.
            if (MapInstance.CanBlockSeeTheSky(cell) || creature.GetBlockPathWeight(cell.X, cell.Y, cell.Z) >= 0f)
                continue;
            _shelter = Vector3i.Map2ScenePosition(cell);
            return true;
        }
        return false;
    }
}
