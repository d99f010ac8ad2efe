/*
 * Renders a test landscape from a finished sheet. The constructor fills a grid of cells in a fixed
 * order: terrain, then trees, then a house, because the later steps ask Ground where the surface
 * is. Paint sends a ray through the grid for each pixel; Trace walks it from cell to cell and
 * blends what Sample reads from the sheet until the view is opaque or ends in sky. After
 * construction the grid is only read.
 */
using System.Numerics;
using Art.Drawing;

namespace Art.Blocks;

/// <summary>A small landscape seen through the game's eyes, to judge tiles where they belong.</summary>
public sealed class Diorama
{
    private const int Span = 96, Tall = 40, Sea = 10;

    // The tiles of a kind of block: top and side as (column, row).
    private static readonly Dictionary<char, ((int, int) Top, (int, int) Side)> Kinds = new()
    {
        ['g'] = ((0, 0), (3, 0)), ['d'] = ((2, 0), (2, 0)), ['s'] = ((1, 0), (1, 0)), ['a'] = ((2, 1), (2, 1)), ['w'] = ((15, 12), (15, 12)),
        ['l'] = ((5, 1), (4, 1)), ['L'] = ((5, 3), (5, 3)), ['p'] = ((4, 0), (4, 0)), ['c'] = ((0, 1), (0, 1)), ['b'] = ((7, 0), (7, 0)),
        ['k'] = ((6, 3), (6, 3)), ['G'] = ((1, 3), (1, 3)), ['v'] = ((3, 1), (3, 1)), ['o'] = ((2, 2), (2, 2)), ['i'] = ((1, 2), (1, 2)), ['P'] = ((6, 6), (7, 7)),
        ['J'] = ((5, 12), (5, 12)), ['S'] = ((2, 4), (4, 4)), ['x'] = ((2, 3), (2, 3)), ['r'] = ((6, 12), (6, 12)),
    };

    /// <summary>
    /// Indexed x, y, z with y upwards; zero is air.
    /// </summary>
    private readonly char[,,] _cells = new char[Span, Tall, Span];
    private readonly Picture[] _levels;

    public Diorama(Picture sheet)
    {
        // The sheet at full size and halved one to four times, so that distant tiles do not
        // flicker with detail. The index is the level that Sample computes.
        _levels = [sheet, sheet.Halve(), sheet.Halve().Halve(), sheet.Halve().Halve().Halve(), sheet.Halve().Halve().Halve().Halve()];
        for (int z = 0; z < Span; z++)
            for (int x = 0; x < Span; x++)
                Raise(x, z);
        for (int i = 0; i < 60; i++)
            Plant((int)(Noise.Hash(i, 0, 5) * (Span - 6)) + 3, (int)(Noise.Hash(i, 1, 5) * (Span - 6)) + 3, i % 5 == 0 ? 'J' : 'L');
        Build(40, 20);
    }

    public Picture Paint(int width, int height)
    {
        // Traced at twice the size and halved at the end, which smooths the edges.
        var picture = new Picture(width * 2, height * 2);
        var eye = new Vector3(47, 20, 4);
        // Rows can run in parallel because Trace only reads the grid and the sheets, and each row
        // writes its own pixels.
        Parallel.For(0, picture.Height, y =>
        {
            for (int x = 0; x < picture.Width; x++)
            {
                // Both are divided by the height, so the picture is not stretched whatever its
                // proportions.
                float across = (x - picture.Width / 2f) / picture.Height * 1.25f, up = (picture.Height / 2f - y) / picture.Height * 1.25f;
                var ray = Vector3.Normalize(new Vector3(across, up - 0.2f, 1));
                picture[x, y] = Trace(eye, ray);
            }
        });
        return picture.Halve();
    }

