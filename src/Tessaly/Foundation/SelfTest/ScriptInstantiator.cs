using System.Reflection;

namespace Tessaly.Foundation.SelfTest;

/// <summary>Makes components for a test, and takes them away again.</summary>
public sealed class ScriptInstantiator
{
    private readonly List<SceneObject> _made = [];

    /// <summary>The component on a clone of the game's template of that name, or else on an empty object.</summary>
    /// <param name="runInitialisation">Runs its first-frame step now, not with the next frame.</param>
    public T InstantiateScript<T>(bool runInitialisation = true) where T : Component
    {
        string name = typeof(T).Name;
        SceneObject made = FindTemplate(name)?.Clone() ?? new SceneObject(name);
        made.Name = name + " (Test)";
        _made.Add(made);
        T script = made.Get<T>() ?? made.Add(Activator.CreateInstance<T>());
        if (runInitialisation)
            script.RunFirstFrame();
        return script;
    }

    public void CleanUp()
    {
        _made.ForEach(static made => made.DestroyNow());
        _made.Clear();
    }

    private static Template? FindTemplate(string name) => typeof(ScriptInstantiator).Assembly.GetTypes()
        .Where(static type => !type.ContainsGenericParameters)
        .SelectMany(static type => type.GetFields(BindingFlags.Public | BindingFlags.Static))
        .Where(static member => member.FieldType == typeof(Template))
        .Select(static member => (Template?)member.GetValue(null))
        .FirstOrDefault(template => template?.Name == name);
}
