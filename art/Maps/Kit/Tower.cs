using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A way to build round towers: a door in front, a ladder at the back, a furnished room on each floor.</summary>
public sealed record Tower(int Radius, int Floors, Stuff Wall)
{
    public const int Storey = 5;

    /// <summary>The colour of every other storey, where it differs.</summary>
    public Stuff? Stripe { get; init; }

    /// <summary>How far it reaches into the ground.</summary>
    public int Footing { get; init; } = 6;

    /// <summary>Without one it is entered from a wall, through a door that the builder adds.</summary>
    public bool HasDoor { get; init; } = true;

    /// <returns>The top platform, which juts out by one block.</returns>
    public Site Build(Site site)
    {
        int height = Floors * Storey;
        site.Drum(Radius, -Footing, 0, Wall);
        for (int i = 0; i < Floors; i++)
            BuildStorey(site.At(0, i * Storey, 0), i);
        site.Drum(Radius + 1, height, height, Wall);
        site.Ladder(0, 1, Radius - 1, height, Ahead);
        if (HasDoor)
        {
            site.Door(0, 1, -Radius);
            foreach (Site side in site.BothSides)
                side.Torch(1, 2, -Radius - 1, Ahead);
        }
        return site.At(0, height, 0);
    }

    /// <summary>Builds the tower with an open gallery and a pointed roof.</summary>
    /// <returns>The tip of the roof.</returns>
    public Site BuildRoofed(Site site, Stuff roof)
    {
        Site top = Build(site);
        top.Round(Radius + 1, 1, 3, (x, y, z) => Solids.IsRim(x, z, Radius + 1) && (y != 2 || (x + z) % 2 != 0) ? Wall : null);
        int tip = top.Cone(Radius + 1.6f, 4, 2 * Radius + 4, roof);
        top.Put(0, 4, 0, Glow);
        return top.At(0, tip - 1, 0);
    }

    private void BuildStorey(Site floor, int number)
    {
        int inner = Radius - 1;
        floor.Drum(Radius, 1, Storey, number % 2 == 1 ? Stripe ?? Wall : Wall);
        floor.Drum(inner, 1, Storey - 1, Air);
        floor.Drum(inner, 0, 0, Planks);
        floor.Put(0, 0, 0, Glow);
        foreach (Way way in new[] { Left, Right, Back })
        {
            Site side = floor.At(0, 0, 0, way);
            if (number > 0)
                side.Post(0, 2, Radius, 3, Glass);
            side.Torch(1, 3, inner, Ahead);
        }
        if (number % 2 == 1)
        {
            floor.Bed(1 - inner, 1, 1, Ahead);
            floor.Post(inner, 1, 1, 2, Books);
        }
        else
        {
            floor.Chest(inner, 1, 1, Left);
            floor.Put(-inner, 1, 1, number == 0 ? Barrel : Bench);
        }
    }
}
