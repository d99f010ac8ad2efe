using static Art.Maps.Stuff;

namespace Art.Maps;

/// <summary>Ways up and across. They rise by half a block at a time, which is walked without a jump.</summary>
public static class Stairs
{
    private const int Headroom = 3;

    /// <summary>Stairs that lead ahead, up or down, on a solid base. They cut their way through what stands there.</summary>
    public static void Steps(this Site site, int halfWidth, int rise, Stuff block, Stuff slab)
    {
        for (int z = 0; z < 2 * Math.Abs(rise); z++)
            for (int x = -halfWidth; x <= halfWidth; x++)
                site.Pile(x, site.Tread(x, Math.Sign(rise) * (z + 1) / 2f, z, block, slab) - 1, z, block);
    }

    /// <summary>Winds once around the site's column for each <paramref name="pitch"/> blocks of height, starting ahead.</summary>
    public static void Spiral(this Site site, int inner, int outer, int height, int pitch, Stuff block, Stuff slab)
    {
        for (int z = -outer; z <= outer; z++)
            for (int x = -outer; x <= outer; x++)
            {
                if (Solids.IsWithin(x, z, inner) || !Solids.IsWithin(x, z, outer))
                    continue;
                for (float level = (MathF.Atan2(x, z) / MathF.Tau + 1) % 1 * pitch; level <= height; level += pitch)
                    site.Tread(x, level, z, block, slab);
            }
    }

    /// <summary>A railed bridge that leads ahead. It sags by a negative <paramref name="bow"/> and arches by a positive one.</summary>
    public static void Bridge(this Site site, int halfWidth, int length, int rise, float bow, Stuff block, Stuff slab)
    {
        int[] treads = new int[length + 1];
        for (int z = 0; z <= length; z++)
        {
            float along = z / (float)length, level = rise * along + bow * 4 * along * (1 - along);
            for (int x = -halfWidth; x <= halfWidth; x++)
                treads[z] = site.Tread(x, level, z, block, slab);
        }
        for (int z = 0; z <= length; z++)
            foreach (Site side in site.BothSides)
            {
                // As high as beside the next tread: from there one would climb a lower rail.
                int rail = treads[Math.Max(z - 1, 0)..Math.Min(z + 2, length + 1)].Max() + 1;
                side.Put(halfWidth + 1, treads[z], z, block);
                side.Post(halfWidth + 1, treads[z] + 1, z, rail, Fence);
                if (z == 0 || z == length)
                    side.Put(halfWidth + 1, rail + 1, z, Candle);
            }
    }

    public static void RopeBridge(this Site site, int length, int rise) =>
        site.Bridge(0, length, rise, -length / 12f, DarkPlanks, PlankSlab);

    /// <returns>The y of the block or slab that is trodden on.</returns>
    private static int Tread(this Site site, int x, float level, int z, Stuff block, Stuff slab)
    {
        int halves = (int)MathF.Round(2 * level), y = (halves + 1) >> 1;
        site.Put(x, y, z, halves % 2 == 0 ? block : slab);
        site.Post(x, y + 1, z, y + Headroom, Air);
        return y;
    }
}
