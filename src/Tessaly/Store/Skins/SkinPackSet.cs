namespace Tessaly.Store;

/// <summary>The packs of skins, as the wallet and the catalogue leave them.</summary>
public static class SkinPackSet
{
    public const string DefaultSkinPackId = "default";
    public const string ChristmasPackId = "christmas";
    public const string MarvelSkinPackId = "marvel";
    public const string FuturisticPackId = "futuristic";
    public const string CartoonSkinPackId = "cartoon";
    public const string MedievalPackId = "medieval";
    public const string MiscPackId = "misc";
    public const string MonstersPackId = "monsters";
    public const string SportPackId = "sport";

    private static Table? _table;

    /// <summary>All nine packs, whatever the catalogue offers.</summary>
    public static IReadOnlyList<SkinPack> AllPacks => Current.All;

    /// <summary>The packs in the order in which they are shown. A pack's place here is part of a skin's value.</summary>
    public static SkinPack[] SkinPacks => Current.Listed;

    public static SkinPack DefaulSkinPack => GetPack(DefaultSkinPackId);

    public static SkinPack ChristmasSkinPack => GetPack(ChristmasPackId);

    public static SkinPack MarvelSkinPack => GetPack(MarvelSkinPackId);

    public static SkinPack FuturistickSkinPack => GetPack(FuturisticPackId);

    public static SkinPack CartoonSkinPack => GetPack(CartoonSkinPackId);

    public static SkinPack MedievalSkinPack => GetPack(MedievalPackId);

    public static SkinPack MiscSkinPack => GetPack(MiscPackId);

    public static SkinPack MonstersSkinPack => GetPack(MonstersPackId);

    public static SkinPack SportSkinPack => GetPack(SportPackId);

    // What is unlocked follows from one wallet, so another wallet starts with a table of its own.
    private static Table Current => _table?.Owner == Account.Instance ? _table : _table = new Table(Account.Instance);

    /// <summary>Takes names and prices from the catalogue, and withdraws the locked skins that it doesn't offer.</summary>
    public static void UpdateSkins()
    {
        foreach (Skin skin in SkinPacks.SelectMany(pack => pack.Skins))
        {
            if (StoreManager.Instance.GetItem(skin.Id) is { } item)
            {
                skin.Price = (int)item.Price;
                skin.Name = item.Name;
            }
            else if (!skin.IsUnlocked)
            {
                skin.IsAvailable = false;
            }
        }
    }

    /// <summary>Keeps the default pack and those that the catalogue lists.</summary>
    public static void UpdateAvailableSkinPacks() =>
        Current.Listed = [DefaulSkinPack, .. SkinPacks.Where(pack => StoreManager.Instance.GetItem(pack.Id) != null)];

    /// <summary>The pack's place in <see cref="SkinPacks"/>; 0 when it isn't listed.</summary>
    public static int GetSkinPackIndex(SkinPack skinPack) => Math.Max(0, Array.LastIndexOf(SkinPacks, skinPack));

    public static SkinPack? GetSkinPackById(string id) => Array.Find(SkinPacks, pack => pack.Id == id);

    private static SkinPack GetPack(string id) => Current.All.First(pack => pack.Id == id);

    private sealed class Table
    {
        public Table(Account owner)
        {
            Owner = owner;
            Listed = All = Array.ConvertAll(
                SkinTable.Rows, row => new SkinPack(row.Pack).Init(row.Skins.Select((key, index) => new Skin(index, key))));
        }

        public Account Owner { get; }

        public SkinPack[] All { get; }

        public SkinPack[] Listed { get; set; }
    }
}
