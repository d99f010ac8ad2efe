/*
 * Builds the sounds of the creatures from a few base cries, which are scaled and bent into idle,
 * hurt, death and attack sounds. All walks the kinds, asks each for its moods and has Record mix
 * each take, a row of cries heard one after another, into one wave. Hurt, death and the second
 * attack take are derived, so a new kind needs only idle takes and a cry of pain. The static
 * fields build on one another and are initialised from top to bottom: curves must stay above
 * cries, and cries above kinds, or the later ones would pick up null.
 */
namespace Art.Sounds;

/// <summary>Synthesises the voices of the creatures. The young are their parents, quicker and higher.</summary>
public static class VoiceBox
{
    /// <summary>
    /// Reaches its full 1 at the second of eight points and only falls from there. Moods also lays
    /// it over both hurt takes, whatever curve the cry of pain had before.
    /// </summary>
    private static readonly float[] Burst = [0, 1, 0.9f, 0.65f, 0.4f, 0.2f, 0.08f, 0];
    /// <summary>
    /// Reaches 1 only at the fifth of nine points, so the sound builds up where Burst starts with a
    /// blow.
    /// </summary>
    private static readonly float[] Swell = [0, 0.3f, 0.55f, 0.9f, 1, 1, 0.8f, 0.4f, 0];

    private static readonly Cry Moo = new(1.35f, [92, 108, 132, 138, 134, 122, 96], [220, 240, 420, 520, 480, 380, 260], [700, 720, 860, 920, 860, 760, 700]) { Loudness = Swell };
    private static readonly Cry Grunt = new(0.15f, [62, 105, 70], [330, 520, 380], [1150, 1500, 1900]) { Rough = 0.8f, Breath = 0.22f, Pause = 0.07f };
    private static readonly Cry Squeal = new(0.5f, [760, 1250, 1320, 1200, 900], [900, 1400, 1100], [2300, 2900, 2600]) { Rough = 0.3f, Breath = 0.14f };
    private static readonly Cry Baa = new(0.85f, [215, 262, 258, 250, 226], [330, 760, 780, 740, 640], [1200, 1750, 1800, 1750]) { Shake = (9.5f, 0.045f, 0.7f), Rough = 0.18f };
    private static readonly Cry Whinny = new(1.15f, [620, 1080, 1020, 820, 620, 450, 330], [750, 1050, 850, 600], [2300, 2100, 1700, 1300]) { Shake = (11.5f, 0.1f, 0.55f), Rough = 0.2f, Breath = 0.1f };
    private static readonly Cry Snort = new(0.42f, [70, 55], [520, 380], [1300, 950]) { Shake = (27, 0, 0.9f), Breath = 0.75f, Loudness = [0, 0.6f, 0.5f, 0.35f, 0.15f, 0] };
    private static readonly Cry Cluck = new(0.075f, [300, 410, 330], [480, 820, 560], [1050, 1350]) { Loudness = Burst, Rough = 0.25f, Pause = 0.12f };
    private static readonly Cry Cackle = new(0.34f, [430, 740, 780, 760, 640], [760, 1050, 900], [1500, 2100, 1800]) { Rough = 0.32f };
    /// <summary>
    /// Rough and Breath are set to 0 outright, because a property left out here falls back on the
    /// default of Cry.
    /// </summary>
    private static readonly Cry Peep = new(0.1f, [2700, 3700, 3500, 2800], [3000, 3600, 3000], [3400]) { Rough = 0, Breath = 0, Pause = 0.11f, Loudness = [0, 0.5f, 0.6f, 0.4f, 0] };
    private static readonly Cry Gobble = new(0.75f, [720, 640, 560, 500, 430], [900, 720, 620], [1700, 1400, 1150]) { Shake = (18, 0.26f, 0.9f), Rough = 0.25f };
    private static readonly Cry Meow = new(0.7f, [520, 690, 760, 720, 610, 470], [420, 800, 1150, 1000, 560], [2700, 2400, 1850, 1350, 1000]) { Loudness = Swell, Rough = 0.03f, Breath = 0.02f };
    private static readonly Cry Trill = new(0.3f, [380, 440, 620], [400, 560], [1500, 2100]) { Shake = (30, 0.04f, 0.8f), Loudness = [0, 0.5f, 0.6f, 0.6f, 0] };
    private static readonly Cry Woof = new(0.17f, [260, 430, 330, 230, 170], [420, 820, 640, 400], [950, 1400, 1050]) { Loudness = Burst, Rough = 0.5f, Breath = 0.25f, Pause = 0.13f };
    private static readonly Cry Yelp = new(0.42f, [820, 1180, 1050, 860, 700], [900, 1150, 750], [2000, 1700]) { Loudness = Burst, Rough = 0.05f };
    private static readonly Cry Howl = new(2, [250, 370, 440, 452, 448, 436, 400, 310], [380, 470, 460, 360], [850, 900, 760]) { Loudness = Swell, Shake = (5, 0.008f, 0.08f), Rough = 0.02f };
    private static readonly Cry Growl = new(0.9f, [64, 78, 72, 84, 62], [300, 420, 340], [900, 1150, 850]) { Shake = (24, 0.06f, 0.55f), Rough = 0.7f, Breath = 0.15f };
    private static readonly Cry Chitter = new(0.32f, [26, 44, 30], [1900, 2500], [3900, 4600]) { Rough = 0.6f, Breath = 0.004f, Press = 5, Pause = 0.1f };
    private static readonly Cry Hiss = new(0.5f, [1900, 2300, 1500], [2600, 3500, 2400], [4800, 5600, 4200]) { Shake = (42, 0.1f, 0.7f), Rough = 0.7f, Breath = 0.7f, Loudness = [0, 0.7f, 0.7f, 0.5f, 0.3f, 0] };
    private static readonly Cry Snore = new(0.75f, [34, 46, 52], [380, 560], [950, 1300]) { Rough = 0.4f, Breath = 0.2f, Loudness = [0, 0.3f, 0.5f, 0.7f, 0], Pause = 0.14f };
    private static readonly Cry Yawn = new(1.3f, [128, 176, 164, 128, 98, 70], [340, 720, 760, 560, 300], [1500, 1200, 1080, 860, 700]) { Shake = (5.5f, 0.035f, 0.2f), Rough = 0.35f, Breath = 0.3f };
    private static readonly Cry Ho = new(0.13f, [235, 262, 205], [460, 500], [700, 760]) { Loudness = [0, 0.7f, 1, 0.6f, 0], Breath = 0.3f, Pause = 0.06f };
    private static readonly Cry Hoot = new(0.9f, [250, 330, 310, 215], [330, 480, 300], [620, 800, 600]) { Shake = (7, 0.06f, 0.3f), Breath = 0.35f };

