namespace Art.Sounds;

/// <summary>
/// One breath of a voice: a buzzing throat behind a mouth with two resonances. Each list holds values at even steps from its start
/// to its end.
/// </summary>
/// <param name="Low">The lower resonance: it rises as the mouth opens.</param>
/// <param name="High">The upper one: it is low for "oo" and high for "ee".</param>
public sealed record Cry(float Seconds, float[] Pitch, float[] Low, float[] High)
{
    public float[] Loudness { get; init; } = [0, 1, 1, 0.9f, 0.8f, 0.5f, 0];

    /// <summary>From 0 to 1: how much each beat of the throat differs from the last one.</summary>
    public float Rough { get; init; } = 0.1f;

    /// <summary>From 0 to 1: how much of it is air.</summary>
    public float Breath { get; init; } = 0.04f;

    /// <summary>How often in a second it shakes, and by how much in pitch and in loudness.</summary>
    public (float Rate, float Pitch, float Loudness) Shake { get; init; }

    /// <summary>How far its loudest moments are pressed down: of mere clicks hardly anything is heard.</summary>
    public float Press { get; init; }

    /// <summary>The silence after it.</summary>
    public float Pause { get; init; } = 0.03f;

    /// <summary>The same from a smaller or larger animal, or in another mood.</summary>
    public Cry Scale(float seconds, float pitch, float mouth = 1) => this with
    {
        Seconds = Seconds * seconds, Pause = Pause * seconds,
        Pitch = [.. Pitch.Select(value => value * pitch)],
        Low = [.. Low.Select(value => value * mouth)],
        High = [.. High.Select(value => value * mouth)],
    };

    /// <summary>The same with another tune on top of its own.</summary>
    public Cry Bend(params float[] tune) =>
        this with { Pitch = [.. Enumerable.Range(0, 13).Select(i => At(Pitch, i / 12f) * At(tune, i / 12f))] };

    public void AddTo(Wave wave, float start, Random random)
    {
        var cry = new Wave(Seconds);
        float[] samples = cry.Samples;
        Resonance low = default, high = default, top = default;
        float phase = 0, beatPitch = 1, beatLoudness = 1;
        for (int i = 0; i < samples.Length; i++)
        {
            float share = i / (float)samples.Length, shake = MathF.Sin(MathF.Tau * Shake.Rate * i / Wave.Rate);
            float step = At(Pitch, share) * (1 + shake * Shake.Pitch) * beatPitch / Wave.Rate;
            if ((phase += step) >= 1)
            {
                phase--;
                beatPitch = 1 + (random.NextSingle() - 0.5f) * Rough * 0.3f;
                beatLoudness = 1 - random.NextSingle() * Rough;
            }
            float source = Saw(phase, step) * beatLoudness * (1 - Breath) + (random.NextSingle() * 2 - 1) * Breath * 2;
            float voice = low.Pass(source, At(Low, share), 0.22f) - high.Pass(source, At(High, share), 0.14f) * 0.9f
                + top.Pass(source, At(High, share) * 1.5f + 700, 0.14f) * 0.4f;
            samples[i] = voice * At(Loudness, share) * (1 - Shake.Loudness * (0.5f - shake / 2));
        }
        if (Press > 0)
            cry.Press(Press);
        // Each cry is as loud as its list says, however well its pitch happens to meet the mouth.
        float scale = Loudness.Max() / samples.Max(MathF.Abs);
        for (int i = 0; i < samples.Length; i++)
            wave.Samples[(int)(start * Wave.Rate) + i] += samples[i] * scale;
    }

    private static float At(float[] values, float share)
    {
        float place = share * (values.Length - 1);
        int from = (int)place;
        return float.Lerp(values[from], values[Math.Min(from + 1, values.Length - 1)], place - from);
    }

    // Its edge is rounded: a sharp one between two samples would whistle.
    private static float Saw(float phase, float step)
    {
        float after = MathF.Max(0, 1 - phase / step), before = MathF.Max(0, 1 - (1 - phase) / step);
        return 2 * phase - 1 + after * after - before * before;
    }

    private struct Resonance
    {
        private float _low, _band;

        public float Pass(float sample, float pitch, float width)
        {
            float f = 2 * MathF.Sin(MathF.PI * MathF.Min(pitch, 7500) / Wave.Rate);
            _low += f * _band;
            _band += f * (sample - _low - width * _band);
            return _band * width;
        }
    }
}
