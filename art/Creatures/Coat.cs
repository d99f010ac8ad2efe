/*
 * Reads a text that describes creatures and paints a picture for each of their skins. ReadAll
 * starts a Coat at each "creature" line and hands the lines after it to Read, which stores colours
 * and skins or adds a stroke, a function from a spot and the colour under it to a new colour.
 * Paint later walks over the pixels of every box, finds the place in space each one covers and
 * runs the strokes in the order they were read. One list of strokes serves all skins; only the
 * table of colours differs.
 */
using System.Numerics;
using Art.Drawing;
using Engine.Models;

namespace Art.Creatures;

/// <summary>How one kind of creature is painted: strokes in space, one over the other, and the colours that each skin gives them.</summary>
public sealed class Coat(BoxModel model)
{
    // What the game's shader takes for a pixel that shines by itself.
    private const float GlowAlpha = 0.75f;
    /// <summary>
    /// Eyes are painted on this box only, so a model whose coat has an "eyes" line must have it.
    /// </summary>
    private const string Skull = "Skull";
    private static readonly Colour Pupil = Colour.Hex("2A2030"), Glint = Colour.Hex("FFFFFF");

    private readonly List<(string[] Boxes, Stroke Paint)> _strokes = [];
    /// <summary>
    /// Skins come out in the order of their lines, and a second skin of the same name makes Add
    /// throw.
    /// </summary>
    private readonly OrderedDictionary<string, Dictionary<string, Colour>> _skins = [];
    private Dictionary<string, Colour> _common = [];

    /// <summary>
    /// A stroke that doesn't apply returns "under" unchanged.
    /// </summary>
    private delegate Colour Stroke(Spot spot, Colour under, Dictionary<string, Colour> colours);

    /// <summary>
    /// Pictures are painted while the sequence is walked, so walking it twice paints them twice.
    /// </summary>
    public IEnumerable<(string Name, Picture Picture)> Skins => _skins.Select(skin => (skin.Key, Paint(skin.Value)));

    public static List<Coat> ReadAll(string[] lines, string modelFolder)
    {
        var coats = new List<Coat>();
        Words.ReadLines("coats.txt", lines, words =>
        {
            string first = words.Next();
            // Other lines go to the latest creature, so the text must begin with a "creature"
            // line.
            if (first == "creature")
                coats.Add(new Coat(BoxModel.Load(modelFolder, words.Next())));
            else
                coats[^1].Read(first, words);
        });
        return coats;
    }

    private void Read(string first, Words words)
    {
        // Order matters: "colours" reaches only the skins read after it, and a skin must come
        // before the fills that use its colour names.
        switch (first)
        {
            case "colours": _common = ReadColours(words); break;
            case "skin": _skins.Add(words.Next(), ReadColours(words)); break;
            case "grain": _strokes.Add((FindBoxes(words.Next()), ReadGrain(words))); break;
            case "eyes": _strokes.Add((FindBoxes(Skull), ReadEyes(words))); break;
            default: _strokes.Add((FindBoxes(first), ReadFill(words))); break;
        }
    }

    private Dictionary<string, Colour> ReadColours(Words words)
    {
        // Starts from a copy of the common colours, so a skin can replace some of them without
        // changing the others' tables.
        var colours = new Dictionary<string, Colour>(_common);
        foreach (string[] pair in words.Rest().Select(word => word.Split('=')))
            colours[pair[0]] = Colour.Hex(pair[1]);
        return colours;
    }

    private string[] FindBoxes(string names)
    {
        string[] all = [.. model.Boxes.Select(box => box.Name)], found = names == "*" ? all : names.Split(',');
        return found.Except(all).FirstOrDefault() is { } unknown ? throw new FormatException($"There is no box {unknown}.") : found;
    }

    private Stroke ReadFill(Words words)
    {
        string name = words.Next();
        // A name found in any skin read so far is looked up for each skin while painting.
        // Otherwise the word must be a hex colour, and Hex throws if it isn't.
        Colour? fixedColour = _skins.Values.Any(skin => skin.ContainsKey(name)) ? null : Colour.Hex(name);
        var masks = new List<Func<Spot, bool>>();
        float ragged = 0, cover = 1, alpha = 1;
        while (words.HasMore)
        {
            switch (words.Next())
            {
                case "ragged": ragged = words.Positive(); break;
                case "fade": cover = words.Positive(); break;
                case "glow": alpha = GlowAlpha; break;
                case var mask: masks.Add(Masks.Read(mask, words)); break;
            }
        }
        return (spot, under, colours) =>
        {
            // A skin without this colour leaves the stroke out, so a marking can belong to some
            // skins only.
            if (!colours.TryGetValue(name, out Colour colour) && fixedColour == null)
                return under;
            // Only the point is pushed, not the normal, so masks on position get uneven edges
            // while "front" and "top" stay as they are.
            Spot moved = ragged > 0 ? spot with { Point = spot.Point + Grains.Wobble(spot.Point) * ragged } : spot;
            // The stroke sets the alpha outright, so a later fill without "glow" ends the glow of
            // the pixels it covers. With no masks it covers the whole box.
            return masks.TrueForAll(mask => mask(moved)) ? under.Mix(fixedColour ?? colour, cover) with { A = alpha } : under;
        };
    }

