/*
 * Paints the tiles for building blocks: masonry, slabs, paving, polished stone, metal, cloth and
 * wallpaper. Most methods lay a ground with Fill, Bricks, Stones or Boards, roughen it with Mottle
 * or Grain, and then add edges and ornament. Later calls draw on top of earlier ones, so their
 * order is part of the picture. Variants build on a plain method or share a helper such as Ingots,
 * Facets, Plate, Weave or Sun, and the mossy ones finish with Overgrow, which the ground tiles use
 * too. The tile passed in is the one thing the methods change, and the coordinates are written for
 * 32 by 32 texels.
 */
using Art.Drawing;

namespace Art.Blocks;

// What builders make walls, floors and roofs of.
public partial class BlockSheet
{
    protected virtual void Planks(Tile t) => t.Boards(P.Planks, 4, 201);

    protected virtual void PinePlanks(Tile t) => t.Boards(P.PinePlanks, 4, 203);

    protected virtual void JunglePlanks(Tile t) => t.Boards(P.JunglePlanks, 4, 205);

    protected virtual void Slab(Tile t)
    {
        t.Fill(P.Slab);
        t.Mottle(0.2f, 5, 211);
        t.Bevel(0, 0, Size, Size, 0.4f);
    }

    protected virtual void DoubleSlab(Tile t)
    {
        t.Fill(P.Slab);
        t.Mottle(0.2f, 5, 212);
        // Two bevels of 16 rows each, at rows 0 to 15 and 16 to 31, make this read as two slabs
        // stacked, where Slab has a single bevel round the whole tile.
        t.Bevel(0, 0, Size, 16, 0.45f);
        t.Bevel(0, 16, Size, 16, 0.45f);
    }

    protected virtual void Bricks(Tile t)
    {
        t.Bricks(P.Brick, P.BrickMortar, 16, 8, 221);
        t.Grain(0.2f, 222, 0.3f);
    }

    protected virtual void StoneBrick(Tile t)
    {
        t.Bricks(P.StoneBrick, P.Mortar, 16, 16, 225, 0.3f, 0.18f);
        t.Mottle(0.25f, 7, 226);
    }

    protected virtual void MossyStoneBrick(Tile t)
    {
        // The masonry must come first, because Overgrow paints moss over what is already there.
        // The call is virtual, so an override of StoneBrick changes the mossy tile as well.
        StoneBrick(t);
        Overgrow(t, 228, 0.2f);
    }

    protected virtual void MossyBrick(Tile t)
    {
        Bricks(t);
        // The last number is a threshold that the moss noise must exceed, so lowering it spreads
        // the moss.
        Overgrow(t, 230, 0.18f);
    }

    protected virtual void BlackBricks(Tile t) => t.Bricks(P.BlackBrick, P.Stone, 16, 8, 231, 0.3f);

    protected virtual void RedBricks(Tile t) => t.Bricks(P.RedBrick, P.Dark, 16, 8, 233, 0.35f);

    protected virtual void DarkBricks(Tile t) => t.Bricks(P.DarkBrick, P.Dark, 8, 8, 235, 0.3f);

    protected virtual void LightBricks(Tile t) => t.Bricks(P.LightBrick, P.Stone, 16, 8, 237, 0.25f, 0.2f);

    protected virtual void BigStoneBricks(Tile t)
    {
        t.Bricks(P.Stone, P.Mortar, 32, 16, 239, 0.35f, 0.2f);
        t.Mottle(0.25f, 6, 240);
    }

    protected virtual void BigBricks(Tile t)
    {
        t.Bricks(P.Brick, P.BrickMortar, 32, 16, 241, 0.35f, 0.2f);
        t.Mottle(0.2f, 6, 242);
    }

    protected virtual void ExtrudedBricks(Tile t)
    {
        t.Bricks(P.LightBrick, P.Mortar, 16, 16, 243, 0.3f, 0.1f);
        for (int row = 0; row < 2; row++)
            for (int column = 0; column < 2; column++)
                t.Bevel(column * 16 + row * 8 + 4, row * 16 + 4, 7, 7, 0.55f);
    }

    protected virtual void StoneTile(Tile t)
    {
        t.Bricks(P.Slab, P.Mortar, 16, 16, 245, 0.35f, 0.25f, 0);
        t.Mottle(0.15f, 6, 246);
    }

