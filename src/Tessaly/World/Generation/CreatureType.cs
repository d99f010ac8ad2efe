namespace Tessaly.World;

public enum CreatureType
{
    Monster = 0,
    Creature = 1,
    WaterCreature = 2,
    Ambient = 3,
}
