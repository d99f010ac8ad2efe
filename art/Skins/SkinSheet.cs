using Art.Drawing;
using Art.Interface;

namespace Art.Skins;

/// <summary>One pack of 24 skins, painted, and the pictures that the game takes from it.</summary>
public sealed class SkinSheet(string pack, (string Key, Picture Cell)[] skins)
{
    private const int CellWidth = 128, CellHeight = 64;

    public string Pack => pack;

    public IEnumerable<string> Keys => skins.Select(skin => skin.Key);

    /// <summary>Paints the packs of the table, each of which begins with its key in brackets.</summary>
    public static SkinSheet[] PaintAll(IEnumerable<string> table, Stencils stencils)
    {
        var packs = new List<(string Key, List<string[]> Rows)>();
        foreach (string line in table.Where(line => line.Length > 0 && !line.StartsWith("//")))
        {
            if (line.StartsWith('['))
                packs.Add((line.Trim('[', ']'), []));
            else
                packs[^1].Rows.Add(line.Split('|', StringSplitOptions.TrimEntries));
        }
        return [.. packs.Select(
            pack => new SkinSheet(pack.Key, [.. pack.Rows.Select(row => (row[0], SkinPainter.Paint(row[1], stencils)))]))];
    }

    /// <summary>Four cells a row, in a square.</summary>
    public Picture Sheet()
    {
        var sheet = new Picture(4 * CellWidth, 8 * CellHeight);
        for (int i = 0; i < skins.Length; i++)
            sheet.Paste(skins[i].Cell, i % 4 * CellWidth, i / 4 * CellHeight);
        return sheet;
    }

    /// <summary>The figure and the head of each skin.</summary>
    public SpriteSheet Icons()
    {
        var icons = new SpriteSheet(1180);
        foreach ((string key, Picture cell) in skins)
        {
            icons.Add(new Sprite(key, Portrait.Figure(cell, 192)));
            icons.Add(new Sprite(key + "/face", Portrait.Head(cell, 64)));
        }
        return icons;
    }

    /// <summary>The pack's icon: the first figure between two others.</summary>
    public Sprite Icon()
    {
        const int size = 160;
        var icon = new Picture(size, size);
        foreach ((int skin, int height, int x, int y) in new[] { (3, 136, -12, 10), (22, 136, 70, 10), (0, 160, 20, 0) })
        {
            Picture figure = Portrait.Figure(skins[skin].Cell, height);
            for (int j = 0; j < figure.Height; j++)
                for (int i = 0; i < figure.Width; i++)
                    icon.Blend(x + i, y + j, figure[i, j]);
        }
        return new Sprite(pack, icon);
    }

    /// <summary>All figures from the front and from behind, to judge them.</summary>
    public Picture Parade()
    {
        const int height = 240, width = height * 3 / 4;
        var page = new Picture(12 * width, 4 * height);
        for (int i = 0; i < skins.Length; i++)
        {
            page.Paste(Portrait.Figure(skins[i].Cell, height), i % 12 * width, i / 12 * height);
            page.Paste(Portrait.Figure(skins[i].Cell, height, 150), i % 12 * width, (2 + i / 12) * height);
        }
        return page;
    }
}
