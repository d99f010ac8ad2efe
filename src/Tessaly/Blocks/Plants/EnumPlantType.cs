namespace Tessaly.Blocks;

/// <summary>Which ground a plant asks for.</summary>
public enum EnumPlantType
{
    Plains = 0,
    Desert = 1,
    Beach = 2,
    Cave = 3,
    Water = 4,
    Nether = 5,
    Crop = 6,
}
