using Tessaly.Foundation;

namespace Tessaly.Meshing;

/// <summary>Where the player stands and looks, when the world around is put in order.</summary>
public readonly record struct PlayerTransform(Vector3i Position, Quaternion Rotation)
{
    public override string ToString() => $"(PlayerTransform Pos = {Position}, Rot = {Rotation})";
}
