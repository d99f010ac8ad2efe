/*
 * Static calls play sounds and music through the one Audio that claimed the instance in OnCreated,
 * and do nothing without it. A sound takes a source from the pool and stays in a shared list while
 * in use. A one-shot goes back by itself when its time is over, a loop when StopAudioClip releases
 * it. Music has a source of its own, outside the pool, whose volume is moved by one fade at a
 * time.
 */
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Sounds;

/// <summary>Plays every sound of the game on a few sources that are used again and again. Without a live one it is quiet.</summary>
public sealed class Audio : Component
{
    private const float HitBlockVolume = 0.2f;
    private const float HitBlockSpeed = 0.65f;
    private const float StepBlockVolume = 0.2f;
    private const uint MaxIdleSources = 10;
    private const float PainProbability = 0.5f;
    /// <summary>
    /// The sources that are out of the pool, in the order of their start. The list is static while
    /// the pool belongs to an instance, so OnCreated registers its clearing.
    /// </summary>
    private static readonly List<SoundSource> SoundSources = [];
    private SceneObjectPool<SoundSource> _audioPool = null!;
    private AudioSource _music = null!;
    private Routine? _musicFade;

    /// <summary>Names each clip as it starts.</summary>
    public static event Action<string>? Played;

    /// <summary>The volume that the player chose for sounds.</summary>
    public static float SoundVolume
    {
        get => OptionsStorage.SoundVolume;
        set => OptionsStorage.SoundVolume = value;
    }

    /// <summary>How loud the music is now. Music that was turned down to nothing starts again when it is turned up.</summary>
    public static float MusicVolume
    {
        get => Instance?._music.Volume ?? 0f;
        set
        {
            if (Instance?._music is not { } music)
                return;
            // A fade to 0 stops the source at its end, so raising the volume alone would leave it
            // silent.
            if (value > 0f && music.Volume == 0f)
                music.Play();
            music.Volume = Math.Clamp(value, 0f, 1f);
        }
    }

    private static Audio? Instance => One<Audio>.Instance;

    public static void PlayButtonClick() => PlaySoundAudioClip(AudioContainer.ButtonClick);

    public static void PlayCoinsPurchase() => PlaySoundAudioClip(AudioContainer.CoinsPurchase);

    public static void PlayPickup() => PlaySoundAudioClip(AudioContainer.PickupBlockDrop);

    public static void PlayJump() => PlaySoundAudioClip(AudioContainer.JumpBegin);

    public static void PlayGrounded() => PlaySoundAudioClip(AudioContainer.JumpEnd);

    /// <summary>A door or trapdoor that opens or closes.</summary>
    public static void PlayDoor(bool isOpening) =>
        PlaySoundAudioClip(isOpening ? AudioContainer.DoorOpen : AudioContainer.DoorClose);

    /// <summary>A cry, in about half of the calls.</summary>
    public static void PlayPain()
    {
        if (Tools.GetBoolWithProbability(PainProbability))
            PlaySoundAudioClip(GetRandomSound(AudioContainer.Pain));
    }

    /// <summary>
    /// The volume is passed on as it is, so the player's choice is multiplied in here: at 0.5 a
    /// step plays at 0.2 * 0.5 = 0.1.
    /// </summary>
    public static void PlayStep(byte blockId) => PlayMaterialRandomSound(blockId, StepBlockVolume * SoundVolume, 1f);

    public static void PlayHit(byte blockId) => PlayMaterialRandomSound(blockId, HitBlockVolume * SoundVolume, HitBlockSpeed);

    /// <summary>What a block sounds like, at full volume.</summary>
    public static void PlayMaterialSound(byte blockId) => PlayMaterialRandomSound(blockId, 1f, 1f);

    public static void PlayAppeared(byte blockId) => PlayMaterialSound(blockId);

    /// <summary>
    /// Null or an empty set gives null, which PlaySoundAudioClip takes as nothing to play.
    /// </summary>
    public static AudioClip? GetRandomSound(AudioClip[]? clips) =>
        clips is { Length: > 0 } ? Tools.GetRandomItem<AudioClip>(clips) : null;

    /// <summary>Plays a clip at the player's volume and returns its length; 0 where nothing plays.</summary>
    public static float PlaySoundAudioClip(AudioClip? clip, bool isLoop = false, float delay = 0f, float pitch = 1f) =>
        PlaySoundAudioClip(clip, SoundVolume, isLoop, delay, pitch);

    public static float PlaySoundAudioClip(AudioClip? clip, float volume, bool isLoop, float delay, float pitch)
    {
        // The setting is read at the call, not again when a delayed clip starts.
        if (clip == null || !OptionsStorage.IsSoundEnabled || Instance is not { } audio)
            return 0f;
        if (delay > 0f)
            audio.DelayedStart(() => audio.PlayAudioClip(clip, isLoop, volume, pitch), delay);
        else
            audio.PlayAudioClip(clip, isLoop, volume, pitch);
        // This is the clip's own length; neither delay nor pitch is counted in.
        return clip.Length;
    }

    /// <summary>
    /// True while a source in use holds a clip of this name, even after StopSounds, which leaves
    /// the sources in the list.
    /// </summary>
    public static bool IsPlaying(AudioClip clip) => Find(clip) != null;

