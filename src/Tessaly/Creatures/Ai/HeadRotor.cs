namespace Tessaly.Creatures;

/// <summary>Turns a head softly after somebody, as far as a neck goes, and back to rest.</summary>
/// <param name="head">A node whose face points along its -x.</param>
public sealed class HeadRotor(SceneObject head)
{
    private const float YawLimit = 70f;
    private const float PitchLimit = 85f;
    private const float SmoothSeconds = 0.1f;
    private const float MaxDegreesPerSecond = 250f;
    private const float RestDegrees = 0.1f;
    private static readonly Quaternion HeadRotorOffset = Rotations.FromEuler(0f, 90f, 0f);

    private readonly Quaternion _defaultHeadRotation = head.LocalRotation;
    private Vector2 _angles;
    private Vector2 _velocity;

    /// <summary>Whose eyes the head looks into, if anybody's.</summary>
    public Entity? Target { get; set; }

    /// <summary>The step of a frame.</summary>
    public void Turn(float seconds)
    {
        if (Target == null && _angles == Vector2.Zero)
            return;
        Vector2 wanted = Target == null ? Vector2.Zero : GetAnglesTo(Target.EyePosition);
        _angles.X = SmoothDamp(_angles.X, wanted.X, ref _velocity.X, seconds);
        _angles.Y = SmoothDamp(_angles.Y, wanted.Y, ref _velocity.Y, seconds);
        if (Target == null && _angles.Length() < RestDegrees)
            _angles = _velocity = Vector2.Zero;
        head.LocalRotation = Rotations.FromEuler(0f, _angles.X, _angles.Y) * _defaultHeadRotation;
    }

    /// <summary>Yaw and pitch, each on either side of 0.</summary>
    private Vector2 GetAnglesTo(Vector3 point)
    {
        Vector3 direction = Vector3.Transform(point - head.Position, Quaternion.Inverse(head.Parent!.Rotation));
        Vector3 angles = Rotations.ToEuler(Rotations.Look(direction) * HeadRotorOffset);
        return new Vector2(
            Math.Clamp(MoveEntityHelper.WrapAngleTo180(angles.Y), -YawLimit, YawLimit),
            Math.Clamp(MoveEntityHelper.WrapAngleTo180(angles.Z), -PitchLimit, PitchLimit));
    }

    /// <summary>A step of a critically damped spring, solved exactly, so that it is stable at any frame rate.</summary>
    private static float SmoothDamp(float value, float target, ref float velocity, float seconds)
    {
        const float stiffness = 2f / SmoothSeconds;
        const float maxOffset = MaxDegreesPerSecond * SmoothSeconds;
        float offset = Math.Clamp(value - target, -maxOffset, maxOffset);
        float drift = (velocity + stiffness * offset) * seconds;
        float decay = MathF.Exp(-stiffness * seconds);
        velocity = (velocity - stiffness * drift) * decay;
        return value - offset + (offset + drift) * decay;
    }
}
