using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Walks a creature to a point: it pushes ahead while it turns, so its way is an arc.</summary>
public sealed class MoveEntityHelper(Mob entity)
{
    /// <summary>In degrees a second.</summary>
    public const float RotationSpeed = 180f;

    private const float SidestepSpeed = 0.04f;
    private const float Step = 0.1f;

    /// <summary>Deeper than the niches of a fence or a terrace that runs in steps.</summary>
    private const float Passage = 1.5f;

    private Vector3 _position;
    private float _nearness;
    private float _targetYaw;
    private float _slant = 1f;

    public float Speed { get; private set; }

    /// <summary>The creature is on its way.</summary>
    public bool IsUpdate { get; private set; }

    public bool IsTurning { get; private set; }

    /// <summary>Turns an angle towards another the shorter way, by no more than the limit.</summary>
    public static float LimitAngle(float from, float to, float limit) => from + Math.Clamp(WrapAngleTo180(to - from), -limit, limit);

    public static float WrapAngleTo180(float angle) => angle - 360f * MathF.Floor((angle + 180f) / 360f);

    /// <param name="point">The goal.</param>
    /// <param name="speed">How hard it pushes ahead.</param>
    /// <param name="nearness">From how far, on the level, the goal counts as reached.</param>
    public void SetMoveTo(Vector3 point, float speed, float nearness = 1f)
    {
        IsUpdate = true;
        Speed = speed;
        _position = point;
        _nearness = nearness;
    }

    /// <summary>Begins to turn the creature's front to a point.</summary>
    public void TurnTo(Vector3 point)
    {
        Vector3 way = point - entity.Position;
        _targetYaw = MathF.Atan2(way.X, way.Z) * Rotations.RadiansToDegrees;
        IsTurning = true;
    }

    public void Stop()
    {
        IsUpdate = false;
        // Only the legs rest: a chase ends and begins several times a second, and would cut every blow short.
        entity.Model.Stop(Mob.WalkAnimation);
    }

    /// <summary>Ends the push ahead but keeps the goal, so the next tick walks on.</summary>
    public void StopMoving() => entity.MoveStrafing = 0f;

    /// <summary>The step of a tick.</summary>
    public void OnUpdate()
    {
        StopMoving();
        if (!IsUpdate)
            return;
        Vector3 way = _position - entity.Position with { Y = _position.Y };
        if (way.LengthSquared() < _nearness * _nearness)
        {
            Arrive();
            return;
        }
        entity.MoveStrafing = Speed;
        if (entity.IsCollidedHorizontally)
            PassCorner(way);
        if (!IsTurning)
            TurnTo(_position);
        if (!entity.Model.IsPlaying(Mob.WalkAnimation))
            entity.Model.Play(Mob.WalkAnimation, entity.SpeedModifier);
    }

    /// <summary>The step of a frame. A turn that is under way keeps its aim.</summary>
    public void Turn(float seconds)
    {
        if (!IsTurning)
            return;
        float yaw = entity.Rotation.Y;
        float step = RotationSpeed * seconds;
        IsTurning = MathF.Abs(WrapAngleTo180(_targetYaw - yaw)) > step;
        entity.Rotation = new Vector3(0f, LimitAngle(yaw, _targetYaw, step), 0f);
    }

    /// <summary>
    /// Moves a body that has caught beside a gap to where it can go ahead, whatever its neighbours push: the straight way may only
    /// graze the side of a doorway, and two that come abreast would keep each other out.
    /// </summary>
    private void PassCorner(Vector3 way)
    {
        // On the diagonal it keeps to its side of the corner, or it would tremble there for good.
        bool isAlongX = MathF.Abs(way.X) > MathF.Abs(way.Z) * _slant;
        _slant = isAlongX ? 0.5f : 2f;
        (Vector3 ahead, Vector3 across) = isAlongX
            ? (Vector3.UnitX * MathF.Sign(way.X), Vector3.UnitZ)
            : (Vector3.UnitZ * MathF.Sign(way.Z), Vector3.UnitX);
        if (IsFree(Vector3.Zero, ahead * Step))
            return;
        // From beside it all hunters would come through a doorway at once, and nobody could hold it.
        float reach = entity.Hunts ? 0.5f : 1f;
        float place = Vector3.Dot(entity.NextPosition, across);
        // On the other side of a post lies the neighbour's stall.
        float side = MathF.CopySign(1f, place + Vector3.Dot(way, across) / 2f - MathF.Round(place));
        // Who stands before a ledge keeps its place, or a neighbour's push to the side would keep both down for good.
        float aside = 0f;
        for (float shift = reach; !HasRoom(across * aside, ahead); shift -= 0.5f)
        {
            if (shift < -reach)
                return;
            // In the middle of a cell or between two there is room for the widest that fits.
            aside = MathF.Round(place) + side * shift - place;
        }
        entity.AddVelocity(across * (Math.Clamp(aside, -SidestepSpeed, SidestepSpeed) - Vector3.Dot(entity.Motion, across)));
    }

    /// <summary>Whether the body could go on ahead from there, also onto a ledge.</summary>
    private bool HasRoom(Vector3 shift, Vector3 ahead)
    {
        // Beside the stairs on which it has a foot it would fall, and no longer reach that ledge: only a longer way is worth it.
        if (entity.IsGrounded && IsFree(shift, -Vector3.UnitY * Step))
            return IsFree(shift, ahead * (2f * Passage));
        ahead *= IsFree(shift, ahead * Step) ? Passage : Step;
        return IsFree(shift, ahead) || IsFree(shift with { Y = 0.5f }, ahead) || IsFree(shift with { Y = entity.StepHeight }, ahead);
    }

    private bool IsFree(Vector3 shift, Vector3 way) => Map.Instance!.GetCollidingBoundingBoxes(
        entity, entity.BoundingBox.GetOffsetBoundingBox(shift.X, shift.Y, shift.Z).AddCoord(way.X, way.Y, way.Z)).Count == 0;

    private void Arrive()
    {
        bool hasWalked = entity.Model.IsPlaying(Mob.WalkAnimation);
        entity.PathNavigate.ClearPathEntity();
        if (hasWalked)
            entity.PlayIdleAnimation();
    }
}
