using static Art.Maps.Stuff;

namespace Art.Maps;

/// <summary>Trees, each rooted in its site's own cell. The place decides how tall they grow.</summary>
public static class Trees
{
    // A quarter of a palm's crown: one long leaf and a short one across the corner.
    private static readonly (int X, int Y, int Z)[] Fronds =
        [(0, 0, 1), (0, 0, 2), (0, 0, 3), (0, -1, 3), (0, -1, 4), (0, -2, 4), (1, 0, 1), (2, -1, 2), (2, 0, 2)];

    public static void Oak(this Site site)
    {
        int height = 5 + (int)(site.Luck(0, 5, 0) * 3);
        Stuff leaves = site.Luck(0, 6, 0) < 0.25f ? DarkLeaves : Leaves;
        site.Post(0, 1, 0, height, Log);
        site.At(0, height + 1, 0).Lump(2.7f, 2.4f, leaves);
        foreach (Site side in site.FourWays.Where(side => side.Luck(0, 1, 2) < 0.6f))
            side.At(0, height, 2).Lump(2, 1.5f, leaves);
    }

    public static void Fir(this Site site) => site.Fir(8 + 2 * (int)(site.Luck(0, 5, 0) * 3));

    public static void Fir(this Site site, int height)
    {
        for (int y = 3; y <= height; y++)
        {
            // Every other tier is drawn in, which makes the branches.
            float radius = (height - y) * 0.3f + ((height - y) % 2 == 1 ? 0.5f : -0.5f);
            site.Round(Math.Max(radius, 0), y, y, (x, _, z) => site.Holds(x, y, z, Air) ? DarkLeaves : null);
        }
        site.Post(0, 1, 0, height - 4, Log);
        site.Put(0, height + 1, 0, DarkLeaves);
    }

    public static void Palm(this Site site)
    {
        int height = 6 + (int)(site.Luck(0, 5, 0) * 4);
        Site leaning = site.FourWays[(int)(site.Luck(0, 6, 0) * 4)];
        leaning.Post(0, 1, 0, height / 2 + 1, Log);
        leaning.Post(0, height / 2 + 1, 1, height, Log);
        Site crown = leaning.At(0, height + 1, 1);
        crown.Post(0, 0, 0, 1, Leaves);
        foreach (Site side in crown.FourWays)
            foreach ((int x, int y, int z) in Fronds)
                side.Add(x, y, z, Leaves);
    }

    public static void Bush(this Site site) => site.At(0, 1, 0).Lump(1.6f, 1.2f, site.Luck(0, 5, 0) < 0.5f ? DarkLeaves : Leaves);
}
