using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The kinds of entity of the game scene, by the id under which they are saved.</summary>
public sealed class EntityList : Component
{
    private static readonly Dictionary<string, MobTemplate> Mobs = MobTemplates.All.ToDictionary(static mob => mob.Id);

    private static readonly Dictionary<string, Template> AllEntities = new(Mobs.Values.ToDictionary(mob => mob.Id, mob => mob.ObjectTemplate))
    {
        { DroppableItem.EntityId, TemplateOf<DroppableItem>(GeneratedModel.Add) },
        { EggEntity.EntityId, TemplateOf<EggEntity>(GeneratedModel.Add) },
        { MobSpawnerEntity.EntityId, TemplateOf<MobSpawnerEntity>(GeneratedModel.Add) },
        { PumpkinHeadHead.EntityId, TemplateOf<PumpkinHeadHead>(ThrownHeadModel.Add) },
    };

    public static EntityList? Instance => One<EntityList>.Instance;

    /// <summary>Creatures that were killed and still fall over. They are in no chunk any more.</summary>
    internal List<Mob> Dying { get; } = [];

    /// <summary>The kind of creature with that id; null also for the ids of other entities.</summary>
    public static MobTemplate? GetMobTemplateById(string id) => Mobs.GetValueOrDefault(id);

    /// <summary>Makes an entity of a kind and puts it into the chunk that is to list it. Main thread only.</summary>
    public Entity Instantiate(string id, Vector3 position, Chunk chunk)
    {
        if (!AllEntities.TryGetValue(id, out Template? template))
            throw new InvalidOperationException($"Unknown entity id: {id}");
        Entity entity = template.Clone<Entity>(localPosition: position);
        entity.SetPosition(chunk, position);
        return entity;
    }

    /// <summary>Makes an entity of a kind in the chunk that holds the position.</summary>
    public Entity Instantiate(string id, Vector3 position) =>
        Instantiate(id, position, Map.Instance!.GetChunk(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(position))));

    /// <summary>Lets the dying leave their loot at once. A save would know neither of them nor of it.</summary>
    public void HurryTheDying()
    {
        foreach (Mob mob in Dying.ToArray())
            mob.LeaveLoot();
    }

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate EntityList object!");
        CreatureModels.LoadAhead();
    }

    private static Template TemplateOf<T>(Func<SceneObject, ModelBase> addModel) where T : Entity, new() => new(typeof(T).Name, root =>
    {
        addModel(root);
        root.Add<T>();
    });
}
