namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The names of the blocks.</summary>
    public static class Blocks
    {
        public static readonly string StoneBlock = Get("BlockSet_STONE");
        public static readonly string DirtWithGrassBlock = Get("BlockSet_DIRT_WITH_GRASS");
        public static readonly string CobbleStone = Get("BlockSet_COBBLESTONE");
        public static readonly string WoodenPlanks = Get("BlockSet_WOODEN_PLANKS");
        public static readonly string BedRock = Get("BlockSet_BEDROCK");
        public static readonly string Sand = Get("BlockSet_SAND");
        public static readonly string Gravel = Get("BlockSet_GRAVEL");
        public static readonly string Gold = Get("BlockSet_GOLD");
        public static readonly string Iron = Get("BlockSet_IRON");
        public static readonly string Coal = Get("BlockSet_COAL");
        public static readonly string LapisOre = Get("BlockSet_LAPISORE");
        public static readonly string LapisBlock = Get("BlockSet_LAPISBLOCK");
        public static readonly string SandStone = Get("BlockSet_SANDSTONE");
        public static readonly string Wool = Get("BlockSet_WOOL");
        public static readonly string BrickBlock = Get("BlockSet_BRICKS");
        public static readonly string TntBlock = Get("BlockSet_TNT");
        public static readonly string BookShelf = Get("BlockSet_BOOKSHELF");
        public static readonly string Obsidian = Get("BlockSet_OBSIDIAN");
        public static readonly string DiamondOre = Get("BlockSet_DIAMOND_ORE");
        public static readonly string Farmland = Get("BlockSet_FARMLAND");
        public static readonly string WoodenDoor = Get("BlockSet_WOODEN_DOOR");
        public static readonly string WoodenDoorOpen = Get("BlockSet_WOODEN_DOOR_OPEN");
        public static readonly string IronDoor = Get("BlockSet_IRON_DOOR");
        public static readonly string IronDoorOpen = Get("BlockSet_IRON_DOOR_OPEN");
        public static readonly string Bed = Get("BlockSet_BED");
        public static readonly string Ladder = Get("BlockSet_LADDER");
        public static readonly string Cactus = Get("BlockSet_CACTUS");
        public static readonly string Clay = Get("BlockSet_CLAY");
        public static readonly string NetherBrick = Get("BlockSet_NETHER_BRICK");
        public static readonly string Obsidian2 = Get("BlockSet_OBSIDIAN2");
        public static readonly string Melon = Get("BlockSet_MELON");
        public static readonly string Dirt = Get("BlockSet_DIRT");
        public static readonly string Water = Get("BlockSet_WATER");
        public static readonly string StillWater = Get("BlockSet_STILL_WATER");
        public static readonly string Lava = Get("BlockSet_LAVA");
        public static readonly string StillLava = Get("BlockSet_STILL_LAVA");
        public static readonly string Wood = Get("BlockSet_WOOD");
        public static readonly string Leaves = Get("BlockSet_LEAVES");
        public static readonly string Sponge = Get("BlockSet_SPONGE");
        public static readonly string Glass = Get("BlockSet_GLASS");
        public static readonly string Crops = Get("BlockSet_CROPS");
        public static readonly string Carrot = Get("BlockSet_CARROT");
        public static readonly string Potato = Get("BlockSet_POTATO");
        public static readonly string Dispenser = Get("BlockSet_DISPENSER");
        public static readonly string NoteBlock = Get("BlockSet_NOTEBLOCK");
        public static readonly string GoldBlock = Get("BlockSet_BLOCK_OF_GOLD");
        public static readonly string IronBlock = Get("BlockSet_BLOCK_OF_IRON");
        public static readonly string DoubleSlab = Get("BlockSet_DOUBLE_SLAB");
        public static readonly string Slab = Get("BlockSet_SLAB");
        public static readonly string MossStone = Get("BlockSet_MOSSSTONE");
        public static readonly string Chest = Get("BlockSet_CHEST");
        public static readonly string DiamondBlock = Get("BlockSet_BLOCK_OF_DIAMOND");
        public static readonly string WorkBench = Get("BlockSet_WORKBENCH");
        public static readonly string Furnace = Get("BlockSet_FURNACE");
        public static readonly string FurnaceActive = Get("BlockSet_FURNACE_ACTIVE");
        public static readonly string RedStoneOre = Get("BlockSet_REDSTONE_ORE");
        public static readonly string Snow = Get("BlockSet_SNOW");
        public static readonly string SnowBlock = Get("BlockSet_SNOW_BLOCK");
        public static readonly string Ice = Get("BlockSet_ICE");
        public static readonly string JukeBox = Get("BlockSet_JUKEBOX");
        public static readonly string Pumpkin = Get("BlockSet_PUMPKIN");
        public static readonly string LanternPumpkin = Get("BlockSet_LANTERN_PUMPKIN");
        public static readonly string PumpkinStem = Get("BlockSet_PUMPKIN_STEM");
        public static readonly string MelonStem = Get("BlockSet_MELON_STEM");
        public static readonly string NetherRack = Get("BlockSet_NETHERRACK");
        public static readonly string SoulSand = Get("BlockSet_SOULDSAND");
        public static readonly string GlowStone = Get("BlockSet_GLOW_STONE");
        public static readonly string Torch = Get("BlockSet_TORCH");
        public static readonly string StoneBrick = Get("BlockSet_STONE_BRICK");
        public static readonly string Emerald = Get("BlockSet_EMERALD");
        public static readonly string Flower = Get("BlockSet_FLOWER");
        public static readonly string Grass = Get("BlockSet_GRASS");
        public static readonly string Bale = Get("BlockSet_BALE");
        public static readonly string BlackRock = Get("BlockSet_BLACK_ROCK");
        public static readonly string PavingStone = Get("BlockSet_PAVING_STONE");
        public static readonly string WoolRed = Get("BlockSet_WOOL_RED");
        public static readonly string InlaidBrick = Get("BlockSet_INLAID_BRICK");
        public static readonly string Wallpaper = Get("BlockSet_WALLPAPER");
        public static readonly string Tile = Get("BlockSet_TILE");
        public static readonly string WoolBrown = Get("BlockSet_WOOL_BROWN");
        public static readonly string WoolYellow = Get("BlockSet_WOOL_YELLOW");
        public static readonly string InlaidMarble = Get("BlockSet_INLAID_MARBLE");
        public static readonly string Marble = Get("BlockSet_MARBLE");
        public static readonly string MossyBrick = Get("BlockSet_MOSSY_BRICK");
        public static readonly string PavingSandStone = Get("BlockSet_PAVING_SANDSTONE");
        public static readonly string DalleRed = Get("BlockSet_DALLE_RED");
        public static readonly string StoneWork = Get("BlockSet_STONEWORK");
        public static readonly string ChiseledSandstone = Get("BlockSet_CHISELED_SANDSTONE");
        public static readonly string MossStone2 = Get("BlockSet_MOSSSTONE2");
        public static readonly string StoneBrickMossy = Get("BlockSet_STONEBRICKMOSSY");
        public static readonly string WoodenPlanksPine = Get("BlockSet_WOODEN_PLANKS_PINE");
        public static readonly string WoodenPlanksJungle = Get("BlockSet_WOODEN_PLANKS_JUNGLE");
        public static readonly string JungleLeaves = Get("BlockSet_JUNGLE_LEAVES");
        public static readonly string DarkBricks = Get("BlockSet_DarkBricks");
        public static readonly string Tabling = Get("BlockSet_Tabling");
        public static readonly string BigStoneBricks = Get("BlockSet_BigStoneBricks");
        public static readonly string BigBricks = Get("BlockSet_BigBricks");
        public static readonly string ExtrudedBricks = Get("BlockSet_ExtrudedBricks");
        public static readonly string LightGrayBricks = Get("BlockSet_LightGrayBricks");
        public static readonly string SteelPlate = Get("BlockSet_SteelPlate");
        public static readonly string MetalContainer = Get("BlockSet_MetalContainer");
        public static readonly string BronzePlate = Get("BlockSet_BronzePlate");
        public static readonly string ReliefStone = Get("BlockSet_ReliefStone");
        public static readonly string Onyx = Get("BlockSet_Onyx");
        public static readonly string DecoratedStone = Get("BlockSet_DecoratedStone");
        public static readonly string StonePlate = Get("BlockSet_StonePlate");
        public static readonly string MalachiteBlock = Get("BlockSet_MalachiteBlock");
        public static readonly string StoneTile = Get("BlockSet_StoneTile");
        public static readonly string BlackBricks = Get("BlockSet_BlackBricks");
        public static readonly string Asphalt = Get("BlockSet_Asphalt");
        public static readonly string DirtRoad = Get("BlockSet_DirtRoad");
        public static readonly string CellDoor = Get("BlockSet_CELL_DOOR");
        public static readonly string WoodenTrapDoor = Get("BlockSet_WOODEN_TRAP_DOOR");
        public static readonly string IronTrapDoor = Get("BlockSet_IRON_TRAP_DOOR");
        public static readonly string Fence = Get("BlockSet_FENCE");

        // Fills the whole group at the first read of any text, not earlier.
        static Blocks()
        {
        }
    }
}
