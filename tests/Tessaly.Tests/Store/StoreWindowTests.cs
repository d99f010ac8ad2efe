/*
 * Tests the store window outside a real world: what it lists, how a purchase with too few coins
 * goes on, and how it opens and closes the windows it leads to. The constructor prepares settings,
 * a player name and the price list, and clones the window inactive; SetEnableState then opens it.
 * Open and OpenOffers bring it to a known view, after which the tests click by text and read
 * Listed and Offered. The _closed counter tells a store that is really closed from one that is
 * only covered by another window.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;
using static Tessaly.Tests.OnScreen;
using static Tessaly.Tests.Shopper;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class StoreWindowTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly StoreWnd _store;
    private int _closed;

    public StoreWindowTests()
    {
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"), NoServer);
        // The store asks a nameless player for a name before it shows any goods, and Open would
        // wait for them in vain.
        OptionsStorage.PlayerName = "Mira";
        StoreManager.Instance.LoadBuiltInItems();
        _store = StoreTemplates.Items.Clone<StoreWnd>(new SceneObject("UI"), isActive: false);
        _store.Closed += _ => _closed++;
    }

    public void Dispose() => _application.Dispose();

    [Theory]
    [InlineData(GameType.Survival, true, "gold_small_pack")]
    [InlineData(GameType.Survival, false, null)]
    [InlineData(GameType.Creative, true, null)]
    public void Resources_are_sold_in_a_survival_game_only(GameType gameType, bool inGame, string? offered)
    {
        // Set before the window opens, as the list of goods depends on it.
        Globals.GameType = gameType;
        Open(inGame, StoreItemType.Resources, BlockSet.GOLD_INGOT_ID);
        // Outside a survival game both the offer and the diamonds in the list must be missing,
        // even though a resource was asked for.
        Assert.Equal((offered, offered != null), (Offered, Listed.Contains("diamond_large_pack")));
    }

    [Fact]
    public void Lacking_coins_the_player_gets_some_and_is_offered_the_same_item_again()
    {
        // The compass costs 250, so 150 coins are missing.
        Account.Instance.Coins = 100;
        Open();
        Assert.DoesNotContain("remove_ads", Listed);
        Choose("compass");
        Click("Store_BUY");
        Assert.True(Shows(string.Format(LangResources.Store.NeedXCoins, 150)));
        Click("Store_BUY_MORE_COINS");

        Assert.True(StoreWnd.IsCoinsShowing);
        Assert.DoesNotContain("free_coins", Listed);
        Assert.True(Shows("[s]$ 4.99[/s]") && Shows("FREE"));
        Choose("coins_medium_pack");
        // The medium pack adds 550 coins to the 100, and the new sum must be on the screen at
        // once.
        Assert.True(Shows("650"));
        Click("HelpWnd_BACK");

        // The store must remember the item through the detour, so that the player does not have to
        // look for it again.
        Assert.Equal("compass", Offered);
        Click("Store_BUY");
        // 650 - 250 = 400. The counter is still 0, because switching to the coins and back does
        // not close the store.
        Assert.Equal((400, true, 0), (Account.Instance.Coins, Account.Instance.IsCompassUnlocked, _closed));
        Assert.DoesNotContain("compass", Listed);
    }

    [Fact]
    public void A_pack_leads_to_its_skins_and_leaves_the_store_once_it_is_owned()
    {
        Account.Instance.Coins = 900;
        Open();
        Choose(SkinPackSet.ChristmasPackId);
        Click("SkinListWnd_BuySkinPack");
        Click("Store_BUY");
        Click("HelpWnd_BACK");
        // Buying the pack is recorded through its skins, so one of them is enough to show that it
        // went through.
        Assert.True(_store.Enabled && Account.Instance.IsItemAlreadyBought("Snowman"));
        Assert.DoesNotContain(SkinPackSet.ChristmasPackId, Listed);
    }

    [Fact]
    public void What_comes_back_with_the_servers_wallet_leaves_the_open_store()
    {
        Open();
        Choose("compass");
        // A pack counts as owned when its skins are, so the server's copy names the skins and not
        // the pack.
        IEnumerable<string> skins = SkinPackSet.ChristmasSkinPack.Skins.Select(static skin => $"PurchaseId: {skin.Id}\n");
        Account.Instance.DecodePurchases($"MarketOperationVersion: 9\nPurchaseId: compass\n{string.Concat(skins)}");
        _application.Step();
        Assert.Null(Offered);
        // Another pack must still be there; otherwise an empty list would pass the next check as
        // well.
        Assert.Contains(SkinPackSet.MonstersPackId, Listed);
        Assert.Empty(Listed.Intersect(["compass", SkinPackSet.ChristmasPackId]));
    }

    [Fact]
    public void Escape_leads_from_an_offer_to_the_store_and_then_out_of_it()
    {
        Open(type: StoreItemType.Resurrections);
        // The wallet is empty, so the click brings up the dialog about missing coins on top of the
        // store.
        Click("Store_BUY");
        Assert.True(Shows(LangResources.Store.NotEnoughCoinsTitle));
        PressEscape();
        // The first Escape takes away only the dialog, and the store is on top again without
        // having reported a close.
        Assert.Equal((0, _store, null), (_closed, WindowStack.Top, Scenes.Find<BuyItemWnd>()));
        PressEscape();
        Assert.Equal((1, null), (_closed, WindowStack.Top));
        Open();
        // The type given when the store was first opened must not live on into the next opening.
        Assert.Null(Offered);
    }

    [Fact]
    public void Closing_the_store_closes_the_windows_that_it_led_to()
    {
        OpenOffers(PriceListTests.Record("twitter_post", "FREE_COINS"));
        Choose("twitter_post");
        Assert.True(DefaultWnd.IsShowing);
        // Called directly, as happens when something other than the player's clicks ends the
        // store. The windows above must go too, and Closed must be raised only once.
        _store.Close();
        Assert.Equal((1, null, false), (_closed, WindowStack.Top, _store.IsOpen));
    }

    [Fact]
    public void A_nameless_player_is_asked_until_the_name_is_good()
    {
        OptionsStorage.PlayerName = "";
        // Open can't be used here, since it waits for goods that appear only after the name has
        // been given.
        _store.SetEnableState(true, inGame: false);
        Click("Common_CANCEL");
        Assert.Equal(1, _closed);

        _store.SetEnableState(true, inGame: false);
        Answer("Mi_ra");
        Assert.True(Shows(LangResources.Messages.EnglishOnly));
        // The underscore was refused, so the goods stay hidden and the question comes again. The
        // next answer shows that digits and spaces are allowed.
        Assert.Empty(Listed);
        ClickText(LangResources.Windows.Ok);
        Answer("Mira 2");
        _application.WaitFor("the goods", static () => Listed.Length > 0);
        Assert.Equal("Mira 2", OptionsStorage.PlayerName);
    }

    [Fact]
    public void A_failed_check_asks_again_and_a_paid_offer_leaves_the_list()
    {
        // A small local web server plays the part of the sites. It knows a single page, that of
        // "mira", which holds the text that the offer looks for.
        using var web = new LoopbackWeb();
        web.Pages["/mira"] = "www.tessaly.example";
        // Appended, so that the settings from the constructor stay in force.
        File.AppendAllText(Path.Combine(_application.DataFolder, "settings.txt"), $"TwitterAddress = {web.Address}\n");
        OpenOffers(PriceListTests.Record("twitter_post", "FREE_COINS", amount: 40, description: "See www.tessaly.example")
            + PriceListTests.Record("youtube", "FREE_COINS", description: web.Address + "/gone"));

        // This offer points to a page that does not exist, so its check must fail. The second
        // click comes while that check is running and must not open a question.
        Choose("youtube");
        Choose("twitter_post");
        _application.WaitFor("the excuse", static () => Shows(LangResources.Store.TryAgainLater));
        Assert.Null(Scenes.Find<InputWnd>());
        ClickText(LangResources.Windows.Ok);

        Choose("twitter_post");
        Answer("mirra");
        _application.WaitFor("the second question", static () => Shows(LangResources.Store.CheckTweetFailedMessage));
        // The wrong name stays in the field, so that the player can correct it and need not type
        // it again.
        Assert.Equal("mirra", Scenes.Find<InputWnd>()!.Input.Value);
        Answer("mira");
        _application.WaitFor("the coins", static () => Shows("40") && Account.Instance.Coins == 40);
        // Only the offer that was paid leaves the list; the failed one can be tried again.
        Assert.Equal(["youtube"], Listed);
    }

    [Fact]
    public void The_window_fits_a_narrow_screen()
    {
        Screen.SetSize(640, 640);
        Open();
        // The background's own width times the scale of the frame is what is seen. It must use
        // most of the screen without passing its edge, and the half unit allows for rounding.
        Assert.InRange(_store.Frame.Background.Width * _store.Frame.SceneObject.Scale.X, 600f, Interface.Width + 0.5f);
    }

    private static void Answer(string text)
    {
        // Sets the text directly instead of typing it, so the check happens only when the answer
        // is confirmed.
        Scenes.Find<InputWnd>()!.Input.Value = text;
        ClickText(LangResources.Windows.Ok);
    }

    private void Open(bool inGame = false, StoreItemType type = StoreItemType.None, byte resource = 0)
    {
        // The goods may need several frames to appear, and the step after the wait lets the window
        // finish with them before the first click.
        _store.SetEnableState(true, inGame, type, resource);
        _application.WaitFor("the goods", static () => Listed.Length > 0);
        _application.Step();
    }

    private void OpenOffers(string records)
    {
        new SceneObject("Immortal").Add<Immortal>();
        // The additional records come after the built-in list, so the normal goods, among them the
        // way to the free coins, remain.
        StoreManager.Instance.LoadItems(FileHelper.LoadBuiltInPriceList() + records);
        Open();
        Click("Store_BUY_MORE_COINS");
        Choose("free_coins");
        Assert.True(FreeCoinsWnd.IsShowing);
    }
}
