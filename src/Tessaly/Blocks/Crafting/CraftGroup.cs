namespace Tessaly.Blocks;

/// <summary>The tabs of the crafting window.</summary>
public enum CraftGroup
{
    Block = 0,
    Tool = 1,
    Armor = 2,
    Item = 3,

    /// <summary>Made in a furnace.</summary>
    None = 4,
}