    protected virtual void Stonework(Tile t) => t.Stones(P.Sandstone, P.Mortar, 3, 5, 247, 1.2f, 0.45f, 0.35f, 0.55f);

    protected virtual void Tabling(Tile t)
    {
        t.Fill(P.Marble, -0.2f);
        t.Mottle(0.15f, 5, 249);
        // The bands fill the 32 rows without a gap: 6 + 3 + 14 + 3 + 6. A negative relief swaps
        // the light top row and the dark bottom row, which makes the two narrow bands look sunk.
        foreach ((int top, int height, float relief) in new[] { (0, 6, 0.5f), (6, 3, -0.4f), (9, 14, 0.3f), (23, 3, -0.4f), (26, 6, 0.5f) })
            for (int x = 0; x < Size; x++)
            {
                t.Shade(x, top, relief);
                t.Shade(x, top + height - 1, -relief);
            }
        // Grooves of one dark and one light column start at x 3, 11, 19 and 27. Rows 11 to 20 keep
        // them inside the middle band, which covers rows 9 to 22, clear of its shaded edges.
        for (int x = 0; x < Size; x += 8)
            for (int y = 11; y < 21; y++)
            {
                t.Shade(x + 3, y, -0.5f);
                t.Shade(x + 4, y, 0.4f);
            }
    }

    protected virtual void PavingStone(Tile t)
    {
        t.Stones(P.Stone, P.Mortar, 3, 3, 251, 1.2f, 0.35f, 0.3f, 0.9f);
        t.Mottle(0.12f, 8, 252);
    }

    protected virtual void PavingSandstone(Tile t) => t.Stones(P.Sandstone, P.Dirt, 4, 3, 253, 1.1f, 0.35f, 0.3f, 0.8f);

    protected virtual void RedSlab(Tile t)
    {
        t.Bricks(P.Terracotta, P.Brick, 16, 16, 255, 0.4f, 0.2f, 0);
        t.Mottle(0.15f, 6, 256);
    }

    protected virtual void FloorTile(Tile t)
    {
        t.Fill(P.Marble);
        for (int row = 0; row < 4; row++)
            for (int column = 0; column < 4; column++)
            {
                // An even sum of row and column gives marble, so neighbours always differ: row 1,
                // column 2 sums to 3 and gets the other colour. The bevel follows its box, which
                // would otherwise paint over it.
                t.Box(column * 8, row * 8, 8, 8, (row + column) % 2 == 0 ? P.Marble : P.Blanket);
                t.Bevel(column * 8, row * 8, 8, 8, 0.25f);
            }
    }

    protected virtual void InlaidBrick(Tile t)
    {
        t.Bricks(P.Brick, P.BrickMortar, 16, 8, 257, 0.25f, 0.15f);
        for (int j = -6; j <= 6; j++)
            for (int i = -6; i <= 6; i++)
            {
                // Adding the two distances gives a diamond round (16, 16). Sums 0 to 4 are gold, 5
                // and 6 form the border, and 6 is darker still. The slope of 0.06 lights the upper
                // left: offset (-2, -2) gets +0.24 and (2, 2) gets -0.24.
                int away = Math.Abs(i) + Math.Abs(j);
                if (away <= 6)
                    t.Put(16 + i, 16 + j, away >= 5 ? P.BrickMortar : P.Gold, (away == 6 ? -0.4f : 0) - (i + j) * 0.06f);
            }
    }

    protected virtual void Marble(Tile t)
    {
        t.Fill(P.Marble);
        t.Mottle(0.3f, 3, 261);
        t.Crack(4, 0, 26, 262, -0.4f);
        t.Crack(22, 4, 18, 263, -0.3f);
    }

    protected virtual void InlaidMarbleSide(Tile t)
    {
        Marble(t);
        Inlay(t, P.Gold, 11, 2);
        Inlay(t, P.Gold, 19, 2);
        // The studs fill rows 15 and 16, the middle of the six rows that the gold bands at 11 and
        // 19 leave between them.
        for (int x = 0; x < Size; x += 8)
            t.Box(x + 3, 15, 2, 2, P.Lapis, 0.3f);
    }

