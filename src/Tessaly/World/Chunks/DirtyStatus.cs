namespace Tessaly.World;

/// <summary>Which rebuild a chunklet waits for.</summary>
public enum DirtyStatus
{
    None = 0,

    /// <summary>At once: the player changed something here.</summary>
    PriorityDirty = 1,
    Dirty = 2,

    /// <summary>Only the colours of the mesh.</summary>
    LightDirty = 3,
}
