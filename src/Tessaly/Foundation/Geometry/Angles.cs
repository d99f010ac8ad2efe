namespace Tessaly.Foundation;

/// <summary>
/// A heading as an angle and as a horizontal direction. The angle grows from +z over -x, -z and +x back to +z.
/// Players' looks are sent as entries of this table.
/// </summary>
public static class Angles
{
    /// <summary>Directions by angle in radians, rounded to two decimals.</summary>
    public static readonly Dictionary<float, Vector3> Map = [];

    private const float MoveStep = 0.01f;
    private const float MinAt = -1f;
    private const float MaxAt = 1f;
    private const float Pi = 3.1415927f;
    private const float HalfOfPi = 1.5707964f;
    private const float OneAndHalfOfPi = 4.712389f;
    private const float FullTurnKey = 6.28f;

    static Angles() => InitTable();

    public static float GetAngle(float atX, float atZ)
    {
        float angle = FindAngle(atX, atZ);
        return float.IsNaN(angle) ? 0f : angle;
    }

    public static Vector3 GetAt(float angle)
    {
        if (Map.TryGetValue(Key(angle), out Vector3 direction))
            return direction;
        EngineLog.Error($"There is no direction for the angle {angle}.");
        return Vector3.Zero;
    }

    private static float FindAngle(float atX, float atZ)
    {
        float length = MathF.Sqrt(atX * atX + atZ * atZ);
        return (atX, atZ) switch
        {
            (>= -1f and < 0f, >= 0f and <= 1f) => HalfOfPi - MathF.Acos(-atX / length),
            (>= -1f and < 0f, >= -1f and <= 0f) => HalfOfPi + MathF.Acos(-atX / length),
            (>= 0f and <= 1f, >= -1f and <= 0f) => Pi + MathF.Acos(-atZ / length),
            (>= 0f and <= 1f, > 0f and <= 1f) => OneAndHalfOfPi + (Pi - MathF.Acos(-atX / length)),
            _ => 0f,
        };
    }

    // The first sample of an angle wins, so the order of the samples decides the table.
    private static void InitTable()
    {
        for (float atX = MinAt; atX <= MaxAt; atX += MoveStep)
            for (float atZ = MinAt; atZ <= MaxAt; atZ += MoveStep)
                Map.TryAdd(Key(GetAngle(atX, atZ)), new Vector3(atX, 0f, atZ));
        Map[FullTurnKey] = Map[0f];
    }

    private static float Key(float angle) => (float)Math.Round((double)angle, 2);
}
