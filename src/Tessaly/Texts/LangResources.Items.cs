/*
 * Holds the English names of items, by which the game finds them, as fixed strings. Each field
 * runs GetName once, when the type is initialised: it reads the key from the English sheet,
 * whatever the current language is, and notes name and key in the shared KeysOfNames. Translate
 * goes the other way, from the name to the key and on to the text in the current language. Until a
 * field here is read, nothing of this group is noted, and Translate returns its names unchanged
 * unless another group noted them. A change of language leaves the fields as they are.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The names of the items.</summary>
    public static class Items
    {
        /// <summary>
        /// If the English sheet has the text "Shears" for this key, the field holds "Shears" and
        /// KeysOfNames gets the pair "Shears" and ItemSet_SHEARS. Translate("Shears") then returns
        /// what the current sheet has for ItemSet_SHEARS.
        /// </summary>
        public static readonly string Shears = GetName("ItemSet_SHEARS");
        /// <summary>
        /// Field initialisers run from top to bottom, and TryAdd keeps the first key of a name.
        /// Were this text and that of ItemSet_STONE_SWORD both "Sword", the two fields would be
        /// equal and Translate("Sword") would use ItemSet_WOOD_SWORD for both. So the English texts
        /// have to differ from item to item.
        /// </summary>
        public static readonly string WoodSword = GetName("ItemSet_WOOD_SWORD");
        public static readonly string WoodShovel = GetName("ItemSet_WOOD_SHOVEL");
        public static readonly string WoodPickAxe = GetName("ItemSet_WOOD_PICKAXE");
        public static readonly string WoodAxe = GetName("ItemSet_WOOD_AXE");
        public static readonly string WoodHoe = GetName("ItemSet_WOOD_HOE");
        public static readonly string StoneSword = GetName("ItemSet_STONE_SWORD");
        public static readonly string StoneShovel = GetName("ItemSet_STONE_SHOVEL");
        public static readonly string StonePickAxe = GetName("ItemSet_STONE_PICKAXE");
        public static readonly string StoneAxe = GetName("ItemSet_STONE_AXE");
        public static readonly string StoneHoe = GetName("ItemSet_STONE_HOE");
        public static readonly string IronSword = GetName("ItemSet_IRON_SWORD");
        public static readonly string IronShovel = GetName("ItemSet_IRON_SHOVEL");
        public static readonly string IronPickAxe = GetName("ItemSet_IRON_PICKAXE");
        public static readonly string IronAxe = GetName("ItemSet_IRON_AXE");
        public static readonly string IronHoe = GetName("ItemSet_IRON_HOE");
        public static readonly string DiamondSword = GetName("ItemSet_DIAMOND_SWORD");
        public static readonly string DiamondShovel = GetName("ItemSet_DIAMOND_SHOVEL");
        public static readonly string DiamondPickAxe = GetName("ItemSet_DIAMOND_PICKAXE");
        public static readonly string DiamondAxe = GetName("ItemSet_DIAMOND_AXE");
        public static readonly string DiamondHoe = GetName("ItemSet_DIAMOND_HOE");
        public static readonly string GoldSword = GetName("ItemSet_GOLD_SWORD");
        public static readonly string GoldShovel = GetName("ItemSet_GOLD_SHOVEL");
        public static readonly string GoldPickAxe = GetName("ItemSet_GOLD_PICKAXE");
        public static readonly string GoldAxe = GetName("ItemSet_GOLD_AXE");
        public static readonly string GoldHoe = GetName("ItemSet_GOLD_HOE");
        public static readonly string WoodDoor = GetName("ItemSet_WOOD_DOOR");
        public static readonly string IronDoor = GetName("ItemSet_IRON_DOOR");
        public static readonly string CellDoor = GetName("ItemSet_CELL_DOOR");
        public static readonly string Bed = GetName("ItemSet_BED");
        public static readonly string Stick = GetName("ItemSet_STICK");
        public static readonly string IronIngot = GetName("ItemSet_IRON_INGOT");
        public static readonly string GoldIngot = GetName("ItemSet_GOLD_INGOT");
        /// <summary>
        /// A key that the English sheet lacks doesn't stop the start: the name becomes
        /// "#!#ItemSet_DIAMOND_INGOT#!#" and is noted in that form. Translate still finds the key
        /// by it and shows the proper text if the current language has one.
        /// </summary>
        public static readonly string DiamondIngot = GetName("ItemSet_DIAMOND_INGOT");
        public static readonly string Coal = GetName("ItemSet_COAL");
        public static readonly string RawBeef = GetName("ItemSet_RAW_BEEF");
        public static readonly string RawPorkchop = GetName("ItemSet_RAW_PORKCHOP");
        /// <summary>
        /// The lookup goes by the key alone; the name of the field plays no part in it. The key has
        /// to match the sheet to the last character, here with the ending _ID.
        /// </summary>
        public static readonly string RottenFlash = GetName("ItemSet_ROTTEN_FLESH_ID");
        public static readonly string Steak = GetName("ItemSet_STEAK");
        public static readonly string CookedPorkchop = GetName("ItemSet_COOKED_PORKCHOP");
        public static readonly string Egg = GetName("ItemSet_EGG");
        public static readonly string Bread = GetName("ItemSet_BREAD");
        public static readonly string RawChiken = GetName("ItemSet_RAW_CHICKEN");
        public static readonly string CookedChiken = GetName("ItemSet_COOKED_CHICKEN");
        /// <summary>
        /// Keys are compared ordinally, so upper and lower case count: ItemSet_CARROT would be a
        /// different key from this one.
        /// </summary>
        public static readonly string Carrot = GetName("ItemSet_Carrot");
        public static readonly string Potato = GetName("ItemSet_Potato");
        public static readonly string CookedPotato = GetName("ItemSet_CookedPotato");
        public static readonly string PoisonousPotato = GetName("ItemSet_PoisonousPotato");
        public static readonly string SpiderEye = GetName("ItemSet_SpiderEye");
        public static readonly string LeatherHelmet = GetName("ItemSet_LEATHER_HELMET");
        public static readonly string LeatherChest = GetName("ItemSet_LEATHER_CHEST");
        public static readonly string LeatherLegs = GetName("ItemSet_LEATHER_LEGS");
        public static readonly string LeatherBoots = GetName("ItemSet_LEATHER_BOOTS");
        public static readonly string GoldHelmet = GetName("ItemSet_GOLD_HELMET");
        public static readonly string GoldChest = GetName("ItemSet_GOLD_CHEST");
        public static readonly string GoldLegs = GetName("ItemSet_GOLD_LEGS");
        public static readonly string GoldBoots = GetName("ItemSet_GOLD_BOOTS");
        public static readonly string IronHelmet = GetName("ItemSet_IRON_HELMET");
        public static readonly string IronChest = GetName("ItemSet_IRON_CHEST");
        public static readonly string IronLegs = GetName("ItemSet_IRON_LEGS");
        public static readonly string IronBoots = GetName("ItemSet_IRON_BOOTS");
        public static readonly string DiamondHelmet = GetName("ItemSet_DIAMOND_HELMET");
        public static readonly string DiamondChest = GetName("ItemSet_DIAMOND_CHEST");
        public static readonly string DiamondLegs = GetName("ItemSet_DIAMOND_LEGS");
        public static readonly string DiamondBoots = GetName("ItemSet_DIAMOND_BOOTS");
        public static readonly string Leather = GetName("ItemSet_LEATHER");
        public static readonly string Seeds = GetName("ItemSet_SEEDS");
        public static readonly string Wheat = GetName("ItemSet_WHEAT");
        public static readonly string PumpkinSeeds = GetName("ItemSet_PUMPKIN_SEEDS");
        public static readonly string MelonSeeds = GetName("ItemSet_MELON_SEEDS");
        public static readonly string BucketEmpty = GetName("ItemSet_BUCKET_EMPTY");
        public static readonly string BucketMilk = GetName("ItemSet_BUCKET_MILK");
        public static readonly string BucketWater = GetName("ItemSet_BUCKET_WATER");
        public static readonly string BucketLava = GetName("ItemSet_BUCKET_LAVA");
        public static readonly string Feather = GetName("ItemSet_FEATHER");
        public static readonly string Silk = GetName("ItemSet_Silk");
        /// <summary>
        /// The whole string is the key, and nothing puts a prefix in front of it. This one is
        /// looked up without ItemSet_.
        /// </summary>
        public static readonly string MobSpawner = GetName("Mob_Spawner");
        /// <summary>
        /// KeysOfNames is shared by the groups of LangResources. If another group has already noted
        /// the same English name, TryAdd changes nothing and Translate goes on using that group's
        /// key.
        /// </summary>
        public static readonly string Fence = GetName("ItemSet_FENCE");

        // Fills the whole group at the first read of any text, not earlier.
        static Items()
        {
        }
    }
}
