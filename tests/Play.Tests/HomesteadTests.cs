using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>
/// A farmer's life. Each of six days has a mishap of its own. TESSALY_DAYS says for how long it goes on, and makes the days as long
/// as a player's. With --logger "console;verbosity=detailed" one reads the ledger of each day.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class HomesteadTests(ITestOutputHelper output)
{
    private const int Mishaps = 6;
    private static readonly int Days = int.TryParse(System.Environment.GetEnvironmentVariable("TESSALY_DAYS"), out int given) ? given : 0;

    [Fact]
    public void Every_animal_plant_and_stack_is_accounted_for()
    {
        using var game = new TestGame(output);
        using var farmer = new Farmer(game) { HasShortDays = Days == 0 };
        for (int day = 0; day < (Days > 0 ? Days : Mishaps) && farmer.Faults.Count == 0; day++)
        {
            // Each mishap comes on slow days and on quick ones.
            farmer.FramesPerSecond = (day + day / Mishaps) % 2 == 0 ? 20d : 60d;
            farmer.LiveOneDay(day);
            output.WriteLine($"day {day + 1}: {farmer.Report()}\n");
        }
        Assert.True(farmer.Faults.Count == 0, string.Join('\n', farmer.Faults));
    }
}
