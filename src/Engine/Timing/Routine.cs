namespace Engine;

/// <summary>A method that runs over many frames. It ends with its component, or when its object is deactivated.</summary>
public sealed class Routine : Wait
{
    private readonly IEnumerator<Wait?> _body;
    private Wait? _wait;
    private bool _isRunning;
    private long _waitingSince;

    internal Routine(Component host, IEnumerator<Wait?> body)
    {
        Host = host;
        _body = body;
    }

    /// <summary>True once the body ran to its end, failed, or was stopped.</summary>
    public bool IsDone { get; private set; }

    internal Component Host { get; }

    internal override bool IsOver => IsDone;

    /// <summary>Ends the routine where it stands; its finally blocks run. One that stops itself still reaches its next wait.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        if (!_isRunning)
            _body.Dispose();
    }

    /// <summary>Runs the body up to its next wait.</summary>
    internal void Continue()
    {
        _isRunning = true;
        try
        {
            if (!_body.MoveNext())
            {
                IsDone = true;
            }
            else if (IsDone)
            {
                _body.Dispose();
            }
            else
            {
                _wait = _body.Current;
                _wait?.Begin();
                _waitingSince = Time.FrameCount;
            }
        }
        catch (Exception error)
        {
            IsDone = true;
            EngineLog.Exception(error);
        }
        _isRunning = false;
    }

    internal bool IsDue(Wait? phase)
    {
        if (phase != null)
            return ReferenceEquals(_wait, phase);
        // A routine that starts to wait during a frame goes on in the next one at the earliest.
        return Time.FrameCount > _waitingSince
            && (_wait == null || (_wait != EndOfFrame && _wait != PhysicsStep && _wait.IsOver));
    }
}
