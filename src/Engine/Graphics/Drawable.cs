namespace Engine;

/// <summary>A component that shows a mesh at its object's place, on its object's layer.</summary>
public abstract class Drawable : Component
{
    private static readonly List<Drawable> Live = [];
    private int _index = -1;

    /// <summary>All that is enabled on active objects, in no particular order.</summary>
    internal static IReadOnlyList<Drawable> All => Live;

    /// <summary>What to draw in this frame, or null.</summary>
    public abstract Mesh? Shape { get; }

    /// <summary>One material for each index list of the mesh; the last one serves for those that are missing.</summary>
    public Material[] Materials { get; set; } = [];

    /// <summary>The first material. Setting it leaves the others as they are.</summary>
    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set
        {
            if (value == null)
                Materials = [];
            else if (Materials.Length == 0)
                Materials = [value];
            else
                Materials[0] = value;
        }
    }

    /// <summary>True while the cameras shall pass over the shape: something in front hides it.</summary>
    public bool IsHidden { get; set; }

    /// <summary>Takes the mesh's space to the world.</summary>
    public virtual Matrix4x4 ToWorld => SceneObject.LocalToWorld;

    /// <summary>The box around the mesh in the world.</summary>
    public Bounds Bounds => Shape?.Bounds.Transform(ToWorld) ?? new Bounds(SceneObject.Position, Vector3.Zero);

    /// <summary>True while a camera had the object in view in the last frame.</summary>
    public bool IsVisible { get; private set; }

    protected override void OnEnabled()
    {
        _index = Live.Count;
        Live.Add(this);
    }

    protected override void OnDisabled()
    {
        // The last one takes the free place, so that leaving costs nothing however many there are.
        Live[_index] = Live[^1];
        Live[_index]._index = _index;
        Live.RemoveAt(Live.Count - 1);
        _index = -1;
        SetVisible(false);
    }

    /// <summary>The object came into view or left it.</summary>
    protected virtual void OnVisibilityChanged()
    {
    }

    internal int LastFrameInView { get; set; }

    /// <summary>The box, in the mesh's space, that what is drawn stays within.</summary>
    internal virtual Bounds GetReach(Mesh mesh) => mesh.Bounds;

    /// <summary>Called before a camera looks at the shape, for those that turn to face it.</summary>
    internal virtual void Prepare(Camera camera)
    {
    }

    internal void SetVisible(bool isVisible)
    {
        if (IsVisible == isVisible)
            return;
        IsVisible = isVisible;
        Guarded(static component => ((Drawable)component).OnVisibilityChanged());
    }
}
