namespace Art.Maps;

/// <summary>
/// The worlds that come with the game, in the order of their folders. The player names the copy, so these names stay in the level
/// files.
/// </summary>
public static class PredefinedWorlds
{
    public static readonly (string Name, Action<Site> Build)[] All =
    [
        ("Millbrook", Village.Build),
        ("Castle Harrowmere", Castle.Build),
        ("Gull Quay", Harbour.Build),
        ("The Long Way Round", Maze.Build),
        ("High Boughs", TreeHouses.Build),
        ("Temple of Noon", DesertTemple.Build),
        ("The Drifting Isles", SkyIslands.Build),
        ("Glimmer Pit", Mine.Build),
        ("Firside", WinterTown.Build),
    ];

    /// <exception cref="InvalidOperationException">A world has faults. It is saved all the same, so that they can be looked at.</exception>
    public static void Save(string folder)
    {
        var plots = new Plot[All.Length];
        var faults = new string[All.Length][];
        Parallel.For(0, All.Length, i =>
        {
            plots[i] = new Plot();
            All[i].Build(plots[i].Middle);
            faults[i] = [.. new Survey(plots[i]).Faults.Select(fault => $"{All[i].Name}: {fault}")];
        });
        for (int i = 0; i < All.Length; i++)
            WorldWriter.Save(plots[i], All[i].Name, Path.Combine(folder, $"{i + 1}"));
        if (faults.SelectMany(ofWorld => ofWorld).ToArray() is [_, ..] all)
            throw new InvalidOperationException(string.Join('\n', all));
    }
}
