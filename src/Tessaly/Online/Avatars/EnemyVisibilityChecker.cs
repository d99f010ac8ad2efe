namespace Tessaly.Online;

/// <summary>Tells when the mesh on its object comes into view and leaves it.</summary>
public sealed class EnemyVisibilityChecker : Component
{
    public event Action? Visible;

    public event Action? Invisible;

    protected override void OnCreated() =>
        SceneObject.Get<MeshRenderer>()!.VisibilityChanged += isVisible => (isVisible ? Visible : Invisible)?.Invoke();
}
