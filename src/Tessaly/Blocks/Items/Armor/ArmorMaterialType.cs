namespace Tessaly.Blocks;

/// <summary>The looks of armour.</summary>
public enum ArmorMaterialType
{
    Leather = 0,
    Chain = 1,
    Iron = 2,
    Gold = 3,
    Diamond = 4,
}