    protected virtual void InlaidMarbleEnd(Tile t)
    {
        Marble(t);
        for (int i = 5; i < 27; i++)
        {
            // One pass over i draws all four sides of a square from 5 to 26. The corners are put
            // twice with the same values.
            foreach ((int x, int y) in new[] { (i, 5), (i, 26), (5, i), (26, i) })
                t.Put(x, y, P.Gold, 0.1f);
        }
        t.Box(13, 13, 6, 6, P.Lapis, 0.1f);
        t.Bevel(13, 13, 6, 6, 0.4f);
    }

    /// <summary>
    /// Lays a band over ground that must already be painted, because the shadow falls on the row
    /// below the band and not on its own last row. With top 11 and height 2, gold covers rows 11
    /// and 12 and row 13 is darkened.
    /// </summary>
    protected static void Inlay(Tile t, Ramp ramp, int top, int height)
    {
        t.Box(0, top, Size, height, ramp);
        for (int x = 0; x < Size; x++)
        {
            t.Shade(x, top, 0.35f);
            t.Shade(x, top + height, -0.35f);
        }
    }

    protected virtual void SandstoneTop(Tile t)
    {
        t.Fill(P.Sandstone, 0.15f);
        t.Mottle(0.25f, 5, 265);
        t.Grain(0.25f, 266, 0.25f);
    }

    protected virtual void SandstoneSide(Tile t)
    {
        t.Fill(P.Sandstone);
        t.Mottle(0.4f, 1, 8, 267);
        t.Mottle(0.18f, 6, 16, 268);
        // A dark row with a light one right below it reads as a groove. The pairs at 6 and 7 and
        // at 24 and 25 divide the side into three courses.
        for (int x = 0; x < Size; x++)
        {
            t.Shade(x, 0, 0.3f);
            t.Shade(x, 6, -0.4f);
            t.Shade(x, 7, 0.2f);
            t.Shade(x, 24, -0.4f);
            t.Shade(x, 25, 0.2f);
        }
    }

    protected virtual void SandstoneBottom(Tile t)
    {
        t.Fill(P.Sandstone, -0.2f);
        t.Mottle(0.4f, 5, 269);
        t.Crack(6, 5, 9, 270);
        t.Crack(20, 16, 9, 271);
    }

    protected virtual void ChiselledSandstone(Tile t)
    {
        // SandstoneTop fills the whole tile, so the frame and the sun have to follow it.
        SandstoneTop(t);
        t.Frame(4);
        Sun(t, 16, 16, -0.6f);
    }

    // Eight rays round a disc: a sign of our own masons.
    protected static void Sun(Tile t, int cx, int cy, float amount)
    {
        for (int y = -8; y < 8; y++)
            for (int x = -8; x < 8; x++)
            {
                // The half texel puts the centre between texels, so the offsets run evenly from
                // -7.5 to 7.5 and the figure is symmetrical.
                float dx = x + 0.5f, dy = y + 0.5f, radius = MathF.Sqrt(dx * dx + dy * dy);
                // The cosine of four times the angle peaks, by absolute value, at every 45
                // degrees, which gives eight rays. The limit of 0.86 leaves each about 7.7 degrees
                // to either side. The disc is a ring from radius 1.6 to 3.6, with a gap before the
                // rays begin at 4.8.
                float ray = MathF.Abs(MathF.Cos(MathF.Atan2(dy, dx) * 4));
                if (radius is < 3.6f and > 1.6f || radius is > 4.8f and < 8 && ray > 0.86f)
                {
                    t.Shade(cx + x, cy + y, amount);
                    // An echo of opposite sign, one texel down and right, gives depth. An amount
                    // of -0.6 adds +0.27 there and looks carved, while +0.5 adds -0.225 and looks
                    // raised.
                    t.Shade(cx + x + 1, cy + y + 1, -amount * 0.45f);
                }
            }
    }

    protected virtual void IronBlock(Tile t) => Ingots(t, P.Iron, 281);
    protected virtual void GoldBlock(Tile t) => Ingots(t, P.Gold, 283);
    protected virtual void DiamondBlock(Tile t) => Facets(t, P.Diamond);
    protected virtual void EmeraldBlock(Tile t) => Facets(t, P.Emerald);

