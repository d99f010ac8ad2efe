using Art.Drawing;

namespace Art.Skins;

/// <summary>Paints the four looks of armour, two by two. Each lies in a cell like a skin, with the boots where the hat would be.</summary>
public static class ArmorSheet
{
    private static readonly Part Boot = Part.Leg with { Left = 64, Top = 0 };

    public static Picture Paint()
    {
        var sheet = new Picture(256, 128);
        sheet.Paste(Paint("gold", "amber"), 0, 0);
        sheet.Paste(Paint("cyan", "teal"), 128, 0);
        sheet.Paste(Paint("brown", "tan"), 0, 64);
        sheet.Paste(Paint("silver", "slate"), 128, 64);
        return sheet;
    }

    private static Picture Paint(string material, string trim)
    {
        Ramp a = Dyes.Get(material), b = Dyes.Get(trim);
        var painter = new SkinPainter();
        painter.Cover(Part.Head, a, s => s.Y < (s.IsFront ? s.Out > 5 ? 12 : s.Out == 0 ? 9 : 5 : 13), 0.1f)
            .Mark(Part.Head, b, s => s.Y == 3 || s.Out == 0 && s.Y < 3);
        Wardrobe.Find("plate")!(painter, a, b);
        Wardrobe.Find("pauldrons")!(painter, a, b);
        painter.Cover(Part.Leg, a, s => s.Y < 17).Mark(Part.Leg, b, s => s.Y is 1 or 9 or 12);
        painter.Cover(Boot, a, s => s.Y > 16).Mark(Boot, b, s => s.Y is 17 or > 22);
        return painter.Cell;
    }
}