    /// <summary>
    /// The outer brackets hold the takes, the inner ones the cries of a take in playing order. The
    /// cow has two takes of one cry each, while the pig below has one of two grunts and one of
    /// three. These four kinds have fields of their own because the table needs each twice, for
    /// itself and for its young.
    /// </summary>
    private static readonly Kind Cow = new("cow", [[Moo], [Moo.Scale(0.75f, 0.92f).Bend(1, 1, 1.15f)]], Moo.Scale(0.65f, 1.25f));
    private static readonly Kind Pig = new("pig", [[Grunt, Grunt.Scale(1.3f, 1.15f)], [Grunt.Scale(0.7f, 1.1f), Grunt.Scale(0.7f, 1.2f), Grunt.Scale(1.6f, 1)]], Squeal);
    private static readonly Kind Sheep = new("sheep", [[Baa], [Baa.Scale(0.7f, 1.12f)]], Baa.Scale(0.8f, 1.15f));
    private static readonly Kind Horse = new("horse", [[Whinny, Snort], [Snort.Scale(1.3f, 1)]], Whinny.Scale(0.75f, 1));

    /// <summary>
    /// Names must differ, since they become the first part of the sounds' names and so of the files
    /// that Studio writes.
    /// </summary>
    private static readonly Kind[] Kinds =
    [
        Cow, Cow.Young("calf", 1.75f),
        Pig, Pig.Young("piglet", 1.7f),
        Sheep, Sheep.Young("lamb", 1.8f),
        Horse, Horse.Young("foal", 1.4f),
        new("chicken", [[Cluck, Cluck, Cluck.Scale(1, 1.1f), Cackle], [Cluck, Cluck.Scale(1, 0.9f), Cluck.Scale(1.8f, 1)]], Cackle.Scale(1.5f, 1.1f)),
        new("chick", [[Peep, Peep, Peep.Scale(1.2f, 1.06f)], [Peep.Scale(1.4f, 0.95f), Peep]], Peep.Scale(3, 1.02f)),
        new("turkey", [[Gobble], [Gobble.Scale(0.45f, 1.1f), Gobble.Scale(0.8f, 1)]], Gobble.Scale(0.8f, 1.2f)),
        new("cat", [[Meow], [Trill, Meow.Scale(0.55f, 1.15f)]], Meow with { Rough = 0.22f, Breath = 0.12f }),
        new("dog", [[Woof, Woof.Scale(1.1f, 0.95f)], [Woof.Scale(1.2f, 1.1f)]], Yelp),
        new("wolf", [[Howl], [Growl]], Yelp.Scale(1.3f, 0.62f, 0.75f) with { Rough = 0.25f }) { Attack = [Growl.Scale(0.3f, 1.5f, 1.3f), Woof.Scale(1.2f, 0.65f, 0.85f)] },
        new("spider", [[Chitter, Chitter.Scale(0.6f, 1.3f)], [Chitter.Scale(1.4f, 0.8f), Hiss.Scale(0.7f, 1)]], Hiss with { Breath = 0.25f }) { Attack = [Hiss.Scale(0.6f, 1.2f), Chitter.Scale(0.35f, 2)] },
        new("zombie", [[Yawn], [Snore, Yawn.Scale(0.6f, 0.8f, 0.8f) with { Breath = 0.6f }]], Yawn.Scale(0.65f, 0.95f)) { Attack = [Yawn.Scale(0.35f, 1.1f, 1.1f) with { Rough = 0.9f }], Hollow = 0.25f },
        new("pumpkinhead", [[Ho.Scale(1, 1.3f), Ho.Scale(1, 1.2f), Ho.Scale(1, 1.1f), Ho, Ho.Scale(2, 0.9f)], [Hoot]], Hoot.Scale(0.8f, 1.3f)) { Attack = [Ho, Ho.Scale(2.4f, 1.5f, 1.4f)], Hollow = 0.5f },
    ];

