/*
 * Paints the tiles of things with a use: shelves, chests, benches, furnaces, explosives, ladders,
 * doors and beds. A method lays a base, often by calling another one, and then sets boxes on it
 * with bevels and shadows, so later calls cover earlier ones. ChestFront builds on ChestSide and
 * that on Crate; both furnace fronts go through Oven, which starts from FurnaceSide. Ladder,
 * Torch, Bars and the sides and ends of the bed paint no full ground, so texels they miss keep
 * what the tile held. Doors and beds are split over two tiles, and their edges, boards and rivets
 * have to agree across the pair.
 */
using Art.Drawing;

namespace Art.Blocks;

// Doors, beds, chests and all that has a use.
public partial class BlockSheet
{
    protected virtual void Glass(Tile t)
    {
        // The whole tile is filled and then cleared from 2 to 29, which leaves a frame two texels
        // wide for the two bevels. The gleam must come after the clearing, or it would be wiped
        // out.
        t.Box(0, 0, Size, Size, P.Glass);
        for (int y = 2; y < 30; y++)
            for (int x = 2; x < 30; x++)
                t.Clear(x, y);
        t.Bevel(0, 0, Size, Size, 0.5f);
        t.Bevel(1, 1, Size - 2, Size - 2, -0.4f);
        Gleam(t);
    }

    // One streak in a corner: the far pane of a block shows through mirrored, and where streaks cross it looks cracked.
    protected void Gleam(Tile t)
    {
        // Two diagonals side by side climb from (4, 8) to (8, 4), the right one at half the tone.
        // Put lays down glass of its own here, since the pane beneath has been cleared.
        for (int i = 0; i < 5; i++)
        {
            t.Put(4 + i, 8 - i, P.Glass, 0.8f);
            t.Put(5 + i, 8 - i, P.Glass, 0.4f);
        }
    }

    protected virtual void Bookshelf(Tile t)
    {
        t.Boards(P.Planks, 4, 401, ends: false, nails: false);
        Ramp[] bindings = [P.RedWool, P.Lapis, P.Moss, P.BrownWool, P.Blanket, P.Gold, P.Petal];
        // The openings cover rows 3 to 14 and 18 to 29, so three rows of board remain between them
        // as the shelf.
        for (int shelf = 0; shelf < 2; shelf++)
        {
            int top = 3 + shelf * 15, x = 2;
            t.Box(2, top, 28, 12, P.Dark, 0.1f);
            for (int book = 0; x < 29; book++)
            {
                // Books are 3 to 5 wide, and the last is cut to end at column 29: at x = 28 just 2
                // columns are left. At x = 29 the loop stops and that column stays dark.
                int width = Math.Min(3 + (int)(Noise.Hash(book, shelf, 402) * 2.5f), 30 - x);
                // Heights of 9 to 11 in an opening of 12 rows leave at least one dark row above
                // the books, which all stand on its last row.
                int height = 9 + (int)(Noise.Hash(book, shelf, 403) * 3);
                if (width < 2)
                    break;
                // Book and shelf number with a seed of its own give a separate draw for width,
                // height and binding. The index stays inside the array only while Hash returns
                // less than 1.
                Ramp binding = bindings[(int)(Noise.Hash(book, shelf, 404) * bindings.Length)];
                t.Box(x, top + 12 - height, width, height, binding, 0.1f);
                for (int y = top + 12 - height; y < top + 12; y++)
                {
                    t.Shade(x, y, 0.35f);
                    t.Shade(x + width - 1, y, -0.45f);
                }
                // The label lies on the third row of the book. It is drawn after the edge shading,
                // so it runs flat across the spine.
                t.Box(x, top + 14 - height, width, 1, P.Paper, -0.1f);
                x += width;
            }
        }
    }

