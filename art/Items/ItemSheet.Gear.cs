/*
 * Draws tools, armour, doors and other useful things into the icon each method is handed. Parts
 * are added from back to front, then Shade marks seams and Shine sets the highlights. A ramp
 * passed in lets one drawing serve several materials, while fixed parts take theirs from _p.
 * Coordinates are texels from the top left, and a box is given by its left, top, right and bottom
 * edges, not by width and height.
 */
using Art.Blocks;
using Art.Drawing;
using static Art.Drawing.Shapes;

namespace Art.Items;

// Tools, weapons, armour and things with a use.
public sealed partial class ItemSheet
{
    /// <summary>
    /// The foot is fixed at (5.5, 26.5); callers choose the upper end so that the head they add
    /// next covers it.
    /// </summary>
    private void Handle(Icon icon, float toX = 22, float toY = 10) =>
        icon.Add(Line(5.5f, 26.5f, toX, toY, 3.4f), _p.PinePlanks, 0.1f);

    private void Sword(Icon icon, Ramp blade)
    {
        icon.Add(Line(4.5f, 27.5f, 9, 23, 3.2f), _p.PinePlanks, 0.1f);
        icon.Add(Polygon(9, 19, 25, 3, 29, 3, 29, 7, 13, 23), blade, 0.05f);
        icon.Shade(Polygon(12, 21, 28, 5, 29, 7, 13, 23), -0.35f);
        // The guard is added after grip and blade and so hides the joint between them.
        icon.Add(Line(7, 17.5f, 14.5f, 25, 3.4f), _p.Bronze, 0.1f);
        icon.Add(Disc(4.5f, 27.5f, 2.3f), _p.Bronze, 0.1f);
        icon.Shine(14, 16, 9);
    }

    private void Shovel(Icon icon, Ramp head)
    {
        // The shovel is drawn upright and then turned, so its parts need the same angle to stay
        // together. Shine takes coordinates of the finished icon instead.
        icon.Add(Line(16, 31, 16, 12, 3.2f).Turn(45), _p.PinePlanks, 0.1f);
        icon.Add(Line(13.5f, 30.5f, 18.5f, 30.5f, 2.8f).Turn(45), _p.PinePlanks, -0.1f);
        // The tip at y = -0.5 lies above the icon and comes inside through the turn.
        Shape blade = Polygon(11, 13, 10.5f, 5, 13, 1, 16, -0.5f, 19, 1, 21.5f, 5, 21, 13).Turn(45);
        icon.Add(blade, head);
        icon.Shade(Line(16, 12, 16, 6, 1.6f).Turn(45), -0.45f);
        icon.Shine(19, 7, 3);
    }

    private void Pickaxe(Icon icon, Ramp head)
    {
        Handle(icon, 23, 9);
        // Taking away a smaller disc, set off to the lower left, leaves a crescent that is 17.5 +
        // 3.5 - 16.5 = 4.5 at its thickest; the box trims its points.
        icon.Add(Disc(12, 20, 17.5f).Without(Disc(9.5f, 22.5f, 16.5f)).And(Box(6, 2, 30, 27)), head, 0.05f, 0.4f);
        icon.Add(Line(21, 8, 24, 11, 5), head, 0.1f);
        // Two calls make a level highlight, as the length of Shine runs diagonally.
        icon.Shine(13, 5);
        icon.Shine(14, 5);
    }

    private void Axe(Icon icon, Ramp head)
    {
        icon.Add(Line(16, 30, 16, 2.5f, 3.4f).Turn(42), _p.PinePlanks, 0.1f);
        Shape blade = Polygon(18.5f, 4.5f, 13, 4.5f, 8, 1.5f, 4.5f, 4, 3.2f, 9.5f, 4.5f, 15, 8, 17.5f, 13, 13, 18.5f, 13).Turn(42);
        icon.Add(blade, head);
        // Lightens a strip along the cutting edge; the angle must match that of the blade.
        icon.Shade(Polygon(4.5f, 4, 3.2f, 9.5f, 4.5f, 15, 6.5f, 15, 5.4f, 9.5f, 6.5f, 4).Turn(42), 0.4f);
        icon.Shade(Line(15, 6, 15, 11.5f, 1.4f).Turn(42), -0.4f);
        icon.Shine(15, 6, 1);
        icon.Shine(16, 6, 1);
    }

