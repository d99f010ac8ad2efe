namespace Engine;

/// <summary>
/// Unseeded luck, for what needn't come out the same again: growth, drops, sparks. Main thread only.
/// </summary>
public static class Chance
{
    /// <summary>Tests put loaded dice here.</summary>
    public static Random Source { get; set; } = Random.Shared;

    /// <summary>From 0 to below 1.</summary>
    public static float Value => Source.NextSingle();

    /// <summary>A whole number from <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => Source.Next(min, max);

    /// <summary>True once in so many times.</summary>
    public static bool OneIn(int times) => Source.Next(0, times) == 0;
}
