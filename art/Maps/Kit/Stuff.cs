/*
 * Holds the palette that builders draw on: shared, unchanging objects, each wrapping one or more
 * pairs of block id and data. Code hands a stuff to a site instead of raw ids, and Pick settles
 * which pair a given cell gets. A mix joins the pairs of its parts, so it can be mixed again like
 * a plain stuff.
 */
using Art.Drawing;
using Tessaly.Blocks;
using Tessaly.Foundation;
using static Tessaly.Blocks.BlockSet;

namespace Art.Maps;

/// <summary>What is built with: one kind of block, or a mix of which each cell gets one.</summary>
public sealed class Stuff
{
    /// <summary>
    /// Some entries share an id and differ only in data: the four slabs are SLAB_ID with 0, 1, 2
    /// and 5. To tell them apart, compare the data too.
    /// </summary>
    public static readonly Stuff
        // No fluid moves in the game. Falls are made of the other kind, so that the survey doesn't take them for leaks.
        Air = new(AIR_ID), Water = new(STILL_WATER_ID), Waterfall = new(WATER_ID), Lava = new(STILL_LAVA_ID), Lavafall = new(LAVA_ID),

        // The land.
        Turf = new(DIRT_WITH_GRASS_ID), Dirt = new(DIRT_ID), Stone = new(STONE_ID), Sand = new(SAND_ID),
        Gravel = new(GRAVEL_ID), Snow = new(SnowBlockId), SnowCover = new(SnowId), Ice = new(ICE_ID), Basalt = new(BLACK_ROCK_ID),
        Road = new(DirtRoad), Soil = new(FARMLAND_ID, 7), CoalOre = new(COAL_ORE_ID), IronOre = new(IRON_ORE_ID),
        GoldOre = new(GOLD_ORE_ID), RubyOre = new(REDSTONE_ORE_ID), LapisOre = new(LAPIS_LAZULI_ORE_ID), DiamondOre = new(DIAMOND_ORE_ID),

        // What grows.
        Log = new(WOOD_ID), Leaves = new(LEAVES_ID), DarkLeaves = new(LEAVES_JUNGLE_ID), Grass = new(GRASS_ID), Flower = new(FLOWER_ID),
        Cactus = new(CACTUS_ID), Melon = new(MELON_ID), Wheat = new(CROPS_BLOCK_ID, FieldPlantBlock.Ripe),
        Carrots = new(CARROT_BLOCK_ID, FieldPlantBlock.Ripe), Potatoes = new(POTATO_BLOCK_ID, FieldPlantBlock.Ripe),

        // Walls, floors and roofs.
        Planks = new(WOODEN_PLANKS_ID), DarkPlanks = new(WOOD_PLANK_PINE_ID), RedPlanks = new(WOOD_PLANK_JUNGLE_ID), Straw = new(Bale),
        Cobble = new(COBBLE_ID), Moss = new(MOSS_STONE_ID), Paving = new(PAVING_STONE_ID), Flags = new(StoneTile), Ashlar = new(STONE_BRICK_ID),
        MossyAshlar = new(STONE_BRICK_MOSSY_ID), PaleBrick = new(LightGrayBricks), Brick = new(BRICK_BLOCK_ID), Terracotta = new(DALLE_RED_ID),
        Slate = new(DarkBricks), Maroon = new(NETHER_BRICK_ID), Marble = new(MARBLE_ID), Frieze = new(INLAID_MARBLE_ID), Tiles = new(TILE_ID),
        Sandstone = new(SAND_STONE_ID), SunStone = new(CHISELED_SANDSTONE_ID), SandPaving = new(PAVING_SANDSTONE_ID),
        Glass = new(GLASS_ID), Fence = new(FenceId),
        StoneSlab = new(SLAB_ID), SandSlab = new(SLAB_ID, 1), PlankSlab = new(SLAB_ID, 2), AshlarSlab = new(SLAB_ID, 5),

        // Cloth, treasure and furniture.
        White = new(WOOL_ID), Red = new(WOOL_RED_ID), Yellow = new(WOOL_YELLOW_ID), Brown = new(WOOL_BROWN_ID), Blue = new(LAPIS_LAZULI_BLOCK_ID),
        Gold = new(GOLD_BLOCK_ID), Iron = new(IRON_BLOCK_ID), Steel = new(SteelPlate), Bronze = new(BronzePlate), Diamond = new(DIAMOND_BLOCK_ID),
        Emerald = new(EMERALD_ID), Malachite = new(MalachiteBlock), Glow = new(GLOW_STONE_ID), Books = new(BOOKSHELF_ID), Bench = new(WORK_BENCH_ID),
        Barrel = new(NOTE_BLOCK_ID), Jukebox = new(JUKEBOX_ID), Powder = new(TNT_ID), Candle = new(TORCH_ID, 5);

    /// <summary>
    /// One entry for each share, repeats included. A mix of four entries joined with a plain stuff
    /// therefore keeps four shares of five.
    /// </summary>
    private readonly (byte Id, byte Data)[] _kinds;

    /// <summary>
    /// The cast keeps a single byte, so data has to lie between 0 and 255.
    /// </summary>
    public Stuff(byte id, int data = 0) => _kinds = [(id, (byte)data)];

    private Stuff((byte, byte)[] kinds) => _kinds = kinds;

    /// <summary>Name a stuff twice to get twice as much of it.</summary>
    public static Stuff Mix(params Stuff[] parts) => new([.. parts.SelectMany(part => part._kinds)]);

    /// <summary>
    /// Compares ids alone: StoneSlab also includes the id of SandSlab.
    /// </summary>
    public bool Includes(byte id) => Array.Exists(_kinds, kind => kind.Id == id);

    /// <summary>
    /// The hash has to be at least 0 and below 1, or the index leaves the array: with 7 kinds, 0.5
    /// gives 3.5 and so index 3. Only the cell goes in, so the order of building doesn't change the
    /// choice. An empty mix throws here.
    /// </summary>
    public (byte Id, byte Data) Pick(Vector3i cell) => _kinds[(int)(Noise.Hash(cell.X, cell.Z, cell.Y) * _kinds.Length)];
}
