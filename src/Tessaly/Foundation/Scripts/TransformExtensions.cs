/*
 * Finds, relayers, restyles or strips what lies below a SceneObject. Directly or through one
 * another, the public methods draw on Descendants, which checks the parent and hands over to Walk,
 * a lazy depth-first iterator. The first-match searches stop the walk at their hit, while those
 * that return a list finish it first.
 */
using Engine.Widgets;

namespace Tessaly.Foundation;

/// <summary>Searches and changes below an object. The object itself is never a result.</summary>
public static class TransformExtensions
{
    /// <summary>The first descendant with the name: each child before its own children, and those before the next child.</summary>
    public static SceneObject? FindChildRecursively(this SceneObject parent, string name) =>
        Descendants(parent).FirstOrDefault(child => child.Name == name);

    public static SceneObject? FindChildTagRecursively(this SceneObject parent, string tag) =>
        Descendants(parent).FirstOrDefault(child => child.Tag == tag);

    public static List<SceneObject> FindChildsRecursively(this SceneObject parent, string name) =>
        Descendants(parent).Where(child => child.Name == name).ToList();

    public static void ChangeLayersRecursively(this SceneObject parent, string layerName) =>
        parent.ChangeLayersRecursively(Layers.FromName(layerName));

    public static void ChangeLayersRecursively(this SceneObject parent, int layer)
    {
        // The parent changes too, which Descendants would leave out.
        parent.Layer = layer;
        foreach (SceneObject child in Descendants(parent))
            child.Layer = layer;
    }

    /// <summary>Gives every label the look of the game: the shared font, white with an outline.</summary>
    public static void ChangeLabelFont(this SceneObject parent)
    {
        foreach (Label label in parent.GetComponentsInChildrenRecursively<Label>())
        {
            label.Font = Font.Default;
            label.Color = Color.White;
            label.HasOutline = true;
        }
    }

    /// <summary>
    /// OfType also accepts subclasses of T, and an object with two matches gives two entries.
    /// </summary>
    public static List<T> GetComponentsInChildrenRecursively<T>(this SceneObject parent) where T : Component =>
        Descendants(parent).SelectMany(child => child.Components).OfType<T>().ToList();

    public static void DestroyComponentRecursively<T>(this SceneObject parent) where T : Component
    {
        // The list is complete before the first Destroy, so no walk is under way while components
        // go.
        foreach (T component in parent.GetComponentsInChildrenRecursively<T>())
            component.Destroy();
    }

    private static IEnumerable<SceneObject> Descendants(SceneObject parent)
    {
        // Walk, as an iterator, would only fail once enumerated; checking here throws at the call.
        ArgumentNullException.ThrowIfNull(parent);
        return Walk(parent);
    }

    private static IEnumerable<SceneObject> Walk(SceneObject parent)
    {
        foreach (SceneObject child in parent.Children)
        {
            // Skips the whole branch below a destroyed child as well.
            if (child.IsDestroyed)
                continue;
            // Yielding before descending gives A, A1, B for children A and B, where A holds A1.
            yield return child;
            foreach (SceneObject descendant in Walk(child))
                yield return descendant;
        }
    }
}
