/*
 * Renders a cell as a small 3D figure without a graphics library. Figure and Head each set up a
 * view, send textured rectangles through Box and Face, and end with Finish, which adds the outline
 * and halves the picture. Face keeps the nearest opaque pixel by means of _nearness, so the order
 * of drawing decides only between equally near faces. The body stands with its soles at y = 0, its
 * front towards +z and its right side towards +x.
 */
using System.Numerics;
using Art.Drawing;

namespace Art.Skins;

/// <summary>Draws a figure from its cell as the game's model shows it, seen a little from the side and from above.</summary>
public sealed class Portrait
{
    private readonly Picture _cell;
    private readonly Picture _picture;
    /// <summary>
    /// Depth of each drawn pixel, larger being nearer. Zero means that nothing was drawn there,
    /// which both Face and Finish rely on.
    /// </summary>
    private readonly float[,] _nearness;
    private readonly Matrix4x4 _view;

    // Drawn at twice the size and halved, which smooths the edges.
    private Portrait(Picture cell, int width, int height, float scale, float middle, float degrees)
    {
        _cell = cell;
        _picture = new Picture(2 * width, 2 * height);
        _nearness = new float[2 * width, 2 * height];
        // The negative scale turns y downward and puts the figure's right side on the left of the
        // picture. The last step moves the middle to the picture's centre and adds 100 to z, so
        // that drawn depths stay above the zero of an empty pixel.
        _view = Matrix4x4.CreateTranslation(0, -middle, 0) * Matrix4x4.CreateRotationY(degrees * MathF.PI / 180)
            * Matrix4x4.CreateRotationX(0.14f)
            * Matrix4x4.CreateScale(-2 * scale, -2 * scale, 1) * Matrix4x4.CreateTranslation(width, height, 100);
    }

    /// <summary>The whole figure, in a picture three quarters as wide as high.</summary>
    public static Picture Figure(Picture cell, int height, float degrees = -22)
    {
        var portrait = new Portrait(cell, height * 3 / 4, height, height / 80f, 37.5f, degrees);
        portrait.Head();
        portrait.Box(Part.Chest, Matrix4x4.CreateTranslation(0, 36, 0));
        foreach (int side in new[] { 1, -1 })
        {
            // The mirror flips x only and leaves the swing alone, so the swing takes its sign from
            // side: the two arms move in opposite directions, and each leg moves against the arm
            // above it.
            var mirror = Matrix4x4.CreateScale(side, 1, 1);
            portrait.Box(Part.Arm, Limb(-8, -0.16f * side, 0.07f, 12, 44) * mirror);
            portrait.Box(Part.Leg, Limb(-12, 0.1f * side, 0, 4, 24) * mirror);
            // The inner edge is at 14 - 12 = 2 and z = -8 + 4 = -4, right on the back of the
            // chest, which is 8 deep. The outer edge is at x = 26, z = -12.
            portrait.Face(Part.Wing, mirror, new(14, 44, -8), new(12, 0, -4), new(0, 16, 0), -0.02f);
        }
        return portrait.Finish();

        // Shifts the box so that its joint is at the origin, turns it there, then moves the joint
        // to (x, y). An arm's joint is 8 above its middle and goes to y = 44, so its middle hangs
        // near 36, level with the chest.
        static Matrix4x4 Limb(float middle, float forward, float outward, float x, float y) => Matrix4x4.CreateTranslation(0, middle, 0)
            * Matrix4x4.CreateRotationX(forward) * Matrix4x4.CreateRotationZ(outward) * Matrix4x4.CreateTranslation(x, y, 0);
    }

    /// <summary>The head alone, in a square.</summary>
    public static Picture Head(Picture cell, int size)
    {
        var portrait = new Portrait(cell, size, size, size / 26f, 58.5f, -14);
        portrait.Head();
        return portrait.Finish();
    }

    private void Head()
    {
        var place = Matrix4x4.CreateTranslation(0, 56, 0);
        Box(Part.Head, place);
        // Half a width of 8 becomes 9, so the hat clears the head by one unit and wins the depth
        // test.
        Box(Part.Hat, Matrix4x4.CreateScale(18 / 16f) * place);
        Face(Part.Crest, place, new(0, 12, 0), new(-16, 0, 0), new(0, 8, 0), 0);
        Face(Part.Profile, place, new(0, 12, 0), new(0, 0, 8), new(0, 8, 0), -0.07f);
    }

