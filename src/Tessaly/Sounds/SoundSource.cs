using Tessaly.Foundation;

namespace Tessaly.Sounds;

/// <summary>One place to play a sound from, used again and again.</summary>
public sealed class SoundSource : Component, IPoolable
{
    public static readonly Template Template = new("SoundSource", static root =>
    {
        root.Add<AudioSource>();
        root.Add<SoundSource>();
    });

    public AudioSource Source { get; private set; } = null!;

    /// <summary>Starts a clip and returns its length.</summary>
    public float Play(AudioClip clip, bool isLoop, float volume, float pitch)
    {
        Source.Clip = clip;
        Source.Loops = isLoop;
        Source.Volume = volume;
        Source.Pitch = pitch;
        Source.Play();
        return clip.Length;
    }

    public void OnGetFromPool()
    {
    }

    public void OnPutToPool() => Source.Stop();

    protected override void OnCreated() => Source = SceneObject.Get<AudioSource>()!;
}
