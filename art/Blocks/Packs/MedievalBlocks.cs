/*
 * Gives the medieval pack its own versions of some block painters; tiles not overridden here keep
 * the look of BlockSheet. The base class calls these methods through its table, so overriding is
 * all it takes to change a tile. Some painters replace the base drawing outright, while others
 * call it first and add wear or detail on top. Beams, OakDoor and Strap hold the woodwork that
 * several tiles share.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Hewn stone, thick oak and leaded windows.</summary>
public sealed class MedievalBlocks() : BlockSheet(PackPalettes.Medieval)
{
    protected override void Stone(Tile t)
    {
        t.Stones(P.Stone, P.Stone, 3, 4, 1021, 0, 0.28f, 0.2f, 0.9f);
        t.Mottle(0.22f, 6, 1022);
        t.Grain(0.2f, 1023, 0.3f);
    }

    protected override void Cobble(Tile t) => t.Stones(P.Cobble, P.Mortar, 4, 5, 1031, 1.1f, 0.55f, 0.4f, 0.95f);

    protected override void GrassTop(Tile t)
    {
        // Must come first, as the flowers and their shadows go on top of the grass.
        base.GrassTop(t);
        foreach ((int x, int y, Ramp ramp) in new[] { (5, 8, P.Wool), (21, 4, P.YellowWool), (13, 20, P.Wool), (27, 25, P.YellowWool) })
        {
            t.Put(x, y, ramp, 0.2f);
            t.Shade(x + 1, y + 1, -0.5f);
        }
    }

    protected override void Planks(Tile t) => Beams(t, P.Planks, 1041);
    protected override void PinePlanks(Tile t) => Beams(t, P.PinePlanks, 1043);
    protected override void JunglePlanks(Tile t) => Beams(t, P.JunglePlanks, 1045);

    // Two thick boards with splits and forged nails.
    private void Beams(Tile t, Ramp wood, int seed)
    {
        t.Boards(wood, 2, seed, 0.18f, ends: false);
        // Uses the seed after the caller's, which is why the callers' seeds are two apart.
        t.Mottle(0.3f, 2, 16, seed + 1);
        for (int board = 0; board < 2; board++)
        {
            int top = board * 16;
            for (int i = 0; i < 9; i++)
                t.Shade(6 + board * 11 + i, top + 6 + i / 5, -0.5f);
            foreach (int x in new[] { 2, 28 })
            {
                t.Box(x, top + 7, 2, 2, P.Steel, -0.2f);
                // A bright pixel at the upper left and a shade below the right side make the nail
                // stand out.
                t.Put(x, top + 7, P.Steel, 0.5f);
                t.Shade(x + 1, top + 9, -0.5f);
            }
        }
    }

    protected override void Bricks(Tile t)
    {
        t.Bricks(P.Brick, P.BrickMortar, 16, 8, 1051, 0.3f, 0.45f);
        for (int i = 0; i < 9; i++)
        {
            // Gives rows 0, 14, 16 and 30 in turn, so the chips stay near the upper or lower edge
            // of the 8-pixel courses.
            int x = (int)(Noise.Hash(i, 0, 1052) * 32), y = i % 4 * 8 + (i % 2 == 0 ? 0 : 6);
            t.Put(x, y, P.BrickMortar, -0.3f);
            t.Put(x + 1, y, P.BrickMortar, -0.2f);
        }
        t.Grain(0.3f, 1053, 0.35f);
    }

    protected override void StoneBrick(Tile t)
    {
        t.Fill(P.Mortar, -0.1f);
        int index = 0;
        (int X, int Y, int W, int H)[] stones =
            [(0, 0, 19, 12), (19, 0, 13, 12), (5, 12, 11, 10), (16, 12, 21, 10), (0, 22, 14, 10), (14, 22, 18, 10)];
        foreach ((int x, int y, int w, int h) in stones)
        {
            // One pixel less each way leaves the mortar visible to the right of and below each
            // stone.
            t.Box(x, y, w - 1, h - 1, P.StoneBrick, (Noise.Hash(index++, 0, 1055) - 0.5f) * 0.45f);
            t.Bevel(x, y, w - 1, h - 1, 0.35f);
        }
        t.Mottle(0.25f, 8, 1056);
    }

    protected override void Glass(Tile t)
    {
        // A clear pane in lead. The far side of a block shows through, so bars or a lattice would end in a tangle.
        Gleam(t);
        foreach ((int x, int y, int w, int h) in new[] { (0, 0, 32, 2), (0, 30, 32, 2), (0, 0, 2, 32), (30, 0, 2, 32) })
            t.Box(x, y, w, h, P.Steel, -0.1f);
        t.Bevel(0, 0, Size, Size, 0.4f);
    }

    protected override void WoodDoorTop(Tile t)
    {
        OakDoor(t);
        t.Box(10, 5, 12, 11, P.Dark, -0.1f);
        // One pixel larger than the opening on each side, and negative so that the window looks
        // sunk. The bars come later and so stay in front of the dark.
        t.Bevel(9, 4, 14, 13, -0.5f);
        for (int x = 12; x < 22; x += 4)
            t.Box(x, 5, 2, 11, P.Steel, 0.1f);
        Strap(t, 22);
    }

    protected override void WoodDoorBottom(Tile t)
    {
        OakDoor(t);
        Strap(t, 20);
        for (int y = -3; y <= 3; y++)
            for (int x = -3; x <= 3; x++)
                if (x * x + y * y is > 4 and < 12)
                    t.Put(25 + x, 6 + y, P.Steel, -(x + y) * 0.1f);
    }

    private void OakDoor(Tile t)
    {
        t.Fill(P.Planks, -0.15f);
        t.Mottle(0.35f, 16, 2, 1061);
        // Four boards of 8 pixels, each with a light left and a dark right edge.
        for (int x = 0; x < Size; x += 8)
            for (int y = 0; y < Size; y++)
            {
                t.Shade(x, y, 0.3f);
                t.Shade(x + 7, y, -0.6f);
            }
    }

    private void Strap(Tile t, int top)
    {
        t.Box(0, top, 26, 4, P.Steel, -0.3f);
        t.Bevel(0, top, 26, 4, 0.4f);
        // Rivets at x = 3, 10, 17 and 24, all within the strap's 26 pixels.
        for (int x = 3; x < 26; x += 7)
            t.Put(x, top + 1, P.Steel, 0.7f);
    }

    protected override void Slab(Tile t)
    {
        base.Slab(t);
        t.Crack(6, 6, 9, 1065);
        t.Grain(0.25f, 1066, 0.3f);
    }

    protected override void Weave(Tile t, Ramp wool)
    {
        t.Fill(wool);
        // Diagonal lines four pixels apart that change direction every four rows, which gives a
        // zigzag. Adding 32 keeps the sum positive where y is subtracted, as the remainder of a
        // negative number would be negative: at (1, 5) it is 1 - 5 + 32 = 28, a dark thread.
        t.Shade((x, y) => (x + (y / 4 % 2 == 0 ? y : -y) + 32) % 4 is 0 ? -0.4f : (x + (y / 4 % 2 == 0 ? y : -y) + 32) % 4 == 1 ? 0.2f : 0);
        t.Mottle(0.12f, 8, 1067);
    }

    protected override void FurnaceSide(Tile t)
    {
        t.Stones(P.Cobble, P.Mortar, 4, 4, 1071, 1.2f, 0.5f, 0.35f, 0.7f);
        t.Grain(0.2f, 1072, 0.3f);
    }

    protected override void Plate(Tile t, Ramp metal)
    {
        // The metal comes first, and the blotches and grain then age it.
        base.Plate(t, metal);
        t.Mottle(0.35f, 5, 1073);
        t.Grain(0.25f, 1074, 0.3f);
    }
}
