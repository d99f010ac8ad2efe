namespace Engine;

/// <summary>What one node does during a clip: its local pose at some moments, in between evenly mixed.</summary>
/// <param name="Path">The node below the player's object ("Body/Head"), or an empty text for the object itself.</param>
/// <param name="IsEased">True when the node comes to rest at each key; false for keys that are close samples of a curve.</param>
public sealed record ClipTrack(string Path, ClipKey[] Keys, bool IsEased = true);

/// <summary>A node's pose at a moment: an offset and a turn in degrees, both on top of its resting pose.</summary>
public readonly record struct ClipKey(float Seconds, Vector3 Offset, Vector3 Degrees);

/// <summary>Something that happens at a moment of a clip.</summary>
public readonly record struct ClipEvent(float Seconds, Action Happen);

/// <summary>A movement of a tree of nodes, known by name.</summary>
public sealed class Clip(string name, float length, ClipTrack[] tracks, ClipEvent[]? events = null)
{
    public string Name => name;

    /// <summary>Seconds at speed 1.</summary>
    public float Length => length;

    public ClipTrack[] Tracks => tracks;

    public ClipEvent[] Events { get; } = events ?? [];
}
