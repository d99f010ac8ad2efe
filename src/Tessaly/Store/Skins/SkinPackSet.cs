using Tessaly.Foundation;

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

    private static readonly PerRun<SkinPack[]> All = new(static () => Array.ConvertAll(
        SkinTable.Rows, row => new SkinPack(row.Pack).Init(row.Skins.Select((key, index) => new Skin(index, key)))));

    private static readonly PerRun<List<SkinPack>> Listed = new(static () => [.. All.Value]);

    /// <summary>All nine packs, whatever the catalogue offers.</summary>
    public static IReadOnlyList<SkinPack> AllPacks => All.Value;

    /// <summary>The packs in the order in which they are shown. A pack's place here is part of a skin's value.</summary>
    public static IReadOnlyList<SkinPack> SkinPacks => Listed.Value;

    public static SkinPack DefaulSkinPack => GetPack(DefaultSkinPackId);

    public static SkinPack ChristmasSkinPack => GetPack(ChristmasPackId);

    public static SkinPack MarvelSkinPack => GetPack(MarvelSkinPackId);

    public static SkinPack FuturistickSkinPack => GetPack(FuturisticPackId);

    public static SkinPack CartoonSkinPack => GetPack(CartoonSkinPackId);

    public static SkinPack MedievalSkinPack => GetPack(MedievalPackId);

    public static SkinPack MiscSkinPack => GetPack(MiscPackId);

    public static SkinPack MonstersSkinPack => GetPack(MonstersPackId);

    public static SkinPack SportSkinPack => GetPack(SportPackId);

    /// <summary>Takes the prices from the catalogue, and withdraws the locked skins that it doesn't offer.</summary>
    public static void UpdateSkins()
    {
        foreach (Skin skin in SkinPacks.SelectMany(pack => pack.Skins))
        {
            if (StoreManager.Instance.GetItem(skin.Id) is { } item)
                skin.Price = (int)item.Price;
            else if (!skin.IsUnlocked)
                skin.IsAvailable = false;
        }
    }

    /// <summary>Keeps the default pack and those that the catalogue lists.</summary>
    public static void UpdateAvailableSkinPacks() =>
        Listed.Value.RemoveAll(pack => pack != DefaulSkinPack && StoreManager.Instance.GetItem(pack.Id) == null);

    /// <summary>The pack's place in <see cref="SkinPacks"/>; 0 when it isn't listed.</summary>
    public static int GetSkinPackIndex(SkinPack skinPack) => Math.Max(0, Listed.Value.LastIndexOf(skinPack));

    public static SkinPack? GetSkinPackById(string id) => Listed.Value.Find(pack => pack.Id == id);

    private static SkinPack GetPack(string id) => All.Value.First(pack => pack.Id == id);
}