    private void Hoe(Icon icon, Ramp head)
    {
        Handle(icon, 24, 8);
        icon.Add(Polygon(10, 4, 22, 3.5f, 28, 9, 25, 12.5f, 21, 8.5f, 12, 9), head, 0.05f);
        icon.Shine(14, 5);
        icon.Shine(15, 5);
    }

    private void Helmet(Icon icon, Ramp ramp)
    {
        // Dome and lower part are joined before they are added, so no lit edge appears between
        // them.
        icon.Add(Disc(16, 16, 11, 11).And(Box(4, 4, 28, 18)).Or(Box(5, 16, 27, 25)), ramp);
        // The opening reaches one row past the helmet's foot at 25 and so stays open below.
        icon.Cut(Box(10, 18, 22, 26));
        icon.Shade(Box(5, 15, 27, 16.9f), -0.45f);
        icon.Shade(Box(5, 17, 27, 17.9f), 0.25f);
        icon.Shine(10, 10, 3);
    }

    private void ChestPlate(Icon icon, Ramp ramp)
    {
        icon.Add(Polygon(3, 8, 10, 4, 13, 8, 19, 8, 22, 4, 29, 8, 28, 16, 24, 16, 24, 27, 8, 27, 8, 16, 4, 16), ramp);
        // Covers the centres 15.5 and 16.5, so the seam is two texels wide.
        icon.Shade(Box(15.4f, 9, 16.6f, 27), -0.35f);
        icon.Shade(Box(9, 20, 23, 21), -0.35f);
        icon.Shade(Box(8, 10, 9, 16).Or(Box(23, 10, 24, 16)), -0.5f);
        icon.Shine(10, 13, 3);
    }

    private void Leggings(Icon icon, Ramp ramp)
    {
        icon.Add(Polygon(7, 4, 25, 4, 27, 28, 18, 28, 17, 13, 15, 13, 14, 28, 5, 28), ramp);
        icon.Shade(Box(6, 7, 26, 8), -0.5f);
        icon.Shade(Box(5, 19, 27, 20), -0.35f);
        icon.Shine(9, 14, 3);
    }

    private void Boots(Icon icon, Ramp ramp)
    {
        icon.Add(Polygon(18, 9, 25, 9, 25, 18, 29, 21, 29, 26, 18, 26), ramp, -0.1f);
        icon.Add(Polygon(6, 7, 14, 7, 14, 19, 18, 22, 18, 27, 6, 27).Move(-2, 0), ramp, 0.05f);
        icon.Shade(Box(3, 25, 30, 27), -0.4f);
        // The first box fits the moved boot, whose shaft runs from 6 - 2 = 4 to 14 - 2 = 12.
        icon.Shade(Box(4, 10, 12, 11).Or(Box(18, 12, 25, 13)), -0.4f);
        icon.Shine(6, 15, 2);
    }

    private void Bucket(Icon icon, Ramp? content)
    {
        // The bow is clipped at y = 12, and the body added next covers its ends.
        icon.Add(Disc(16, 12, 12, 9).Without(Disc(16, 12.5f, 10, 7.5f)).And(Box(3, 2, 29, 12)), _p.Steel, -0.1f, 0.2f);
        icon.Add(Polygon(4, 11, 28, 11, 24, 28, 8, 28), _p.Iron, -0.05f);
        icon.Add(Disc(16, 11.5f, 12, 3.6f), _p.Iron, 0.2f, 0.2f);
        icon.Add(Disc(16, 11.5f, 10, 2.5f), content ?? _p.Dark, content == null ? 0.3f : 0.2f, 0.2f);
        icon.Shade(Box(7, 19, 26, 20), -0.3f);
        // Set after the seam in row 19, which would otherwise darken the lowest of these three
        // spots.
        icon.Shine(9, 19, 1);
        icon.Shine(9, 18, 1);
        icon.Shine(9, 17, 1);
    }

    private void Shears(Icon icon)
    {
        icon.Add(Line(12, 18, 25, 4, 4, 2), _p.Iron, 0);
        icon.Add(Line(14, 20, 28, 8, 4, 2), _p.Steel, 0);
        icon.Add(Disc(8, 18.5f, 5).Without(Disc(8, 18.5f, 2.2f)), _p.RedWool, 0.1f);
        icon.Add(Disc(14, 24.5f, 5).Without(Disc(14, 24.5f, 2.2f)), _p.RedWool, 0.1f);
        icon.Dot(13, 19, _p.Dark);
        icon.Shine(17, 12, 4);
    }

