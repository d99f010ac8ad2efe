namespace Art.Sounds;

/// <summary>A mono sound of 44,100 samples a second in the making.</summary>
public sealed class Wave(float seconds)
{
    public const int Rate = 44100;

    public float[] Samples { get; } = new float[(int)(seconds * Rate)];

    /// <summary>A tone that fades exponentially; its pitch may glide.</summary>
    public void Ring(float start, float pitch, float decay, float volume, float endPitch = 0)
    {
        double phase = 0;
        for (int i = (int)(start * Rate); i < Samples.Length; i++)
        {
            float t = i / (float)Rate - start, fall = MathF.Exp(-t / decay);
            if (fall < 0.0005f)
                break;
            float now = endPitch == 0 ? pitch : endPitch + (pitch - endPitch) * fall;
            phase += now / Rate * Math.Tau;
            Samples[i] += (float)Math.Sin(phase) * fall * volume * Math.Min(1, t * 1500);
        }
    }

    /// <summary>A puff of noise round a pitch; width 1 is broad, 0.1 nearly a tone.</summary>
    public void Puff(float start, float attack, float decay, float pitch, float width, float volume, Random random)
    {
        float low = 0, band = 0, f = 2 * MathF.Sin(MathF.PI * Math.Min(pitch, 9000) / Rate);
        for (int i = (int)(start * Rate); i < Samples.Length; i++)
        {
            float t = i / (float)Rate - start;
            float envelope = t < attack ? t / attack : MathF.Exp(-(t - attack) / decay);
            if (t > attack && envelope < 0.0005f)
                break;
            low += f * band;
            float high = random.NextSingle() * 2 - 1 - low - width * band;
            band += f * high;
            Samples[i] += band * envelope * volume * MathF.Sqrt(width);
        }
    }

    /// <summary>Takes away what lies above a pitch.</summary>
    public Wave Soften(float pitch)
    {
        float share = 1 - MathF.Exp(-MathF.Tau * pitch / Rate), last = 0;
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] = last += (Samples[i] - last) * share;
        return this;
    }

    /// <summary>Lets all come back after a delay, again and again, each time by a share as loud.</summary>
    public Wave Echo(float delay, float share)
    {
        int distance = (int)(delay * Rate);
        for (int i = distance; i < Samples.Length; i++)
            Samples[i] += Samples[i - distance] * share;
        return this;
    }

    /// <summary>Sets the loudest sample, takes out any constant part and fades both ends, so that nothing clicks.</summary>
    public Wave Finish(float peak)
    {
        float last = 0, rest = 0;
        for (int i = 0; i < Samples.Length; i++)
        {
            float sample = Samples[i];
            rest = sample - last + 0.9965f * rest;
            last = sample;
            Samples[i] = rest;
        }
        float loudest = Samples.Max(MathF.Abs);
        int fadeIn = Rate / 1000, fadeOut = Math.Min(Samples.Length / 4, Rate / 50);
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] *= peak / loudest * Math.Min(1, i / (float)fadeIn) * Math.Min(1, (Samples.Length - 1 - i) / (float)fadeOut);
        return this;
    }

    /// <summary>Presses the loudest moments down, so that the whole can be louder.</summary>
    public Wave Press(float amount)
    {
        float loudest = Samples.Max(MathF.Abs);
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] = MathF.Tanh(Samples[i] / loudest * amount);
        return this;
    }

    /// <param name="merged">How many samples become one: 2 halves the file of a sound that has nothing high in it.</param>
    public void Save(string path, int merged = 1)
    {
        float[] samples = [.. Samples.Chunk(merged).Select(group => group.Average())];
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var writer = new BinaryWriter(File.Create(path));
        int bytes = samples.Length * 2;
        writer.Write("RIFF"u8);
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate / merged);
        writer.Write(Rate / merged * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (float sample in samples)
            writer.Write((short)MathF.Round(Math.Clamp(sample, -1, 1) * 32767));
    }
}
