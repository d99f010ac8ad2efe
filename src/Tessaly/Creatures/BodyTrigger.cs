using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Stands on a node of an entity's body. It finds bodies along a ray, and reports those that enter its own.</summary>
public sealed class BodyTrigger : Component
{
    /// <summary>The layer of body nodes. No camera draws it.</summary>
    public const int BodyColliderLayer = 8;

    private Action<BodyTrigger>? _colliderTriggered;
    private Entity[] _touching = [];
    private Entity _entity = null!;

    /// <summary>Another body has begun to overlap this one. Contacts are only looked for while somebody listens.</summary>
    public event Action<BodyTrigger> ColliderTriggered
    {
        add
        {
            if (_colliderTriggered == null)
                TimeController.Instance!.Tick += FindContacts;
            _colliderTriggered += value;
        }
        remove
        {
            _colliderTriggered -= value;
            if (_colliderTriggered == null)
                StopLooking();
        }
    }

    public Bounds Bounds => new(_entity.BoundingBox.Center, _entity.BoundingBox.Size / 2f);

    /// <summary>The entity of the nearest body along a ray, within the player's reach.</summary>
    public static Entity? Raycast(Ray ray)
    {
        float best = Globals.InteractionDistance;
        (Vector3 start, Vector3 way) = (ray.Origin, ray.Direction * best);
        AABB area = AABB.AABBPool.GetAABB(start.X, start.Y, start.Z, start.X, start.Y, start.Z).AddCoord(way.X, way.Y, way.Z);
        Entity? nearest = null;
        foreach (Entity entity in Entity.Map!.GetEntitiesWithinAABB(typeof(Entity), area))
            if (Of(entity) is { Bounds: var bounds }
                && RayBoxCollision.RayBoxIntersection(ray, bounds.Center, bounds.Size) is var distance && distance < best)
                (nearest, best) = (entity, distance);
        return nearest;
    }

    /// <summary>Where the body would be if its entity stood at a point.</summary>
    public Bounds GetBoundsAt(Vector3 point) => Bounds with { Center = point + Vector3.UnitY * Bounds.Extents.Y };

    /// <summary>The cells that the body would fill if its entity stood in a cell.</summary>
    public Bounds3i GetBoundsAt(Vector3i cell) => Bounds3i.SceneToMapBounds(GetBoundsAt(Vector3i.Map2ScenePosition(cell)));

    public void OnColliderTriggered(BodyTrigger other) => _colliderTriggered?.Invoke(other);

    protected override void OnCreated()
    {
        if (SceneObject.Layer != BodyColliderLayer)
            throw new InvalidOperationException("Entity body layer is not BodyCollider");
        _entity = SceneObject.GetInParents<Entity>()!;
    }

    protected override void OnDestroyed()
    {
        if (_colliderTriggered != null)
            StopLooking();
    }

    private static BodyTrigger? Of(Entity entity) => entity.SceneObject.GetInChildren<BodyTrigger>();

    private void StopLooking()
    {
        if (TimeController.Instance is { } clock)
            clock.Tick -= FindContacts;
    }

    private void FindContacts()
    {
        Entity[] before = _touching;
        _touching = [.. Entity.Map!.GetEntitiesWithinAABBExcludingEntity(_entity, _entity.BoundingBox)];
        foreach (Entity other in _touching.Except(before))
            if (Of(other) is { } body)
                OnColliderTriggered(body);
    }
}