    /// <summary>
    /// The underside is not drawn. The other faces get fixed shades in place of a light source.
    /// </summary>
    private void Box(Part part, Matrix4x4 place)
    {
        Vector3 x = new(part.Width / 2f, 0, 0), y = new(0, part.Height / 2f, 0), z = new(0, 0, part.Depth / 2f);
        Face(part[Side.Top], place, y, -x, -z, 0.04f);
        Face(part[Side.Right], place, x, z, y, -0.09f);
        Face(part[Side.Front], place, z, -x, y, 0);
        Face(part[Side.Left], place, -x, -z, y, -0.09f);
        Face(part[Side.Back], place, -z, x, y, -0.02f);
    }

    /// <summary>Draws an area of the cell around a middle, given the ways from there to its right and its upper edge.</summary>
    private void Face(Area area, Matrix4x4 place, Vector3 middle, Vector3 right, Vector3 up, float light)
    {
        Matrix4x4 toPicture = place * _view;
        Vector3 corner = Vector3.Transform(middle - right + up, toPicture);
        Vector3 across = Vector3.TransformNormal(2 * right, toPicture), down = Vector3.TransformNormal(-2 * up, toPicture);
        float size = across.X * down.Y - across.Y * down.X;
        // A face seen edge-on covers almost nothing, and the divisions by size below would blow
        // up.
        if (MathF.Abs(size) < 1)
            return;
        Vector3 low = corner + Vector3.Min(across, Vector3.Zero) + Vector3.Min(down, Vector3.Zero);
        Vector3 high = corner + Vector3.Max(across, Vector3.Zero) + Vector3.Max(down, Vector3.Zero);
        for (int y = Math.Max(0, (int)low.Y); y < Math.Min(_picture.Height, high.Y); y++)
            for (int x = Math.Max(0, (int)low.X); x < Math.Min(_picture.Width, high.X); x++)
            {
                float dx = x + 0.5f - corner.X, dy = y + 0.5f - corner.Y;
                // Solves for the pixel's share of the way across and down. A mirrored place makes
                // size negative, and dividing by the signed value still gives 0 to 1 inside the
                // face.
                float u = (dx * down.Y - dy * down.X) / size, v = (dy * across.X - dx * across.Y) / size;
                float nearness = corner.Z + u * across.Z + v * down.Z;
                if (u is < 0 or >= 1 || v is < 0 or >= 1 || nearness <= _nearness[x, y])
                    continue;
                // A clear pixel must not record its depth, or the empty parts of the hat would
                // hide the head.
                Colour colour = _cell[area.Left + (int)(u * area.Width), area.Top + (int)(v * area.Height)];
                if (colour.A == 0)
                    continue;
                float bright = 1 + 2 * light;
                _picture[x, y] = new Colour(colour.R * bright, colour.G * bright, colour.B * bright);
                _nearness[x, y] = nearness;
            }
    }

    /// <summary>Gives the figure the dark outline of all icons.</summary>
    private Picture Finish()
    {
        const int reach = 3;
        var outlined = new Picture(_picture.Width, _picture.Height);
        for (int y = 0; y < _picture.Height; y++)
            for (int x = 0; x < _picture.Width; x++)
                outlined[x, y] = _picture[x, y].A > 0 ? _picture[x, y] : IsBesideFigure(x, y) ? Interface.Skin.Ink : Colour.Clear;
        return outlined.Halve();

        // Looks at the pixel and its neighbours three away, straight and diagonal, clamped at the
        // borders. It reads _nearness, not the new picture, so the outline cannot grow from
        // itself.
        bool IsBesideFigure(int x, int y)
        {
            for (int j = Math.Max(0, y - reach); j <= Math.Min(_picture.Height - 1, y + reach); j += reach)
                for (int i = Math.Max(0, x - reach); i <= Math.Min(_picture.Width - 1, x + reach); i += reach)
                    if (_nearness[i, j] > 0)
                        return true;
            return false;
        }
    }
}
