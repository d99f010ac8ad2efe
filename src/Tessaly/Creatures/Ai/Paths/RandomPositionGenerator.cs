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
        Vector3 position = entity.Position;
        var origin = new Vector3(MathF.Floor(position.X), MathF.Floor(position.Y), MathF.Floor(position.Z));
        Vector3? best = null;
        float bestWeight = float.MinValue;
        for (int i = 0; i < Tries; i++)
        {
            var offset = new Vector3(
                Chance.Range(-horizontal, horizontal), Chance.Range(-vertical, vertical), Chance.Range(-horizontal, horizontal));
            if (offset.X * direction.X + offset.Z * direction.Z < 0f)
                continue;
            Vector3 cell = origin + offset;
            float weight = entity.GetBlockPathWeight(-(int)cell.X, (int)cell.Y, (int)cell.Z);
            if (weight > bestWeight)
                (best, bestWeight) = (cell, weight);
        }
        return best;
    }
}
