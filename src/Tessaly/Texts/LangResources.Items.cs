namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The names of the items.</summary>
    public static class Items
    {
        public static readonly string Shears = Get("ItemSet_SHEARS");
        public static readonly string WoodSword = Get("ItemSet_WOOD_SWORD");
        public static readonly string WoodShovel = Get("ItemSet_WOOD_SHOVEL");
        public static readonly string WoodPickAxe = Get("ItemSet_WOOD_PICKAXE");
        public static readonly string WoodAxe = Get("ItemSet_WOOD_AXE");
        public static readonly string WoodHoe = Get("ItemSet_WOOD_HOE");
        public static readonly string StoneSword = Get("ItemSet_STONE_SWORD");
        public static readonly string StoneShovel = Get("ItemSet_STONE_SHOVEL");
        public static readonly string StonePickAxe = Get("ItemSet_STONE_PICKAXE");
        public static readonly string StoneAxe = Get("ItemSet_STONE_AXE");
        public static readonly string StoneHoe = Get("ItemSet_STONE_HOE");
        public static readonly string IronSword = Get("ItemSet_IRON_SWORD");
        public static readonly string IronShovel = Get("ItemSet_IRON_SHOVEL");
        public static readonly string IronPickAxe = Get("ItemSet_IRON_PICKAXE");
        public static readonly string IronAxe = Get("ItemSet_IRON_AXE");
        public static readonly string IronHoe = Get("ItemSet_IRON_HOE");
        public static readonly string DiamondSword = Get("ItemSet_DIAMOND_SWORD");
        public static readonly string DiamondShovel = Get("ItemSet_DIAMOND_SHOVEL");
        public static readonly string DiamondPickAxe = Get("ItemSet_DIAMOND_PICKAXE");
        public static readonly string DiamondAxe = Get("ItemSet_DIAMOND_AXE");
        public static readonly string DiamondHoe = Get("ItemSet_DIAMOND_HOE");
        public static readonly string GoldSword = Get("ItemSet_GOLD_SWORD");
        public static readonly string GoldShovel = Get("ItemSet_GOLD_SHOVEL");
        public static readonly string GoldPickAxe = Get("ItemSet_GOLD_PICKAXE");
        public static readonly string GoldAxe = Get("ItemSet_GOLD_AXE");
        public static readonly string GoldHoe = Get("ItemSet_GOLD_HOE");
        public static readonly string WoodDoor = Get("ItemSet_WOOD_DOOR");
        public static readonly string IronDoor = Get("ItemSet_IRON_DOOR");
        public static readonly string CellDoor = Get("ItemSet_CELL_DOOR");
        public static readonly string Bed = Get("ItemSet_BED");
        public static readonly string Stick = Get("ItemSet_STICK");
        public static readonly string IronIngot = Get("ItemSet_IRON_INGOT");
        public static readonly string GoldIngot = Get("ItemSet_GOLD_INGOT");
        public static readonly string DiamondIngot = Get("ItemSet_DIAMOND_INGOT");
        public static readonly string Coal = Get("ItemSet_COAL");
        public static readonly string RawBeef = Get("ItemSet_RAW_BEEF");
        public static readonly string RawPorkchop = Get("ItemSet_RAW_PORKCHOP");
        public static readonly string RottenFlash = Get("ItemSet_ROTTEN_FLESH_ID");
        public static readonly string Steak = Get("ItemSet_STEAK");
        public static readonly string CookedPorkchop = Get("ItemSet_COOKED_PORKCHOP");
        public static readonly string Egg = Get("ItemSet_EGG");
        public static readonly string Bread = Get("ItemSet_BREAD");
        public static readonly string RawChiken = Get("ItemSet_RAW_CHICKEN");
        public static readonly string CookedChiken = Get("ItemSet_COOKED_CHICKEN");
        public static readonly string Carrot = Get("ItemSet_Carrot");
        public static readonly string Potato = Get("ItemSet_Potato");
        public static readonly string CookedPotato = Get("ItemSet_CookedPotato");
        public static readonly string PoisonousPotato = Get("ItemSet_PoisonousPotato");
        public static readonly string SpiderEye = Get("ItemSet_SpiderEye");
        public static readonly string LeatherHelmet = Get("ItemSet_LEATHER_HELMET");
        public static readonly string LeatherChest = Get("ItemSet_LEATHER_CHEST");
        public static readonly string LeatherLegs = Get("ItemSet_LEATHER_LEGS");
        public static readonly string LeatherBoots = Get("ItemSet_LEATHER_BOOTS");
        public static readonly string GoldHelmet = Get("ItemSet_GOLD_HELMET");
        public static readonly string GoldChest = Get("ItemSet_GOLD_CHEST");
        public static readonly string GoldLegs = Get("ItemSet_GOLD_LEGS");
        public static readonly string GoldBoots = Get("ItemSet_GOLD_BOOTS");
        public static readonly string IronHelmet = Get("ItemSet_IRON_HELMET");
        public static readonly string IronChest = Get("ItemSet_IRON_CHEST");
        public static readonly string IronLegs = Get("ItemSet_IRON_LEGS");
        public static readonly string IronBoots = Get("ItemSet_IRON_BOOTS");
        public static readonly string DiamondHelmet = Get("ItemSet_DIAMOND_HELMET");
        public static readonly string DiamondChest = Get("ItemSet_DIAMOND_CHEST");
        public static readonly string DiamondLegs = Get("ItemSet_DIAMOND_LEGS");
        public static readonly string DiamondBoots = Get("ItemSet_DIAMOND_BOOTS");
        public static readonly string Leather = Get("ItemSet_LEATHER");
        public static readonly string Seeds = Get("ItemSet_SEEDS");
        public static readonly string Wheat = Get("ItemSet_WHEAT");
        public static readonly string PumpkinSeeds = Get("ItemSet_PUMPKIN_SEEDS");
        public static readonly string MelonSeeds = Get("ItemSet_MELON_SEEDS");
        public static readonly string BucketEmpty = Get("ItemSet_BUCKET_EMPTY");
        public static readonly string BucketMilk = Get("ItemSet_BUCKET_MILK");
        public static readonly string BucketWater = Get("ItemSet_BUCKET_WATER");
        public static readonly string BucketLava = Get("ItemSet_BUCKET_LAVA");
        public static readonly string Feather = Get("ItemSet_FEATHER");
        public static readonly string Silk = Get("ItemSet_Silk");
        public static readonly string MobSpawner = Get("Mob_Spawner");
        public static readonly string Fence = Get("ItemSet_FENCE");

        // Fills the whole group at the first read of any text, not earlier.
        static Items()
        {
        }
    }
}