    /// <summary>
    /// Two raised bevels at the rim and a sunk one 6 texels in leave a recessed panel. The gleam
    /// comes last and climbs from (9, 20) to (18, 11), inside that panel.
    /// </summary>
    protected virtual void Ingots(Tile t, Ramp metal, int seed)
    {
        t.Fill(metal);
        t.Mottle(0.12f, 2, 16, seed);
        t.Bevel(0, 0, Size, Size, 0.6f);
        t.Bevel(1, 1, Size - 2, Size - 2, 0.35f);
        t.Bevel(6, 6, Size - 12, Size - 12, -0.35f);
        Gleam(t, 9, 20, 10, 0.5f);
    }

    protected virtual void Facets(Tile t, Ramp gem)
    {
        t.Fill(gem);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                int left = x, top = y, right = Size - 1 - x, bottom = Size - 1 - y;
                // The distance to the nearest side picks the facet. From 7 inwards lies the flat
                // table with diagonal bands 8 wide; nearer the rim the matching side sets the
                // light. The order of the tests settles the corners: at (3, 3) left and top tie
                // and top wins, at (28, 28) right wins over bottom.
                int edge = Math.Min(Math.Min(left, top), Math.Min(right, bottom));
                if (edge >= 7)
                    t.Shade(x, y, (x + y) / 8 % 2 == 0 ? 0.3f : 0.05f);
                else
                    t.Shade(x, y, edge == top ? 0.55f : edge == left ? 0.3f : edge == right ? -0.3f : -0.55f);
            }
    }

    /// <summary>
    /// Draws strokes that climb to the right, a strong one with a weaker one beside it and a third
    /// four texels along. They reach up to row y - length + 1 and right to x + length + 3, so the
    /// caller must leave that room. The overload that takes just a tile puts glass instead of
    /// shading what is there.
    /// </summary>
    protected static void Gleam(Tile t, int x, int y, int length, float amount)
    {
        for (int i = 0; i < length; i++)
        {
            t.Shade(x + i, y - i, amount);
            t.Shade(x + i + 1, y - i, amount * 0.6f);
            t.Shade(x + i + 4, y - i, amount * 0.5f);
        }
    }

    protected virtual void LapisBlock(Tile t)
    {
        t.Fill(P.Lapis);
        t.Mottle(0.4f, 4, 285);
        t.Bevel(0, 0, Size, Size, 0.35f);
        // Multiplying by 28 and adding 2 keeps the flecks in texels 2 to 29, off the bevelled rim,
        // as long as Hash stays from 0 to below 1. The second argument separates the draw for x
        // from that for y.
        for (int i = 0; i < 14; i++)
            t.Put(2 + (int)(Noise.Hash(i, 0, 286) * 28), 2 + (int)(Noise.Hash(i, 1, 286) * 28), P.Gold, 0.1f);
    }

    protected virtual void Onyx(Tile t)
    {
        t.Fill(P.Onyx);
        // Four bands of 8 rows fit the height, and the sine that bends them by up to 3 texels
        // makes one full turn across the width. Both being whole numbers of turns, the pattern
        // meets itself at the edges.
        t.Light((x, y) => MathF.Sin((y + MathF.Sin(x * MathF.Tau / 32) * 3) * MathF.Tau / 8), 0.25f);
        t.Mottle(0.3f, 3, 287);
        t.Bevel(0, 0, Size, Size, 0.35f);
    }

    protected virtual void Malachite(Tile t)
    {
        t.Fill(P.Malachite);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                // The sine turns smooth noise into contour lines: each rise of about 0.42 (Tau /
                // 15) in the noise passes through one light and one dark ring. A larger factor
                // packs the rings closer.
                float rings = MathF.Sin((Noise.Soft(x / 32f, y / 32f, 3, 3, 288) + 1) * 15);
                t.Shade(x, y, rings * 0.5f);
            }
    }

    protected virtual void SteelPlate(Tile t) => Plate(t, P.Steel);
    protected virtual void BronzePlate(Tile t) => Plate(t, P.Bronze);

    protected virtual void Plate(Tile t, Ramp metal)
    {
        t.Fill(metal);
        t.Mottle(0.14f, 1, 16, 291);
        t.Bevel(0, 0, Size, Size, 0.45f);
        // Rivets of 2 by 2 stand 4 texels in from both sides. The first shade darkens a rivet's
        // own lower right texel, the other two fall on the plate as its shadow.
        foreach ((int x, int y) in new[] { (4, 4), (26, 4), (4, 26), (26, 26) })
        {
            t.Box(x, y, 2, 2, metal, 0.5f);
            t.Shade(x + 1, y + 1, -0.6f);
            t.Shade(x + 2, y + 1, -0.5f);
            t.Shade(x + 1, y + 2, -0.5f);
        }
    }

    protected virtual void MetalContainer(Tile t)
    {
        t.Fill(P.Blanket);
        // One sine turn per 8 texels gives four upright ribs. The steel rails are drawn afterwards
        // and cut them off at rows 4 and 27.
        t.Light((x, _) => MathF.Sin(x * MathF.Tau / 8), 0.3f);
        t.Box(0, 0, Size, 4, P.Steel);
        t.Box(0, 28, Size, 4, P.Steel);
        t.Bevel(0, 0, Size, 4, 0.4f);
        t.Bevel(0, 28, Size, 4, 0.4f);
    }

    protected virtual void ReliefStone(Tile t)
    {
        t.Fill(P.Stone, 0.1f);
        t.Mottle(0.15f, 6, 293);
        t.Bevel(0, 0, Size, Size, 0.4f);
        // Squares of 24, 16 and 8 texels nest with alternating sign, so the faces step down, up
        // and down again.
        for (int step = 0; step < 3; step++)
            t.Bevel(4 + step * 4, 4 + step * 4, 24 - step * 8, 24 - step * 8, step % 2 == 0 ? -0.5f : 0.5f);
    }

    protected virtual void DecoratedStone(Tile t)
    {
        t.Fill(P.Slab, -0.1f);
        t.Mottle(0.15f, 6, 295);
        t.Frame(3);
        Sun(t, 16, 16, 0.5f);
    }

    protected virtual void StonePlate(Tile t)
    {
        t.Fill(P.Stone, 0.3f);
        t.Mottle(0.2f, 4, 296);
        t.Bevel(0, 0, Size, Size, 0.45f);
        t.Bevel(1, 1, Size - 2, Size - 2, 0.2f);
    }

    protected virtual void Wool(Tile t) => Weave(t, P.Wool);
    protected virtual void RedWool(Tile t) => Weave(t, P.RedWool);
    protected virtual void BrownWool(Tile t) => Weave(t, P.BrownWool);
    protected virtual void YellowWool(Tile t) => Weave(t, P.YellowWool);

    protected virtual void Weave(Tile t, Ramp wool)
    {
        t.Fill(wool);
        t.Mottle(0.14f, 8, 297);
        // A checker of 2 by 2 threads is crossed by a dark diagonal on every fourth texel; at (0,
        // 0) the two give 0.13 - 0.22 = -0.09. Both repeat after 4 texels, so the cloth joins at
        // the tile edges.
        t.Shade((x, y) => ((x / 2 + y / 2) % 2 == 0 ? 0.13f : -0.13f) + ((x + y) % 4 == 0 ? -0.22f : 0));
        t.Grain(0.25f, 298, 0.3f);
    }

    protected virtual void Wallpaper(Tile t)
    {
        t.Fill(P.Paper);
        // Clay stripes cover columns 0 to 7 and 16 to 23, with a higher tone on their outer
        // columns. The paper stays bare in between for the flowers.
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                if (x / 8 % 2 == 0)
                    t.Put(x, y, P.Clay, x % 8 is 0 or 7 ? 0.75f : 0.4f);
        // A dot leaves the ground alone, # is petal, o is gold and any other sign becomes moss.
        // Rows need at least five signs, because the loop below reads that many.
        string[] bloom =
        [
            "..#..",
            ".###.",
            "##o##",
            ".###.",
            "..#..",
            ".+|+.",
            "..|..",
        ];
        // The flowers stand in the bare stripes, staggered by 8 rows. The last starts at row 27
        // and its seven rows run to 33, so Tile has to accept y beyond the bottom edge.
        foreach ((int left, int top) in new[] { (10, 3), (26, 11), (10, 19), (26, 27) })
            for (int y = 0; y < bloom.Length; y++)
                for (int x = 0; x < 5; x++)
                    if (bloom[y][x] != '.')
                        t.Put(left + x, top + y, bloom[y][x] switch { '#' => P.Petal, 'o' => P.Gold, _ => P.Moss }, 0.2f);
    }
}
