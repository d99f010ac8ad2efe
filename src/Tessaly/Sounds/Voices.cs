using System.Collections.Concurrent;
using Tessaly.Settings;

namespace Tessaly.Sounds;

/// <summary>The voices of the creatures, each loaded once, and how loud they are where the player stands.</summary>
public static class Voices
{
    private const float FullVolumeDistance = 3f;
    private const float Earshot = 20f;

    // A hunter that sees the player may strike from 15 blocks away, and is to be heard before. A herd stays in the background.
    private const float ThreatEarshot = 40f;

    private const float PitchRange = 0.12f;
    private static readonly ConcurrentDictionary<string, Voice> ByKind = new();

    /// <summary>The voice of a kind, by its entity id.</summary>
    public static Voice Of(string kind) => ByKind.GetOrAdd(kind, static kind =>
        new Voice(LoadSet(kind, "idle"), LoadSet(kind, "hurt"), LoadSet(kind, "death"), LoadSet(kind, "attack")));

    /// <summary>Plays a clip on a creature's own source, unless that is busy or out of earshot, or sound is off.</summary>
    public static void Play(AudioSource source, AudioClip? clip, bool isThreat)
    {
        if (clip == null || source.IsPlaying || !OptionsStorage.IsSoundEnabled)
            return;
        float distance = Camera.Main is { } ears ? Vector3.Distance(ears.SceneObject.Position, source.SceneObject.Position) : 0f;
        float earshot = isThreat ? ThreatEarshot : Earshot;
        float nearness = MathF.Min(1f, (earshot - distance) / (earshot - FullVolumeDistance));
        if (nearness <= 0f)
            return;
        source.Clip = clip;
        source.Volume = OptionsStorage.SoundVolume * nearness * nearness;
        // A herd that calls on one note sounds like a machine.
        source.Pitch = 1f + (Random.Shared.NextSingle() - 0.5f) * PitchRange;
        source.Play();
    }

    private static AudioClip[] LoadSet(string kind, string mood)
    {
        var clips = new List<AudioClip>();
        string Next() => $"sounds/voices/{kind.ToLowerInvariant()}-{mood}-{clips.Count + 1}.wav";
        while (File.Exists(Application.ContentPath(Next())))
            clips.Add(AudioClip.Load(Next()));
        return [.. clips];
    }
}
