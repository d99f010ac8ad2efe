namespace Tessaly.Blocks;

/// <summary>What a tool is made of: the blocks it masters, its uses, its speed on the right blocks and its extra damage.</summary>
public sealed record ToolMaterial(int MiningLevel, short MaxDurability, float EfficiencyOnProperMaterial, int DamageVsEntity)
{
    public static readonly ToolMaterial Wood = new(0, 59, 2f, 0);
    public static readonly ToolMaterial Stone = new(1, 131, 4f, 1);
    public static readonly ToolMaterial Iron = new(2, 250, 6f, 2);
    public static readonly ToolMaterial Emerald = new(3, 1561, 8f, 3);
    public static readonly ToolMaterial Gold = new(0, 32, 12f, 0);
    public static readonly ToolMaterial Custom = new(0, 0, 0f, 0);
}