    private void Raise(int x, int z)
    {
        float height = 11 + Noise.Soft(x / (float)Span, z / (float)Span, 4, 4, 3) * 5
            + Noise.Soft(x / (float)Span, z / (float)Span, 11, 11, 4) * 1.6f;
        if (z > 56)
            height += (z - 56) * 0.3f * (1 + Noise.Soft(x / (float)Span, 0, 5, 1, 6));
        // The upper limit leaves free cells above the highest hill.
        int top = Math.Clamp((int)height, 4, Tall - 10);
        // The top three cells are soil and the rest rock; water then fills up to y = 9. With top =
        // 7, rock takes 0 to 4, soil 5 to 7 and water 8 and 9.
        for (int y = 0; y <= top; y++)
            _cells[x, y, z] = y < top - 2 ? Rock(x, y, z) : Soil(y, top);
        for (int y = top + 1; y <= Sea - 1; y++)
            _cells[x, y, z] = 'w';
    }

    /// <summary>
    /// Finds the highest cell that is not air, be it water or a tree's crown, so the answer changes
    /// as things are built.
    /// </summary>
    private int Ground(int x, int z)
    {
        int y = Tall - 1;
        while (y > 0 && _cells[x, y, z] == 0)
            y--;
        return y;
    }

    private void Plant(int x, int z, char leaves)
    {
        int foot = Ground(x, z);
        // Only bare grass will do, which rules out water, sand, snow and the crowns of earlier
        // trees. The last condition keeps clear the view from the eye and the site of the house.
        if (_cells[x, foot, z] != 'g' || foot > 22 || x is > 34 and < 56 && z < 34)
            return;
        for (int y = 3; y < 7; y++)
            for (int j = -2; j <= 2; j++)
                for (int i = -2; i <= 2; i++)
                    if (Math.Abs(i) + Math.Abs(j) < (y < 5 ? 4 : 3) && foot + y < Tall)
                        _cells[x + i, foot + y, z + j] = leaves;
        // Follows the leaves so that the trunk replaces them in the middle of the lower crown.
        for (int y = 1; y < 5; y++)
            _cells[x, foot + y, z] = 'l';
    }

    private void Build(int left, int front)
    {
        int floor = Ground(left + 3, front + 3);
        for (int y = 0; y < 7; y++)
            for (int z = 0; z < 8; z++)
                for (int x = 0; x < 9; x++)
                    _cells[left + x, floor + y, front + z] = y == 0 ? 'c' : y < 4 ? Wall(x, y, z) : Roof(x, y);
        _cells[left + 11, floor + 1, front] = 'P';
        for (int x = 0; x < 5; x++)
            _cells[left - 4 + x, Ground(left - 4 + x, front - 4), front - 4] = 'v';
    }

    private Colour Trace(Vector3 eye, Vector3 ray)
    {
        Colour sky = Colour.Hex("7ec3f2").Mix(Colour.Hex("d8eefa"), Math.Clamp(1 - ray.Y * 3, 0, 1));
        Colour seen = Colour.Clear;
        int x = (int)eye.X, y = (int)eye.Y, z = (int)eye.Z;
        Vector3 step = new(MathF.Sign(ray.X), MathF.Sign(ray.Y), MathF.Sign(ray.Z));
        Vector3 delta = Vector3.Abs(Vector3.One / ray);
        // Holds, for each axis, the distance along the ray to the next cell boundary, and delta
        // the distance between two boundaries. Stepping along the axis with the smallest value
        // visits the cells in the order in which the ray meets them.
        Vector3 next = new(Edge(eye.X, ray.X), Edge(eye.Y, ray.Y), Edge(eye.Z, ray.Z));
        char last = '\0';
        while (true)
        {
            int axis = next.X < next.Y && next.X < next.Z ? 0 : next.Y < next.Z ? 1 : 2;
            float distance = next[axis];
            next[axis] += delta[axis];
            if (axis == 0)
                x += (int)step.X;
            else if (axis == 1)
                y += (int)step.Y;
            else
                z += (int)step.Z;
            if (x is < 0 or >= Span || z is < 0 or >= Span || y is < 0 or >= Tall || distance > 100)
                return Over(seen, sky);
            char cell = _cells[x, y, z];
            // Water behind water and glass behind glass are skipped, or each inner face would add
            // its tint. Air resets last, so a second pane across a room shows again.
            if (cell == 0 || cell == last && cell is 'w' or 'G' && last == cell)
            {
                last = cell;
                continue;
            }
            last = cell;
            Colour texel = Sample(cell, eye + ray * distance, axis, distance);
            float light = axis == 1 ? ray.Y < 0 ? 1 : 0.8f : axis == 0 ? 0.9f : 0.8f;
            // Reaches full strength at 98, just before the ray is cut off at 100, so the land
            // fades out with no hard edge. The sky colour takes the texel's alpha, which keeps
            // glass see-through.
            float fog = Math.Clamp((distance - 60) / 38, 0, 1);
            texel = new Colour(texel.R * light, texel.G * light, texel.B * light, texel.A).Mix(sky with { A = texel.A }, fog);
            // Blends from front to back, hence what is already seen goes in front.
            seen = Over(seen, texel);
            if (seen.A > 0.98f)
                return seen;
        }
    }

