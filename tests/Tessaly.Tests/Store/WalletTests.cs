/*
 * Tests the wallet: its backup text, when a copy from the server may replace it, what purchases do
 * to it, and that it survives a sudden end. Account holds coins, resurrections, purchases and a
 * version number, while StoreManager makes the purchases and tells of their outcome through
 * events. EncodePurchases gives the state as one text, which makes it easy to compare before and
 * after an operation. KillAndRestart imitates a crash by bringing back the preferences file as it
 * was before the orderly stop.
 */
using Tessaly.Blocks;
using Tessaly.Settings;
using Tessaly.Store;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class WalletTests : IDisposable
{
    /// <summary>
    /// The test of the exact text builds this same state, so it can serve both as the expected
    /// output and as a valid copy from the server.
    /// </summary>
    private const string Backup = "{\nCoins: 120,\nMarketOperationVersion: 7,\nResurrections: 2,\nPurchaseId: a1,\nPurchaseId: b2,\n}";
    private readonly TestApplication _application = new();

    public WalletTests() => Manager.LoadBuiltInItems();

    private static Account Wallet => Account.Instance;

    private static StoreManager Manager => StoreManager.Instance;

    public void Dispose() => _application.Dispose();

    [Fact]
    public void The_backup_text_is_exact()
    {
        // Even without purchases the line for them is written, with nothing after the colon.
        Assert.Equal("{\nCoins: 0,\nMarketOperationVersion: 0,\nResurrections: 0,\nPurchaseId: ,\n}", Wallet.EncodePurchases());
        (Wallet.Coins, Wallet.MarketOperationVersion, Wallet.Resurrections, Wallet.Purchases) = (120, 7, 2, "a1&b2");
        // Purchases are held as one string, joined by &, and each becomes a line of its own here.
        Assert.Equal(Backup, Wallet.EncodePurchases());
    }

    /// <summary>
    /// A copy with version 7 replaces version 6 but not another 7. The broken copies with version 9
    /// would be new enough, so only their content can be the reason for refusing them: a negative
    /// amount, a number too large for an int, an open quotation mark, or a version hidden in a
    /// nested block.
    /// </summary>
    [Theory]
    [InlineData(Backup, 6, true)]
    [InlineData(Backup, 7, false)]
    [InlineData("", 0, false)]
    [InlineData("Coins: 5", 0, false)]
    [InlineData("MarketOperationVersion: 9\nCoins: -1", 0, false)]
    [InlineData("MarketOperationVersion: 9\nResurrections: -1", 0, false)]
    [InlineData("MarketOperationVersion: 9\nCoins: 99999999999", 0, false)]
    [InlineData("MarketOperationVersion: 9\nPurchaseId: \"a", 0, false)]
    [InlineData("Old: {\nMarketOperationVersion: 9\n}", 0, false)]
    public void Only_a_sound_and_newer_copy_replaces_the_wallet(string text, int localVersion, bool isTaken)
    {
        (Wallet.Coins, Wallet.MarketOperationVersion) = (33, localVersion);
        string before = Wallet.EncodePurchases();
        var answers = new List<bool>();
        Wallet.PurchasesRestored += answers.Add;

        Wallet.DecodePurchases(text);

        Assert.Equal([isTaken], answers);
        // A refused copy must change nothing at all, not even the fields that could be read before
        // the error.
        Assert.Equal(isTaken ? text : before, Wallet.EncodePurchases());
        // The store becomes ready after a refusal as well; a bad copy must not lock the player
        // out.
        Assert.True(Manager.IsInitialized);
    }

    [Fact]
    public void A_wallet_that_was_never_used_takes_whatever_the_server_has()
    {
        // Version 0 is not newer than the local 0. It is taken because the local wallet is unused;
        // in the test above, where there were already 33 coins, an equal version was refused.
        Wallet.DecodePurchases("Coins: 100\nMarketOperationVersion: 0");
        Assert.Equal(100, Wallet.Coins);
    }

    [Fact]
    public void A_newer_copy_switches_its_goods_on_before_the_store_is_ready()
    {
        var events = new List<string>();
        Wallet.SkinUnlocked += _ => events.Add("skin unlocked");
        Manager.PurchaseSucceeded += item => events.Add(item.Id);
        Manager.MarketUpdated += () => events.Add($"ready, compass {Wallet.IsCompassUnlocked}");
        Wallet.DecodePurchases("MarketOperationVersion: 1\nPurchaseId: Knight\nPurchaseId: compass\nPurchaseId: resurrections");
        // The goods come before the ready event, whose handlers may rely on the compass being on.
        // SkinUnlocked stays silent for a restored skin.
        Assert.Equal(["compass", "Knight", "ready, compass True"], events);
        // Resurrections are used up and have a counter of their own, so naming them among the
        // purchases gives none.
        Assert.Equal(0, Wallet.Resurrections);
    }

    /// <summary>
    /// With a price of 10.5, 11 coins are enough and 10 are taken, leaving 1. With 10 coins the
    /// sale fails for want of 0.5, and nothing is taken.
    /// </summary>
    [Theory]
    [InlineData(100, 100f, 0, null)]
    [InlineData(99, 100f, 99, 1f)]
    [InlineData(11, 10.5f, 1, null)]
    [InlineData(10, 10.5f, 10, 0.5f)]
    public void The_whole_price_must_be_there_and_its_whole_part_is_taken(int coins, float price, int left, float? shortfall)
    {
        // Stays null if no failure is reported, which is how a successful sale is recognised.
        float? missing = null;
        Manager.PurchaseFailed += (_, amount) => missing = (float?)amount;
        Wallet.Coins = coins;
        Manager.Purchase(new CompassStoreItem(new PriceListEntry("compass", StoreItemType.Compass, price)));
        Assert.Equal((left, shortfall, shortfall == null), (Wallet.Coins, missing, Wallet.IsCompassUnlocked));
    }

    [Fact]
    public void Durable_goods_are_recorded_once_and_a_pack_through_its_skins()
    {
        Wallet.Coins = 5000;
        foreach (string id in new[] { "resurrections", "resurrections", "King", "King", "no such thing" })
            Manager.Purchase(id);
        // Two purchases of resurrections give 3 each and leave no entry. King is recorded once
        // although it was asked for twice, and the unknown id does nothing.
        Assert.Equal(("King", 6, 4), (Wallet.Purchases, Wallet.Resurrections, Wallet.MarketOperationVersion));
        // Ids are compared with regard to case.
        Assert.False(Wallet.IsItemAlreadyBought("king"));

        Manager.Purchase(SkinPackSet.MedievalPackId);
        // King belongs to this pack and is already owned. The comparison of the sorted lists would
        // fail if it were recorded a second time.
        Assert.Equal(SkinPackSet.MedievalSkinPack.Skins.Select(static skin => skin.Id).Order(), Wallet.GetPurchases().Order());
    }

    [Fact]
    public void Coins_neither_overflow_nor_go_below_zero()
    {
        Wallet.Coins = int.MaxValue - 1;
        // The pack holds 100 coins, but only one more fits. The sum must stop at the largest int
        // instead of turning negative.
        Manager.Purchase("coins_small_pack");
        Assert.Throws<ArgumentOutOfRangeException>(() => Wallet.Coins = -1);
        Assert.Equal(int.MaxValue, Wallet.Coins);
    }

    /// <summary>
    /// 150 pieces make two full stacks of 64 and a rest of 22. The id decides which item it is,
    /// with regard to case, so "Gold" gives nothing.
    /// </summary>
    [Theory]
    [InlineData("gold_heap", "108 x 64, 108 x 64, 108 x 22")]
    [InlineData("diamond", "111 x 64, 111 x 64, 111 x 22")]
    [InlineData("Gold", "")]
    public void Resources_come_in_stacks(string id, string expected)
    {
        var stacks = new List<ItemStack>();
        Wallet.ResourcePurchased += stacks.Add;
        Manager.Purchase(new ResourcesStoreItem(new PriceListEntry(id, StoreItemType.Resources, PurchasedAmount: 150)));
        Assert.Equal(expected, string.Join(", ", stacks.Select(static stack => $"{stack.ItemId} x {stack.StackSize}")));
    }

    [Fact]
    public void Every_operation_is_on_disk_when_it_ends()
    {
        // The order matters. The coins pay for the next two purchases, a resurrection must be
        // owned before it can be used, and the backup comes last because it replaces the whole
        // wallet.
        Action[] operations =
        [
            () => Manager.Purchase("coins_medium_pack"),
            () => Manager.Purchase("resurrections"),
            () => Manager.Purchase("Knight"),
            () => Wallet.ResurrectPlayer(),
            () => FreeCoinsManager.Instance.Purchase((FreeCoinsItem)Manager.GetItem("sponsored_video")!),
            () => Wallet.DecodePurchases(Backup),
        ];
        foreach (Action operation in operations)
        {
            string before = Wallet.EncodePurchases();
            operation();
            string after = Wallet.EncodePurchases();
            KillAndRestart();
            // Makes sure that the operation changed something; otherwise the comparison after it
            // would prove nothing about saving.
            Assert.NotEqual(before, after);
            Assert.Equal(after, Wallet.EncodePurchases());
        }
    }

    [Fact]
    public void The_coins_of_an_older_installation_are_taken_over_once()
    {
        // Leaves only the older key in the file, as if the newer one had never been written.
        File.WriteAllText(PreferencesFile, "Coins=70\n");
        KillAndRestart();
        Manager.Purchase("coins_small_pack");
        // The second start must not add the older 70 again: 70 + 100 stays 170.
        KillAndRestart();
        Assert.Equal(170, Wallet.Coins);
    }

    /// <summary>
    /// In the first case the key is unreadable, so the server's 120 are taken although the local
    /// version is newer. In the second, 150 has become 050, which must be noticed as damage and not
    /// believed. In the third only another entry is hurt, so the 150 coins stay.
    /// </summary>
    [Theory]
    [InlineData(8, "WalletCoins=", "WalletCoins?", 120)]
    [InlineData(7, "WalletCoins=1", "WalletCoins=0", 120)]
    [InlineData(7, "Rated=", "Rated?", 150)]
    public void Only_coins_that_damage_took_come_back_from_the_server(int version, string text, string damaged, int expected)
    {
        (Wallet.Coins, Wallet.MarketOperationVersion) = (150, version);
        // Puts both values into the file, so that there is something to damage.
        Preferences.SaveNow();
        File.WriteAllText(PreferencesFile, File.ReadAllText(PreferencesFile).Replace(text, damaged));
        KillAndRestart();
        Wallet.DecodePurchases(Backup);
        Assert.Equal(expected, Wallet.Coins);
    }

    private string PreferencesFile => Path.Combine(_application.DataFolder, "preferences.txt");

    /// <summary>Starts again with what was on disk, without the save of an orderly end.</summary>
    private void KillAndRestart()
    {
        // Must be read before Stop, which saves in an orderly way and would hide an operation that
        // had not reached the disk by itself.
        byte[] onDisk = File.ReadAllBytes(PreferencesFile);
        Application.Stop();
        File.WriteAllBytes(PreferencesFile, onDisk);
        Application.Start(_application.DataFolder);
        OptionsStorage.Init();
        // The price list is held in memory only, so it has to be loaded again before anything can
        // be bought.
        Manager.LoadBuiltInItems();
    }
}
