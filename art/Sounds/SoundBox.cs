/*
 * Makes the game's sounds by calculation, with a table of names and makers that All walks through.
 * Each maker creates a Wave of a set or slightly random length, adds rings and puffs to it at
 * times in seconds, or writes its samples directly, and ends with Finish. Knock and Creak add to a
 * wave that the door sounds own. The only state is the Random handed to each maker, so the order
 * in which a maker draws its numbers is part of the sound.
 */
namespace Art.Sounds;

/// <summary>Synthesises every sound of the game.</summary>
public static class SoundBox
{
    /// <summary>
    /// Count is the number of variants. They differ only by their seed, so a maker that draws no
    /// random numbers would give the same wave each time.
    /// </summary>
    private static readonly (string Name, int Count, Func<Random, Wave> Make)[] Sounds =
    [
        ("click", 1, Click),
        ("coins", 1, Coins),
        ("pickup", 1, PickUp),
        ("jump", 1, Jump),
        ("door-open", 1, DoorOpen),
        ("door-close", 1, DoorClose),
        ("pain", 4, Pain),
        ("gravel", 5, Gravel),
        ("wood", 5, Wood),
        ("stone", 5, Stone),
        ("grass", 5, Grass),
        ("glass", 4, Glass),
        ("landing", 1, Landing),
    ];

    /// <summary>
    /// Waves are made one by one as the caller asks for them, and again on each new pass. A single
    /// sound keeps its bare name, while others are numbered from 1, as in "wood-1" to "wood-5".
    /// </summary>
    public static IEnumerable<(string Name, Wave Wave)> All()
    {
        // The seed comes from the name and number, so a run repeats the last one: "wood-1" gives 4
        // * 1000 + 119 * 10 + 1 = 5191. A new name with another length or first letter changes the
        // sound.
        foreach ((string name, int count, Func<Random, Wave> make) in Sounds)
            for (int i = 1; i <= count; i++)
                yield return (count == 1 ? name : $"{name}-{i}", make(new Random(name.Length * 1000 + name[0] * 10 + i)));
    }

    private static Wave Click(Random random)
    {
        var wave = new Wave(0.07f);
        wave.Ring(0, 1250, 0.009f, 1, 900);
        wave.Ring(0, 520, 0.014f, 0.8f);
        wave.Puff(0, 0.0005f, 0.002f, 3200, 0.8f, 0.25f, random);
        return wave.Finish(0.6f);
    }

    private static Wave Coins(Random random)
    {
        var wave = new Wave(0.75f);
        float start = 0;
        for (int i = 0; i < 6; i++)
        {
            // Each coin has its own pitch, from 2350 up to 3525, and is quieter than the one
            // before, from 0.9 down to 0.4.
            float pitch = 2350 * (1 + (float)random.NextDouble() * 0.5f), volume = 0.9f - i * 0.1f;
            // The ratios are not whole numbers, which sounds like metal rather than a string.
            // Higher ones are weaker and die sooner.
            foreach ((float ratio, float decay) in new[] { (1f, 0.12f), (1.51f, 0.09f), (2.32f, 0.06f), (2.9f, 0.03f) })
                wave.Ring(start, pitch * ratio, decay, volume * 0.3f / ratio);
            // The sixth coin starts at 0.475 seconds at the latest, which leaves it time to ring
            // out.
            start += 0.05f + (float)random.NextDouble() * 0.045f;
        }
        return wave.Finish(0.6f);
    }

    private static Wave PickUp(Random random)
    {
        var wave = new Wave(0.16f);
        double phase = 0;
        for (int i = 0; i < wave.Samples.Length; i++)
        {
            float t = i / (float)Wave.Rate;
            // The pitch climbs from 420 to about 1250 over the wave. Adding up the phase keeps the
            // curve unbroken; a sine of pitch times time would climb twice as fast.
            phase += (420 + 5200 * t) / Wave.Rate * Math.Tau;
            // The last factor fades the sound in over 2.5 milliseconds, so that it doesn't begin
            // with a click.
            wave.Samples[i] = (float)(Math.Sin(phase) + 0.18 * Math.Sin(2 * phase)) * MathF.Exp(-t / 0.035f) * Math.Min(1, t * 400);
        }
        return wave.Finish(0.55f);
    }

