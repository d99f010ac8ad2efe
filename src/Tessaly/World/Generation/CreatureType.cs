namespace Tessaly.World;

/// <summary>Who shares a cap. Nobody takes the room of another type.</summary>
public enum CreatureType
{
    /// <summary>Burns in the morning.</summary>
    Monster = 0,

    /// <summary>An animal. Of these, each kind has room of its own.</summary>
    Creature = 1,
    WaterCreature = 2,
    Ambient = 3,

    /// <summary>A wolf or spider: comes with the monsters, but bears the sun.</summary>
    Hunter = 4,
}