    protected virtual void Crate(Tile t)
    {
        t.Boards(P.Planks, 4, 411, 0.1f, ends: false);
        // Darkens the boards before the frame goes on, so that the frame stands out in front of
        // them.
        t.Shade((_, _) => -0.15f);
        // The uprights come last and so cover the ends of the two rails at the corners.
        foreach ((int x, int y, int width, int height) in new[] { (0, 0, 32, 4), (0, 28, 32, 4), (0, 0, 4, 32), (28, 0, 4, 32) })
        {
            t.Box(x, y, width, height, P.PinePlanks, 0.1f);
            t.Bevel(x, y, width, height, 0.35f);
        }
    }

    protected virtual void ChestTop(Tile t) => Crate(t);

    protected virtual void ChestSide(Tile t)
    {
        Crate(t);
        // The dark row 11 is the gap under the lid, and the light row 12 is the upper edge of the
        // body below it.
        for (int x = 0; x < Size; x++)
        {
            t.Put(x, 11, P.Dark, 0);
            t.Shade(x, 12, 0.35f);
        }
    }

    protected virtual void ChestFront(Tile t)
    {
        ChestSide(t);
        // The lock plate spans rows 8 to 16 and so bridges the lid gap at row 11, which is why it
        // goes on after ChestSide.
        t.Box(12, 8, 8, 9, P.Gold, -0.1f);
        t.Bevel(12, 8, 8, 9, 0.45f);
        t.Box(15, 11, 2, 3, P.Dark, -0.3f);
    }

    protected virtual void BenchTop(Tile t)
    {
        t.Boards(P.Planks, 4, 421, 0.1f, ends: false, nails: false);
        t.Bevel(0, 0, Size, Size, 0.35f);
        // Lines at 5, 12, 19 and 26 in both directions enclose three by three fields of 6 texels.
        for (int i = 5; i < 27; i++)
        {
            foreach ((int x, int y) in new[] { (i, 5), (i, 12), (i, 19), (i, 26), (5, i), (12, i), (19, i), (26, i) })
                t.Put(x, y, P.PinePlanks, -0.2f);
        }
    }

    protected virtual void Bench(Tile t)
    {
        t.Boards(P.Planks, 4, 423, 0.1f, ends: false, nails: false);
        t.Box(0, 0, Size, 6, P.PinePlanks, 0.1f);
        t.Bevel(0, 0, Size, 6, 0.4f);
        t.Box(0, 6, 4, 26, P.PinePlanks);
        t.Box(28, 6, 4, 26, P.PinePlanks);
        t.Bevel(0, 6, 4, 26, 0.3f);
        t.Bevel(28, 6, 4, 26, 0.3f);
    }

    protected virtual void BenchFront(Tile t)
    {
        Bench(t);
        // A hammer and a saw hang on the wall of the bench.
        t.Box(9, 12, 2, 14, P.BrownWool, 0.1f);
        // The head covers rows 10 to 13 and hides the top two rows of the handle, so it has to
        // follow it.
        t.Box(6, 10, 8, 4, P.Steel);
        t.Bevel(6, 10, 8, 4, 0.5f);
        t.Box(20, 10, 5, 4, P.BrownWool, 0.1f);
        // The blade loses a column every four rows: 5 wide at the top, 2 wide in the last row. The
        // left column is its light back, and on every other row the last column is dark, which
        // makes the teeth.
        for (int i = 0; i < 13; i++)
            for (int x = 20; x < 25 - i / 4; x++)
                t.Put(x, 14 + i, P.Iron, x == 20 ? 0.3f : x == 24 - i / 4 && i % 2 == 0 ? -0.8f : -0.1f);
    }

    protected virtual void BenchBack(Tile t)
    {
        Bench(t);
        t.Box(8, 11, 16, 12, P.PinePlanks, -0.1f);
        t.Bevel(8, 11, 16, 12, 0.35f);
        t.Box(14, 16, 4, 2, P.Gold, 0);
    }

