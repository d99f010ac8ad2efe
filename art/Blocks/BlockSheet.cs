/*
 * Turns a palette into one sheet of 16 × 16 block tiles. The constructor fills a table of
 * painters, and Paint walks it, gives each painter a new tile, and pastes the result where the
 * table has it. Packs derive from this class and override painters; since the table holds
 * delegates to virtual methods, their versions run without any change here. Painting happens only
 * in Paint, after construction is complete.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Paints the block tiles of a texture pack.</summary>
public partial class BlockSheet
{
    protected const int Size = Tile.Size;

    /// <summary>
    /// Indexed by row, then column, which is also the tile's place on the sheet. A null leaves a
    /// gap, and a row may end early. Inserting or removing an entry moves the tiles after it, and
    /// Diorama looks tiles up by these positions.
    /// </summary>
    private readonly Action<Tile>?[][] _rows;

    public BlockSheet(Palette palette)
    {
        P = palette;
        _rows =
        [
            [GrassTop, Stone, Dirt, GrassSide, Planks, DoubleSlab, Slab, Bricks, TntSide, TntTop, TntBottom, null, null, Flower],
            [Cobble, Bedrock, Sand, Gravel, Bark, LogEnd, IronBlock, GoldBlock, DiamondBlock, EmeraldBlock, ChestSide, ChestFront],
            [GoldOre, IronOre, CoalOre, Bookshelf, MossyCobble, Obsidian, null, null, ChestTop, BaleEnd, BaleSide, BenchTop, FurnaceFront, FurnaceSide, DispenserFront],
            [Sponge, Glass, DiamondOre, RubyOre, null, Leaves, StoneBrick, null, null, StoneTile, BlackBricks, BenchFront, BenchBack, LitFurnaceFront, FurnaceTop],
            [Wool, SnowSide, Snow, Ice, SnowyGrassSide, CactusTop, CactusSide, CactusBottom, Clay, null, NoteBlock, JukeboxTop],
            [null, WoodDoorTop, IronDoorTop, Ladder, null, null, MoistFarmland, DryFarmland, t => Wheat(t, 0), t => Wheat(t, 1), t => Wheat(t, 2), t => Wheat(t, 3), t => Wheat(t, 4), t => Wheat(t, 5), t => Wheat(t, 6), t => Wheat(t, 7)],
            [null, WoodDoorBottom, IronDoorBottom, null, MossyStoneBrick, null, PumpkinTop, RedRock, SoulSand, GlowStone],
            [null, BlackRock, PavingStone, null, null, null, PumpkinSide, PumpkinFace, LitPumpkinFace],
            [null, RedWool, InlaidBrick, null, null, null, BedTopFoot, BedTopHead, MelonSide, MelonEnd],
            [LapisBlock, Wallpaper, FloorTile, null, null, BedHeadEnd, BedSideFoot, BedSideHead, BedFootEnd],
            [LapisOre, BrownWool, YellowWool, null, IronTrapdoor, CellDoorTop],
            [SandstoneTop, InlaidMarbleEnd, Marble, null, WoodTrapdoor, CellDoorBottom, null, null, Torch, null, TallGrass, null, Malachite, null, DirtRoad, Asphalt],
            [SandstoneSide, InlaidMarbleSide, MossyBrick, null, null, JungleLeaves, PinePlanks, JunglePlanks, t => Roots(t, 0), t => Roots(t, 1), t => Roots(t, 2), RipeCarrots, RipePotatoes, null, null, Water],
            [SandstoneBottom, PavingSandstone, RedSlab, null, null, null, null, SteelPlate, MetalContainer, BronzePlate, ReliefStone, Onyx, DecoratedStone, StonePlate],
            [RedBricks, Stonework, null, null, null, ChiselledSandstone, null, DarkBricks, Tabling, BigStoneBricks, BigBricks, ExtrudedBricks, LightBricks],
            [null, null, null, null, null, null, null, null, null, null, null, null, null, null, null, Lava],
        ];
    }

    public Palette Palette => P;

    protected Palette P { get; }

    public Picture Paint()
    {
        var sheet = new Picture(16 * Size, 16 * Size);
        for (int row = 0; row < _rows.Length; row++)
            for (int column = 0; column < _rows[row].Length; column++)
            {
                if (_rows[row][column] is not { } paint)
                    continue;
                var tile = new Tile();
                paint(tile);
                Picture picture = tile.Paint();
                // Done before pasting, while the tile is still alone, so no colour from a
                // neighbour can enter it.
                picture.Bleed();
                sheet.Paste(picture, column * Size, row * Size);
            }
        BleedIntoGaps(sheet);
        return sheet;
    }

    // Unused tiles carry on their neighbours' colours, unseen.
    private static void BleedIntoGaps(Picture sheet)
    {
        var colours = new Picture(sheet.Width, sheet.Height);
        for (int y = 0; y < sheet.Height; y++)
            for (int x = 0; x < sheet.Width; x++)
                if (sheet[x, y] != Colour.Clear)
                    colours[x, y] = sheet[x, y] with { A = 1 };
        colours.Bleed();
        for (int y = 0; y < sheet.Height; y++)
            for (int x = 0; x < sheet.Width; x++)
                sheet[x, y] = colours[x, y] with { A = sheet[x, y].A };
    }
}
