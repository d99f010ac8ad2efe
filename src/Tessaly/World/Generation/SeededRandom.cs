namespace Tessaly.World;

/// <summary>
/// The generator of everything that a world seed decides. Unchanged chunks are made again from the seed, so its draws must
/// never change.
/// </summary>
public sealed class SeededRandom
{
    private const int Largest = int.MaxValue;
    private const int SeedBase = 161803398;
    private const int StateLength = 55;
    private const double Scale = 1d / Largest;

    // Place 0 is unused, as in the published algorithm.
    private readonly int[] _state = new int[StateLength + 1];
    private int _next;
    private int _nextPartner;

    public SeededRandom(int seed) => Reseed(seed);

    /// <summary>Starts over, as if newly made.</summary>
    public void Reseed(int seed)
    {
        int[] state = _state;
        int last = SeedBase - (seed == int.MinValue ? Largest : Math.Abs(seed));
        state[StateLength] = last;
        int value = 1;
        for (int i = 1; i < StateLength; i++)
        {
            int place = 21 * i % StateLength;
            state[place] = value;
            value = Wrap(last - value);
            last = state[place];
        }
        for (int pass = 0; pass < 4; pass++)
            for (int i = 1; i <= StateLength; i++)
                state[i] = Wrap(state[i] - state[1 + (i + 30) % StateLength]);
        _next = 0;
        _nextPartner = 21;
    }

    /// <summary>A whole number from 0 up to, but not including, the limit.</summary>
    public int Next(int limit)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(limit);
        return (int)(NextDouble() * limit);
    }

    /// <summary>A whole number from the minimum up to, but not including, the limit.</summary>
    public int Next(int minimum, int limit)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minimum, limit);
        return minimum + (int)(NextDouble() * (limit - minimum));
    }

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    public double NextDouble() => NextRaw() * Scale;

    internal int NextRaw()
    {
        int[] state = _state;
        if (++_next > StateLength)
            _next = 1;
        if (++_nextPartner > StateLength)
            _nextPartner = 1;
        int value = state[_next] - state[_nextPartner];
        if (value == Largest)
            value--;
        value = Wrap(value);
        state[_next] = value;
        return value;
    }

    // The difference has wrapped to 32 bits by now; only then does its sign count.
    private static int Wrap(int value) => value < 0 ? value + Largest : value;
}