    /// <summary>
    /// Also the ground of both furnace fronts and the dispenser, so an override changes those as
    /// well.
    /// </summary>
    protected virtual void FurnaceSide(Tile t)
    {
        t.Bricks(P.Cobble, P.Mortar, 16, 8, 431, 0.3f, 0.2f);
        t.Grain(0.2f, 432, 0.3f);
    }

    protected virtual void FurnaceTop(Tile t)
    {
        t.Fill(P.Cobble);
        t.Mottle(0.25f, 6, 433);
        t.Frame(3, 0.4f);
    }

    protected virtual void FurnaceFront(Tile t) => Oven(t, false);

    protected virtual void LitFurnaceFront(Tile t) => Oven(t, true);

    protected void Oven(Tile t, bool lit)
    {
        FurnaceSide(t);
        t.Box(5, 4, 22, 5, P.Dark, -0.2f);
        // The negative bevel runs one texel outside the box on all sides, so the opening looks cut
        // into the stone. The fire hole below is made the same way.
        t.Bevel(4, 3, 24, 7, -0.4f);
        for (int x = 8; x < 27; x += 5)
            t.Box(x, 4, 2, 5, P.Steel, -0.4f);
        t.Box(5, 14, 22, 14, P.Dark, -0.3f);
        t.Bevel(4, 13, 24, 16, -0.45f);
        for (int x = 5; x < 27; x++)
        {
            // Fire stands 8 rows high where the noise is 0 and higher or lower with it; an unlit
            // oven has 2 rows of coal. Rows 25 to 27 are flame and those above are lava. The tone
            // grows from -0.1 at the tip by 0.14 a row, which makes 0.88 at the foot of 8 rows.
            int height = lit ? 5 + (int)(Noise.Soft(x / 32f, 0, 11, 1, 435) * 4 + 3) : 2;
            for (int y = 28 - height; y < 28; y++)
                t.Put(x, y, lit ? y > 24 ? P.Flame : P.Lava : P.Coal,
                    lit ? (y - 28 + height) * 0.14f - 0.1f : Noise.Hash(x, y, 436) * 0.5f);
        }
    }

    protected virtual void DispenserFront(Tile t)
    {
        FurnaceSide(t);
        for (int y = -10; y < 10; y++)
            for (int x = -10; x < 10; x++)
            {
                // Measured from the middle of the tile, texels within 5.5 are the dark muzzle and
                // those up to 9 its steel ring. The ring is lit from the upper left: offset (-5.5,
                // -5.5) gets +0.55 and the opposite one -0.55.
                float dx = x + 0.5f, dy = y + 0.5f, radius = MathF.Sqrt(dx * dx + dy * dy);
                if (radius < 5.5f)
                    t.Put(16 + x, 16 + y, P.Dark, -0.4f);
                else if (radius < 9)
                    t.Put(16 + x, 16 + y, P.Steel, -(dx + dy) * 0.05f);
            }
    }

    protected virtual void NoteBlock(Tile t)
    {
        t.Boards(P.PinePlanks, 4, 441, 0.1f, ends: false, nails: false);
        t.Frame(3, 0.35f);
        // Five slots at x 8, 12, 16, 20 and 24, each with a light column to the right as its lit
        // edge.
        for (int x = 8; x < 25; x += 4)
            for (int y = 8; y < 24; y++)
            {
                t.Put(x, y, P.Dark, -0.2f);
                t.Shade(x + 1, y, 0.3f);
            }
    }

