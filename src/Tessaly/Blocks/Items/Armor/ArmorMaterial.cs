namespace Tessaly.Blocks;

/// <summary>What armour is made of: how long it lasts, and what helmet, chest plate, leggings and boots hold off.</summary>
public sealed record ArmorMaterial(ArmorMaterialType Type, short MaxDamageFactor, byte[] DamageReductionAmountArray, int Enchantability)
{
    public static readonly ArmorMaterial Leather = new(ArmorMaterialType.Leather, 5, [1, 3, 2, 1], 15);
    public static readonly ArmorMaterial Chain = new(ArmorMaterialType.Chain, 15, [2, 5, 4, 1], 12);
    public static readonly ArmorMaterial Iron = new(ArmorMaterialType.Iron, 15, [2, 6, 5, 2], 9);
    public static readonly ArmorMaterial Gold = new(ArmorMaterialType.Gold, 7, [2, 5, 3, 1], 25);
    public static readonly ArmorMaterial Diamond = new(ArmorMaterialType.Diamond, 33, [3, 8, 6, 3], 10);

    /// <summary>The durability of a new piece.</summary>
    public short this[ArmorType type] => (short)(MaxDamageFactor * ItemArmor.MaxDamageArray[(int)type]);
}
