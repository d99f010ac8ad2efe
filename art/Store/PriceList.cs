using System.Text;

namespace Art.Store;

/// <summary>Writes the price list that comes with the game. The store shows the goods in this order.</summary>
public static class PriceList
{
    private const string FreePack = "default";
    private const int SkinPrice = 100;
    private const int PackPrice = 900;

    // Coin packs are priced in dollars, all else in coins. What has an amount can be bought again.
    // Offers that need a web page are left to a server's own list: the game comes without any address.
    private static readonly Row[] Goods =
    [
        new("coins_small_pack",   "COINS",         0.99m,  100),
        new("coins_medium_pack",  "COINS",         4.99m,  550),
        new("coins_large_pack",   "COINS",         9.99m,  1200),
        new("coins_huge_pack",    "COINS",         19.99m, 3000),
        new("sponsored_video",    "FREE_COINS",    0,      10, Description: "[1:10][2:15][3:20]"),
        new("resurrections",      "RESURRECTIONS", 100,    3),
        new("compass",            "COMPASS",       250),
        new("remove_ads",         "REMOVE_ADS",    1000),
        new("gold_small_pack",    "RESOURCES",     100,    10),
        new("gold_large_pack",    "RESOURCES",     400,    50),
        new("diamond_small_pack", "RESOURCES",     200,    5),
        new("diamond_large_pack", "RESOURCES",     800,    30),
    ];

    /// <summary>
    /// The free pack itself is never listed: that would give it a second place among the packs. Its skins are, for their names.
    /// </summary>
    public static string Write(IReadOnlyList<(string Id, IEnumerable<string> Skins)> packs)
    {
        var text = new StringBuilder();
        foreach (Row row in Goods
            .Concat(packs.Where(pack => pack.Id != FreePack).Select(pack => new Row(pack.Id, "SKIN_PACK", PackPrice)))
            .Concat(packs.SelectMany(pack => pack.Skins.Select(skin => new Row(skin, "SKIN", pack.Id == FreePack ? 0 : SkinPrice)))))
        {
            text.Append($"{{\nid: {row.Id}\ntype: {row.Type}\nprice: {row.Price}\n");
            if (row.Amount > 0)
                text.Append($"purchased_amount: {row.Amount}\nconsumable: 0\n");
            if (row.Description != null)
                text.Append($"description: {row.Description}\n");
            text.Append("}\n");
        }
        return text.ToString();
    }

    private sealed record Row(string Id, string Type, decimal Price, int Amount = 0, string? Description = null);
}
