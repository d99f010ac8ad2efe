using Tessaly.Foundation;

namespace Tessaly.Gameplay;

public sealed class Player : Component
{
    public static Player? Instance => null;

    public AABB BoundingBox { get; } = AABB.NewBoundingBox(0f, 0f, 0f, 0f, 0f, 0f);
}
