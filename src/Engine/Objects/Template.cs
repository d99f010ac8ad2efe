namespace Engine;

/// <summary>Builds an object with its components and children. Cloning builds it again.</summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    private SceneObject? _prototype;

    public string Name => name;

    /// <summary>One copy that is never activated: it can be asked for an id, a size or a kind, and outlives every scene.</summary>
    public SceneObject Prototype
    {
        get
        {
            if (_prototype is not { IsDestroyed: false })
            {
                Application.Objects.Build(() =>
                {
                    _prototype = new SceneObject(name, isActive: false);
                    build(_prototype);
                });
                _prototype!.SurviveSceneLoads();
            }
            return _prototype!;
        }
    }

    /// <summary>Makes a new object. All its created steps have run when this returns.</summary>
    public SceneObject Clone(SceneObject? parent = null, Vector3 localPosition = default, bool isActive = true)
    {
        SceneObject clone = null!;
        Application.Objects.Build(() =>
        {
            clone = new SceneObject(name, parent, isActive) { LocalPosition = localPosition };
            build(clone);
        });
        return clone;
    }

    /// <summary>Makes a new object and returns its component of a type, which the template must have added.</summary>
    public T Clone<T>(SceneObject? parent = null, Vector3 localPosition = default, bool isActive = true) where T : Component =>
        Clone(parent, localPosition, isActive).Get<T>()
        ?? throw new InvalidOperationException($"Template {name} carries no {typeof(T).Name}.");

    /// <summary>Makes an inactive copy, as windows are made, and lets its owner subscribe before anybody can show it.</summary>
    public T CloneHidden<T>(SceneObject? parent, Action<T>? wire = null) where T : Component
    {
        T component = Clone<T>(parent, isActive: false);
        wire?.Invoke(component);
        return component;
    }
}
