namespace Tessaly.Creatures;

/// <summary>Where an entity stands and looks, copied each frame so that worker threads may ask.</summary>
public interface IThreadSafeEntity
{
    Vector3 SafePosition { get; }

    Quaternion SafeRotation { get; }
}
