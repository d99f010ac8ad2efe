namespace Tessaly.Meshing;

/// <summary>Keeps the world around the player loaded, built and shown.</summary>
public sealed partial class MapOptimizer : Component
{
    /// <summary>Loads the world around the cell where the player starts again, and puts the player there.</summary>
    public void LoadRespawnChunks(Vector3 cell) => throw new NotImplementedException();
}
