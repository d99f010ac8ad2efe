namespace Engine.Widgets;

/// <summary>Changes something from one value to another over time, forward or back.</summary>
public abstract class WidgetTween : Component
{
    private int _direction = 1;

    /// <summary>Seconds from one end to the other.</summary>
    public float Duration { get; set; } = 1f;

    /// <summary>Runs in real time, also while the game is paused.</summary>
    public bool IgnoresTimeScale { get; set; } = true;

    /// <summary>Where it stands, from 0 to 1.</summary>
    public float Factor { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>An end was reached.</summary>
    public event Action? Finished;

    public void PlayForward() => Play(1);

    public void PlayReverse() => Play(-1);

    /// <summary>Back to the start, where it waits.</summary>
    public void ResetToBeginning()
    {
        IsPlaying = false;
        Factor = 0f;
        Apply(0f);
    }

    protected internal override void OnFrame()
    {
        if (!IsPlaying)
            return;
        float seconds = IgnoresTimeScale ? Time.RealDelta : Time.Delta;
        Factor = Math.Clamp(Factor + (Duration <= 0f ? 1f : seconds / Duration) * _direction, 0f, 1f);
        Apply(Factor);
        if (Factor != (_direction > 0 ? 1f : 0f))
            return;
        IsPlaying = false;
        Finished?.Invoke();
    }

    protected abstract void Apply(float factor);

    private void Play(int direction)
    {
        _direction = direction;
        IsPlaying = true;
    }
}
