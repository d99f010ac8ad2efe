namespace Engine;

/// <summary>A scene that loads in the background. A routine can wait for it.</summary>
public sealed class SceneLoad : Wait
{
    private const float ReadyProgress = 0.9f;
    private bool _isCancelled;

    internal SceneLoad(int index) => Index = index;

    /// <summary>While this is false, the progress stays at 0.9 and the present scene goes on.</summary>
    public bool AllowActivation { get; set; }

    public float Progress { get; private set; }

    public bool IsDone { get; private set; }

    internal int Index { get; }

    internal override bool IsOver => IsDone;

    internal void Cancel() => _isCancelled = true;

    /// <summary>Goes on by one frame and returns whether the scene may start now.</summary>
    internal bool Advance()
    {
        if (_isCancelled)
            return false;
        if (Progress < ReadyProgress)
        {
            Progress = ReadyProgress;
            return false;
        }
        return AllowActivation;
    }

    internal void Finish()
    {
        Progress = 1f;
        IsDone = true;
    }
}
