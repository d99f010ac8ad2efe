namespace Tessaly.World;

/// <summary>Who shares a cap. Nobody takes the room of another type.</summary>
public enum CreatureType
{
    /// <summary>Burns in the morning.</summary>
    Monster = 0,

    /// <summary>Is eaten.</summary>
    Creature = 1,
    WaterCreature = 2,
    Ambient = 3,

    /// <summary>A wolf or spider: comes with the monsters, but bears the sun.</summary>
    Hunter = 4,

    /// <summary>A cat, dog or horse: comes with the animals, but nobody eats it.</summary>
    Companion = 5,
}
