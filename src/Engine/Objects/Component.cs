namespace Engine;

/// <summary>A piece of behaviour on a <see cref="SceneObject"/>. The application calls its steps on the main thread.</summary>
public abstract class Component
{
    private bool _enabled = true;
    private bool _hasRoutines;
    private Stack<Action>? _undo;
    private Stack<Action>? _undoAtDisable;

    /// <summary>The object that carries this component. It is set before the created step, not in the constructor.</summary>
    public SceneObject SceneObject { get; internal set; } = null!;

    /// <summary>True from the call on that destroys the component or its object.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>
    /// The component's own switch. A disabled component gets no frame steps; its routines go on.
    /// (Game classes have an <c>Enabled</c> of their own, which means something else for each.)
    /// </summary>
    public bool IsEnabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            if (SceneObject != null)
                UpdateLiveState();
        }
    }

    /// <summary>True while the component is enabled on an active object and not destroyed.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Who comes first in a frame: lower numbers do.</summary>
    protected internal virtual int Order => 0;

    internal bool WasCreated { get; private set; }

    internal bool HadFirstFrame { get; set; }

    /// <summary>The component that is given, or null where it is missing or destroyed.</summary>
    public static T? Alive<T>(T? component) where T : Component =>
        component is { IsDestroyed: false } ? component : null;

    /// <summary>Runs the body up to its first wait, then goes on with it frame by frame.</summary>
    public Routine StartRoutine(IEnumerator<Wait?> body)
    {
        if (IsDestroyed || !SceneObject.IsActive)
            throw new InvalidOperationException($"{GetType().Name} can't start a routine on an inactive object.");
        _hasRoutines = true;
        return Application.Routines.Start(this, body);
    }

    public void StopAllRoutines()
    {
        if (!_hasRoutines)
            return;
        _hasRoutines = false;
        Application.Routines.StopAll(this);
    }

    /// <summary>
    /// Registers what has to be undone when this component ends, such as a subscription to something that outlives it.
    /// It runs after <see cref="OnDestroyed"/>, the newest first.
    /// </summary>
    public void AtEnd(Action undo) => (_undo ??= new()).Push(undo);

    /// <summary>The same for what <see cref="OnEnabled"/> has set up. It runs once, right before the next <see cref="OnDisabled"/>.</summary>
    public void AtDisable(Action undo) => (_undoAtDisable ??= new()).Push(undo);

    /// <summary>Runs the first-frame step now, unless it has run.</summary>
    public void RunFirstFrame()
    {
        if (HadFirstFrame)
            return;
        HadFirstFrame = true;
        Guarded(static component => component.OnFirstFrame());
    }

    /// <summary>Takes this component alone off its object at the end of the frame.</summary>
    public void Destroy() => Application.Objects.Destroy(this);

    /// <summary>Once, when the component is first on an active object, before any other step.</summary>
    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    /// <summary>Once, right before the component's first frame.</summary>
    protected virtual void OnFirstFrame()
    {
    }

    protected internal virtual void OnFrame()
    {
    }

    /// <summary>After all <see cref="OnFrame"/> steps and the routines of this frame.</summary>
    protected internal virtual void OnLateFrame()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void OnDestroyed()
    {
    }

    protected internal virtual void OnApplicationPause(bool isPaused)
    {
    }

    protected internal virtual void OnApplicationFocus(bool hasFocus)
    {
    }

    protected internal virtual void OnLowMemory()
    {
    }

    protected internal virtual void OnApplicationQuit()
    {
    }

    internal void Create()
    {
        if (WasCreated || IsDestroyed)
            return;
        WasCreated = true;
        Guarded(static component => component.OnCreated());
    }

    /// <summary>Tells the component that it was enabled or disabled, when its state really changed.</summary>
    internal void UpdateLiveState()
    {
        bool isLive = WasCreated && _enabled && !IsDestroyed && SceneObject.IsActive;
        if (isLive == IsLive)
            return;
        IsLive = isLive;
        if (isLive)
        {
            Application.Objects.Enter(this);
            Guarded(static component => component.OnEnabled());
        }
        else
        {
            Application.Objects.Leave(this);
            while (_undoAtDisable is { Count: > 0 })
                Guarded(static component => component._undoAtDisable!.Pop()());
            Guarded(static component => component.OnDisabled());
        }
    }

    /// <summary>The last step. The component counts as destroyed already.</summary>
    internal void Finish()
    {
        StopAllRoutines();
        if (WasCreated)
            Guarded(static component => component.OnDestroyed());
        while (_undo is { Count: > 0 })
            Guarded(static component => component._undo!.Pop()());
    }

    internal void Guarded(Action<Component> step)
    {
        try
        {
            step(this);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }
}
