namespace Engine.Models;

/// <summary>A point of a model that its boxes, and the joints beneath it, turn about.</summary>
/// <param name="Parent">The index of an earlier joint, or -1.</param>
/// <param name="Pivot">Where it is in the resting model.</param>
public readonly record struct Joint(string Name, int Parent, Vector3 Pivot);
