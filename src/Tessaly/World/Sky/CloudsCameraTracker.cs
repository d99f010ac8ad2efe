namespace Tessaly.World;

/// <summary>
/// Lets the camera that draws the sky look where the player looks. It climbs a twentieth of the player's climb, so clouds
/// come a little nearer on a mountain.
/// </summary>
public sealed class CloudsCameraTracker : Component
{
    private const float ClimbPart = 1f / 20f;

    private Vector3 _basePosition;
    private Vector3 _cameraBasePosition;

    public required SceneObject PlayerCamera { get; init; }

    protected override void OnFirstFrame()
    {
        _basePosition = SceneObject.Position;
        _cameraBasePosition = PlayerCamera.Position;
    }

    protected override void OnLateFrame()
    {
        float climb = PlayerCamera.Position.Y - _cameraBasePosition.Y;
        SceneObject.Rotation = PlayerCamera.Rotation;
        SceneObject.Position = _basePosition + new Vector3(0f, climb * ClimbPart, 0f);
    }
}
