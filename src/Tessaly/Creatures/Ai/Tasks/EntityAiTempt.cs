/*
 * Draws a creature to the player while the wanted item is in hand and within 10 blocks.
 * ContinueExecuting repeats the ShouldExecute test after a check for sudden movement.
 * StartExecuting saves the water setting and ResetTask restores it, so a reset needs a start
 * before it.
 */
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Follows a player who holds the creature's food. Once that ends, the food is ignored for a while.</summary>
public sealed class EntityAiTempt(Mob entity, float speed, byte breedingFood, bool scaredByPlayerMovement)
    : EntityAIBase(TaskMutex.Move | TaskMutex.Look)
{
    private const float RangeSqr = 10f * 10f;
    private const float ShySqr = 6f * 6f;
    /// <summary>
    /// A walking creature halts within 2.5 blocks and a standing one sets off only from 3, so it
    /// doesn't waver at a single border.
    /// </summary>
    private const float CloseSqr = 2.5f * 2.5f;
    private const float NearSqr = 3f * 3f;
    private const int IgnoredQuestions = 100;

    private PlayerEntity? _temptingPlayer;
    private Vector3 _playerPosition;
    private int _delayTemptCounter;
    private bool _avoidsWater;

    public override bool ShouldExecute()
    {
        if (_delayTemptCounter > 0)
        {
            // Counts questions, not time: after a reset, 100 calls are refused. The count is 0
            // while the task runs, so ContinueExecuting takes nothing from it.
            _delayTemptCounter--;
            return false;
        }
        _temptingPlayer = Player.Instance;
        return _temptingPlayer is { Inventory.CurrentItem: { } held }
            && held.ItemId == breedingFood && entity.GetDistanceSqrToEntity(_temptingPlayer) <= RangeSqr;
    }

    public override bool ContinueExecuting() => !IsScared() && ShouldExecute();

    public override void StartExecuting()
    {
        _playerPosition = _temptingPlayer!.Position;
        _avoidsWater = entity.PathNavigate.AvoidsWater;
        entity.PathNavigate.AvoidsWater = false;
    }

    public override void UpdateTask()
    {
        if (_temptingPlayer is not { } player)
            return;
        entity.LookHelper.SetLookPositionWithEntity(player, 30f, 0f);
        int depth = Vector3i.RoundToInt(entity.Position.Y - player.Position.Y);
        // A creature 5 blocks above the player dares a fall of 5, as far as its limits allow.
        entity.DaredFall = Math.Clamp(depth, LivingEntity.SafeFallingBlockCount, entity.BearableFall);
        // One that stands doesn't mind a nudge of the others.
        if (entity.GetDistanceSqrToEntity(player) < (entity.PathNavigate.NoPath ? NearSqr : CloseSqr))
            entity.PathNavigate.ClearPathEntity();
        else
            entity.PathNavigate.TryMoveToEntityLiving(player, speed);
    }

    public override void ResetTask()
    {
        _temptingPlayer = null;
        _delayTemptCounter = IgnoredQuestions;
        entity.DaredFall = LivingEntity.SafeFallingBlockCount;
        entity.PathNavigate.ClearPathEntity();
        entity.PathNavigate.AvoidsWater = _avoidsWater;
    }

    private bool IsScared()
    {
        if (!scaredByPlayerMovement || _temptingPlayer is not { } player)
            return false;
        // Within 6 blocks the remembered position stays fixed, so small steps add up until the
        // player is more than 0.1 from it (0.01 squared). Farther off it moves along with the
        // player.
        if (entity.GetDistanceSqrToEntity(player) < ShySqr)
            return Vector3.DistanceSquared(player.Position, _playerPosition) > 0.01f;
        _playerPosition = player.Position;
        return false;
    }
}
