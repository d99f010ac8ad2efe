using Art.Drawing;

namespace Art.Skins;

/// <summary>Paints one figure's unfolded body.</summary>
public sealed partial class SkinPainter(Figure figure)
{
    private enum Side
    {
        Right,
        Front,
        Left,
        Back,
    }

    private readonly Picture _cell = new(128, 64);

    public Picture Paint()
    {
        PaintHead();
        PaintChest();
        PaintArm();
        PaintLeg();
        return _cell;
    }

    private static IEnumerable<Side> Sides => Enum.GetValues<Side>();

    /// <summary>Covers a rectangle; lighter at the top, a little darker toward the sides.</summary>
    private void Box(int left, int top, int width, int height, Ramp ramp, float tone = 0)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                float soft = (Noise.Hash((left + x) / 2, (top + y) / 2, 7) - 0.5f) * 0.24f;
                float fall = 0.12f - 0.24f * y / Math.Max(height, 8);
                Put(left + x, top + y, ramp, tone + soft + fall);
            }
    }

    private void Put(int x, int y, Ramp ramp, float tone = 0) => _cell[x, y] = ramp.At(tone);

    private void Each(int left, int top, int width, int height, Func<int, int, bool> where, Ramp ramp, float tone = 0)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (where(x, y))
                    Put(left + x, top + y, ramp, tone + (Noise.Hash(left + x, (top + y) / 2, 9) - 0.5f) * 0.3f);
    }
}
