namespace Tessaly.Creatures;

/// <summary>An item from the player's hand. It shows its flat picture to the camera while it flies.</summary>
public abstract class ThrownItem : ThrowableEntity
{
    protected override bool IsAimed => true;

    protected override void StartInternal() => ((GeneratedModel)Model).ShowItem(Item);

    protected override void LateUpdateInternal()
    {
        if (Camera.Main is { } camera)
            SceneObject.Rotation = Rotations.Look(camera.SceneObject.Position - Position);
    }
}
