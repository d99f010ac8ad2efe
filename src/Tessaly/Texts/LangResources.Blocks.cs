/*
 * Holds the display names of the blocks, looked up by key through GetName and kept in static
 * fields. Unlike the texts of Errors and BanMessages, which are asked for at every read, these are
 * fetched once: the first read of any field runs all the initialisers from top to bottom, and
 * later reads return the stored strings. So the language data has to be ready before that first
 * read, and a language chosen afterwards does not change the fields. If one lookup throws, the
 * whole class fails to initialise and every read throws from then on.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The names of the blocks.</summary>
    public static class Blocks
    {
        /// <summary>
        /// The string is a lookup key, not the shown text, so a new block needs a text entry as
        /// well as a field. Callers use the field names, so the order of the fields does not matter
        /// to them.
        /// </summary>
        public static readonly string StoneBlock = GetName("BlockSet_STONE");
        public static readonly string DirtWithGrassBlock = GetName("BlockSet_DIRT_WITH_GRASS");
        public static readonly string CobbleStone = GetName("BlockSet_COBBLESTONE");
        public static readonly string WoodenPlanks = GetName("BlockSet_WOODEN_PLANKS");
        public static readonly string BedRock = GetName("BlockSet_BEDROCK");
        public static readonly string Sand = GetName("BlockSet_SAND");
        public static readonly string Gravel = GetName("BlockSet_GRAVEL");
        public static readonly string Gold = GetName("BlockSet_GOLD");
        public static readonly string Iron = GetName("BlockSet_IRON");
        public static readonly string Coal = GetName("BlockSet_COAL");
        /// <summary>
        /// The two lapis keys have no underscore before ORE and BLOCK, unlike BlockSet_DIAMOND_ORE
        /// below. The lookup gets the string as written, so do not even them out without changing
        /// the text entries too.
        /// </summary>
        public static readonly string LapisOre = GetName("BlockSet_LAPISORE");
        public static readonly string LapisBlock = GetName("BlockSet_LAPISBLOCK");
        public static readonly string SandStone = GetName("BlockSet_SANDSTONE");
        public static readonly string Wool = GetName("BlockSet_WOOL");
        /// <summary>
        /// Field and key use different words here, BrickBlock and BRICKS, so a key can't be worked
        /// out from the name of its field.
        /// </summary>
        public static readonly string BrickBlock = GetName("BlockSet_BRICKS");
        public static readonly string TntBlock = GetName("BlockSet_TNT");
        public static readonly string BookShelf = GetName("BlockSet_BOOKSHELF");
        public static readonly string Obsidian = GetName("BlockSet_OBSIDIAN");
        public static readonly string DiamondOre = GetName("BlockSet_DIAMOND_ORE");
        public static readonly string Farmland = GetName("BlockSet_FARMLAND");
        /// <summary>
        /// The closed and the open door have separate keys, so the two can be worded apart; the
        /// iron door follows the same pattern.
        /// </summary>
        public static readonly string WoodenDoor = GetName("BlockSet_WOODEN_DOOR");
        public static readonly string WoodenDoorOpen = GetName("BlockSet_WOODEN_DOOR_OPEN");
        public static readonly string IronDoor = GetName("BlockSet_IRON_DOOR");
        public static readonly string IronDoorOpen = GetName("BlockSet_IRON_DOOR_OPEN");
        public static readonly string Bed = GetName("BlockSet_BED");
        public static readonly string Ladder = GetName("BlockSet_LADDER");
        public static readonly string Cactus = GetName("BlockSet_CACTUS");
        public static readonly string Clay = GetName("BlockSet_CLAY");
        public static readonly string NetherBrick = GetName("BlockSet_NETHER_BRICK");
        /// <summary>
        /// A second key beside BlockSet_OBSIDIAN: the two names are looked up apart, and a change
        /// to one entry does not reach the other.
        /// </summary>
        public static readonly string Obsidian2 = GetName("BlockSet_OBSIDIAN2");
        public static readonly string Melon = GetName("BlockSet_MELON");
        public static readonly string Dirt = GetName("BlockSet_DIRT");
        /// <summary>
        /// Water and lava have two entries each, one plain and one for the still form.
        /// </summary>
        public static readonly string Water = GetName("BlockSet_WATER");
        public static readonly string StillWater = GetName("BlockSet_STILL_WATER");
        public static readonly string Lava = GetName("BlockSet_LAVA");
        public static readonly string StillLava = GetName("BlockSet_STILL_LAVA");
        public static readonly string Wood = GetName("BlockSet_WOOD");
        public static readonly string Leaves = GetName("BlockSet_LEAVES");
        public static readonly string Sponge = GetName("BlockSet_SPONGE");
        public static readonly string Glass = GetName("BlockSet_GLASS");
        public static readonly string Crops = GetName("BlockSet_CROPS");
        public static readonly string Carrot = GetName("BlockSet_CARROT");
        public static readonly string Potato = GetName("BlockSet_POTATO");
        public static readonly string Dispenser = GetName("BlockSet_DISPENSER");
        public static readonly string NoteBlock = GetName("BlockSet_NOTEBLOCK");
        /// <summary>
        /// The keys of the gold, iron and diamond blocks start with BLOCK_OF, while the Gold and
        /// Iron fields above read BlockSet_GOLD and BlockSet_IRON. Mixing up the two pairs would
        /// compile and show the wrong name.
        /// </summary>
        public static readonly string GoldBlock = GetName("BlockSet_BLOCK_OF_GOLD");
        public static readonly string IronBlock = GetName("BlockSet_BLOCK_OF_IRON");
        public static readonly string DoubleSlab = GetName("BlockSet_DOUBLE_SLAB");
        public static readonly string Slab = GetName("BlockSet_SLAB");
        /// <summary>
        /// The key has three S in a row, as does that of MossStone2 further down.
        /// </summary>
        public static readonly string MossStone = GetName("BlockSet_MOSSSTONE");
        public static readonly string Chest = GetName("BlockSet_CHEST");
        public static readonly string DiamondBlock = GetName("BlockSet_BLOCK_OF_DIAMOND");
        public static readonly string WorkBench = GetName("BlockSet_WORKBENCH");
        /// <summary>
        /// The furnace has a second entry for its active form, so a caller has to pick the field
        /// that fits the state.
        /// </summary>
        public static readonly string Furnace = GetName("BlockSet_FURNACE");
        public static readonly string FurnaceActive = GetName("BlockSet_FURNACE_ACTIVE");
        public static readonly string RedStoneOre = GetName("BlockSet_REDSTONE_ORE");
        public static readonly string Snow = GetName("BlockSet_SNOW");
        public static readonly string SnowBlock = GetName("BlockSet_SNOW_BLOCK");
        public static readonly string Ice = GetName("BlockSet_ICE");
        public static readonly string JukeBox = GetName("BlockSet_JUKEBOX");
        public static readonly string Pumpkin = GetName("BlockSet_PUMPKIN");
        public static readonly string LanternPumpkin = GetName("BlockSet_LANTERN_PUMPKIN");
        /// <summary>
        /// The stems have names apart from Pumpkin and Melon, under keys of their own.
        /// </summary>
        public static readonly string PumpkinStem = GetName("BlockSet_PUMPKIN_STEM");
        public static readonly string MelonStem = GetName("BlockSet_MELON_STEM");
        public static readonly string NetherRack = GetName("BlockSet_NETHERRACK");
        /// <summary>
        /// The key reads SOULDSAND, with a D that the field name lacks. It has to equal the key of
        /// the text entry, so change both together or neither.
        /// </summary>
        public static readonly string SoulSand = GetName("BlockSet_SOULDSAND");
        public static readonly string GlowStone = GetName("BlockSet_GLOW_STONE");
        public static readonly string Torch = GetName("BlockSet_TORCH");
        public static readonly string StoneBrick = GetName("BlockSet_STONE_BRICK");
        public static readonly string Emerald = GetName("BlockSet_EMERALD");
        public static readonly string Flower = GetName("BlockSet_FLOWER");
        public static readonly string Grass = GetName("BlockSet_GRASS");
        public static readonly string Bale = GetName("BlockSet_BALE");
        public static readonly string BlackRock = GetName("BlockSet_BLACK_ROCK");
        public static readonly string PavingStone = GetName("BlockSet_PAVING_STONE");
        /// <summary>
        /// The coloured wools put the colour last in both field and key. Plain Wool is a separate
        /// entry above, not a fallback for them.
        /// </summary>
        public static readonly string WoolRed = GetName("BlockSet_WOOL_RED");
        public static readonly string InlaidBrick = GetName("BlockSet_INLAID_BRICK");
        public static readonly string Wallpaper = GetName("BlockSet_WALLPAPER");
        public static readonly string Tile = GetName("BlockSet_TILE");
        public static readonly string WoolBrown = GetName("BlockSet_WOOL_BROWN");
        public static readonly string WoolYellow = GetName("BlockSet_WOOL_YELLOW");
        public static readonly string InlaidMarble = GetName("BlockSet_INLAID_MARBLE");
        public static readonly string Marble = GetName("BlockSet_MARBLE");
        /// <summary>
        /// MossyBrick and StoneBrickMossy below are two entries with different keys, not one name
        /// twice.
        /// </summary>
        public static readonly string MossyBrick = GetName("BlockSet_MOSSY_BRICK");
        public static readonly string PavingSandStone = GetName("BlockSet_PAVING_SANDSTONE");
        public static readonly string DalleRed = GetName("BlockSet_DALLE_RED");
        public static readonly string StoneWork = GetName("BlockSet_STONEWORK");
        public static readonly string ChiseledSandstone = GetName("BlockSet_CHISELED_SANDSTONE");
        public static readonly string MossStone2 = GetName("BlockSet_MOSSSTONE2");
        public static readonly string StoneBrickMossy = GetName("BlockSet_STONEBRICKMOSSY");
        /// <summary>
        /// Pine and jungle planks have entries of their own beside WoodenPlanks. The kind of wood
        /// comes last in these keys, but first in BlockSet_JUNGLE_LEAVES.
        /// </summary>
        public static readonly string WoodenPlanksPine = GetName("BlockSet_WOODEN_PLANKS_PINE");
        public static readonly string WoodenPlanksJungle = GetName("BlockSet_WOODEN_PLANKS_JUNGLE");
        public static readonly string JungleLeaves = GetName("BlockSet_JUNGLE_LEAVES");
        /// <summary>
        /// From here to DirtRoad the part of the key after the prefix is in mixed case and equals
        /// the field name, so renaming a field breaks that match but not the lookup.
        /// </summary>
        public static readonly string DarkBricks = GetName("BlockSet_DarkBricks");
        public static readonly string Tabling = GetName("BlockSet_Tabling");
        public static readonly string BigStoneBricks = GetName("BlockSet_BigStoneBricks");
        public static readonly string BigBricks = GetName("BlockSet_BigBricks");
        public static readonly string ExtrudedBricks = GetName("BlockSet_ExtrudedBricks");
        public static readonly string LightGrayBricks = GetName("BlockSet_LightGrayBricks");
        public static readonly string SteelPlate = GetName("BlockSet_SteelPlate");
        public static readonly string MetalContainer = GetName("BlockSet_MetalContainer");
        public static readonly string BronzePlate = GetName("BlockSet_BronzePlate");
        public static readonly string ReliefStone = GetName("BlockSet_ReliefStone");
        public static readonly string Onyx = GetName("BlockSet_Onyx");
        public static readonly string DecoratedStone = GetName("BlockSet_DecoratedStone");
        public static readonly string StonePlate = GetName("BlockSet_StonePlate");
        public static readonly string MalachiteBlock = GetName("BlockSet_MalachiteBlock");
        public static readonly string StoneTile = GetName("BlockSet_StoneTile");
        public static readonly string BlackBricks = GetName("BlockSet_BlackBricks");
        public static readonly string Asphalt = GetName("BlockSet_Asphalt");
        public static readonly string DirtRoad = GetName("BlockSet_DirtRoad");
        public static readonly string CellDoor = GetName("BlockSet_CELL_DOOR");
        /// <summary>
        /// The trap doors have one entry each, with no open form like that of the wooden and iron
        /// doors.
        /// </summary>
        public static readonly string WoodenTrapDoor = GetName("BlockSet_WOODEN_TRAP_DOOR");
        public static readonly string IronTrapDoor = GetName("BlockSet_IRON_TRAP_DOOR");
        public static readonly string Fence = GetName("BlockSet_FENCE");

        // Fills the whole group at the first read of any text, not earlier.
        static Blocks()
        {
        }
    }
}
