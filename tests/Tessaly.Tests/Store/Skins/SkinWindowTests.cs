/*
 * Drives the skin window with simulated fingers and keys: choosing, previewing, buying, and
 * exporting a skin as a picture. The window is cloned inactive, so nothing opens until a test
 * calls Show, mostly through Open, which first loads a price list and waits for the wallet.
 * Purchases lead through a preview and a buying dialog, and perhaps the coins store, before they
 * come back to the list. The tests then compare the visible cells with the wallet and the stored
 * skin. The flag passed with each Closed event is collected, to check when the window reports its
 * end.
 */
using Engine.Widgets;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class SkinWindowTests : IDisposable
{
    private const string Heroes = SkinPackSet.MarvelSkinPackId;
    private readonly TestApplication _app = new();
    /// <summary>
    /// Made after the application, since fields are initialised in the order in which they are
    /// written.
    /// </summary>
    private readonly SkinListWnd _window = SkinTemplates.SkinList.Clone<SkinListWnd>(new SceneObject("UI"), isActive: false);
    private readonly List<bool> _closings = [];

    public SkinWindowTests()
    {
        // Written before any window is shown, and so before a test touches the store.
        File.WriteAllText(Path.Combine(_app.DataFolder, "settings.txt"), Shopper.NoServer);
        OptionsStorage.SetPlayerName("Mira");
        _window.Closed += _closings.Add;
    }

    public void Dispose() => _app.Dispose();

    private static SkinPreviewWnd Preview => Scenes.FindOnly<SkinPreviewWnd>();

    private static BuyItemWnd BuyDialog => Scenes.FindOnly<BuyItemWnd>();

    private string Pictures => Path.Combine(_app.DataFolder, "pictures");

    /// <summary>A price list with the heroes' pack and some skins.</summary>
    internal static string PriceList(int packPrice, params (string Id, float Price)[] skins) =>
        $"{{\nid: {Heroes}\ntype: SKIN_PACK\nprice: {packPrice}\n}}\n"
        + string.Concat(skins.Select(skin => FormattableString.Invariant($"{{\nid: {skin.Id}\ntype: SKIN\nprice: {skin.Price}\n}}\n")));

    [Fact]
    public void The_window_waits_for_the_price_list_and_opens_on_the_worn_skin()
    {
        SkinHelper.SaveSkin(7, 22);
        _window.Show("", inGame: false);
        // Without a price list the window must keep showing its loader and no cells, however many
        // frames go by.
        _app.Step(3);
        Assert.True(_window.Frame.Loader.Enabled);
        Assert.Empty(_window.SkinsViews);

        StoreManager.Instance.LoadBuiltInItems();
        _app.WaitFor("the skins", () => !_window.Frame.IsBusy);
        // Single fails on none as well as on several, so exactly one cell may be marked as worn.
        SkinItemView worn = Assert.Single(_window.SkinsViews.Values, cell => cell.IsSelected);
        Assert.Equal("Basilisk", worn.Skin.Id);

        Click(_window.SkinPackDropDownMenu.Button);
        // Row 0 is the default pack. The worn skin belongs to another pack, so none of the cells
        // shown may be marked.
        Click(_window.SkinPackDropDownMenu.Rows[0]);
        Assert.DoesNotContain(_window.SkinsViews.Values, cell => cell.IsSelected);
        Click(_window.SkinsViews[23]);
        // The default skins are free, so one click wears the skin at once: 0 * 256 + 23.
        Assert.Equal(23, OptionsStorage.Skin);
    }

    [Fact]
    public void A_value_outside_the_table_opens_the_default_pack()
    {
        // Neither pack 77 nor skin 24 exists. The window must fall back just as the figure does,
        // to the first skin of the default pack.
        SkinHelper.SaveSkin(77, 24);
        Open("");
        Assert.Equal("red", Assert.Single(_window.SkinsViews.Values, cell => cell.IsSelected).Skin.Id);
    }

    [Fact]
    public void A_player_without_coins_fetches_some_and_finds_the_skin_waiting()
    {
        Open(Heroes);
        Click(_window.SkinsViews[13]);
        Click(Preview.BuyBtn);
        // The wallet is empty, so the whole price of 100 is missing.
        Assert.Equal(string.Format(LangResources.Store.NeedXCoins, 100), BuyDialog.Description.Text);

        Click(BuyDialog.BuyMoreCoinsBtn);
        // The skin list makes way for the coins store, but it is only hidden: the check of the
        // closings at the end shows that it did not report being closed.
        Assert.True(StoreWnd.IsCoinsShowing && !SkinListWnd.IsShowing);
        // Stands for a purchase of coins, so that the way back can be tested with a known sum.
        Account.Instance.Coins = 130;
        Click(Scenes.FindOnly<StoreWnd>().Frame.BackButton);
        Assert.Equal(13, Preview.Skin!.Index);

        Click(Preview.BuyBtn);
        // 130 - 100 leaves 30. The purchase also puts the skin on: pack 2 and skin 13 make 0x020D.
        Assert.Equal((30, (short)0x020D), (Account.Instance.Coins, OptionsStorage.Skin));
        Assert.True(_window.SkinsViews[13] is { IsSelected: true, PriceField.IsActive: false });
        Click(_window.SkinPackDropDownMenu.Button);
        // One of 24 skins is owned, so the count is shown and the tick for a complete pack is not.
        Assert.True(_window.SkinPackDropDownMenu.SelectedItem is { SkinCountLabel: { IsEnabled: true, Text: "1/24" },
            ChechkIcon.IsEnabled: false });

        // What is bought is not offered again, and the opener still learns that it opened the window in a game.
        _window.Show(Heroes, inGame: true);
        Assert.False(_window.Frame.IsBusy);
        Click(_window.MoreCoinsButton);
        Click(Scenes.FindOnly<StoreWnd>().Frame.BackButton);
        Click(_window.Frame.BackButton);
        // Exactly one report, with the flag from the latest Show. The two trips to the coins store
        // added none.
        Assert.Equal([true], _closings);
    }

    [Fact]
    public void A_bought_pack_leaves_nothing_to_buy()
    {
        Account.Instance.Coins = 900;
        Open(Heroes);
        Click(_window.BuySkinPackBtn);
        Click(BuyDialog.BuyBtn);

        // The pack costs 900 and is recorded as its 24 skins, so there are 24 purchases and no
        // entry for the pack itself.
        Assert.Equal((0, 24), (Account.Instance.Coins, Account.Instance.GetPurchases().Length));
        Assert.DoesNotContain(_window.SkinsViews.Values, cell => cell.PriceField.IsActive);
        Assert.False(_window.BuySkinPackBtn.Enabled || _window.FreeGroup.IsActive || _window.Frame.IsBusy);
    }

    /// <summary>
    /// Captain is the skin in the open preview, so its offer is pointless once the wallet has it.
    /// Cat is another skin of the same pack, and its arrival must not disturb the preview.
    /// </summary>
    [Theory]
    [InlineData("Captain", false)]
    [InlineData("Cat", true)]
    public void Only_the_offer_of_what_came_with_the_servers_wallet_is_withdrawn(string owned, bool staysOpen)
    {
        Open(Heroes);
        Click(_window.SkinsViews[0]);
        SkinPreviewWnd preview = Preview;
        // Version 9 is newer than that of the unused local wallet, so this copy replaces it while
        // the preview is open.
        Account.Instance.DecodePurchases($"MarketOperationVersion: 9\nCoins: 300\nPurchaseId: {owned}");
        _app.Step(2);
        Assert.Equal((staysOpen, staysOpen), (preview.Enabled, _window.Frame.IsBusy));
        // In both cases the list must stay on the heroes and take the price off the skin that is
        // now owned.
        Assert.Equal((Heroes, false),
            (_window.SkinPackDropDownMenu.SelectedItem!.SkinPack.Id, _window.SkinsViews.Values.First(cell => cell.Skin.Id == owned).PriceField.IsActive));
    }

    /// <summary>
    /// The 24 skins cost 2400 one by one. A pack at 900 saves 62.5 percent, shown as 62; at 2160 it
    /// saves exactly 10, which still counts; at 2170 it saves about 9.6, and no badge appears.
    /// </summary>
    [Theory]
    [InlineData(900, "62%")]
    [InlineData(2160, "10%")]
    [InlineData(2170, null)]
    public void The_badge_tells_a_discount_from_ten_percent_on(int packPrice, string? badge)
    {
        Open(Heroes, PriceList(packPrice, [.. SkinPackSet.MarvelSkinPack.Skins.Select(skin => (skin.Id, 100f))]));
        // The first three characters are the number with its percent sign.
        Assert.Equal(badge, _window.FreeGroup.IsActive ? _window.FreeLabel.Text[..3] : null);
    }

    [Fact]
    public void Escape_closes_the_open_list_of_packs_before_the_window()
    {
        Open(Heroes);
        Click(_window.SkinPackDropDownMenu.Button);
        Assert.True(_window.SkinPackDropDownMenu.IsShoving);
        Input.Press(Key.Escape);
        _app.Step(2);
        Assert.Equal((false, true), (_window.SkinPackDropDownMenu.IsShoving, _window.Enabled));
    }

    [Fact]
    public void Dragging_turns_the_preview_and_escape_leads_back_to_the_pack()
    {
        Open(Heroes);
        Click(_window.SkinsViews[0]);
        Vector2 middle = Interface.ToScreen(Preview.PlayerIcon.SceneObject.Position);
        // The finger goes down, moves and lifts with a frame after the press and after the move.
        // The preview can so follow the drag from one frame to the next.
        Fingers.Press(Fingers.Main, middle);
        _app.Step();
        Fingers.Move(Fingers.Main, middle + new Vector2(100f, 0f));
        _app.Step();
        Fingers.Lift(Fingers.Main);
        // The camera looks along -z, so its right is -x.
        Assert.True(Preview.PlayerIcon.Figure.SceneObject.Forward.X < -0.5f);

        Input.Press(Key.Escape);
        _app.Step(2);
        Assert.Equal((_window, Heroes), (WindowStack.Top, _window.SkinPackDropDownMenu.SelectedItem!.SkinPack.Id));
        Assert.False(_window.Frame.IsBusy);
        // The figure has a camera of its own, which must not go on drawing once the preview is
        // closed.
        Assert.DoesNotContain(Scenes.FindAll<Camera>(), camera => camera.IsLive);
    }

    [Fact]
    public void An_export_saves_the_worn_skin_and_offers_its_folder()
    {
        var opened = new List<string>();
        // Records the address instead of opening a real folder on the machine that runs the test.
        Application.AddressOpener = opened.Add;
        SkinHelper.SaveSkin(4, 3);
        DefaultWnd outcome = Export();

        Texture picture = Texture.FromPng(File.ReadAllBytes(Path.Combine(Pictures, "Ice Cream Lady.png")));
        // Skin 3 of the pack begins at x = 3 * 128 = 384 and y = 512 - 64 = 448. In the export it
        // fills the upper half of a picture 128 pixels high, hence row 64 from the bottom.
        Assert.Equal(SkinPackSet.CartoonSkinPack.Material.Texture!.GetPixels(384, 448, 128, 64), picture.GetPixels(0, 64, 128, 64));
        Click(outcome.OkButton);
        Assert.Equal([Pictures + Path.DirectorySeparatorChar], opened);
        Assert.False(_window.Frame.IsBusy);
    }

    [Fact]
    public void A_picture_that_the_player_painted_on_stays()
    {
        SkinHelper.SaveSkin(4, 3);
        string path = Path.Combine(Directory.CreateDirectory(Pictures).FullName, "Ice Cream Lady.png");
        // The content differs from what the export would write, which marks the file as the
        // player's own.
        File.WriteAllText(path, "painted");
        // The first export must move on to the name with a 2. The second finds its own picture
        // there and must leave it at that.
        for (int i = 0; i < 2; i++)
            Click(Export().OkButton);
        Assert.Equal("painted", File.ReadAllText(path));
        // Saved once more, the same picture needs no third place.
        Assert.Equal(["Ice Cream Lady 2.png", "Ice Cream Lady.png"], Directory.GetFiles(Pictures).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void An_export_that_fails_says_so()
    {
        // With a file of that name in the way, the folder can't be created, so the export must
        // fail.
        File.WriteAllText(Pictures, "a file, where the folder should be");
        DefaultWnd outcome = Export();

        Assert.Equal(LangResources.Store.ProblemOccurred, outcome.Label.Text);
        Click(outcome.OkButton);
        // A failure must free the window too, or the player could not go on.
        Assert.False(_window.Frame.IsBusy);
    }

    private void Open(string pack, string? priceList = null)
    {
        // The price list must be in place before the wallet is restored and the window shown,
        // since the window stays busy until the store is ready.
        StoreManager.Instance.LoadItems(priceList ?? FileHelper.LoadBuiltInPriceList());
        StoreManager.Instance.RestorePurchaseCoroutine();
        _app.WaitFor("the wallet", static () => StoreManager.Instance.IsInitialized);
        _window.Show(pack, inGame: true);
    }

    /// <summary>Returns the dialog that tells how it went.</summary>
    private DefaultWnd Export()
    {
        // Sends the pictures into the test's own data folder and not into that of the user who
        // runs the tests. This replaces the text that the constructor wrote.
        File.WriteAllText(Path.Combine(_app.DataFolder, "settings.txt"), $"PicturesFolder = {Pictures}");
        Open("");
        Click(_window.ExportToVedezezuzButton);
        // The export begins only after the player has agreed. It then goes on over several frames,
        // so its result has to be waited for.
        Click(WindowStack.Find<DialogWnd>()!.OkButton);
        _app.WaitFor("the end of the export", static () => DefaultWnd.IsShowing);
        return WindowStack.Find<DefaultWnd>()!;
    }

    private void Click(Component target)
    {
        // Lets a window that has just opened or changed take its place before the position of the
        // target is read.
        _app.Step(3);
        Fingers.Press(Fingers.Main, Interface.ToScreen(target.SceneObject.Position));
        // Press and lift must fall into different frames to count as a click, and the two steps
        // after the lift let its effects show.
        _app.Step();
        Fingers.Lift(Fingers.Main);
        _app.Step(2);
    }
}
