using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A way to build houses. A house has its door in the site's own column, and reaches ahead from there.</summary>
public sealed record House(Stuff Wall, Stuff Frame, Stuff Roof)
{
    public const int Storey = 4;

    /// <summary>The walls of the ground floor, where they differ.</summary>
    public Stuff? Base { get; init; }

    /// <summary>The edge of the roof over the gables, where it differs.</summary>
    public Stuff? Verge { get; init; }

    public int HalfWidth { get; init; } = 4;

    /// <summary>Best a multiple of four, which is how far the posts stand apart.</summary>
    public int Depth { get; init; } = 8;

    /// <summary>The ridge runs along the street, so that the eaves are over the door.</summary>
    public bool IsSideways { get; init; }

    /// <summary>Small windows with shutters, in place of tall ones.</summary>
    public bool HasShutters { get; init; }

    public bool HasChimney { get; init; } = true;

    /// <summary>Builds a storey for each room, from the ground up.</summary>
    public void Build(Site site, params Action<Room>[] rooms)
    {
        int eaves = rooms.Length * Storey;
        Found(site, eaves);
        for (int i = 0; i < rooms.Length; i++)
        {
            Site floor = site.At(0, i * Storey, 0);
            BuildStorey(floor, i == 0 ? Base ?? Wall : Wall);
            rooms[i](new Room(floor, HalfWidth - 1, Depth - 1));
        }
        if (rooms.Length > 1)
            site.Ladder(0, 1, Depth - 1, eaves - Storey + 1, Ahead);
        BuildDoor(site);
        int span = IsSideways ? Depth / 2 : HalfWidth;
        BuildRoof(IsSideways ? site.At(-HalfWidth, eaves, span, Right) : site.At(0, eaves, 0), span, IsSideways ? 2 * HalfWidth : Depth);
        if (!HasChimney)
            return;
        site.Post(1 - HalfWidth, eaves, Depth - 1, eaves + span, Brick);
        site.Put(1 - HalfWidth, eaves + span + 1, Depth - 1, StoneSlab);
    }

    private void Found(Site site, int eaves)
    {
        site.Box(-HalfWidth - 1, 1, -2, HalfWidth + 1, 1, -1, Air);
        site.Box(-HalfWidth, 1, 0, HalfWidth, eaves, Depth, Air);
        site.Fill(-HalfWidth, -2, -1, HalfWidth, 0, Depth, (x, y, z) => site.IsFirm(x, y, z) ? null : Cobble);
        site.Walls(-HalfWidth, 0, 0, HalfWidth, 0, Depth, Cobble);
    }

    private void BuildStorey(Site floor, Stuff wall)
    {
        floor.Box(1 - HalfWidth, 0, 1, HalfWidth - 1, 0, Depth - 1, Planks);
        floor.Walls(-HalfWidth, 1, 0, HalfWidth, Storey - 1, Depth, wall);
        floor.Walls(-HalfWidth, Storey, 0, HalfWidth, Storey, Depth, Frame);
        foreach (Site side in floor.BothSides)
        {
            for (int z = 0; z <= Depth; z += 4)
                side.Post(HalfWidth, 1, z, Storey, Frame);
            for (int z = 2; z < Depth; z += 4)
            {
                BuildWindow(side.At(HalfWidth, 2, z, Left));
                side.Torch(HalfWidth - 1, 3, z == 2 ? 3 : z - 1, Right);
            }
            for (int x = 2; x < HalfWidth; x += 3)
            {
                BuildWindow(side.At(x, 2, 0));
                BuildWindow(side.At(x, 2, Depth, Back));
            }
        }
        floor.Torch(0, 3, 1, Back);
    }

    private void BuildWindow(Site pane)
    {
        pane.Post(0, 0, 0, HasShutters ? 0 : 1, Glass);
        if (!HasShutters)
            return;
        foreach (Site side in pane.BothSides.Where(side => side.Holds(1, 0, -1, Air)))
            side.Shutter(1, 0, -1, Ahead);
    }

    private void BuildDoor(Site site)
    {
        site.Door(0, 1, 0);
        site.Put(0, 0, -1, Paving);
        site.Box(-1, 3, -1, 1, 3, -1, PlankSlab);
        foreach (Site side in site.BothSides)
        {
            side.Torch(1, 2, -1, Ahead);
            side.Box(2, 1, -1, HalfWidth - 1, 1, -1, side.Holds(2, 0, -1, Turf) ? Leaves : Air);
        }
    }

    private void BuildRoof(Site eaves, int span, int length)
    {
        eaves.Fill(-span - 1, 0, -1, span + 1, span + 1, length + 1, (x, y, z) =>
        {
            int below = span + 1 - Math.Abs(x) - y;
            if (below == 0)
                return z < 0 || z > length ? Verge ?? Roof : Roof;
            return below < 0 || y == 0 || (z != 0 && z != length) ? null : x != 0 ? Wall : y == 2 ? Glass : Frame;
        });
        eaves.At(0, span + 1, length / 2).Hang(span);
    }
}
