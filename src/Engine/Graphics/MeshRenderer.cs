namespace Engine;

/// <summary>Shows a mesh at its object's place.</summary>
public sealed class MeshRenderer : Drawable
{
    public MeshRenderer()
    {
    }

    public MeshRenderer(Mesh? mesh, params Material[] materials)
    {
        Mesh = mesh;
        Materials = materials;
    }

    /// <summary>The object came into a camera's view (true) or left it.</summary>
    public event Action<bool>? VisibilityChanged;

    public Mesh? Mesh { get; set; }

    public override Mesh? Shape => Mesh;

    protected override void OnVisibilityChanged() => VisibilityChanged?.Invoke(IsVisible);
}
