using System.Text.RegularExpressions;

namespace Tessaly.Tests;

/// <summary>A folder of the game uses its own floor and those below. What it has to tell a higher one is an event.</summary>
public sealed class FloorTests
{
    private static readonly string[][] Floors =
    [
        ["Foundation"],
        ["Settings", "Texts"],
        ["World", "Blocks", "Meshing", "Creatures", "Sounds"],
        ["Saves"],
        ["UI"],
        ["Online", "Store", "Ads"],
        ["Menus", "Gameplay", "Hud"],
    ];

    private static readonly string[] Exceptions =
    [
        "Foundation/Globals.cs uses Saves", // the chosen game names its folder
    ];

    [Fact]
    public void No_file_reaches_upwards_but_the_named_ones()
    {
        var upward = new SortedSet<string>(StringComparer.Ordinal);
        foreach ((string name, string text) in Sources.OfGame.Where(source => source.Key.Contains('/')))
        {
            string folder = name.Split('/')[0];
            Assert.True(FloorOf(folder) >= 0, $"{folder} stands on no floor.");
            Assert.True(Regex.IsMatch(text, $@"(?m)^namespace Tessaly\.{folder}\b"), $"{name} has the namespace of another folder.");
            string code = Regex.Replace(text, "\"[^\"\n]*\"|//.*", "");
            // Inside the game a namespace can be named without "Tessaly." before it.
            foreach (Match use in Regex.Matches(code, @"\bTessaly\.(\w+)|(?<![\w.])([A-Z]\w+)\.([A-Z]\w+)"))
            {
                string used = use.Groups[1].Success ? use.Groups[1].Value : use.Groups[2].Value;
                if (FloorOf(used) > FloorOf(folder) && (use.Groups[1].Success || IsType($"Tessaly.{use.Value}")))
                    upward.Add($"{name} uses {used}");
            }
        }
        Assert.True(upward.SetEquals(Exceptions),
            $"Not allowed: {string.Join("; ", upward.Except(Exceptions))}\nNo longer needed: {string.Join("; ", Exceptions.Except(upward))}");
    }

    private static int FloorOf(string folder) => Array.FindIndex(Floors, floor => floor.Contains(folder));

    private static bool IsType(string name) => typeof(Tessaly.Program).Assembly.GetType(name) != null;
}
