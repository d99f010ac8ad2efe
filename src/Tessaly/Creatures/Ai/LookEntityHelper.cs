namespace Tessaly.Creatures;

/// <summary>Records what a creature's tasks attend to. The head itself is turned by <see cref="HeadRotor"/>.</summary>
public sealed class LookEntityHelper
{
    public Vector3 LookPosition { get; private set; }

    /// <summary>The largest turn of a step that the task wants, in degrees.</summary>
    public (float Yaw, float Pitch) DeltaLook { get; private set; }

    public bool IsLooking { get; private set; }

    public void SetLookPositionWithEntity(Entity entity, float yawDelta, float pitchDelta)
    {
        float height = entity is LivingEntity ? entity.Position.Y + entity.EyeHeight : entity.BoundingBox.Center.Y;
        SetLookPosition(entity.Position with { Y = height }, yawDelta, pitchDelta);
    }

    public void SetLookPosition(Vector3 point, float yawDelta, float pitchDelta)
    {
        LookPosition = point;
        DeltaLook = (yawDelta, pitchDelta);
        IsLooking = true;
    }
}