    private static Wave Jump(Random random)
    {
        var wave = new Wave(0.24f);
        wave.Puff(0, 0.035f, 0.045f, 900, 0.7f, 1, random);
        wave.Puff(0.01f, 0.05f, 0.05f, 1700, 0.5f, 0.45f, random);
        wave.Ring(0, 170, 0.04f, 0.25f, 110);
        return wave.Soften(4500).Finish(0.5f);
    }

    private static Wave Landing(Random random)
    {
        var wave = new Wave(0.2f);
        wave.Puff(0, 0.004f, 0.04f, 500, 0.7f, 1, random);
        wave.Ring(0, 110, 0.05f, 0.6f, 70);
        return wave.Soften(2500).Finish(0.5f);
    }

    private static Wave DoorOpen(Random random)
    {
        var wave = new Wave(0.62f);
        Knock(wave, 0, 0.35f, random);
        Creak(wave, 0.06f, 0.46f, 70, 125, random);
        return wave.Soften(5000).Finish(0.7f);
    }

    private static Wave DoorClose(Random random)
    {
        var wave = new Wave(0.5f);
        // The creak is over by 0.16, just before the knock at 0.17, and two short high rings
        // follow that.
        Creak(wave, 0, 0.16f, 105, 75, random);
        Knock(wave, 0.17f, 1.8f, random);
        wave.Ring(0.2f, 1900, 0.012f, 0.25f);
        wave.Ring(0.225f, 2500, 0.01f, 0.2f);
        return wave.Soften(5500).Finish(0.8f);
    }

    private static void Knock(Wave wave, float start, float volume, Random random)
    {
        (float Pitch, float Decay, float Share)[] overtones =
            [(112f, 0.06f, 1f), (236f, 0.045f, 0.7f), (418f, 0.028f, 0.4f), (790f, 0.014f, 0.25f)];
        // Volume scales all the overtones and the puff alike, so a soft and a hard knock keep the
        // same colour.
        foreach ((float pitch, float decay, float share) in overtones)
            wave.Ring(start, pitch, decay, volume * share);
        wave.Puff(start, 0.001f, 0.012f, 700, 0.9f, volume * 0.5f, random);
    }

    // A hinge sticks and slips: each slip is a small knock on the wood.
    private static void Creak(Wave wave, float start, float length, float from, float to, Random random)
    {
        // The step is at the end of the body, as it depends on how far the creak has come. Both
        // rates must be above zero for t to advance.
        for (float t = 0; t < length;)
        {
            // The square root puts the loudest moment a quarter of the way in, with silence at
            // both ends.
            float share = t / length, swell = MathF.Sin(MathF.PI * MathF.Sqrt(share));
            float volume = 0.24f * swell * (0.7f + (float)random.NextDouble() * 0.3f);
            wave.Ring(start + t, 640, 0.0055f, volume);
            wave.Ring(start + t, 1130, 0.004f, volume * 0.7f);
            wave.Ring(start + t, 1980, 0.0025f, volume * 0.35f);
            // The rate glides between the two ends: from 70 to 125 slips a second, gaps shrink
            // from about 14 to 8 milliseconds, each up to 6 percent off.
            t += 1 / (from + (to - from) * share) * (0.94f + (float)random.NextDouble() * 0.12f);
        }
    }

    // A short "uh": pulses of a voice through two resonances of the mouth.
    private static Wave Pain(Random random)
    {
        float length = 0.2f + (float)random.NextDouble() * 0.08f, pitch = 205 + (float)random.NextDouble() * 45;
        // The extra 0.06 seconds let the last pulses ring out.
        var wave = new Wave(length + 0.06f);
        (float First, float Second) mouth = random.Next(2) == 0 ? (560, 1020) : (640, 1180);
        for (float t = 0; t < length;)
        {
            // Full strength is reached after a ninth of the length, then it sinks to nothing.
            float share = t / length, volume = MathF.Min(1, share * 9) * MathF.Pow(1 - share, 0.8f);
            wave.Ring(t, mouth.First, 0.0055f, volume);
            wave.Ring(t, mouth.Second, 0.004f, volume * 0.55f);
            wave.Ring(t, 2500, 0.002f, volume * 0.12f);
            // The voice falls from 1.1 to 0.68 of its pitch, so 205 ends near 139. The slight
            // unevenness keeps it from sounding like a machine.
            t += 1 / (pitch * (1.1f - share * 0.42f)) * (0.99f + (float)random.NextDouble() * 0.02f);
        }
        wave.Puff(0, 0.02f, 0.08f, 900, 0.8f, 0.06f, random);
        return wave.Soften(3800).Finish(0.7f);
    }

