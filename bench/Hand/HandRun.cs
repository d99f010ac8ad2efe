using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.World;

namespace Bench;

/// <summary>
/// Plays ordinary gestures with both buttons of the mouse, and prints what they cost. The luck is the same each time, so two states of
/// the game can be compared.
/// </summary>
internal static class HandRun
{
    /// <summary>Each of the eight turns and mirrorings of the yard comes four times.</summary>
    private const int Runs = 32;

    public static int Start()
    {
        using var worlds = new Worlds(lookRadius: 2);
        EngineLog.PrintsInformation = false;
        // Animals would stand in the way, each time in another place.
        MobGenerator.Spawned += static mob => mob.Dispose();
        List<Tally> tallies = [];
        foreach (IGrouping<GameType, Gesture> gestures in Gestures.All.GroupBy(static gesture => gesture.World))
        {
            worlds.Choose($"{gestures.Key}", gestures.Key, MapType.Flat);
            tallies.AddRange(Play(gestures));
        }

        string title = $"Blocks that the left button takes or the right one lays, {Runs} runs";
        Console.WriteLine($"{title,-69}{"meant",7}{"missing",9}{"unmeant",9}{"a second",10}{"longest wait",14}");
        foreach (Tally tally in tallies)
            Console.WriteLine($"{tally.Gesture.Button,-7}{tally.Gesture.Name,-62}{tally.Meant,7}{tally.Missing,9}{tally.Unmeant,9}"
                + $"{(tally.Meant - tally.Missing) / tally.Seconds,10:0.0}{tally.LongestWait,12:0.0} s");
        return 0;
    }

    private static List<Tally> Play(IEnumerable<Gesture> gestures)
    {
        Scenes.Load(GameScene.Name);
        do
            Application.Step(Hand.FrameSeconds);
        while (!(Input.IsPointerCaptured && TimeController.Instance is { Paused: false } && Player.Instance!.IsGrounded));
        Map map = Map.Instance!;
        var yard = new Yard(map, Player.Instance.Position3i);
        List<Tally> tallies = [.. gestures.Select(gesture => new Tally(gesture, map))];
        for (int run = 0; run < Runs; run++)
            foreach (Tally tally in tallies)
            {
                yard.Build(run % 8, tally.Gesture.Place);
                tally.BeginRun(yard);
                Player.Instance.SetCurrentItem(new ItemStack(ItemSet.Instance[tally.Gesture.Held]!));
                var hand = new Hand(yard, tally, new Random(run));
                tally.Gesture.Play(hand);
                hand.Rest();
                tally.EndRun();
            }
        return tallies;
    }
}
