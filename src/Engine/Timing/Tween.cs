namespace Engine;

/// <summary>
/// Changes something evenly over many frames: a place, a rotation, a colour, a volume. It belongs to an object and ends with it.
/// A routine can wait for it.
/// </summary>
public sealed class Tween : Wait
{
    private static readonly List<Tween> Running = [];

    private readonly SceneObject _owner;
    private readonly Action<float> _apply;
    private readonly Easing _easing;
    private readonly float _seconds;
    private readonly bool _isRealTime;
    private float _elapsed;
    private bool _isOver;

    private Tween(SceneObject owner, float seconds, Action<float> apply, Easing easing, bool isRealTime)
    {
        _owner = owner;
        _seconds = seconds;
        _apply = apply;
        _easing = easing;
        _isRealTime = isRealTime;
    }

    /// <summary>The change reached its end.</summary>
    public event Action? Completed;

    /// <summary>The change was ended before it was complete.</summary>
    public event Action? Stopped;

    public bool IsRunning => !_isOver;

    internal override bool IsOver => _isOver;

    /// <summary>Calls the action in every frame with a part from 0 to 1, the last time with exactly 1.</summary>
    public static Tween Run(SceneObject owner, float seconds, Action<float> apply, Easing easing = Easing.Linear, bool realTime = false)
    {
        var tween = new Tween(owner, seconds, apply, easing, realTime);
        Running.Add(tween);
        return tween;
    }

    /// <summary>Moves an object to a place in its parent's space.</summary>
    public static Tween MoveTo(SceneObject target, Vector3 localPosition, float seconds, Easing easing = Easing.Linear)
    {
        Vector3 start = target.LocalPosition;
        return Run(target, seconds, part => target.LocalPosition = Vector3.Lerp(start, localPosition, part), easing);
    }

    /// <summary>Turns an object within its parent's space, the shortest way.</summary>
    public static Tween RotateTo(SceneObject target, Quaternion localRotation, float seconds, Easing easing = Easing.Linear)
    {
        Quaternion start = target.LocalRotation;
        return Run(target, seconds, part => target.LocalRotation = Quaternion.Slerp(start, localRotation, part), easing);
    }

    public static Tween ColorTo(SceneObject owner, Material material, Color color, float seconds, Easing easing = Easing.Linear)
    {
        Color start = material.Color;
        return Run(owner, seconds, part => material.Color = Color.Lerp(start, color, part), easing);
    }

    /// <summary>Stops all changes of an object where they are.</summary>
    public static void StopAll(SceneObject owner)
    {
        for (int i = Running.Count - 1; i >= 0; i--)
            if (i < Running.Count && Running[i]._owner == owner)
                Running[i].Stop();
    }

    /// <summary>Leaves everything as it is now.</summary>
    public void Stop()
    {
        if (_isOver)
            return;
        _isOver = true;
        Guarded(Stopped);
    }

    internal static void StepAll()
    {
        // What a callback starts has its first step in the next frame.
        int count = Running.Count;
        for (int i = 0; i < count; i++)
            Running[i].Step();
        Running.RemoveAll(static tween => tween._isOver);
    }

    internal static void Reset() => Running.Clear();

    private void Step()
    {
        if (_isOver)
            return;
        if (_owner.IsDestroyed)
        {
            Stop();
            return;
        }
        _elapsed += _isRealTime ? Time.RealDelta : Time.Delta;
        float part = _elapsed >= _seconds ? 1f : Ease(_elapsed / _seconds);
        try
        {
            _apply(part);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            Stop();
            return;
        }
        if (_elapsed < _seconds || _isOver)
            return;
        _isOver = true;
        Guarded(Completed);
    }

    private float Ease(float part) => _easing switch
    {
        Easing.QuadraticIn => part * part,
        Easing.QuadraticOut => part * (2f - part),
        Easing.QuadraticInOut => part < 0.5f ? 2f * part * part : 1f - 2f * (1f - part) * (1f - part),
        Easing.CubicIn => part * part * part,
        _ => part,
    };

    private static void Guarded(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }
}
