using Art.Drawing;

namespace Art.Skins;

/// <summary>Paints one figure's cell, each thing that it wears over the ones before.</summary>
public sealed class SkinPainter
{
    private readonly List<Spot> _cloth = [];

    public Picture Cell { get; } = new(128, 64);

    public Ramp Skin { get; set; } = Dyes.Get("fair");

    /// <summary>The colour of the eyebrows, once there is hair.</summary>
    public Ramp? Hair { get; set; }

    /// <summary>Paints a row of the table: words of the wardrobe or the stencils, each with up to two colours behind colons.</summary>
    public static Picture Paint(string row, Stencils stencils)
    {
        var painter = new SkinPainter();
        foreach (string[] word in row.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => word.Split(':')))
        {
            Ramp first = word.Length > 1 ? Dyes.Get(word[1]) : painter.Skin;
            Ramp second = word.Length > 2 ? Dyes.Get(word[2]) : first;
            Garment? garment = Wardrobe.Find(word[0]);
            garment?.Invoke(painter, first, second);
            if (!stencils.Stamp(word[0], painter, first, second) && garment == null)
                throw new InvalidDataException($"nobody knows how to paint {word[0]}");
        }
        painter.ShadeJoints();
        return painter.Cell;
    }

    /// <summary>Begins a piece of cloth, which the patterns that follow are printed on.</summary>
    public SkinPainter Cloth()
    {
        _cloth.Clear();
        return this;
    }

    /// <summary>Covers pixels of a part: lighter at the top, with a darker seam where the cover ends downward.</summary>
    public SkinPainter Cover(Part part, Ramp ramp, Func<Spot, bool> where, float tone = 0)
    {
        foreach (Spot spot in part.Spots().Where(where))
        {
            bool isSeam = spot.Y >= 0 && spot.Y < part.Height - 1 && !where(spot with { Y = spot.Y + 1, V = spot.V + 1 });
            float fall = 0.14f - 0.26f * spot.Y / part.Height;
            Put(spot.U, spot.V, ramp, tone + fall + (spot.Chance(2, 2, 7) - 0.5f) * 0.22f - (isSeam ? 0.3f : 0));
            _cloth.Add(spot);
        }
        return this;
    }

    /// <summary>Paints pixels flat: lines, lights and other small things.</summary>
    public SkinPainter Mark(Part part, Ramp ramp, Func<Spot, bool> where, float tone = 0)
    {
        foreach (Spot spot in part.Spots().Where(where))
            Put(spot.U, spot.V, ramp, tone);
        return this;
    }

    /// <summary>Prints on the last piece of cloth.</summary>
    public SkinPainter Print(Ramp ramp, Func<Spot, bool> where, float tone = 0)
    {
        foreach (Spot spot in _cloth.Where(where))
            Put(spot.U, spot.V, ramp, tone + (spot.Chance(2, 2, 9) - 0.5f) * 0.2f);
        return this;
    }

    /// <summary>Lightens and darkens the last piece of cloth, which gives it a grain.</summary>
    public SkinPainter Emboss(Func<Spot, float> light)
    {
        foreach (Spot spot in _cloth.Distinct())
            Cell[spot.U, spot.V] = Cell[spot.U, spot.V].Shade(light(spot));
        return this;
    }

    public void Put(int u, int v, Ramp ramp, float tone) => Cell[u, v] = ramp.At(tone);

    /// <summary>Darkens where parts meet, so that arms, legs and head stand out from a body of the same colour.</summary>
    private void ShadeJoints()
    {
        IEnumerable<Spot> limbs = Part.Arm.Spots().Concat(Part.Leg.Spots()).Where(s => s.IsFront && s.X == 7 || s.IsBack && s.X == 0);
        foreach (Spot spot in limbs.Concat(Part.Chest.Spots().Where(s => s.Y == 0 && !s.IsFlank)))
            Cell[spot.U, spot.V] = Cell[spot.U, spot.V].Shade(-0.08f);
    }
}

/// <summary>Puts one thing on a figure, in a main colour and a second one.</summary>
public delegate void Garment(SkinPainter painter, Ramp a, Ramp b);
