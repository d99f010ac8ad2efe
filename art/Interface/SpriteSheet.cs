/*
 * Collects sprites under unique names, packs them into one sheet and writes that as a PNG beside a
 * text list. Sprites must be added before Save, which takes places from a Shelf, pastes the
 * pictures and lists where they lie.
 */
using System.Text;
using Art.Drawing;

namespace Art.Interface;

/// <summary>Packs sprites into one picture with a list of their places.</summary>
public sealed class SpriteSheet(int width)
{
    private readonly List<Sprite> _sprites = [];

    public int Count => _sprites.Count;

    public void Add(Sprite sprite)
    {
        if (_sprites.Any(other => other.Name == sprite.Name))
            throw new InvalidDataException($"two sprites are called {sprite.Name}");
        _sprites.Add(sprite);
    }

    public Picture Save(string pathWithoutEnding)
    {
        var shelf = new Shelf(width);
        // Tall sprites go first and ties go by name, so the order of adding does not matter.
        // ToList is needed because placing changes the shelf: a second pass would place again, and
        // shelf.Height below must be final.
        var places = _sprites.OrderByDescending(sprite => sprite.Picture.Height).ThenBy(sprite => sprite.Name, StringComparer.Ordinal)
            .Select(sprite => (Sprite: sprite, Place: shelf.Place(sprite.Picture.Width + 2, sprite.Picture.Height + 2))).ToList();

        // Rounds up to a multiple of 4: 130 becomes 133 / 4 * 4 = 132.
        var sheet = new Picture(width, (shelf.Height + 3) / 4 * 4);
        foreach ((Sprite sprite, (int x, int y)) in places)
            PasteWithMargin(sheet, sprite.Picture, x + 1, y + 1);
        sheet.Bleed();
        Png.Save(sheet, pathWithoutEnding + ".png");

        var list = new StringBuilder();
        // Tabs part the values, so a name must not hold one; the 1 added skips the margin.
        foreach ((Sprite s, (int x, int y)) in places.OrderBy(entry => entry.Sprite.Name, StringComparer.Ordinal))
            list.Append($"{s.Name}\t{x + 1}\t{y + 1}\t{s.Picture.Width}\t{s.Picture.Height}\t{s.Left}\t{s.Top}\t{s.Right}\t{s.Bottom}\n");
        File.WriteAllText(pathWithoutEnding + ".txt", list.ToString());
        return sheet;
    }

    // The outermost pixels are repeated, so that smoothing never mixes in a neighbour.
    private static void PasteWithMargin(Picture sheet, Picture sprite, int left, int top)
    {
        // Runs one texel past each edge; (-1, -1) takes the colour of (0, 0).
        for (int y = -1; y <= sprite.Height; y++)
            for (int x = -1; x <= sprite.Width; x++)
                sheet[left + x, top + y] = sprite[Math.Clamp(x, 0, sprite.Width - 1), Math.Clamp(y, 0, sprite.Height - 1)];
    }
}
