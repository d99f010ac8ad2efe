/*
 * Draws a pack's item icons into one square picture of 16 by 16 cells. The constructor paints
 * nothing: it fills a table that leads from a cell to a painter, first for single items, then for
 * armour and tools, whose shapes repeat in several ramps. Paint runs each painter on a fresh icon
 * and pastes the result into its cell.
 */
using Art.Blocks;
using Art.Drawing;

namespace Art.Items;

/// <summary>Paints the 78 item icons of a texture pack.</summary>
public sealed partial class ItemSheet
{
    private readonly Palette _p;
    private readonly Picture _blocks;
    /// <summary>
    /// Both numbers count from 0 and must stay below 16, the width of the sheet in cells. Setting a
    /// cell twice keeps only the later painter, without an error.
    /// </summary>
    private readonly Dictionary<(int Column, int Row), Action<Icon>> _icons;

    /// <param name="blocks">The painted blocks of the same pack.</param>
    public ItemSheet(Palette palette, Picture blocks)
    {
        _p = palette;
        _blocks = blocks;
        _icons = new()
        {
            [(7, 0)] = Coal, [(8, 0)] = String, [(9, 0)] = i => Seeds(i, _p.Plant), [(7, 1)] = i => Ingot(i, _p.Iron),
            [(8, 1)] = Feather, [(9, 1)] = Wheat, [(7, 2)] = i => Ingot(i, _p.Gold), [(9, 2)] = Bread,
            [(11, 2)] = WoodDoor, [(12, 2)] = IronDoor, [(13, 2)] = Bed, [(5, 3)] = Stick, [(7, 3)] = Diamond,
            [(13, 3)] = i => Seeds(i, _p.Paper), [(14, 3)] = i => Seeds(i, _p.Coal),
            [(10, 4)] = i => Bucket(i, null), [(11, 4)] = i => Bucket(i, _p.Water), [(12, 4)] = i => Bucket(i, _p.Lava), [(13, 4)] = i => Bucket(i, _p.Snow),
            [(7, 5)] = i => Chop(i, _rawPork, _p.Wool), [(8, 5)] = i => Chop(i, _cooked, _p.Potato), [(11, 5)] = RottenFlesh, [(13, 5)] = Shears,
            [(6, 6)] = Carrot, [(7, 6)] = Leather, [(9, 6)] = i => Steak(i, _rawBeef, _p.Wool), [(10, 6)] = i => Steak(i, _cooked, _p.Potato),
            [(6, 7)] = i => Potato(i, _p.Potato), [(7, 7)] = BakedPotato, [(8, 7)] = PoisonousPotato,
            [(9, 7)] = i => Drumstick(i, _rawChicken), [(10, 7)] = i => Drumstick(i, _roast), [(13, 7)] = SpiderEye,
            [(9, 9)] = Egg, [(9, 11)] = CellDoor, [(13, 11)] = Fence, [(0, 15)] = Spawner,
        };

        (int Column, Ramp Ramp)[] armour = [(0, _p.BrownWool), (2, _p.Iron), (3, _p.Diamond), (4, _p.Gold)];
        foreach ((int column, Ramp ramp) in armour)
        {
            _icons[(column, 0)] = i => Helmet(i, ramp);
            _icons[(column, 1)] = i => ChestPlate(i, ramp);
            _icons[(column, 2)] = i => Leggings(i, ramp);
            _icons[(column, 3)] = i => Boots(i, ramp);
        }

        Ramp[] heads = [_p.Planks, _p.Cobble, _p.Iron, _p.Diamond, _p.Gold];
        for (int column = 0; column < heads.Length; column++)
        {
            // The painters run after this loop has ended, and all rounds share one column
            // variable. Reading heads[column] inside them would find 5 there and fail, so each
            // round keeps its own ramp.
            Ramp head = heads[column];
            _icons[(column, 4)] = i => Sword(i, head);
            _icons[(column, 5)] = i => Shovel(i, head);
            _icons[(column, 6)] = i => Pickaxe(i, head);
            _icons[(column, 7)] = i => Axe(i, head);
            _icons[(column, 8)] = i => Hoe(i, head);
        }
    }

    public Picture Paint()
    {
        var sheet = new Picture(16 * Icon.Size, 16 * Icon.Size);
        foreach (((int column, int row), Action<Icon> paint) in _icons)
        {
            var icon = new Icon();
            paint(icon);
            // Cells become pixels here: bread at (9, 2) starts at x = 9 * Icon.Size, y = 2 *
            // Icon.Size.
            sheet.Paste(icon.Paint(), column * Icon.Size, row * Icon.Size);
        }
        sheet.Bleed();
        return sheet;
    }
}
