using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A kind of creature: its numbers, and how to make one.</summary>
/// <param name="Id">The name under which it is saved, and that of its model and its voice.</param>
/// <param name="Create">Makes the component that behaves like one.</param>
/// <param name="MaxHealth">The health that it begins with.</param>
/// <param name="Width">Of its body, in blocks.</param>
/// <param name="Height">Of its body, in blocks.</param>
/// <param name="LuringItemId">The food that it follows and breeds for; 0 for none.</param>
/// <param name="IdleAnimations">What it may do when it stands around.</param>
public sealed record MobTemplate(
    string Id, Func<MobTemplate, Mob> Create, int MaxHealth, float Width, float Height, byte LuringItemId, IAnimation[] IdleAnimations)
{
    /// <summary>The census that it counts in.</summary>
    public CreatureType CreatureType { get; init; } = CreatureType.Creature;

    public int MinRequiredSpawnLight { get; init; } = 9;

    public int MaxRequiredSpawnLight { get; init; } = 15;

    public int AttackPoints { get; init; }

    public float MoveSpeed { get; init; } = 0.7f;

    public bool AvoidsWater { get; init; } = true;

    /// <summary>Without one it stops at grass but never eats.</summary>
    public IAnimation? EatAnimation { get; init; }

    public IAnimation[] AttackAnimations { get; init; } = [];

    /// <summary>The template of its object in the scene.</summary>
    public Template ObjectTemplate => field ??= new Template(Id, root =>
    {
        CreatureModels.Add(root, Id);
        root.Add<AudioSource>();
        root.Add(Create(this));
        new SceneObject("Body", root) { Layer = BodyTrigger.BodyColliderLayer }.Add<BodyTrigger>();
    });
}
