namespace Tessaly.Blocks;

/// <summary>What a tool is made of: the blocks it masters, its uses, its speed on the right blocks and its extra damage.</summary>
public sealed record ToolMaterial(
    string Name, int MiningLevel, short MaxDurability, float EfficiencyOnProperMaterial, int DamageVsEntity, int Enchantability)
{
    public static readonly ToolMaterial Wood = new("WOOD", 0, 59, 2f, 0, 15);
    public static readonly ToolMaterial Stone = new("STONE", 1, 131, 4f, 1, 5);
    public static readonly ToolMaterial Iron = new("IRON", 2, 250, 6f, 2, 14);
    public static readonly ToolMaterial Emerald = new("EMERALD", 3, 1561, 8f, 3, 10);
    public static readonly ToolMaterial Gold = new("GOLD", 0, 32, 12f, 0, 22);
    public static readonly ToolMaterial Custom = new("CUSTOM", 0, 0, 0f, 0, 0);

    public static readonly IReadOnlyList<ToolMaterial> AllToolMaterials = [Wood, Stone, Iron, Emerald, Gold];
}
