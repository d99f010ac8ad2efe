using System.Numerics;
using Art.Drawing;

namespace Art.Creatures;

/// <summary>How much lighter or darker fur, wool, feathers and cloth are from place to place.</summary>
public static class Grains
{
    public static Func<Vector3, float> Get(string name) => name switch
    {
        "fur" => point => Steps(Lumps(point * new Vector3(1.1f, 0.45f, 0.8f), 1)) * 0.03f,
        "hair" => point => Steps(Lumps(point * new Vector3(1.4f, 0.14f, 1.1f), 2)) * 0.05f,
        "cloth" => point => Steps(Lumps(point * 0.35f, 4) * 0.6f + Lumps(point * 2, 5) * 0.4f) * 0.035f,
        "wool" => Curls,
        "feather" => Feathers,
        _ => throw new FormatException($"There is no grain {name}."),
    };

    /// <summary>Soft noise in space from 0 to 1, with lumps about 1 across.</summary>
    public static float Lumps(Vector3 point, int seed)
    {
        Vector3 corner = Vector3.Round(point, MidpointRounding.ToNegativeInfinity), t = point - corner;
        t = t * t * (new Vector3(3) - 2 * t);
        float At(int x, int y, int z) => Noise.Hash((int)corner.X + x, (int)corner.Y + y, ((int)corner.Z + z) * 31 + seed);
        float Row(int y, int z) => float.Lerp(At(0, y, z), At(1, y, z), t.X);
        float Layer(int z) => float.Lerp(Row(0, z), Row(1, z), t.Y);
        return float.Lerp(Layer(0), Layer(1), t.Z);
    }

    /// <summary>A small push to any side, the same for the same place.</summary>
    public static Vector3 Wobble(Vector3 point) =>
        new Vector3(Lumps(point * 0.7f, 7), Lumps(point * 0.7f, 8), Lumps(point * 0.7f, 9)) * 2 - Vector3.One;

    // Few tones, as the blocks have.
    private static float Steps(float noise) => MathF.Round((noise - 0.5f) * 5) / 2;

    // A curl is lit from above: it is lighter where the lumps fall off upwards.
    private static float Curls(Vector3 point)
    {
        Vector3 place = point * 0.62f;
        return Steps(0.5f + (Lumps(place, 6) - Lumps(place + new Vector3(0.15f, 0.4f, 0.15f), 6)) * 1.5f) * 0.035f - 0.012f;
    }

    // Rows of scallops, each row shifted by half a feather.
    private static float Feathers(Vector3 point)
    {
        float row = point.Y / 2.2f, along = (MathF.Abs(point.X) - point.Z) / 2.8f + MathF.Floor(row) / 2;
        float edge = 2.6f * MathF.Pow(along - MathF.Round(along), 2), height = row - MathF.Floor(row);
        return MathF.Abs(height - edge - 0.12f) < 0.14f ? -0.045f : 0.008f;
    }
}
