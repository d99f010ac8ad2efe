namespace Tessaly.Blocks;

/// <summary>The pieces of armour, numbered like the slots that hold them.</summary>
public enum ArmorType
{
    Helmet = 0,
    ChestPlate = 1,
    Leggins = 2,
    Boots = 3,
}
