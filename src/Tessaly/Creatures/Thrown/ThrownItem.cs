namespace Tessaly.Creatures;

/// <summary>An item from the player's hand. It shows its flat picture to the camera while it flies.</summary>
public abstract class ThrownItem : ThrowableEntity
{
    protected override void StartInternal() => ((GeneratedModel)Model).ShowItem(Item);

    /// <summary>It lands at once where the player aimed, and passes nobody who stands before that.</summary>
    protected override Vector3 ReachOn(Vector3 way) => way;

    protected override void LateUpdateInternal()
    {
        if (Camera.Main is { } camera)
            SceneObject.Rotation = Rotations.Look(camera.SceneObject.Position - Position);
    }
}
