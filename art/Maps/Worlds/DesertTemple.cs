/*
 * Builds the map from solid to hollow. Build shapes and floods the land, stacks the steps as
 * massive blocks, then lets the hall and after it the tomb cut their rooms out of what stands
 * there. Later writes replace earlier ones, so neither the calls in Build nor the steps inside a
 * method can be reordered freely. The temple's parts are placed from a site 20 ahead of the land's
 * middle, while the avenue uses the land's own coordinates. Mural, Brazier and Cat are decoration
 * shared between the parts.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A stepped temple among dunes, at the end of an avenue. A hall lies inside, and a tomb under the hall.</summary>
public static class DesertTemple
{
    /// <summary>
    /// Each step is Tier narrower and Tier higher than the last, so the half widths run 22, 18, 14,
    /// 10, 6 and the top lies at 5 * 4 = 20. The hall and tomb are mostly literals fitted to these
    /// sizes, so change them together.
    /// </summary>
    private const int Tiers = 5;
    private const int Tier = 4;
    private const int Foot = 22;

    public static void Build(Site land)
    {
        land.Shape(Height, (x, y, z) => y >= -1 && Oasis(x, z) > 0.02f ? Turf : Sand);
        land.Flood(-1);
        Site temple = land.At(0, 0, 20);
        BuildTiers(temple);
        BuildShrine(temple.At(0, Tiers * Tier, 0));
        BuildHall(temple);
        BuildTomb(temple.At(0, -7, 0));
        BuildAvenue(land);

        land.On(23, -22).Tent(Red);
        land.On(31, -14, Right).Tent(Blue);
        land.On(22, -12).Stall(Yellow, Melon);
        land.Scatter(Turf, 3, (_, _) => 0.06f, Trees.Palm);
        // The chance is 0 up to 16 from the middle line, which keeps that strip free of cactus.
        // Luck sets the top of the post: 0.5 gives 2 + (int)1.5 = 3.
        land.Scatter(
            Sand, 2, (x, _) => Math.Abs(x) > 16 ? 0.006f : 0, spot => spot.Post(0, 1, 0, 2 + (int)(spot.Luck(0, 1, 0) * 3), Cactus));
        land.On(0, -34).StartLookingAt(temple.At(0, 10, 0));
        land.Meadow();
    }

    private static float Oasis(int x, int z) => Hill(x + 26, z + 14 + 3 * Swell(x, z, 9, 8), 3, 13);

    private static float Height(int x, int z)
    {
        float dunes = 5 * Math.Abs(MathF.Sin((x + z / 2f + 9 * Swell(x, z, 25, 9)) / 9)) + 10 * Rim(x, z, 42);
        // The larger of the two margins is above 0 only where |x| > 36 or z lies outside -32 to
        // 44, so at (40, 6) it is max(4, -38) = 4. The last two terms add the mound under the
        // starting point and sink the oasis.
        return dunes * Rise(Math.Max(Math.Abs(x) - 36, Math.Abs(z - 6) - 38), 0, 9) + 4 * Hill(x, z + 37, 4, 11) - 4 * Oasis(x, z);
    }

    private static void BuildTiers(Site temple)
    {
        // Goes from the bottom up, because the layer at y + Tier is also the base of the next
        // step. That step's sandstone covers the layer's middle and leaves the rim of sun stone.
        for (int tier = 0; tier < Tiers; tier++)
        {
            int half = Foot - tier * Tier, y = tier * Tier;
            temple.Box(-half, y, -half, half, y + Tier, half, Sandstone);
            temple.Fill(-half, y + 3, -half, half, y + 3, half, (x, _, z) => (x + z) % 4 == 0 ? Gold : Blue);
            temple.Walls(-half, y + 1, -half, half, y + 1, half, Terracotta);
            temple.Walls(-half, y + Tier, -half, half, y + Tier, half, SunStone);
            foreach (Site side in temple.FourWays)
                Brazier(side.At(half, y + Tier, half));
        }
        foreach (Site side in temple.BothSides)
            for (int y = 1; y <= Tiers * Tier; y++)
            {
                // The stair climbs one block per block: y = 1 lies at z = -26, and y = 20 at z =
                // -7, right before the top step's edge at -6. Its underside follows 5 lower but
                // stops at 0.
                int z = y - Foot - 5, x = 4;
                side.Box(x, Math.Max(0, y - 5), z, x + 2, y, z, SandPaving);
                side.Post(x + 3, Math.Max(0, y - 5), z, y + 1, Terracotta);
            }
    }

    private static void BuildShrine(Site top)
    {
        top.Box(-4, 6, -4, 4, 6, 4, Terracotta);
        top.Box(-3, 7, -3, 3, 7, 3, Gold);
        top.Put(0, 0, 0, Glow);
        top.Put(0, 1, 0, Glass);
        top.Put(0, 2, 0, Emerald);
        foreach (Site side in top.FourWays)
            side.Post(3, 1, 3, 5, SunStone);
        top.At(0, 8, -2)
            .Draw(["...g...", "..ggg..", ".grrrg.", "ggrlrgg", ".grrrg.", "..ggg..", "...g..."], ('g', Gold), ('r', Red), ('l', Glow));
    }

    private static void BuildHall(Site temple)
    {
        temple.Box(-3, 1, -Foot - 2, 3, 8, -14, Sandstone);
        // The 8 rows run from level 8 down to 1, so the gap in the lower five matches the passage
        // cut behind it, 3 wide and 5 high.
        temple.At(0, 1, -Foot - 3).Draw(
            ["ttttttt", "bgglggb", "sssssss", "ss...ss", "bb...bb", "ss...ss", "ss...ss", "tt...tt"],
            ('t', Terracotta), ('b', Blue), ('g', Gold), ('l', Glow), ('s', SunStone));
        // Painted as a solid block first. The Air that follows takes x from -1 to 1 and leaves the
        // murals standing at x = -2 and 2.
        temple.Fill(-2, 1, -Foot - 1, 2, 4, -11, (_, y, z) => Mural(y, z));
        temple.Box(-1, 1, -Foot - 2, 1, 5, -10, Air);
        temple.Box(-1, 0, -Foot - 3, 1, 0, -10, Terracotta);
        temple.Box(-10, 1, -10, 10, 7, 10, Air);
        // Glow is tested first, so the lights on the grid of 4 also show within the terracotta
        // path.
        temple.Fill(-10, 0, -10, 10, 0, 10, (x, _, z) => x % 4 == 0 && z % 4 == 0 ? Glow : Math.Abs(x) < 2 ? Terracotta : SandPaving);
        temple.Fill(-8, 8, -8, 8, 8, 8, (x, y, z) => temple.Luck(x, y, z) < 0.08f ? Glow : Blue);
        Cat(temple.At(0, 0, 6), Gold);
        foreach (Site side in temple.BothSides)
        {
            for (int z = -Foot; z < -10; z += 4)
                side.Torch(1, 3, z, Right);
            for (int z = -6; z <= 6; z += 4)
            {
                side.Fill(6, 1, z, 6, 7, z, (_, y, _) => y is 1 or 7 ? Terracotta : y == 5 ? Blue : SunStone);
                side.Torch(5, 4, z, Right);
                side.Torch(10, 4, z, Right);
            }
            side.Box(2, 0, -7, 3, 0, -1, Water);
            // Lights the water from below. Level -1 is the last one free above the tomb, whose box
            // reaches up to -7 + 5 = -2.
            side.Box(2, -1, -7, 3, -1, -1, Glow);
            side.Torch(3, 4, 10, Ahead);
        }
    }

    private static void BuildTomb(Site tomb)
    {
        tomb.Box(-11, -1, -14, 11, 5, 4, Sandstone);
        // One block of this remains around the room once the Air is cut. Since x + z changes along
        // side walls and end walls alike, the top row alternates on both.
        tomb.Fill(-7, 1, -14, 7, 4, 2, (x, y, z) => Mural(y, x + z));
        tomb.Box(-6, 1, -13, 6, 4, 1, Air);
        tomb.Fill(
            -6, 0, -13, 6, 0, 1, (x, _, z) => Math.Abs(x) is 3 or 4 && z is > -11 and < -2 ? Lava : (x + z) % 2 == 0 ? Basalt : SunStone);
        tomb.Box(-1, 1, -9, 1, 1, -4, Blue);
        tomb.Box(0, 2, -8, 0, 2, -5, Gold);
        tomb.Put(0, 2, -9, Diamond);
        // The lower row is full, and the upper has a block where x is a multiple of 3. Null leaves
        // the cell as it is.
        tomb.Fill(-6, 1, -13, 6, 2, -13, (x, y, _) => y == 1 || x % 3 == 0 ? Mix(Gold, Gold, Gold, Emerald, Glow) : null);
        foreach (Site side in tomb.BothSides)
        {
            // Starts 7 above the tomb's floor, which is the floor of the hall. So the hall has to
            // be there first, or its own floor would be laid over the stair's head.
            side.At(9, 7, 9, Back).Steps(0, -7, Sandstone, SandSlab);
            side.Box(7, 1, -6, 9, 3, -5, Air);
            // The lights rise 2 for every 4 along, at (2, -4), (4, 0) and (6, 4), in step with the
            // stair.
            for (int i = 0; i < 3; i++)
                side.Put(10, 2 + 2 * i, -4 + 4 * i, Glow);
            side.Chest(6, 1, -10, Left);
            side.Chest(2, 1, 1, Back);
            side.Torch(4, 3, 1, Ahead);
        }
    }

    private static void BuildAvenue(Site land)
    {
        land.Box(-8, 0, -27, 8, 0, -6, SandPaving);
        land.Box(-3, -1, -25, 3, 0, -11, Blue);
        // The water is one block smaller on each side than the blue under it, which leaves a rim
        // and a floor.
        land.Box(-2, 0, -24, 2, 0, -12, Water);
        foreach (Site side in land.BothSides)
        {
            for (int z = -24; z <= -12; z += 6)
                Brazier(side.At(5, 0, z));
            Cat(side.At(12, 0, -14), Basalt);
            Site obelisk = side.At(19, 0, -6);
            obelisk.Box(-2, 1, -2, 2, 1, 2, Terracotta);
            // The shaft ends in a gold layer at 14. Above that, null trims it to a single gold
            // column of two blocks, and below it the blue bands fall at 4, 8 and 12.
            obelisk.Fill(-1, 2, -1, 1, 16, 1,
                (x, y, z) => y > 14 ? x == 0 && z == 0 ? Gold : null : y == 14 ? Gold : y % 4 == 0 ? Blue : SunStone);
        }
    }

    private static Stuff Mural(int y, int along) => y == 1 ? Terracotta : y < 4 ? SunStone : along % 2 == 0 ? Blue : Gold;

    private static void Brazier(Site site)
    {
        site.Put(0, 1, 0, Terracotta);
        site.Put(0, 2, 0, Glow);
    }

    /// <summary>A sitting cat, seven blocks high, that looks back along the avenue.</summary>
    private static void Cat(Site site, Stuff stone)
    {
        site.Box(-2, 0, -1, 2, 0, 4, Terracotta);
        (char, Stuff)[] legend = [('s', stone), ('e', Emerald), ('c', stone == Gold ? Blue : Gold)];
        string[][] slices =
        [
            [".s.s.", ".ese.", ".sss.", ".....", ".....", ".....", ".s.s."],
            [".....", ".sss.", ".sss.", ".ccc.", ".sss.", ".s.s.", ".s.s."],
            [".....", ".sss.", ".sss.", ".ccc.", ".sss.", ".sss.", "sssss"],
            [".....", ".....", ".....", ".....", ".sss.", "sssss", "sssss"],
            [".....", ".....", ".....", ".....", ".....", ".sss.", ".sss."],
            [".....", ".....", ".....", "..s..", "..s..", "..s..", "..s.."],
        ];
        // Slices run from the face at z = -1 to the tail at z = 4. The face, with the emerald
        // eyes, therefore looks towards lower z.
        for (int z = 0; z < slices.Length; z++)
            site.At(0, 1, z - 1).Draw(slices[z], legend);
    }
}
