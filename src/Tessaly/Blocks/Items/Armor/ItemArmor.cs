/*
 * Makes an unstackable armour item whose protection and durability both follow from its material
 * and piece type.
 */
namespace Tessaly.Blocks;

public sealed class ItemArmor : Item
{
    /// <summary>
    /// Indexed by ArmorType and multiplied by the material's factor: iron boots get 15 * 13 = 195.
    /// </summary>
    internal static readonly short[] MaxDamageArray = [11, 16, 15, 13];

    public ItemArmor(byte id, ArmorType type, ArmorMaterial material) : base(id)
    {
        Type = type;
        Material = material;
        DamageReduceAmount = material.DamageReductionAmountArray[(int)type];
        MaxStackSize = 1;
        MaxDurability = material[type];
    }

    public ArmorType Type { get; }

    public ArmorMaterial Material { get; }

    /// <summary>Its part of the 25 points that would hold off everything.</summary>
    public byte DamageReduceAmount { get; }
}
