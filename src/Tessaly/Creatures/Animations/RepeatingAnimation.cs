namespace Tessaly.Creatures;

/// <summary>A clip that plays a random number of times, at least once, between those that lead into it and out of it.</summary>
public abstract class RepeatingAnimation(string[] begin, string repeated, int mostTimes, string[] end) : IAnimation
{
    private readonly string[][] _sequences =
        [.. Enumerable.Range(1, mostTimes).Select(times => (string[])[.. begin, .. Enumerable.Repeat(repeated, times), .. end])];

    public IReadOnlyList<string> GetAnimation() => _sequences[Chance.Range(0, _sequences.Length)];
}
