namespace Protocol;

/// <summary>Where a player's eyes are (<paramref name="At"/>) and where they look (<paramref name="Eye"/>).</summary>
public readonly record struct MultiplayerCamera(int PlayerId, Vector3 At, Vector3 Eye);
