/*
 * Runs the store's purchase sync against a server on loopback and checks which wallet each side
 * ends up with. Some tests start a real GameServer over a temporary folder, others a
 * ScriptedServer whose answers they choose and whose heard requests they read, and one a bare
 * TcpListener. Install comes before any use of the store, because it writes the device id and the
 * server's address. After that Sync, or RestorePurchaseCoroutine alone, starts the exchange, and
 * WaitFor steps the application until the awaited state is there.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Protocol;
using Server;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Store;
using static Protocol.GameEvent;

namespace Tessaly.Tests.Online;

/// <summary>
/// The store, account and connection are reached through static instances, so these tests must not
/// run beside others that use them; xUnit runs the tests of one collection one after another.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class WalletSyncTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test finds wallets that another one stored.
    /// </summary>
    private readonly string _serverFolder = Directory.CreateTempSubdirectory("tessaly-wallets-").FullName;

    private static StoreManager Store => StoreManager.Instance;

    public void Dispose() => Directory.Delete(_serverFolder, recursive: true);

    [Fact]
    public async Task A_wallet_filled_without_a_server_is_there_for_a_second_data_folder_with_the_same_device_id()
    {
        // Port 0 lets the system pick a free port, which is why Install is given server.Port
        // afterwards.
        await using GameServer server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = _serverFolder, Port = 0, WebPort = 0 });
        string wallet;
        using (Install("first device", server.Port))
        {
            foreach (string id in (string[])["coins_huge_pack", "compass", "monsters", "resurrections"])
                Store.Purchase(id);
            Sync();
            // The server answers in order, so the last upload is stored when this one ends.
            Sync();
            wallet = Account.Instance.EncodePurchases();
        }
        using (Install("another device", server.Port))
        {
            Sync();
            // Being logged in shows that the zero coins are the server's answer for this device
            // id, and not the result of a failed connection.
            Assert.Equal((true, 0), (Multiplayer.Instance.IsLoggedIn, Account.Instance.Coins));
        }
        // An editor may have added the end of a line.
        using (Install("first device\r\n", server.Port))
        {
            Sync();
            Assert.Equal(wallet, Account.Instance.EncodePurchases());
            Assert.Equal((1750, 3), (Account.Instance.Coins, Account.Instance.Resurrections));
            Assert.True(Account.Instance.IsCompassUnlocked && SkinPackSet.MonstersSkinPack.IsUnlocked);
        }
    }

    [Fact]
    public void Whatever_is_bought_the_server_gets_one_wallet_after_the_whole_purchase()
    {
        using var server = new ScriptedServer { Answers = { [C_LOAD_PURCHASES_REQ] = Copy("") } };
        using TestApplication application = Install("device", server.Port);
        Sync();
        var wallets = new List<string>();
        foreach (string id in (string[])["coins_huge_pack", "resurrections", "Knight", "monsters", "compass", "sponsored_video"])
        {
            if (Store.GetItem(id) is FreeCoinsItem offer)
                FreeCoinsManager.Instance.Purchase(offer);
            else
                Store.Purchase(id);
            // The wallet is noted after each purchase, as the exact content that its upload must
            // have.
            wallets.Add(Account.Instance.EncodePurchases());
        }
        WaitFor(() => server.Heard(C_SAVE_PURCHASES_REQ).Count >= wallets.Count);
        // The whole sequence is compared, so an upload sent halfway through a purchase, or by the
        // first Sync, would shift it and fail.
        Assert.Equal(wallets.Select(Upload), server.Heard(C_SAVE_PURCHASES_REQ).Select(static request => request.Data));
    }

    [Fact]
    public void A_purchase_made_while_the_servers_newer_copy_is_on_its_way_does_not_replace_it()
    {
        using var server = new ScriptedServer();
        using TestApplication application = Install("device", server.Port);
        // Sync would not do here: no answer is scripted, and the purchase has to fall between the
        // request and the copy sent by hand.
        Store.RestorePurchaseCoroutine();
        WaitFor(() => server.Heard(C_LOAD_PURCHASES_REQ).Count == 1);
        Store.Purchase("coins_small_pack");
        const string Newer = "{\nCoins: 120,\nMarketOperationVersion: 7,\nResurrections: 2,\nPurchaseId: Knight,\n}";
        server.Send(Copy(Newer));
        WaitFor(() => server.Heard(C_SAVE_PURCHASES_REQ).Count > 0);
        // Only this one: whoever leaves before the copy comes can't put it right.
        Assert.Equal(Upload(Newer), Assert.Single(server.Heard(C_SAVE_PURCHASES_REQ)).Data);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Skins_are_sold_from_the_wallet_that_another_machine_has_left(bool isLeftOpen)
    {
        using var server = new ScriptedServer { Answers = { [C_LOAD_PURCHASES_REQ] = Copy("Coins: 500\nMarketOperationVersion: 5") } };
        using TestApplication application = Install("device", server.Port);
        Sync();
        SkinListWnd window = SkinTemplates.SkinList.Clone<SkinListWnd>(new SceneObject("UI"), isActive: false);
        window.Show(SkinPackSet.MarvelSkinPackId, inGame: false);
        // The 500 coins must have been loaded and sent back before the answer changes, or the
        // window might never hold the outdated wallet.
        WaitFor(() => server.Heard(C_SAVE_PURCHASES_REQ).Count == 2);
        server.Answers[C_LOAD_PURCHASES_REQ] = Copy("Coins: 300\nMarketOperationVersion: 7\nPurchaseId: Knight");
        if (!isLeftOpen)
        {
            window.Close();
            window.Show(SkinPackSet.MarvelSkinPackId, inGame: false);
            WaitFor(static () => Account.Instance.Coins == 300);
        }
        Shopper.ClickText(SkinPackSet.MarvelSkinPack.Skins[0].Name);
        // If the window was left open, it is the click on the skin that has to bring in the other
        // machine's 300 coins.
        WaitFor(static () => Account.Instance.Coins == 300);
        Shopper.Click("Store_BUY");
        // The skin costs 100: 300 leaves 200, whereas a sale from the old wallet would leave 400
        // and lose Knight.
        Assert.Equal((200, "Knight&Captain"), (Account.Instance.Coins, Account.Instance.Purchases));
    }

    [Fact]
    public void What_is_bought_on_a_new_connection_waits_for_the_servers_copy()
    {
        using var server = new ScriptedServer { Answers = { [C_LOAD_PURCHASES_REQ] = Copy("") } };
        using TestApplication application = Install("device", server.Port);
        Sync();
        Multiplayer.Instance.HardDisconnect();
        // This logs in without asking for the purchases, so the next purchase meets a connection
        // that has not yet had the server's copy.
        Multiplayer.Instance.Greet(connected: Multiplayer.Instance.LoginWithProfile);
        WaitFor(static () => Multiplayer.Instance.IsLoggedIn);
        Store.Purchase("coins_small_pack");
        const string Newer = "{\nCoins: 120,\nMarketOperationVersion: 7,\nResurrections: 2,\nPurchaseId: Knight,\n}";
        server.Answers[C_LOAD_PURCHASES_REQ] = Copy(Newer);
        Sync();
        WaitFor(() => server.Heard(C_SAVE_PURCHASES_REQ).Count > 0);
        // Index 0 is the first upload since the server started, so neither the first Sync nor the
        // purchase may have sent one.
        Assert.Equal(Upload(Newer), server.Heard(C_SAVE_PURCHASES_REQ)[0].Data);
    }

    [Fact]
    public async Task A_refused_name_ends_the_wait_and_a_better_one_gets_through()
    {
        await using GameServer server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = _serverFolder, Port = 0, WebPort = 0 });
        using TestApplication application = Install("device", server.Port);
        // The server refuses this name, yet Sync returns only on MarketUpdated, so the refusal
        // itself has to raise it.
        OptionsStorage.SetPlayerName(new string('a', 200));
        Sync();
        Assert.False(Multiplayer.Instance.IsConnected);
        OptionsStorage.SetPlayerName("Mira");
        Sync();
        Assert.True(Multiplayer.Instance.IsLoggedIn);
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData(-1, true)]
    [InlineData(-2, false)]
    public void Silence_or_a_newer_build_ends_the_wait_unless_the_update_is_required(int? refusal, bool opens)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using TestApplication application = Install("device", ((IPEndPoint)listener.LocalEndpoint).Port);
        int? told = null;
        Store.UpdateAvailable += (code, _) => told = code;
        // AcceptSocket blocks without stepping the application, so this call must already have
        // begun to connect.
        Store.RestorePurchaseCoroutine();
        using Socket client = listener.AcceptSocket();
        WaitFor(() => client.Available > 0);
        // Silence is played on the application's clock, so the client's patience runs out without
        // a real wait. In the answer, 12 counts the bytes after it: the event, the code and ten
        // zeros. A code of -1 travels as 255.
        if (refusal == null)
            application.Step(frames: 7, seconds: 1d);
        else
            client.Send([0, 0, 0, Frames.Marker, 0, 0, 0, 12, GameEvent.S_CHECK_VERSION_RESP, (byte)refusal, .. new byte[10]]);

        // For silence both sides are null and this holds at once; otherwise it waits until
        // UpdateAvailable has passed on the code.
        WaitFor(() => told == refusal);
        Assert.Equal((opens, false), (Store.IsInitialized, Multiplayer.Instance.IsConnected));
    }

    [Fact]
    public async Task A_name_that_cannot_travel_keeps_nobody_from_the_wallet()
    {
        await using GameServer server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = _serverFolder, Port = 0, WebPort = 0 });
        using TestApplication application = Install("device", server.Port);
        OptionsStorage.SetPlayerName("José");
        Sync();
        // The name must also stay as the player typed it, not be replaced by one that can be sent.
        Assert.Equal((true, "José"), (Multiplayer.Instance.IsLoggedIn, OptionsStorage.PlayerName));
    }

    private static byte[] Copy(string wallet) => ScriptedServer.Frame(S_LOAD_PURCHASES_RES, body => NIOUtils.PutStr(body, wallet));

    /// <summary>
    /// Builds the request that the client would send for this wallet, so that tests can compare
    /// uploads byte by byte.
    /// </summary>
    private static byte[]? Upload(string wallet) => EventFactory.SavePurchasedItems(ScriptedServer.PlayerId, wallet).Data;

    /// <summary>
    /// The application is made first because its DataFolder is where both files go. The device id
    /// is written as given, line end included, and the caller disposes the result before installing
    /// the next device.
    /// </summary>
    private static TestApplication Install(string deviceId, int port)
    {
        var application = new TestApplication();
        File.WriteAllText(Path.Combine(application.DataFolder, "device.txt"), deviceId);
        File.WriteAllText(Path.Combine(application.DataFolder, "settings.txt"), $"GameServerHost = 127.0.0.1\nGameServerPort = {port}\n");
        OptionsStorage.SetPlayerName("Mira");
        Store.LoadBuiltInItems();
        return application;
    }

    private static void Sync()
    {
        bool hasEnded = false;
        // Subscribed before the start, so that a sync that ends at once is not missed. The event
        // tells only that the sync is over, not that it succeeded.
        Store.MarketUpdated += () => hasEnded = true;
        Store.RestorePurchaseCoroutine();
        WaitFor(() => hasEnded);
    }

    /// <summary>The game's clock creeps, so that its patience outlasts a server on a busy machine.</summary>
    private static void WaitFor(Func<bool> isThere)
    {
        // Each pass advances the game by 0.001 and sleeps about 3 ms, so a minute holds at most
        // some 20,000 passes, or 20 seconds of game time.
        for (var clock = Stopwatch.StartNew(); !isThere(); Thread.Sleep(3))
        {
            Application.Step(0.001);
            Assert.True(clock.Elapsed < TimeSpan.FromMinutes(1), "the sync never ended");
        }
    }
}
