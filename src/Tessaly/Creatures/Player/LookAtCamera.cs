namespace Tessaly.Creatures;

/// <summary>Keeps its object turned towards a camera, so that a label in the world can be read from every side.</summary>
public sealed class LookAtCamera : Component
{
    private const float Period = 0.1f;

    /// <summary>The main camera where none is set.</summary>
    public Camera? Camera { get; set; }

    protected override void OnCreated() => Camera ??= Camera.Main ?? throw new InvalidOperationException("There is no camera to look at.");

    protected override void OnEnabled() => StartRoutine(Follow(Camera!.SceneObject));

    private IEnumerator<Wait?> Follow(SceneObject camera)
    {
        Wait pause = Wait.Seconds(Period);
        while (true)
        {
            SceneObject.Rotation = Rotations.Look(camera.Position - SceneObject.Position);
            yield return pause;
        }
    }
}