    // Steps and hits are played at a fifth of the volume, so these are recorded loud.
    private static Wave Gravel(Random random)
    {
        var wave = new Wave(0.24f);
        for (int i = 0; i < 46; i++)
        {
            // The power crowds the grains towards the start: half of them fall within about 0.053
            // of the 0.15 seconds. At the latest time the volume factor below is still 0.325, so
            // it stays positive.
            float t = MathF.Pow((float)random.NextDouble(), 1.5f) * 0.15f;
            wave.Puff(t, 0.0008f, 0.0025f + (float)random.NextDouble() * 0.004f, 700 + (float)random.NextDouble() * 2600, 0.5f,
                (0.35f + (float)random.NextDouble() * 0.65f) * (1 - t * 4.5f), random);
        }
        wave.Puff(0, 0.006f, 0.035f, 320, 0.9f, 0.8f, random);
        return wave.Soften(5200).Press(2.2f).Finish(0.9f);
    }

    private static Wave Wood(Random random)
    {
        var wave = new Wave(0.2f);
        float tune = 0.9f + (float)random.NextDouble() * 0.22f;
        (float Pitch, float Decay, float Share)[] overtones =
            [(185f, 0.034f, 0.45f), (430f, 0.034f, 0.8f), (735f, 0.022f, 1.1f), (1210f, 0.014f, 1.3f), (1930f, 0.009f, 1f)];
        // One tune moves the whole block, and each overtone strays up to 3 percent more, so steps
        // differ in colour as well as pitch.
        foreach ((float pitch, float decay, float share) in overtones)
            wave.Ring(0, pitch * tune * (0.97f + (float)random.NextDouble() * 0.06f), decay, share);
        wave.Puff(0, 0.001f, 0.01f, 1700, 0.9f, 1.4f, random);
        return wave.Soften(5000).Press(3.5f).Finish(0.9f);
    }

    private static Wave Stone(Random random)
    {
        var wave = new Wave(0.17f);
        float tune = 0.88f + (float)random.NextDouble() * 0.25f;
        (float Pitch, float Decay, float Share)[] overtones =
            [(240f, 0.016f, 0.4f), (870f, 0.013f, 0.8f), (1630f, 0.011f, 1f), (2740f, 0.008f, 0.9f)];
        foreach ((float pitch, float decay, float share) in overtones)
            wave.Ring(0, pitch * tune, decay, share);
        wave.Puff(0, 0.0008f, 0.014f, 2100, 0.9f, 1.5f, random);
        // A weaker second contact, 22 to 37 milliseconds after the first.
        wave.Puff(0.022f + (float)random.NextDouble() * 0.015f, 0.002f, 0.016f, 2600, 0.7f, 0.6f, random);
        return wave.Soften(6500).Press(3.5f).Finish(0.9f);
    }

    private static Wave Grass(Random random)
    {
        var wave = new Wave(0.26f);
        for (int i = 0; i < 5; i++)
        {
            // The random part is shorter than the 27 milliseconds between blades, so the five
            // rustles keep their order.
            float t = i * 0.027f + (float)random.NextDouble() * 0.02f;
            wave.Puff(t, 0.014f, 0.018f, 2300 + (float)random.NextDouble() * 2600, 0.8f, 0.5f + (float)random.NextDouble() * 0.5f, random);
        }
        wave.Puff(0, 0.012f, 0.03f, 420, 0.9f, 0.55f, random);
        return wave.Soften(6500).Press(2.2f).Finish(0.8f);
    }

    private static Wave Glass(Random random)
    {
        var wave = new Wave(0.42f);
        for (int i = 0; i < 7; i++)
        {
            // The first piece is the blow itself, at once and at full volume; the other six
            // scatter over 0.13 seconds and are quieter.
            float t = i == 0 ? 0 : (float)random.NextDouble() * 0.13f, pitch = 1900 + (float)random.NextDouble() * 2900;
            float volume = i == 0 ? 1 : 0.25f + (float)random.NextDouble() * 0.45f;
            wave.Ring(t, pitch, 0.045f, volume * 0.5f);
            wave.Ring(t, pitch * 1.58f, 0.034f, volume * 0.35f);
            wave.Ring(t, pitch * 2.24f, 0.02f, volume * 0.2f);
        }
        wave.Puff(0, 0.0006f, 0.01f, 4200, 0.9f, 0.45f, random);
        return wave.Soften(9000).Press(2.2f).Finish(0.8f);
    }
}
