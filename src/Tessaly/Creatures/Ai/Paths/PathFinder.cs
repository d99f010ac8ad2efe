using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>
/// Makes paths. It searches no route, whatever the options say: creatures walk straight at their goal, climb what they can
/// and give up when they are stuck.
/// </summary>
public readonly record struct PathFinder(PathOptions Options)
{
    public PathEntity CreateEntityPathTo(Entity entity, Entity target) =>
        CreateEntityPathTo(entity, target.Position with { Y = target.BoundingBox.MinY });

    public PathEntity CreateEntityPathTo(Entity entity, int x, int y, int z) =>
        CreateEntityPathTo(entity, new Vector3(x + 0.5f, y + 0.5f, z + 0.5f));

    private static PathEntity CreateEntityPathTo(Entity entity, Vector3 target) => new(new PathPoint(
        MathUtils.FastFloor(target.X - entity.HalfWidth), MathUtils.FastFloor(target.Y), MathUtils.FastFloor(target.Z - entity.HalfWidth)));
}