    /// <summary>
    /// The query is lazy: a wave is mixed only when the caller asks for it, and a second walk mixes
    /// all of them anew. Index counts from 0 and the names from 1, so the cow gives cow-idle-1,
    /// cow-idle-2, cow-hurt-1, cow-hurt-2 and cow-death-1, but no attack.
    /// </summary>
    public static IEnumerable<(string Name, Wave Wave)> All() =>
        from kind in Kinds
        from mood in kind.Moods
        from take in mood.Takes.Index()
        select ($"{kind.Name}-{mood.Name}-{take.Index + 1}", Record(take.Item, kind.Hollow, mood.Peak));

    /// <summary>
    /// Mixes one take; hollow is the share of loudness that each echo keeps, and peak the level of
    /// the loudest sample at the end.
    /// </summary>
    private static Wave Record(Cry[] cries, float hollow, float peak)
    {
        // The extra time leaves room for the echoes to die away. With hollow 0.5 it is 0.3 s, or
        // four echoes of 0.075 s, the last at 0.5^4 = 0.06 of the sound; with 0.25 it is 0.15 s,
        // or two echoes, again 0.06.
        var wave = new Wave(cries.Sum(cry => cry.Seconds + cry.Pause) + hollow * 0.6f);
        // A seed taken from the length, not the clock, gives the same noise on each run. A change
        // to any duration or pause in the take changes the seed too.
        var random = new Random(wave.Samples.Length);
        float start = 0;
        foreach (Cry cry in cries)
        {
            cry.AddTo(wave, start, random);
            // The pause belongs to the cry before it, so the last one leaves its pause as silence
            // at the end.
            start += cry.Seconds + cry.Pause;
        }
        // Finish must come last, because echo and softening both change the level that it sets. A
        // hollow of 0 leaves the wave as it is; a share of 1 or more would keep the echoes from
        // fading.
        return wave.Echo(0.075f, hollow).Soften(7000).Finish(peak);
    }

    /// <param name="Pain">What it cries when it is hurt, short and high, and when it dies, long and sinking.</param>
    private sealed record Kind(string Name, Cry[][] Idle, Cry Pain)
    {
        public Cry[] Attack { get; init; } = [];

        /// <summary>How much it echoes.</summary>
        public float Hollow { get; init; }

        /// <summary>
        /// Derived afresh on each read. Scaling keeps the hurt takes apart from each other, and
        /// death bends the same cry of pain without replacing its loudness curve. Without attack
        /// cries the list of takes is empty, so no attack sound comes out; with them, a second take
        /// repeats the whole row, scaled by 0.85 and 1.15.
        /// </summary>
        public (string Name, Cry[][] Takes, float Peak)[] Moods =>
        [
            ("idle", Idle, 0.5f),
            ("hurt", [[Pain.Scale(0.42f, 1.15f) with { Loudness = Burst }], [Pain.Scale(0.36f, 1.28f).Bend(1.1f, 0.9f) with { Loudness = Burst }]], 0.7f),
            ("death", [[Pain.Scale(1.25f, 1).Bend(1.2f, 1.05f, 0.85f, 0.62f)]], 0.65f),
            ("attack", Attack.Length == 0 ? [] : [Attack, [.. Attack.Select(cry => cry.Scale(0.85f, 1.15f))]], 0.7f),
        ];

        /// <summary>
        /// Only the idle takes and the cry of pain are handed down. Attack and Hollow start at
        /// their defaults, so the young have no attack sounds and no echo, even if the parent has
        /// them.
        /// </summary>
        public Kind Young(string name, float pitch)
        {
            // Each cry goes through the same scaling, with only the pitch differing between kinds.
            // Moods then scales the shrunken cry of pain once more for the hurt takes.
            Cry Shrink(Cry cry) => cry.Scale(0.68f, pitch, 1.35f);
            return new Kind(name, [.. Idle.Select(cries => Array.ConvertAll(cries, Shrink))], Shrink(Pain));
        }
    }
}
