using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Something that flies in an arc. It lands as soon as it heads for a block within the player's reach, or meets a creature.
/// </summary>
public abstract class ThrowableEntity : Entity
{
    private const float GravityVelocity = 0.03f;
    private const float Drag = 0.99f;
    private const float Spread = 0.0075f;
    private const float HitMargin = 0.3f;
    private const int TicksToLeaveThrower = 5;

    private readonly List<Entity> _nearby = [];
    private LivingEntity? _thrower;
    private int _ticksInAir;

    protected ThrowableEntity() => SetSize(0.25f, 0.25f);

    public event Action? ImpactAction;

    /// <summary>What was saved in flight counts as thrown by the player.</summary>
    public LivingEntity? Thrower => _thrower ??= Player.Instance;

    /// <summary>What it is made of.</summary>
    protected abstract Item Item { get; }

    protected virtual float ThrowSpeed => 1.5f;

    /// <summary>How much it strays from its aim.</summary>
    protected virtual float Accuracy => 1f;

    /// <summary>It goes where the player's hand would: through plants, and at the first creature before the place where it lands.</summary>
    protected virtual bool IsAimed => false;

    /// <summary>Sends it on its way along the ray.</summary>
    public void Initialize(LivingEntity thrower, Ray ray)
    {
        _thrower = thrower;
        SetThrowableHeading(ray.Direction, ThrowSpeed, Accuracy);
    }

    public void SetThrowableHeading(Vector3 direction, float speed, float accuracy)
    {
        var stray = new Vector3(Chance.Value, Chance.Value, Chance.Value);
        Motion = (direction.NormalizedOrZero() + stray * (Spread * accuracy)) * speed;
    }

    public void DoImpact(MovingObjectPosition hit)
    {
        OnImpact(hit);
        ImpactAction?.Invoke();
    }

    protected abstract void OnImpact(MovingObjectPosition hit);

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        Enabled = true;
    }

    protected override void OnEntityUpdate()
    {
        base.OnEntityUpdate();
        _ticksInAir++;
        if (FindHit() is { } hit)
            DoImpact(hit);
        Motion = Motion * Drag - Vector3.UnitY * GravityVelocity;
        PlaceBody(NextPosition + Motion);
        // Out there is nothing to hit.
        if (NextPosition.Y < 0f || !Map!.IsLoaded(BoundingBox))
            Dispose();
    }

    private MovingObjectPosition? FindHit()
    {
        Vector3 from = Position;
        Vector3 to = NextPosition + Motion;
        MovingObjectPosition? blockHit = null;
        var ray = new Ray(from, (to - from).NormalizedOrZero());
        if (RayBoxCollision.Cast(Map!, ray, Globals.InteractionDistance, passesPlants: IsAimed) is { } block)
        {
            to = Vector3i.Map2ScenePosition(block.Cell + block.Side);
            blockHit = new MovingObjectPosition(0, 0, 0, 1, to);
        }
        return FindVictim(from, to) is { } victim ? new MovingObjectPosition(victim) : blockHit;
    }

    private Entity? FindVictim(Vector3 from, Vector3 to)
    {
        Vector3 reach = IsAimed ? to - from : Motion;
        Map!.GetEntitiesWithinAABBExcludingEntity(this, BoundingBox.AddCoord(reach.X, reach.Y, reach.Z).Expand(1f, 1f, 1f), _nearby);
        Entity? nearest = null;
        float best = float.MaxValue;
        foreach (Entity other in _nearby)
        {
            if (!other.CanBeCollidedWith || (other == Thrower && _ticksInAir < TicksToLeaveThrower))
                continue;
            if (other.BoundingBox.Expand(HitMargin, HitMargin, HitMargin).CalculateIntercept(from, to) is { } touch
                && from.SquareDistanceTo(touch.HitVec) is var distance && distance < best)
                (nearest, best) = (other, distance);
        }
        return nearest;
    }
}