    private static Stroke ReadGrain(Words words)
    {
        Func<Vector3, float> grain = Grains.Get(words.Next());
        float depth = words.Positive();
        return (spot, under, _) => under.Shade(grain(spot.Point) * depth);
    }

    /// <summary>Two dark ovals with a glint at the same side of each: that is what makes them look alive.</summary>
    private Stroke ReadEyes(Words words)
    {
        Vector2 seenAt = new(words.Number(), words.Number()), radius = new(words.Positive(), words.Positive());
        Box box = model.Boxes.First(box => box.Name == Skull);
        // The given x and y are matched to the nearest skull pixel that faces ahead, which
        // supplies depth and slope. The x should be positive, because places are folded to that
        // side before they are compared with this centre.
        Spot centre = Enumerable.Range(0, BoxSide.All.Length).SelectMany(side => GetSpots(box, side)).Select(pixel => pixel.Spot)
            .Where(spot => spot.Normal.Z > 0.1f).MinBy(spot => Vector2.Distance(spot.Point.AsVector2(), seenAt));
        // They lie flat on the head where it curves away, or they would be drawn out towards the ears.
        Vector3 across = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, centre.Normal));
        return (spot, under, colours) =>
        {
            Vector3 offset = spot.Folded - centre.Point;
            // The sign undoes the mirroring of the fold. With the centre at X = 2, points at 3 and
            // at -1 both give +1 before the division by radius, so the glint sits on the same side
            // of both eyes.
            Vector2 place = new Vector2(Vector3.Dot(offset, across) * MathF.Sign(spot.Point.X), offset.Y) / radius;
            // Without this limit the ovals would go through the head and show on its back as well.
            if (Vector3.Dot(offset, centre.Normal) < -radius.X)
                return under;
            if (place.Length() > 1)
                return (place + new Vector2(0, 0.08f)).Length() < 1.24f ? colours.GetValueOrDefault("rim", under) : under;
            // Tested before the pupil, because the glint lies on top of it.
            if (Vector2.Distance(place, new Vector2(0.28f, 0.38f)) < 0.32f)
                return Glint;
            bool hasIris = colours.TryGetValue("iris", out Colour iris);
            // The pupil sits 0.22 above the middle, so the iris, or a lighter pupil tone where the
            // skin has none, shows mainly as a crescent below.
            return (place - new Vector2(0, 0.22f)).Length() < (hasIris ? 0.82f : 0.95f) ? Pupil : hasIris ? iris : Pupil.Shade(0.16f);
        };
    }

    private Picture Paint(Dictionary<string, Colour> colours)
    {
        var picture = new Picture(SkinLayout.Width, model.SkinHeight);
        foreach (Box box in model.Boxes)
        {
            Stroke[] strokes = [.. _strokes.Where(stroke => stroke.Boxes.Contains(box.Name)).Select(stroke => stroke.Paint)];
            // Strokes start from clear and each one gets the result of the last. Rows are flipped,
            // because patches count y from the other end of the picture.
            for (int side = 0; side < BoxSide.All.Length; side++)
                foreach ((int x, int y, Spot spot) in GetSpots(box, side))
                    picture[x, picture.Height - 1 - y] = strokes.Aggregate(Colour.Clear, (under, stroke) => stroke(spot, under, colours));
        }
        return picture;
    }

    private static IEnumerable<(int X, int Y, Spot Spot)> GetSpots(Box box, int side)
    {
        SkinPatch patch = box.Patches[side];
        // The loops run past the patch on all sides, and the clamp below repeats the border pixels
        // there, so x = -1 gets the same spot as x = 0. Colours therefore don't break off at a
        // patch's edge.
        for (int y = -SkinLayout.Margin; y < SkinLayout.AddMargins(patch.Height) - SkinLayout.Margin; y++)
        {
            for (int x = -SkinLayout.Margin; x < SkinLayout.AddMargins(patch.Width) - SkinLayout.Margin; x++)
            {
                // The half takes the middle of a pixel: in a patch 8 wide, u runs from 0.0625 to
                // 0.9375.
                float u = (Math.Clamp(x, 0, patch.Width - 1) + 0.5f) / patch.Width;
                float v = (Math.Clamp(y, 0, patch.Height - 1) + 0.5f) / patch.Height;
                (Vector3 point, Vector3 normal) = box.GetSurface(BoxSide.All[side], u, v);
                yield return (patch.X + x, patch.Y + y, new Spot(point, normal));
            }
        }
    }
}