    private static char Rock(int x, int y, int z) => Noise.Hash(x / 2, y + z / 2, 8) < 0.05f ? "oix"[(x + z) % 3] : 's';

    /// <summary>
    /// The order of cases matters: a column at or below sea level is sand all through, and only the
    /// top cell of others can be snow or grass.
    /// </summary>
    private static char Soil(int y, int top) => top <= Sea ? 'a' : y < top ? 'd' : top > 24 ? 'S' : 'g';

    /// <summary>
    /// Corners are logs and the inside is air. At y = 2 there are windows at x = 2 and 5 in the
    /// front and back, and the side at x = 8 is glass between its corners.
    /// </summary>
    private static char Wall(int x, int y, int z) => (x is 0 or 8, z is 0 or 7) switch
    {
        (true, true) => 'l',
        (false, false) => '\0',
        _ when y == 2 && x % 3 == 2 => 'G',
        _ => x < 5 ? 'p' : 'k',
    };

    /// <summary>
    /// Steps in by one cell on both sides per layer: x runs from 0 to 8 at y = 4 and from 2 to 6 at
    /// y = 6.
    /// </summary>
    private static char Roof(int x, int y) => x < y - 4 || x > 12 - y ? '\0' : y == 6 ? 'r' : 'b';

    private static float Edge(float start, float ray) =>
        ray == 0 ? float.MaxValue : ((ray > 0 ? MathF.Floor(start) + 1 : MathF.Ceiling(start) - 1) - start) / ray;

    private static Colour Over(Colour front, Colour back)
    {
        float alpha = front.A + back.A * (1 - front.A);
        // Avoids dividing by zero when both colours are fully transparent.
        if (alpha <= 0)
            return Colour.Clear;
        float share = front.A / alpha;
        return new(front.R * share + back.R * (1 - share), front.G * share + back.G * (1 - share),
            front.B * share + back.B * (1 - share), alpha);
    }

    private Colour Sample(char cell, Vector3 point, int axis, float distance)
    {
        ((int Column, int Row) top, (int Column, int Row) side) = Kinds[cell];
        (int column, int row) = axis == 1 ? top : side;
        // Rows of the sheet run downwards while y runs up, hence the minus on side faces.
        float u = axis == 0 ? point.Z : point.X, v = axis == 1 ? point.Z : -point.Y;
        u -= MathF.Floor(u);
        v -= MathF.Floor(v);
        // The level rises by one each time the distance doubles from 14: 28 gives 1 and 60 gives
        // 2, where a tile has a quarter of its width.
        int level = Math.Clamp((int)MathF.Log2(Math.Max(1, distance / 14)), 0, 4), size = Tile.Size >> level;
        // The cap matters when rounding makes a fraction exactly 1, which would otherwise read the
        // next tile.
        return _levels[level][column * size + Math.Min(size - 1, (int)(u * size)), row * size + Math.Min(size - 1, (int)(v * size))];
    }
}
