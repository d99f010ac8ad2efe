using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>
/// Makes paths. It searches no route, whatever the options say: creatures walk straight at their goal, climb what they can
/// and give up when they are stuck.
/// </summary>
public readonly record struct PathFinder(PathOptions Options)
{
    public PathEntity CreateEntityPathTo(Entity entity, Entity target) => CreateEntityPathTo(
        entity, Vector3i.RoundToInt(target.Position.X), MathUtils.FastFloor(target.BoundingBox.MinY), Vector3i.RoundToInt(target.Position.Z));

    public PathEntity CreateEntityPathTo(Entity entity, int x, int y, int z) => new(new PathPoint(x, y, z));
}