    protected virtual void JukeboxTop(Tile t)
    {
        t.Boards(P.PinePlanks, 4, 443, 0.1f, ends: false, nails: false);
        t.Frame(3, 0.35f);
        for (int y = -11; y < 11; y++)
            for (int x = -11; x < 11; x++)
            {
                float dx = x + 0.5f, dy = y + 0.5f, radius = MathF.Sqrt(dx * dx + dy * dy);
                // From the centre outwards come the hole below 1.2, the red label below 3.6 and
                // the black disc. The cosine of twice the angle gives two opposite gleams, upper
                // right and lower left. Elsewhere whole radii alternate as grooves: 7.2 gets 0.25
                // and 8.1 gets 0.
                if (radius < 10.5f)
                    t.Put(16 + x, 16 + y, radius < 3.6f ? P.RedWool : P.Dark,
                        radius < 1.2f ? -1 : MathF.Cos(MathF.Atan2(dy, dx) * 2 + 1.57f) > 0.75f ? 0.7f : (int)radius % 2 * 0.25f);
            }
    }

    protected virtual void TntSide(Tile t)
    {
        Sticks(t);
        t.Box(0, 10, Size, 12, P.Paper, 0.1f);
        // Rows 10 and 21 are the edges of the paper band itself, while row 22 is its shadow on the
        // sticks below.
        for (int x = 0; x < Size; x++)
        {
            t.Shade(x, 10, 0.3f);
            t.Shade(x, 21, -0.35f);
            t.Shade(x, 22, -0.4f);
        }
        // A spark, so that everyone knows what this does.
        for (int y = -5; y <= 5; y++)
            for (int x = -5; x <= 5; x++)
            {
                float angle = MathF.Atan2(y, x), radius = MathF.Sqrt(x * x + y * y);
                // The radius swings between 0.7 and 4.5 eight times round, which makes a star with
                // eight points. There is no half texel here, so the star centres on texel (16,
                // 16), where Atan2(0, 0) gives 0 and the test still holds.
                if (radius < 2.6f + MathF.Cos(angle * 8) * 1.9f)
                    t.Put(16 + x, 16 + y, radius < 1.6f ? P.Flame : P.Ruby, 0);
            }
    }

    protected virtual void Sticks(Tile t)
    {
        t.Fill(P.RedWool);
        // The sine is zero at x 0, 8, 16 and 24, which are the seams between four round sticks.
        // Without Abs every second stick would be dark in the middle.
        t.Light((x, _) => MathF.Abs(MathF.Sin(x * MathF.PI / 8)), 0.65f);
    }

    protected virtual void TntTop(Tile t)
    {
        TntBottom(t);
        t.Box(14, 14, 4, 4, P.Dark, 0.1f);
        // The cord is laid from the hole upwards because each piece shades the texel beneath its
        // left half. For (17, 12) that is (17, 13), painted just before; in reverse order the
        // boxes would cover these shadows.
        foreach ((int x, int y) in new[] { (16, 14), (17, 13), (17, 12), (18, 11), (19, 10), (20, 10) })
        {
            t.Box(x, y, 2, 1, P.Paper, 0.2f);
            t.Shade(x, y + 1, -0.5f);
        }
        t.Box(20, 8, 2, 2, P.Flame, 0.2f);
    }

