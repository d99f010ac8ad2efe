namespace Tessaly.Creatures;

/// <summary>
/// A scene's list of things that belong around the player. Nothing appears from it: the world's creatures are all the
/// <see cref="MobGenerator"/>'s.
/// </summary>
public sealed class DirectionalSpawner : Component
{
    public enum SpawnDirection
    {
        Front = 0,
        Back = 1,
        Left = 2,
        Right = 3,
    }

    public List<DirectionalObject> ObjectsToSpawn { get; } = [];

    public float SpawnDistance { get; set; } = 5f;

    /// <summary>The player calls this on its first frame.</summary>
    public void SpawnAll()
    {
    }

    public readonly record struct DirectionalObject(SpawnDirection Direction, Template Template);
}