    /// <summary>Each pack has a door of its own: this is every second texel of it, less a row at each end for the outline.</summary>
    private void WoodDoor(Icon icon)
    {
        Picture door = _blocks.Cut(Tile.Size, 5 * Tile.Size, Tile.Size, 2 * Tile.Size);
        // The last texel read is (30, 60), as x ends at 15 and y at 30. Each texel gets a ramp
        // made from its own colour.
        for (int y = 1; y < Icon.Size - 1; y++)
            for (int x = 0; x < Icon.Size / 2; x++)
                icon.Dot(8 + x, y, new Ramp(door[2 * x, 2 * y]));
        // Joined with Or, the two strips darken their shared corner at (23, 30) once, not twice.
        icon.Shade(Box(23, 1, 24, 31).Or(Box(8, 30, 24, 31)), -0.5f);
        icon.Shine(8, 1);
    }

    private void IronDoor(Icon icon)
    {
        icon.Add(Box(8, 1, 24, 31), _p.Iron);
        icon.Shade(Box(11, 19, 21, 28).Without(Box(12, 20, 20, 27)), -0.4f);
        icon.Add(Box(11, 4, 22, 10), _p.Dark, 0.1f, 0);
        icon.Add(Box(13, 4, 14, 10).Or(Box(16, 4, 17, 10)).Or(Box(19, 4, 20, 10)), _p.Steel, 0.2f, 0);
        icon.Add(Box(21, 16, 23, 18), _p.Steel, -0.3f, 0.3f);
        icon.Shine(13, 24, 4);
    }

    private void CellDoor(Icon icon)
    {
        icon.Add(Box(8, 2, 24, 5).Or(Box(8, 27, 24, 30)).Or(Box(8, 14, 24, 17)), _p.Steel, 0);
        // Gives bars at 8, 13, 18 and 23, which pass in front of the crossbars.
        for (int x = 8; x < 24; x += 5)
            icon.Add(Box(x, 2, x + 2, 30), _p.Steel, 0.1f, 0.3f);
        icon.Add(Box(18, 13, 24, 20), _p.Steel, 0.2f);
        icon.Dot(21, 16, _p.Dark, -0.4f);
        icon.Dot(21, 17, _p.Dark, -0.4f);
        icon.Shine(9, 4);
    }

    private void Bed(Icon icon)
    {
        icon.Add(Box(3, 9, 6, 27).Or(Box(26, 15, 29, 27)), _p.PinePlanks);
        icon.Add(Box(5, 20, 27, 24), _p.PinePlanks, 0.1f);
        icon.Add(Box(5, 15, 27, 21), _p.Blanket);
        icon.Add(Box(6, 12, 13, 17), _p.Wool, 0.1f);
        icon.Shade(Box(13, 15, 14, 21), 0.5f);
        icon.Shine(16, 16, 1);
        icon.Shine(17, 16, 1);
    }

    private void Fence(Icon icon)
    {
        // The rails go first and darker, so the posts stand in front of them.
        icon.Add(Box(2, 11, 30, 15).Or(Box(2, 20, 30, 24)), _p.Planks, -0.1f);
        icon.Add(Box(6, 5, 11, 29), _p.Planks, 0.1f);
        icon.Add(Box(21, 5, 26, 29), _p.Planks, 0.1f);
        icon.Shine(7, 8);
        icon.Shine(7, 7);
    }

    private void Spawner(Icon icon)
    {
        icon.Add(Box(4, 4, 28, 28), _p.Steel, -0.3f);
        // The negative relief darkens the upper left edge and lights the lower right, so the box
        // looks hollow.
        icon.Add(Box(7, 7, 25, 25), _p.Dark, -0.1f, -0.3f);
        icon.Add(Disc(16, 17, 4.5f, 5.5f), _p.Lava, 0.2f);
        icon.Add(Disc(16, 19, 2, 2.5f), _p.Flame, 0.5f, 0.1f);
        // Each of 11, 15, 19 and 23 gives one upright and one level bar. They follow the flame,
        // which so stays behind the grid.
        for (int x = 11; x < 24; x += 4)
            icon.Add(Box(x, 7, x + 1, 25).Or(Box(7, x, 25, x + 1)), _p.Steel, -0.2f, 0);
        icon.Shine(6, 6);
    }
}