    protected virtual void TntBottom(Tile t)
    {
        t.Fill(P.RedWool, -0.9f);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                // Sixteen stick ends sit on a grid of 8, measured from the middle of their cells.
                // Within a cell lie the dark core, a light face up to 2.9 and a rim lit from the
                // upper left. Corners, such as offset (3.5, 2.5) at radius 4.3, keep the dark fill
                // as the gap between sticks.
                float dx = x % 8 - 3.5f, dy = y % 8 - 3.5f, radius = MathF.Sqrt(dx * dx + dy * dy);
                if (radius < 4.1f)
                    t.Put(x, y, radius < 1 ? P.Dark : P.RedWool, radius < 1 ? 0.2f : radius < 2.9f ? 0.35f : -(dx + dy) * 0.09f);
            }
    }

    protected virtual void Ladder(Tile t)
    {
        foreach (int x in new[] { 4, 24 })
        {
            t.Box(x, 0, 4, Size, P.Planks, -0.1f);
            for (int y = 0; y < Size; y++)
            {
                t.Shade(x, y, 0.35f);
                t.Shade(x + 3, y, -0.4f);
            }
        }
        // Rungs start at rows 2, 10, 18 and 26, so the spacing of 8 carries on evenly from one
        // tile to the next above. The dark dots at x 5 and 26 are nails where a rung crosses the
        // rails.
        for (int y = 2; y < Size; y += 8)
        {
            t.Box(2, y, 28, 3, P.Planks, 0.1f);
            t.Bevel(2, y, 28, 3, 0.4f);
            t.Shade(5, y + 1, -0.7f);
            t.Shade(26, y + 1, -0.7f);
        }
    }

    protected virtual void Torch(Tile t)
    {
        t.Box(14, 15, 4, 17, P.Planks, -0.1f);
        for (int y = 15; y < Size; y++)
        {
            t.Shade(14, y, 0.3f);
            t.Shade(17, y, -0.45f);
        }
        // The coal covers the top two rows of the stick with their shading, so it comes after
        // them. The lowest row of the flame then covers the first row of coal.
        t.Box(14, 13, 4, 4, P.Coal, 0.1f);
        string[] flame =
        [
            "...#....",
            "...##...",
            "..###...",
            "..####..",
            ".######.",
            ".######.",
            "..####..",
        ];
        for (int y = 0; y < flame.Length; y++)
            for (int x = 0; x < 8; x++)
                if (flame[y][x] == '#')
                {
                    // The bright core is columns 3 and 4 from the fourth row down. The rest of the
                    // flame takes the lava colour as its rim.
                    bool core = y > 2 && x is > 2 and < 5;
                    t.Put(12 + x, 7 + y, core ? P.Flame : P.Lava, core ? 0.7f : 0.35f);
                }
    }

    protected virtual void WoodDoorTop(Tile t)
    {
        DoorLeaf(t, P.Planks, true);
        t.Box(6, 6, 20, 16, P.Glass, -0.1f);
        t.Bevel(5, 5, 22, 18, -0.5f);
        // The bars cross in the middle of the pane, columns 15 and 16 and rows 13 and 14, and
        // divide it into four equal lights.
        t.Box(15, 6, 2, 16, P.PinePlanks, 0.1f);
        t.Box(6, 13, 20, 2, P.PinePlanks, 0.1f);
        Gleam(t, 8, 11, 4, 0.4f);
    }

    protected virtual void WoodDoorBottom(Tile t)
    {
        DoorLeaf(t, P.Planks, false);
        t.Bevel(6, 7, 20, 18, -0.5f);
        t.Bevel(9, 10, 14, 12, 0.4f);
        Knob(t, P.Gold);
    }

    /// <summary>
    /// Lays the ground for one half of a door, so it has to be called first. The upper half gets a
    /// light top row and the lower half a dark bottom row. The row where the halves meet gets no
    /// edge, so that the two tiles read as one leaf.
    /// </summary>
    protected void DoorLeaf(Tile t, Ramp ramp, bool top)
    {
        t.Fill(ramp);
        t.Mottle(0.22f, 16, 2, 451);
        for (int y = 0; y < Size; y++)
        {
            t.Shade(0, y, 0.35f);
            t.Shade(Size - 1, y, -0.45f);
        }
        for (int x = 0; x < Size; x++)
            t.Shade(x, top ? 0 : Size - 1, top ? 0.35f : -0.45f);
    }

    /// <summary>
    /// Sits in rows 2 to 5 of the lower tile, which is about mid-height of the whole door. The
    /// shadow under it is moved one texel to the right.
    /// </summary>
    private static void Knob(Tile t, Ramp ramp)
    {
        t.Box(26, 2, 3, 4, ramp);
        t.Bevel(26, 2, 3, 4, 0.5f);
        t.Shade(27, 6, -0.6f);
        t.Shade(28, 6, -0.6f);
    }

    protected virtual void IronDoorTop(Tile t)
    {
        DoorLeaf(t, P.Iron, true);
        t.Box(7, 7, 18, 10, P.Dark, 0);
        t.Bevel(6, 6, 20, 12, -0.5f);
        for (int x = 10; x < 24; x += 5)
            t.Box(x, 7, 2, 10, P.Steel, 0.2f);
        Rivets(t, 3);
    }

    protected virtual void IronDoorBottom(Tile t)
    {
        DoorLeaf(t, P.Iron, false);
        t.Bevel(6, 8, 20, 17, 0.4f);
        // Row 28 is as far from the bottom of this tile as row 3 is from the top of the upper one,
        // so the rivets mirror each other on the whole door.
        Rivets(t, 28);
        Knob(t, P.Steel);
    }

    /// <summary>
    /// Puts four rivets at x 3, 11, 19 and 27 in iron, whatever the leaf is made of. Their shadows
    /// fall on row y + 1, so the leaf must be painted before.
    /// </summary>
    protected void Rivets(Tile t, int y)
    {
        for (int x = 3; x < Size; x += 8)
        {
            t.Put(x, y, P.Iron, 0.7f);
            t.Shade(x + 1, y + 1, -0.6f);
        }
    }

    protected virtual void WoodTrapdoor(Tile t)
    {
        t.Boards(P.Planks, 4, 461, 0.1f, ends: false, nails: false);
        t.Frame(4, 0.4f);
        // The straps at columns 7 to 9 and 22 to 24 mirror each other. They follow the frame
        // because they run across it.
        foreach (int x in new[] { 7, 22 })
        {
            t.Box(x, 0, 3, Size, P.PinePlanks, 0.1f);
            t.Bevel(x, 0, 3, Size, 0.3f);
        }
    }

    protected virtual void IronTrapdoor(Tile t)
    {
        t.Fill(P.Iron, -0.1f);
        t.Frame(4, 0.45f);
        // Slots start at rows 8, 13, 18 and 23 and are two rows high. The light row beneath each
        // is the lit lower lip.
        for (int y = 8; y < 24; y += 5)
        {
            t.Box(8, y, 16, 2, P.Dark, 0.2f);
            for (int x = 8; x < 24; x++)
                t.Shade(x, y + 2, 0.4f);
        }
    }

    protected virtual void CellDoorTop(Tile t)
    {
        Bars(t);
        // The rail closes just the outer edge of this half, as the one in CellDoorBottom does at
        // row 28, so the bars run on unbroken where the tiles meet.
        t.Box(0, 0, Size, 4, P.Steel, -0.2f);
        t.Bevel(0, 0, Size, 4, 0.4f);
    }

    protected virtual void CellDoorBottom(Tile t)
    {
        Bars(t);
        t.Box(0, 28, Size, 4, P.Steel, -0.2f);
        t.Bevel(0, 28, Size, 4, 0.4f);
        t.Box(22, 2, 8, 9, P.Steel, 0);
        t.Bevel(22, 2, 8, 9, 0.45f);
        t.Box(25, 5, 2, 3, P.Dark, -0.3f);
    }

    protected virtual void Bars(Tile t)
    {
        // Bars are three columns wide, but those at 0 and 28 get a fourth, so that the right one
        // reaches the edge of the tile and the left one matches it. The cross bar is laid over
        // them afterwards.
        foreach (int x in new[] { 0, 7, 14, 21, 28 })
            for (int y = 0; y < Size; y++)
                for (int i = 0; i < 4; i++)
                    if (i < 3 || x == 28 || x == 0)
                        t.Put(x + i, y, P.Steel, i == 0 ? 0.45f : i == 1 ? 0.1f : -0.45f);
        t.Box(0, 15, Size, 3, P.Steel, -0.1f);
        for (int x = 0; x < Size; x++)
            t.Shade(x, 15, 0.35f);
    }

    protected virtual void BedTopFoot(Tile t)
    {
        Blanket(t);
        // The foot board stands at the left edge and the head board in BedTopHead at the right, so
        // the bed runs from left to right over the two tiles.
        t.Box(0, 0, 2, Size, P.PinePlanks, 0.1f);
        for (int y = 0; y < Size; y++)
            t.Shade(2, y, -0.35f);
    }

    protected virtual void BedTopHead(Tile t)
    {
        Blanket(t);
        // The layers go on from the bottom up: the sheet, then the turned-down blanket over its
        // first column, then the pillow. The shadow at column 28 lies just right of the pillow and
        // starts a row lower than it.
        t.Box(9, 0, 21, Size, P.Wool, -0.1f);
        t.Box(6, 0, 4, Size, P.Blanket, 0.5f);
        t.Box(15, 4, 13, 24, P.Wool, 0.35f);
        t.Bevel(15, 4, 13, 24, 0.35f);
        for (int y = 5; y < 29; y++)
            t.Shade(28, y, -0.35f);
        t.Box(30, 0, 2, Size, P.PinePlanks, 0.1f);
    }

    protected virtual void Blanket(Tile t)
    {
        t.Fill(P.Blanket);
        // Patches of 8 texels alternate, and the first row and column of each is darkened as a
        // seam: (0, 0) gets 0.12 - 0.2 = -0.08, and (8, 1) gets -0.28.
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                t.Shade(x, y, ((x / 8 + y / 8) % 2 == 0 ? 0.12f : -0.08f) + (x % 8 == 0 || y % 8 == 0 ? -0.2f : 0));
    }

    /// <summary>
    /// The leg spans columns from the first number up to but not including the second, so 0 and 4
    /// mean columns 0 to 3, at the outer end of the bed.
    /// </summary>
    protected virtual void BedSideFoot(Tile t) => BedSide(t, 0, 4);

    protected virtual void BedSideHead(Tile t) => BedSide(t, 28, 32);

    // Only the lower 9/16 of these tiles show.
    private void BedSide(Tile t, int legFrom, int legTo)
    {
        t.Box(0, 14, Size, 9, P.Blanket, 0);
        t.Box(0, 23, Size, 5, P.PinePlanks, 0.1f);
        for (int x = 0; x < Size; x++)
        {
            t.Shade(x, 14, 0.35f);
            t.Shade(x, 22, -0.35f);
            t.Shade(x, 23, 0.3f);
            t.Shade(x, 27, -0.4f);
            // The leg is put after the shades of the same column and so hides them. It runs down
            // to the last row, while between the legs nothing is painted below row 27.
            if (x >= legFrom && x < legTo)
                for (int y = 14; y < Size; y++)
                    t.Put(x, y, P.PinePlanks, x == legFrom ? 0.3f : x == legTo - 1 ? -0.3f : 0);
        }
    }

    protected virtual void BedHeadEnd(Tile t) => BedEnd(t, 14);

    protected virtual void BedFootEnd(Tile t) => BedEnd(t, 17);

    /// <summary>
    /// The board runs from top to row 27 whatever top is, and its sunk panel keeps 3 rows of margin
    /// above and below. With 17, the foot board leaves three rows of blanket showing above it; with
    /// 14, the head board hides the blanket entirely. The posts go on last and reach the floor.
    /// </summary>
    private void BedEnd(Tile t, int top)
    {
        t.Box(0, 14, Size, 14, P.Blanket, 0.1f);
        t.Box(0, top, Size, 28 - top, P.PinePlanks, 0.05f);
        t.Bevel(0, top, Size, 28 - top, 0.35f);
        t.Bevel(5, top + 3, Size - 10, 22 - top, -0.3f);
        foreach (int x in new[] { 0, 28 })
        {
            t.Box(x, 14, 4, 18, P.PinePlanks, 0.1f);
            t.Bevel(x, 14, 4, 18, 0.35f);
        }
    }
}
