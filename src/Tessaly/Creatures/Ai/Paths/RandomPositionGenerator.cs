using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Picks where a creature walks: of a few random cells around it the one that it likes best.</summary>
public static class RandomPositionGenerator
{
    private const int Tries = 10;

    public static Vector3? FindRandomTarget(Mob entity, int horizontal, int vertical) =>
        FindRandomTargetBlock(entity, horizontal, vertical, Vector3.Zero);

    public static Vector3? FindRandomTargetBlockAwayFrom(Mob entity, int horizontal, int vertical, Vector3 point) =>
        FindRandomTargetBlock(entity, horizontal, vertical, entity.Position - point);

    /// <summary>Cells that lie against the direction don't count, so there may be none.</summary>
    private static Vector3? FindRandomTargetBlock(Mob entity, int horizontal, int vertical, Vector3 direction)
    {
        Vector3? best = null;
        float bestWeight = float.MinValue;
        for (int i = 0; i < Tries; i++)
        {
            // As far to one side as to the other, or herds would leave the land.
            var offset = new Vector3i(
                Chance.Range(-horizontal, horizontal + 1), Chance.Range(-vertical, vertical + 1), Chance.Range(-horizontal, horizontal + 1));
            if (offset.Z * direction.Z - offset.X * direction.X < 0f)
                continue;
            Vector3i cell = entity.Position3i + offset;
            float weight = entity.GetBlockPathWeight(cell.X, cell.Y, cell.Z);
            if (weight > bestWeight)
                (best, bestWeight) = (Vector3i.Map2ScenePosition(cell), weight);
        }
        return best;
    }
}
