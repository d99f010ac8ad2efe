/*
 * Builds one shared template per kind of creature when the class is first used. Peaceful kinds are
 * written straight into the table and keep the record's defaults unless their row sets otherwise;
 * fighting kinds pass through Hunter or Monster, which return a changed copy of the row. A
 * template's ObjectTemplate later calls the row's lambda with the template itself, so each
 * creature receives the finished copy, and All lists the same instances for callers that need to
 * go through them.
 */
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Creatures;

/// <summary>All kinds of creature. World files hold the ids, so none may ever change.</summary>
public static class MobTemplates
{
    private const byte NoFood = 0;
    /// <summary>
    /// Static initializers run from top to bottom, so these animations must stay above the table,
    /// or its rows would store null. Each instance is shared by the kinds that name it.
    /// </summary>
    private static readonly IAnimation Grazing = new EatAnimation();
    private static readonly IAnimation[] Strike = [new AttackSimpleAnimation()];
    private static readonly IAnimation[] Flutter = [new IdleSimpleFlyAnimation()];

    /// <summary>
    /// The id also selects the model in CreatureModels, so a new kind needs a model file of that
    /// name. A row without its own light range spawns at 9 to 15.
    /// </summary>
    public static readonly MobTemplate
        //                id             class                    health width  height food    idle
        Pig         = new("Pig",         t => new Pig(t),         7,     0.6f,  0.56f, Carrot, [Complex("Idle")]) { AvoidsWater = false },
        Piglet      = new("Piglet",      t => new Piglet(t),      4,     0.45f, 0.45f, Carrot, []) { AvoidsWater = false },
        Sheep       = new("Sheep",       t => new Sheep(t),       7,     0.9f,  1f,    Wheat,  Simple("Idle")) { EatAnimation = Grazing },
        Lamb        = new("Lamb",        t => new Lamb(t),        4,     0.7f,  0.7f,  Wheat,  []) { EatAnimation = Grazing },
        Cow         = new("Cow",         t => new Cow(t),         10,    1.2f,  1.2f,  Wheat,  Simple("Idle1", "Idle2")) { EatAnimation = Grazing },
        Calf        = new("Calf",        t => new Calf(t),        6,     0.8f,  0.8f,  Wheat,  Simple("Idle1", "Idle2")) { EatAnimation = Grazing },
        Horse       = new("Horse",       t => new Horse(t),       10,    1.65f, 1.75f, Wheat,  Simple("Idle")) { EatAnimation = Grazing },
        Foal        = new("Foal",        t => new Foal(t),        6,     0.8f,  1.3f,  Wheat,  Simple("Idle")) { EatAnimation = Grazing },
        Chicken     = new("Chicken",     t => new Chicken(t),     5,     0.5f,  0.7f,  Seeds,  Flutter),
        Chick       = new("Chick",       t => new Chick(t),       3,     0.5f,  0.7f,  Seeds,  Flutter),
        Turkey      = new("Turkey",      t => new Turkey(t),      5,     0.8f,  1f,    Seeds,  [new IdleComplexFlyAnimation(), .. Simple("Idle")]),
        Cat         = new("Cat",         t => new Cat(t),         5,     0.5f,  0.46f, NoFood, [Complex("Idle")]),
        Dog         = new("Dog",         t => new Dog(t),         7,     0.9f,  1.2f,  NoFood, [Complex("Idle")]) { AvoidsWater = false },
        Wolf        = Hunter(new("Wolf",         t => new Wolf(t),        8,  1.2f, 1.1f, NoFood, [.. Simple("Idle", "Idle2"), Complex("Idle3")]), speed: 0.3f),
        Spider      = Hunter(new("Spider",       t => new Spider(t),      16, 1.2f, 0.4f, NoFood, []), speed: 0.5f),
        Zombie      = Monster(new("Zombie",      t => new Zombie(t),      20, 0.6f, 1.8f, NoFood, [Complex("Idle")]), speed: 0.23f, Strike),
        PumpkinHead = Monster(new("PumpkinHead", t => new PumpkinHead(t), 20, 0.6f, 1.8f, NoFood, Simple("Idle1", "Idle2", "Idle3")), speed: 0.25f, []);

    /// <summary>
    /// Must stay below the table: initialized earlier, it would be filled with nulls. A new kind
    /// has to be entered here as well.
    /// </summary>
    public static IReadOnlyList<MobTemplate> All { get; } =
        [Turkey, Cat, Dog, Cow, Calf, Sheep, Lamb, Pig, Piglet, Horse, Foal, Zombie, PumpkinHead, Wolf, Spider, Chicken, Chick];

    /// <summary>
    /// Leaves the upper light limit at its default, so hunters accept light 1 to 15, and they still
    /// avoid water.
    /// </summary>
    private static MobTemplate Hunter(MobTemplate row, float speed) => row with
    {
        AttackPoints = 2, MoveSpeed = speed, AttackAnimations = Strike, MinRequiredSpawnLight = 1, CreatureType = CreatureType.Hunter,
    };

    /// <summary>
    /// Narrows the light to 1 to 8, just below the 9 at which peaceful kinds begin. PumpkinHead
    /// passes no attack animations because its own attack routine plays the clips.
    /// </summary>
    private static MobTemplate Monster(MobTemplate row, float speed, IAnimation[] attacks) => row with
    {
        AttackPoints = 3, MoveSpeed = speed, AttackAnimations = attacks, MinRequiredSpawnLight = 1,
        MaxRequiredSpawnLight = 8,
        CreatureType = CreatureType.Monster, AvoidsWater = false,
    };

    private static IAnimation[] Simple(params string[] clips) => [.. clips.Select(static clip => new SimpleIdleAnimation(clip))];

    private static ComplexIdleAnimation Complex(string clipBase) => new(clipBase);
}
