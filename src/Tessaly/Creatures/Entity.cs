using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

public abstract partial class Entity : Component, IThreadSafeEntity
{
    public static Map? Map { get; set; }

    public AABB BoundingBox { get; } = AABB.NewBoundingBox(0f, 0f, 0f, 0f, 0f, 0f);

    public virtual bool Enabled { get; set; }

    public Vector3 SafePosition => default;

    public Quaternion SafeRotation => default;

    public void Enable() => Enabled = true;

    public void Disable() => Enabled = false;

    public virtual void Dispose()
    {
    }

    public float GetDistanceSqrToEntity(Entity other) => (SafePosition - other.SafePosition).LengthSquared();
}
