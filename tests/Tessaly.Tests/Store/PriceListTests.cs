/*
 * Checks the store's price list from its text format up to the choice between the served, the
 * cached and the built-in list. The first tests feed text straight to JsonUtils or to LoadItems.
 * The later ones write a cache with FileHelper and see which list LoadPriceList or Init settles
 * on. Settings are written before the code that reads them runs, and TestApplication provides the
 * data folder for both settings and cache.
 */
using Engine.Widgets;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class PriceListTests : IDisposable
{
    /// <summary>
    /// Both lists offer a compass, so the id of the compass found tells which list was used.
    /// </summary>
    private const string Served = "{\nid: served\ntype: COMPASS\n}";
    private const string Cached = "{\nid: cached\ntype: COMPASS\n}";
    private readonly TestApplication _application = new();

    private static StoreManager Manager => StoreManager.Instance;

    public void Dispose() => _application.Dispose();

    /// <summary>
    /// The flag is reversed in the format: 0 stands for consumable and 1 for not consumable.
    /// </summary>
    internal static string Record(
        string id, string type, float price = 0f, int amount = 0, string description = "-", bool consumable = false) =>
        $"{{\nid: {id}\ntype: {type}\nprice: {price}\npurchased_amount: {amount}\n"
        + $"description: {description}\nconsumable: {(consumable ? 0 : 1)}\n}}\n";

    /// <summary>
    /// A value that starts with a quote runs to its last quote, so commas and quotes in between
    /// stay. Without quotes a single trailing comma is dropped, which leaves "a,b," of "a,b,,". A
    /// quote that first appears inside the text is an error.
    /// </summary>
    [Theory]
    [InlineData("  \"abc\" ", "abc")]
    [InlineData("5,", "5")]
    [InlineData("a,b,,", "a,b,")]
    [InlineData("\"a:b,\"c\",", "a:b,\"c")]
    [InlineData("  ", "")]
    [InlineData("a\"b", null)]
    public void Values_lose_their_quotes_or_their_last_comma(string text, string? expected)
    {
        if (expected == null)
            Assert.Throws<FormatException>(() => JsonUtils.ClearString(text));
        else
            Assert.Equal(expected, JsonUtils.ClearString(text));
    }

    [Fact]
    public void Lines_are_read_by_the_rules_of_the_format()
    {
        // Keys are prefixed with the names of the enclosing blocks, innermost first, so k in B in
        // A becomes B_A_k. A repeated key joins its values with &, and lines that lack a key or a
        // value are skipped.
        Assert.Equal(
            new Dictionary<string, string> { ["B_A_k"] = "1", ["A_k"] = "2", ["k"] = "3&4:5" },
            JsonUtils.ParseSavedPurchases("{\r\nA: {\nB: {\nk: 1\n}\nk: 2\n},\n}\nk: 3\nk::4:5\n:6\nempty:"));
        // A line before the first brace is lost, and so is a value with an unclosed quote. The
        // second opening brace starts no new record, so both ids join to a&b, and the line after
        // the closing brace still lands in the same record.
        Assert.Equal(
            [new Dictionary<string, string> { ["id"] = "a&b", ["late"] = "{" }],
            JsonUtils.ParsePurchaesList("lost: 1\n{\nid: a\nname: \"open\n{ \nid: b\n}\nlate: {"));
        // The space before 70 is kept, a doubled bracket does no harm, and a pair without a value
        // is left out.
        Assert.Equal([new("1", "50"), new("2", " 70")], JsonUtils.ParseAdditionalParams("pay [1:50] or [[2: 70][3:]").ToArray());
    }

    [Fact]
    public void Records_become_items_with_their_bonuses()
    {
        Manager.LoadItems("{\nid: gold_small\ntype: RESOURCES\nprice: 100\npurchased_amount: 10\nconsumable: 0\n}\n"
            + Record("gold_big", "RESOURCES", 400, 50) + Record("gold_small", "COMPASS") + Record("diamond", "RESOURCES", 10, 50)
            + Record("few", "COINS", 0.99f, 100) + Record("many", "COINS", 4.99f, 550) + Record("gift", "COINS", 0, 10)
            + Record("thing", "ITEM") + Record("odd", "coins") + Record("YouTube", "FREE_COINS"));

        // The bonus compares an item with the smaller one of its kind: gold_small gives 10 for
        // 100, so 400 would buy 40, and the 50 in gold_big are 25 percent more. An item without a
        // price gets no bonus. The second gold_small is not listed because the id is taken, and
        // neither are the last three records.
        Assert.Equal(
            [("gold_small", 0), ("gold_big", 25), ("diamond", 0), ("few", 0), ("many", 10), ("gift", 0)],
            Manager.AllItems().Values.Select(static item => (item.Id, item.DiscountPercent)));
        Assert.True(Manager.GetItem("gold_small") is ResourcesStoreItem { Price: 100f, PurchasedAmount: 10, Consumable: true });
        Assert.Equal((true, true, false), (Manager.IsResourcesAvailable, Manager.IsCompassAvailable, Manager.IsResurrectionsAvailable));
    }

    /// <summary>
    /// The order is served, cached, built-in, and the built-in compass has the id "compass". One
    /// bad value, such as a price that is negative or no number, rejects the whole list and not
    /// just its record.
    /// </summary>
    [Theory]
    [InlineData(Served, Cached, "served")]
    [InlineData(null, Cached, "cached")]
    [InlineData("<html>Welcome to our network</html>", Cached, "cached")]
    [InlineData(Served + "\n{\nid: b\ntype: SKIN\nprice: cheap\n}", Cached, "cached")]
    [InlineData("{\nid: b\ntype: SKIN\nprice: -100\n}", null, "compass")]
    [InlineData("{\nid: b\ntype: SKIN\nprice: NaN\n}", "{\nid: b\ntype: SKIN\nconsumable: yes\n}", "compass")]
    public void The_first_sound_list_counts_and_is_cached(string? served, string? cached, string compassId)
    {
        using var web = new LoopbackWeb();
        if (served != null)
            web.Pages["/purchases-com.ondrigo.tessalyq.txt"] = served;
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"),
            $"GameServerHost = 127.0.0.1\nWorldWebPort = {new Uri(web.Address).Port}\n");
        if (cached != null)
            FileHelper.RewritePriceList(cached);

        Manager.Init();
        // No game time passes here, and the loop has no limit, so Init has to report a loaded list
        // even when the server's answer is useless.
        while (!Manager.IsConfigLoaded)
            _application.Step(seconds: 0d);

        Assert.Single(web.Requests);
        Assert.Equal(compassId, Assert.Single(Manager.AllItems().Values.OfType<CompassStoreItem>()).Id);
        Assert.Contains($"id: {compassId}", FileHelper.LoadPriceList());
    }

    [Fact]
    public void A_cache_that_cannot_be_deciphered_gives_way_to_the_built_in_list()
    {
        LoggedErrors.Expect("Error decrypting");
        FileHelper.RewritePriceList(Cached);
        File.WriteAllText(Constants.PriceListFilePath, "ten bytes.");
        var catalogue = new StoreItemSet();
        catalogue.InitDefaultItems();
        Assert.True(catalogue.CompassAvailable);
        Assert.Equal(FileHelper.LoadBuiltInPriceList(), FileHelper.LoadPriceList());
    }

    [Fact]
    public void A_list_of_the_server_counts_until_the_game_brings_a_newer_one()
    {
        // A cache counts only while the preference PriceListBasis still matches the built-in list
        // that it replaced.
        FileHelper.RewritePriceList(Cached);
        Assert.Equal(Cached, FileHelper.LoadPriceList());
        // What an update of the game changes is the list that the kept one was to replace.
        Preferences.SetString(Constants.Prefs.PriceListBasis, "another list");
        Assert.Equal(FileHelper.LoadBuiltInPriceList(), FileHelper.LoadPriceList());
    }

    [Theory]
    [InlineData("PriceListKey = short", "Error encrypting")]
    [InlineData("PriceListVector = far more than sixteen letters", "Error encrypting")]
    [InlineData("PriceListKey =", null)]
    public void A_key_that_is_none_costs_the_cache_at_most(string setting, string? error)
    {
        if (error != null)
            LoggedErrors.Expect(error);
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"), $"{Shopper.NoServer}{setting}\n");
        // If encrypting fails, the error is logged instead of thrown and no usable cache remains,
        // so the built-in list is what loads afterwards.
        FileHelper.RewritePriceList(Cached);
        Manager.Init();
        _application.WaitFor("the price list", static () => Manager.IsConfigLoaded);
        Assert.True(Manager.IsCompassAvailable);
        Assert.Equal(error == null ? Cached : FileHelper.LoadBuiltInPriceList(), FileHelper.LoadPriceList());
    }

    [Fact]
    public void The_built_in_list_has_every_skin_and_a_name_and_a_picture_for_all_else()
    {
        Manager.LoadBuiltInItems();
        ILookup<StoreItemType, string> ids = Manager.AllItems().Values.ToLookup(static item => item.Type, static item => item.Id);
        // Comparing sorted sequences finds a missing skin as well as one that is listed twice.
        Assert.Equal(SkinPackSet.AllPacks.SelectMany(static pack => pack.Skins).Select(static skin => skin.Id).Order(),
            ids[StoreItemType.Skin].Order());
        // The first pack is not for sale as a pack.
        Assert.Equal(SkinPackSet.AllPacks.Skip(1).Select(static pack => pack.Id).Order(), ids[StoreItemType.SkinPack].Order());

        Sprite icon = new SceneObject("Icon").Add<Sprite>();
        Assert.All(Manager.AllItems().Values, item =>
        {
            Assert.NotEmpty(item.Name);
            Assert.DoesNotContain("#!#", item.Name + item.Description);
            // One sprite serves all items, so an item without a picture of its own can't end up
            // with its id as the sprite's name. Skins are exempt.
            StoreIcons.Show(icon, item.Id);
            Assert.True(item is SkinStoreItem || icon.SpriteName == item.Id, "no picture");
        });
    }
}
