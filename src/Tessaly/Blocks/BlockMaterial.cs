/*
 * Holds the shared material objects from which a Block takes its rules for placing, light and
 * drawing. A Block is given one in its constructor, copies Transparent from it, and reads
 * Replaceable and Liquid through it later. A flag that an entry doesn't name stays false, and
 * MobilityFlag stays 0. Comparison is by reference, so two entries with equal flags, such as
 * Ground and Sand, are still different materials.
 */
namespace Tessaly.Blocks;

/// <summary>The stuff of a block. There is one object for each material, and blocks are told apart by comparing it.</summary>
public sealed class BlockMaterial
{
    public static readonly BlockMaterial Air = new() { Replaceable = true, Transparent = true };
    /// <summary>
    /// Replaceable, unlike Plants, so by default Block.CanBePlaced lets a block into a Grass cell
    /// but not into a Plants cell.
    /// </summary>
    public static readonly BlockMaterial Grass = new() { Replaceable = true, Transparent = true };
    public static readonly BlockMaterial Ground = new();
    public static readonly BlockMaterial Wood = new() { CanBurn = true };
    public static readonly BlockMaterial WoodDoor = new() { CanBurn = true, Transparent = true };
    public static readonly BlockMaterial Rock = new() { RequiresTool = true };
    public static readonly BlockMaterial Iron = new() { RequiresTool = true };
    public static readonly BlockMaterial IronDoor = new() { RequiresTool = true, Transparent = true };
    public static readonly BlockMaterial Anvil = new() { MobilityFlag = 2, RequiresTool = true };
    public static readonly BlockMaterial Water = new() { Replaceable = true, MobilityFlag = 1, Transparent = true, Liquid = true };
    /// <summary>
    /// The flags equal those of Water, so only the object itself tells the two apart. Block.AtlasId
    /// therefore asks for Lava before Translucent; the other way round lava would land in submesh
    /// 2.
    /// </summary>
    public static readonly BlockMaterial Lava = new() { Replaceable = true, MobilityFlag = 1, Transparent = true, Liquid = true };
    /// <summary>
    /// Not Transparent, so Block.IsFirm has to name Leaves to keep them from counting as firm.
    /// </summary>
    public static readonly BlockMaterial Leaves = new() { CanBurn = true, MobilityFlag = 1 };
    public static readonly BlockMaterial Plants = new() { MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Vine = new() { CanBurn = true, Replaceable = true, MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Sponge = new();
    public static readonly BlockMaterial Cloth = new() { CanBurn = true };
    public static readonly BlockMaterial Bed = new() { CanBurn = true, Transparent = true };
    public static readonly BlockMaterial Fire = new() { MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Sand = new();
    public static readonly BlockMaterial Circuits = new() { MobilityFlag = 1 };
    public static readonly BlockMaterial Torch = new() { MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Ladder = new() { MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Glass = new() { Transparent = true };
    public static readonly BlockMaterial RedStoneLight = new() { Transparent = true };
    public static readonly BlockMaterial Tnt = new() { CanBurn = true };
    public static readonly BlockMaterial Coral = new() { MobilityFlag = 1 };
    public static readonly BlockMaterial Unused = new() { Transparent = true };
    public static readonly BlockMaterial Ice = new() { Transparent = true };
    public static readonly BlockMaterial Snow = new() { Replaceable = true, MobilityFlag = 1, RequiresTool = true, Transparent = true };
    public static readonly BlockMaterial CraftedSnow = new() { RequiresTool = true };
    public static readonly BlockMaterial Cactus = new() { MobilityFlag = 1, Transparent = true };
    public static readonly BlockMaterial Clay = new();
    public static readonly BlockMaterial Pumpkin = new() { MobilityFlag = 1 };
    public static readonly BlockMaterial DragonEgg = new() { MobilityFlag = 1 };
    public static readonly BlockMaterial Portal = new() { MobilityFlag = 2 };
    public static readonly BlockMaterial Cake = new() { MobilityFlag = 2 };
    public static readonly BlockMaterial Web = new() { MobilityFlag = 1, RequiresTool = true };
    public static readonly BlockMaterial Piston = new() { MobilityFlag = 2 };
    public static readonly BlockMaterial Fence = new() { Transparent = true };

    /// <summary>
    /// Private, so the fields above are the only instances and comparing references is enough.
    /// </summary>
    private BlockMaterial()
    {
    }

    /// <summary>
    /// Furnaces don't read this: FurnaceFactory compares with Wood itself, so a WoodDoor or Cloth
    /// block doesn't get the 300 ticks, though both can burn.
    /// </summary>
    public bool CanBurn { get; private init; }

    /// <summary>Another block may be placed into its cell.</summary>
    public bool Replaceable { get; private init; }

    /// <summary>0 can be pushed, 1 can't, 2 doesn't move at all.</summary>
    public int MobilityFlag { get; private init; }

    /// <summary>By hand it breaks slowly and yields nothing.</summary>
    public bool RequiresTool { get; private init; }

    /// <summary>
    /// Only the starting value for a block. Block.Init may still turn the block's copy on when its
    /// shape has inner faces, so ask the block rather than its material.
    /// </summary>
    public bool Transparent { get; private init; }

    public bool Liquid { get; private init; }

    /// <summary>
    /// True for Air as well, which isn't liquid, so it doesn't show that a cell is occupied.
    /// </summary>
    public bool Solid => !Liquid;
}
