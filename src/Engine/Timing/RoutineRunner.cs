namespace Engine;

/// <summary>Continues the routines whose wait is over, in the order in which they were started.</summary>
internal sealed class RoutineRunner
{
    private readonly List<Routine> _routines = [];

    public Routine Start(Component host, IEnumerator<Wait?> body)
    {
        var routine = new Routine(host, body);
        // It counts from the start, so that its first steps can already end it.
        _routines.Add(routine);
        routine.Continue();
        return routine;
    }

    /// <summary>Continues what is due. The phase is null in the middle of a frame, else the marker that is reached.</summary>
    public void Run(Wait? phase)
    {
        int count = _routines.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = _routines[i];
            if (!routine.IsDone && routine.IsDue(phase))
                using (new StepWatch(routine.Host))
                    routine.Continue();
        }
        _routines.RemoveAll(static routine => routine.IsDone);
    }

    public void StopAll(Component host)
    {
        for (int i = 0; i < _routines.Count; i++)
            if (_routines[i].Host == host)
                _routines[i].Stop();
    }
}