    public static void StopAudioClip(AudioClip clip)
    {
        // Only the first source with this clip is released; further ones play on.
        if (Find(clip) is { } source)
            Instance!.Release(source);
    }

    /// <summary>Starts every source in use again.</summary>
    public static void PlaySounds()
    {
        foreach (SoundSource sound in SoundSources)
            sound.Source.Play();
    }

    public static void StopSounds()
    {
        // The sources stay listed and keep their clips, which is what lets PlaySounds start them
        // again.
        foreach (SoundSource sound in SoundSources)
            sound.Source.Stop();
    }

    /// <summary>Holds all sound where it is, music and creatures too.</summary>
    public static void PauseSounds() => AudioSource.AreAllPaused = true;

    public static void ResumeSounds() => AudioSource.AreAllPaused = false;

    /// <summary>Lets a piece of music play over and over, beginning softly.</summary>
    public static void PlayMusicAudioClip(AudioClip clip)
    {
        if (Instance is not { } audio)
            return;
        if (audio._music.Clip?.Name != clip.Name)
            audio._music.Clip = clip;
        audio._music.Loops = true;
        // Music that is already playing is left alone, as PlayMusic would drop it to silence and
        // fade it in anew.
        if (OptionsStorage.IsMusicEnabled && !audio._music.IsPlaying)
            PlayMusic(1f);
    }

    public static void PlayMusic(float fadeTime)
    {
        if (OptionsStorage.MusicVolume <= 0f || Instance is not { } audio)
            return;
        // Silence has to come before Play, or the music would begin at its former volume.
        audio._music.Volume = 0f;
        audio._music.Play();
        audio.FadeMusic(OptionsStorage.MusicVolume, fadeTime);
    }

    public static void StopMusic(float fadeTime)
    {
        if (OptionsStorage.MusicVolume <= 0f || Instance is not { } audio)
            return;
        audio._music.Volume = OptionsStorage.MusicVolume;
        // The fade itself stops the source when it arrives at 0.
        audio.FadeMusic(0f, fadeTime);
    }

    protected override void OnCreated()
    {
        // The claim comes before everything else, so a surplus Audio neither registers the
        // clearing of the shared list nor builds a pool.
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            EngineLog.Warning("Audio has been destroyed!");
            return;
        }
        AtEnd(SoundSources.Clear);
        // This returns at once and loads on another thread. A clip that is needed earlier makes
        // its caller wait for the class constructor to finish.
        AudioContainer.LoadAhead();
        _music = SceneObject.Add<AudioSource>();
        var container = new SceneObject("AudioPoolContainer", SceneObject);
        _audioPool = new SceneObjectPool<SoundSource>(SoundSource.Template, container, 0, MaxIdleSources);
    }

    private static void PlayMaterialRandomSound(byte blockId, float volume, float speed) =>
        PlaySoundAudioClip(GetRandomSound(AudioContainer.GetMaterialSounds(blockId)), volume, false, 0f, speed);

    /// <summary>
    /// Clips are compared by name, so two objects loaded under the same name count as one sound.
    /// The first match in the list wins.
    /// </summary>
    private static SoundSource? Find(AudioClip clip) =>
        SoundSources.Find(sound => sound.Source.Clip?.Name == clip.Name);

    private void PlayAudioClip(AudioClip clip, bool isLoop, float volume, float pitch)
    {
        // Listeners hear of each request that gets here, also of a loop that is already running.
        Played?.Invoke(clip.Name);
        // A loop asked for again keeps its source, and is only restarted if it was stopped. The
        // new volume and pitch are not applied.
        if (isLoop && Find(clip) is { } running)
        {
            if (!running.Source.IsPlaying)
                running.Source.Play();
            return;
        }
        SoundSource sound = _audioPool.Get();
        SoundSources.Add(sound);
        float length = sound.Play(clip, isLoop, volume, pitch);
        // Pitch changes how long a clip lasts: 1.3 seconds at the 0.65 of a hit take 1.3 / 0.65 =
        // 2 seconds. A loop gets no timer.
        if (!isLoop)
            this.DelayedStart(() => Release(sound), Wait.Seconds(length / pitch));
    }

    private void Release(SoundSource sound)
    {
        // Only a source that is still listed goes back, so releasing it twice in a row doesn't put
        // it into the pool twice.
        if (SoundSources.Remove(sound))
            _audioPool.Put(sound);
    }

    private void FadeMusic(float volume, float seconds)
    {
        // Two fades at once would both write the volume in turn.
        _musicFade?.Stop();
        _musicFade = StartRoutine(Fade());

        IEnumerator<Wait?> Fade()
        {
            float from = _music.Volume;
            double start = Time.RealNow;
            // With 0 seconds the loop is skipped, so the division by seconds below is never
            // reached.
            while (Time.RealNow < start + seconds)
            {
                // From 0 to 0.8 in 1 second, the volume after 0.25 seconds is 0 + 0.8 * 0.25 =
                // 0.2.
                _music.Volume = from + (volume - from) * (float)((Time.RealNow - start) / seconds);
                yield return null;
            }
            // The last step of the loop falls short of the target, so it is set exactly here.
            _music.Volume = volume;
            if (volume <= 0f)
                _music.Stop();
        }
    }
}
