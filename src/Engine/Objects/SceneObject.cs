namespace Engine;

/// <summary>A node of the scene: a place in space with components and children.</summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private SceneObject? _parent;
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld = Matrix4x4.Identity;
    private bool _isMoved;

    /// <summary>Makes an object at the root of the active scene, or under a parent.</summary>
    public SceneObject(string name, SceneObject? parent = null, bool isActive = true)
    {
        Name = name;
        IsActiveSelf = isActive;
        if (parent == null)
            Application.Objects.AddRoot(this);
        else
            Attach(parent);
        MarkMoved();
        Application.Objects.AddToBuild(this);
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The drawing layer, one of <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>True for an object that stays when another scene is loaded; its children stay with it.</summary>
    public bool Survives { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object above this one. Setting it keeps the local position, rotation and scale.</summary>
    public SceneObject? Parent
    {
        get => _parent;
        set
        {
            if (_parent == value)
                return;
            if (value != null && value.IsWithin(this))
                throw new InvalidOperationException($"{Name} can't be placed under its own child {value.Name}.");
            Detach();
            if (value == null)
                Application.Objects.AddRoot(this);
            else
                Attach(value);
            MarkMoved();
            TreeVersion++;
            ApplyActivation();
        }
    }

    /// <summary>The object's own switch; it is active when those above it are as well.</summary>
    public bool IsActiveSelf { get; private set; } = true;

    /// <summary>True when this object and all above it are switched on.</summary>
    public bool IsActive
    {
        get
        {
            for (SceneObject? node = this; node != null; node = node._parent)
                if (!node.IsActiveSelf || node.IsDestroyed)
                    return false;
            return true;
        }
    }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            MarkMoved();
        }
    }

    /// <summary>The rotation as angles in degrees, composed Z, X, Y; read back within 0 to 360.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEuler(_localRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = _parent == null ? value : _parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => _parent == null ? _localRotation : Quaternion.Normalize(_parent.Rotation * _localRotation);
        set => LocalRotation = _parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(_parent.Rotation) * value);
    }

    public Vector3 EulerAngles
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    /// <summary>The product of all scales down to this object.</summary>
    public Vector3 Scale => _parent == null ? _localScale : _parent.Scale * _localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (_isMoved)
            {
                _localToWorld = ComputeLocalToWorld();
                _isMoved = false;
            }
            return _localToWorld;
        }
    }

    /// <summary>A point of this object's own space, in the world.</summary>
    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>A point of the world, in this object's own space.</summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(LocalToWorld, out Matrix4x4 inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    public void SetActive(bool isActive)
    {
        if (IsActiveSelf == isActive || IsDestroyed)
            return;
        IsActiveSelf = isActive;
        ApplyActivation();
    }

    /// <summary>Adds a component. On an active object its created step runs before this returns.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>The component of that type, which is added where there is none.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Adds a component that was made by hand.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.SceneObject = this;
        _components.Add(component);
        if (IsActive && !Application.Objects.IsBuilding)
        {
            component.Create();
            component.UpdateLiveState();
        }
        return component;
    }

    /// <summary>The first component of a type on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        for (int i = 0; i < _components.Count; i++)
            if (_components[i] is T found && !_components[i].IsDestroyed)
                return found;
        return null;
    }

    /// <summary>The first component of a type on this object or beneath it, parents before children.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (IsDestroyed || (!includeInactive && !IsActive))
            return null;
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < _children.Count; i++)
            if (_children[i].GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Every component of a type on this object and beneath it, parents before children.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>The first component of a type on this object or above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (SceneObject? node = this; node != null; node = node._parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>True for the other object itself, and for all that lie beneath it.</summary>
    public bool IsWithin(SceneObject other)
    {
        for (SceneObject? node = this; node != null; node = node._parent)
            if (node == other)
                return true;
        return false;
    }

    /// <summary>The object at a path of names below this one ("Frame/Title"), or null.</summary>
    public SceneObject? Find(string path)
    {
        SceneObject? node = this;
        foreach (string name in path.Split('/'))
        {
            node = node._children.Find(child => !child.IsDestroyed && child.Name == name);
            if (node == null)
                return null;
        }
        return node;
    }

    /// <summary>Removes the object at the end of the frame. From now on it counts as gone.</summary>
    public void Destroy() => Application.Objects.Destroy(this);

    /// <summary>Removes the object before this call returns.</summary>
    public void DestroyNow() => Application.Objects.DestroyNow(this);

    /// <summary>Keeps the object, with all beneath it, when another scene is loaded.</summary>
    public void SurviveSceneLoads()
    {
        Parent = null;
        Survives = true;
    }

    public override string ToString() => Name;

    /// <summary>Grows whenever an object moves to another parent, for those who remember what lies above them.</summary>
    internal static int TreeVersion { get; private set; }

    /// <summary>True while a template builds the tree that this object belongs to.</summary>
    internal bool IsBeingBuilt { get; set; }

    internal void MarkDestroyed()
    {
        foreach (SceneObject child in _children)
            child.MarkDestroyed();
        // Disabled steps still see a whole object: the flags come after them.
        for (int i = 0; i < _components.Count; i++)
            _components[i].IsDestroyed = true;
        IsDestroyed = true;
    }

    internal void Finish()
    {
        while (_children.Count > 0)
        {
            SceneObject child = _children[^1];
            _children.RemoveAt(_children.Count - 1);
            child.Finish();
        }
        for (int i = 0; i < _components.Count; i++)
        {
            _components[i].UpdateLiveState();
            _components[i].Finish();
        }
        _components.Clear();
        Detach();
    }

    internal void Remove(Component component) => _components.Remove(component);

    /// <summary>Runs what activation or deactivation brings: all created steps of the tree first, then the enabled ones.</summary>
    internal void ApplyActivation()
    {
        if (Application.Objects.IsBuilding)
            return;
        CreateTree();
        UpdateTree();
    }

    internal void CreateTree()
    {
        if (!IsActive)
            return;
        for (int i = 0; i < _components.Count; i++)
            _components[i].Create();
        for (int i = 0; i < _children.Count; i++)
            _children[i].CreateTree();
    }

    internal void UpdateTree()
    {
        bool isActive = IsActive;
        for (int i = 0; i < _components.Count; i++)
        {
            _components[i].UpdateLiveState();
            if (!isActive)
                _components[i].StopAllRoutines();
        }
        for (int i = 0; i < _children.Count; i++)
            _children[i].UpdateTree();
    }

    private void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (IsDestroyed || (!includeInactive && !IsActive))
            return;
        foreach (Component component in _components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        foreach (SceneObject child in _children)
            child.Collect(found, includeInactive);
    }

    private Matrix4x4 ComputeLocalToWorld()
    {
        Matrix4x4 parent = _parent?.LocalToWorld ?? Matrix4x4.Identity;
        // Most objects are neither turned nor scaled against their parent.
        if (_localRotation.IsIdentity && _localScale == Vector3.One)
        {
            parent.Translation = Vector3.Transform(_localPosition, parent);
            return parent;
        }
        return Matrix4x4.CreateScale(_localScale)
            * Matrix4x4.CreateFromQuaternion(_localRotation)
            * Matrix4x4.CreateTranslation(_localPosition)
            * parent;
    }

    private void Attach(SceneObject parent)
    {
        _parent = parent;
        parent._children.Add(this);
    }

    private void Detach()
    {
        if (_parent == null)
            Application.Objects.RemoveRoot(this);
        else
            _parent._children.Remove(this);
        _parent = null;
    }

    private void MarkMoved()
    {
        // A node that is marked already has all beneath it marked too.
        if (_isMoved)
            return;
        _isMoved = true;
        for (int i = 0; i < _children.Count; i++)
            _children[i].MarkMoved();
    }
}
