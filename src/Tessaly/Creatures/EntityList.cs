using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The kinds of entity of the game scene, by the id under which they are saved.</summary>
public sealed class EntityList : Component
{
    private readonly Dictionary<string, Template> _entities = [];

    public static EntityList? Instance => One<EntityList>.Instance;

    public static readonly Template DroppableItem = new("DroppableItem", static root =>
    {
        var model = new SceneObject("Model", root);
        model.Add<MeshRenderer>();
        model.Add<ClipPlayer>();
        root.Add<GeneratedModel>();
        root.Add<DroppableItem>();
    });

    private static readonly Template[] AllEntities = [DroppableItem];

    public bool Has(string id) => _entities.ContainsKey(id);

    /// <summary>Makes an entity of a kind and puts it into the chunk that is to list it. Main thread only.</summary>
    public Entity Instantiate(string id, Vector3 position, Chunk chunk)
    {
        if (!_entities.TryGetValue(id, out Template? template))
            throw new InvalidOperationException($"Unknown entity id: {id}");
        Entity entity = template.Clone<Entity>(localPosition: position);
        entity.SetPosition(chunk, position);
        return entity;
    }

    /// <summary>Makes an entity of a kind in the chunk that holds the position.</summary>
    public Entity Instantiate(string id, Vector3 position) =>
        Instantiate(id, position, Map.Instance!.GetChunk(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(position))));

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate EntityList object!");
        foreach (Template template in AllEntities)
            _entities.Add(template.Prototype.Get<Entity>()!.Id, template);
    }
}
