namespace Engine;

/// <summary>Plays one clip at a time. With no sound device it stays silent and takes just as long.</summary>
public sealed class AudioSource : Component
{
    private static readonly List<AudioSource> Playing = [];
    private double _position;

    /// <summary>While true, every sound waits where it is.</summary>
    public static bool AreAllPaused { get; set; }

    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1f;

    /// <summary>How fast the clip runs, and so how high it sounds.</summary>
    public float Pitch { get; set; } = 1f;

    public bool Loops { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The sources that play now; the device follows them.</summary>
    internal static IReadOnlyList<AudioSource> AllPlaying => Playing;

    /// <summary>Grows with each start, so that the device knows a clip that began anew.</summary>
    internal int StartCount { get; private set; }

    /// <summary>The last start that was cut off. Those that ran to their end are not: the device may be a little behind.</summary>
    internal int LastCutOff { get; private set; }

    /// <summary>Plays the clip from its beginning, after a delay in real seconds.</summary>
    public void Play(float delay = 0f)
    {
        if (Clip == null || IsDestroyed)
            return;
        Stop();
        Playing.Add(this);
        IsPlaying = true;
        _position = -delay;
        StartCount++;
    }

    public void Stop()
    {
        if (!IsPlaying)
            return;
        LastCutOff = StartCount;
        End();
    }

    protected override void OnDisabled() => Stop();

    /// <summary>True once the delay is over.</summary>
    internal bool IsAudible => IsPlaying && _position >= 0d;

    /// <summary>Lets the clips run on; sound keeps real time, also while the game stands still.</summary>
    internal static void Step(double seconds)
    {
        if (AreAllPaused)
            return;
        for (int i = Playing.Count - 1; i >= 0; i--)
        {
            AudioSource source = Playing[i];
            // The delay runs at the speed of the clock, the clip at its own.
            source._position += source._position < 0d ? seconds : seconds * source.Pitch;
            if (!source.Loops && source._position >= (source.Clip?.Length ?? 0f))
                source.End();
        }
    }

    private void End()
    {
        IsPlaying = false;
        Playing.Remove(this);
    }
}
