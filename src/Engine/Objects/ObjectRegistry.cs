namespace Engine;

/// <summary>All objects of the running application, and the components that want a step in each frame.</summary>
internal sealed class ObjectRegistry
{
    private readonly List<SceneObject> _roots = [];
    private readonly List<SceneObject> _built = [];
    private readonly List<SceneObject> _dyingObjects = [];
    private readonly List<Component> _dyingComponents = [];
    private readonly StepList _listeners = new(static type =>
        Overrides(type, nameof(Component.OnApplicationPause), typeof(bool)) || Overrides(type, nameof(Component.OnApplicationFocus), typeof(bool))
        || Overrides(type, nameof(Component.OnLowMemory)) || Overrides(type, nameof(Component.OnApplicationQuit)));
    private readonly StepList _frame = new(static type => Overrides(type, nameof(Component.OnFrame)));
    private readonly StepList _lateFrame = new(static type => Overrides(type, nameof(Component.OnLateFrame)));
    private readonly List<Component> _firstFrames = [];
    private int _buildDepth;

    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>True while a template runs; created steps wait until it has finished.</summary>
    public bool IsBuilding => _buildDepth > 0;

    public void AddRoot(SceneObject root) => _roots.Add(root);

    public void RemoveRoot(SceneObject root) => _roots.Remove(root);

    public void AddToBuild(SceneObject node)
    {
        if (!IsBuilding)
            return;
        // One entry for each tree: activation goes down from there.
        if (node.Parent is not { IsBeingBuilt: true })
            _built.Add(node);
        node.IsBeingBuilt = true;
    }

    /// <summary>
    /// Runs a template, then all created steps of what it made, then the enabled steps. Of a template that fails nothing stays.
    /// </summary>
    public void Build(Action template)
    {
        _buildDepth++;
        bool isWhole = false;
        try
        {
            template();
            isWhole = true;
        }
        finally
        {
            _buildDepth--;
            if (!isWhole && !IsBuilding)
                foreach (SceneObject node in TakeBuilt())
                    DestroyNow(node);
        }
        if (IsBuilding)
            return;

        SceneObject[] built = TakeBuilt();
        foreach (SceneObject node in built)
            node.CreateTree();
        foreach (SceneObject node in built)
            node.UpdateTree();
    }

    public void Enter(Component component)
    {
        _listeners.Add(component);
        _frame.Add(component);
        _lateFrame.Add(component);
        if (!component.HadFirstFrame)
            _firstFrames.Add(component);
    }

    public void Leave(Component component)
    {
        _listeners.Remove(component);
        _frame.Remove(component);
        _lateFrame.Remove(component);
    }

    public void Destroy(SceneObject node)
    {
        if (node.IsDestroyed)
            return;
        node.MarkDestroyed();
        _dyingObjects.Add(node);
    }

    public void Destroy(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.IsDestroyed = true;
        _dyingComponents.Add(component);
    }

    public void DestroyNow(SceneObject node)
    {
        if (!node.IsDestroyed)
            node.MarkDestroyed();
        else if (!_dyingObjects.Remove(node))
            return;
        node.Finish();
    }

    /// <summary>Removes what was destroyed during the frame.</summary>
    public void Bury()
    {
        for (int i = 0; i < _dyingComponents.Count; i++)
        {
            Component component = _dyingComponents[i];
            component.UpdateLiveState();
            component.SceneObject.Remove(component);
            component.Finish();
        }
        _dyingComponents.Clear();
        for (int i = 0; i < _dyingObjects.Count; i++)
            _dyingObjects[i].Finish();
        _dyingObjects.Clear();
    }

    /// <summary>Removes every object that does not survive a scene load, before this call returns.</summary>
    public void Clear(bool includeSurvivors = false)
    {
        foreach (SceneObject root in _roots.ToArray())
            if (includeSurvivors || !root.Survives)
                DestroyNow(root);
    }

    public void RunFrame()
    {
        RunFirstFrames();
        _frame.Run(static component => component.OnFrame());
    }

    public void RunLateFrame()
    {
        RunFirstFrames();
        _lateFrame.Run(static component => component.OnLateFrame());
    }

    /// <summary>Tells every live component something that concerns the whole application.</summary>
    public void Notify(Action<Component> notice) => _listeners.Run(notice);

    private void RunFirstFrames()
    {
        // What a first-frame step creates has its own first frame in the same pass.
        for (int i = 0; i < _firstFrames.Count; i++)
            if (_firstFrames[i] is { IsLive: true, IsDestroyed: false, HadFirstFrame: false } component)
                component.RunFirstFrame();
        _firstFrames.Clear();
    }

    private SceneObject[] TakeBuilt()
    {
        SceneObject[] built = [.. _built];
        _built.Clear();
        foreach (SceneObject node in built)
            EndBuild(node);
        return built;
    }

    private static void EndBuild(SceneObject node)
    {
        node.IsBeingBuilt = false;
        foreach (SceneObject child in node.Children)
            EndBuild(child);
    }

    private static bool Overrides(Type type, string step, params Type[] arguments)
    {
        const System.Reflection.BindingFlags Any =
            System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
        return type.GetMethod(step, Any, arguments)!.DeclaringType != typeof(Component);
    }
}
