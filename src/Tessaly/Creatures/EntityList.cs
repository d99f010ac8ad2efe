using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Makes entities by the names under which they are registered.</summary>
public sealed class EntityList : Component
{
    private static EntityList? _instance;

    public static EntityList? Instance => Alive(_instance);

    public Entity Instantiate(string id, Vector3 position, Chunk chunk) =>
        throw new InvalidOperationException($"Unknown entity id: {id}");

    protected override void OnCreated() => _instance = this;
}
