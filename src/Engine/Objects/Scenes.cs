namespace Engine;

/// <summary>The scenes of the game: templates, known by name and by the order in which they were registered.</summary>
public static class Scenes
{
    private static readonly List<(string Name, Action Template)> Known = [];
    private static SceneLoad? _pending;

    /// <summary>The name of the scene that was loaded last and not added to another, or an empty text.</summary>
    public static string ActiveName { get; private set; } = "";

    /// <summary>The index of the active scene, or -1.</summary>
    public static int ActiveIndex => IndexOf(ActiveName);

    public static void Register(string name, Action template)
    {
        if (IndexOf(name) >= 0)
            throw new ArgumentException($"Scene {name} is registered already.");
        Known.Add((name, template));
    }

    /// <summary>Replaces the scene. Only objects that survive scene loads stay.</summary>
    public static void Load(string name) => Load(Required(name));

    public static void Load(int index)
    {
        _pending?.Cancel();
        _pending = null;
        Application.Objects.Clear();
        ActiveName = Known[index].Name;
        Application.Objects.Build(Known[index].Template);
    }

    /// <summary>Adds the scene's objects to those that are there.</summary>
    public static void LoadAdditive(string name) => Application.Objects.Build(Known[Required(name)].Template);

    /// <summary>Prepares a scene while the present one goes on. A later load of any kind wins over it.</summary>
    public static SceneLoad LoadInBackground(string name, bool allowActivation = true) =>
        LoadInBackground(Required(name), allowActivation);

    public static SceneLoad LoadInBackground(int index, bool allowActivation = true)
    {
        _pending?.Cancel();
        _pending = new SceneLoad(index) { AllowActivation = allowActivation };
        return _pending;
    }

    /// <summary>The first live component of a type in any scene, or null.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (SceneObject root in Application.Objects.Roots)
            if (root.GetInChildren<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The one live component of a type; none or several is an error.</summary>
    public static T FindOnly<T>() where T : class
    {
        List<T> found = FindAll<T>();
        return found.Count == 1
            ? found[0]
            : throw new InvalidOperationException($"Expected one active {typeof(T).Name}, found {found.Count}.");
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (SceneObject root in Application.Objects.Roots)
            found.AddRange(root.GetAllInChildren<T>());
        return found;
    }

    /// <summary>The first active object with a name, at any depth, or null.</summary>
    public static SceneObject? FindObject(string name)
    {
        foreach (SceneObject root in Application.Objects.Roots)
            if (FindObject(root, name) is { } found)
                return found;
        return null;
    }

    internal static void Reset()
    {
        Known.Clear();
        _pending = null;
        ActiveName = "";
    }

    internal static void Step()
    {
        if (_pending is not { } load || !load.Advance())
            return;
        Load(load.Index);
        load.Finish();
    }

    private static SceneObject? FindObject(SceneObject node, string name)
    {
        if (!node.IsActiveSelf || node.IsDestroyed)
            return null;
        if (node.Name == name)
            return node;
        foreach (SceneObject child in node.Children)
            if (FindObject(child, name) is { } found)
                return found;
        return null;
    }

    private static int IndexOf(string name) => Known.FindIndex(scene => scene.Name == name);

    private static int Required(string name) =>
        IndexOf(name) is >= 0 and int index ? index : throw new ArgumentException($"There is no scene {name}.");
}
