/*
 * Checks when the offers for free coins pay: visiting a page, posting, following an account and
 * watching a video. The constructor writes settings that send the requests to a local web server,
 * collects opened addresses instead of starting a browser, and records each outcome. Take loads a
 * single offer, starts it and waits for the first outcome. ExpectOutcome then checks that outcome,
 * the balance and that returning to the game triggers nothing more. The settings have to be
 * written before an offer is taken.
 */
using Tessaly.Ads;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class FreeCoinsTests : IDisposable
{
    private const string Post = "Come & build at https://tessaly.example/play!";
    private const string Followers = "/1.1/followers/ids.json?screen_name=tessaly&cursor=";
    private readonly TestApplication _application = new();
    private readonly LoopbackWeb _web = new();
    private readonly List<string> _opened = [];
    /// <summary>
    /// One entry per outcome: null for coins gained, otherwise the reason for the failure.
    /// </summary>
    private readonly List<CoinsGainFailedReason?> _outcomes = [];

    public FreeCoinsTests()
    {
        new SceneObject("Immortal").Add<Immortal>();
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"),
            $"TwitterAddress = {_web.Address}/\nTwitterApiAddress = {_web.Address}\n"
            + "TwitterConsumerKey = key\nTwitterConsumerSecret = se cret\n");
        Application.AddressOpener = _opened.Add;
        FreeCoinsManager.Instance.CoinsGained += _ => _outcomes.Add(null);
        FreeCoinsManager.Instance.CoinsGainFailed += reason => _outcomes.Add(reason);
    }

    public void Dispose()
    {
        _web.Dispose();
        _application.Dispose();
    }

    [Theory]
    [InlineData("Hello", true)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void A_visit_pays_once_if_the_page_loads(string? page, bool pays)
    {
        // Without an entry in Pages the server has no such page, which is a different case from a
        // page that loads empty.
        if (page != null)
            _web.Pages["/club"] = page;
        Take("youtube", _web.Address + "/club");
        Assert.Equal([_web.Address + "/club"], _opened);
        ExpectOutcome(pays, CoinsGainFailedReason.ProblemToVisitWebSite);
        Assert.Equal(pays, Account.Instance.IsItemAlreadyBought("youtube"));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("mailto:someone@example.invalid")]
    [InlineData("--help")]
    public void Only_web_addresses_are_opened(string address)
    {
        Take("instagram", address);
        Assert.Empty(_opened);
        ExpectOutcome(pays: false, CoinsGainFailedReason.ProblemToVisitWebSite);
    }

    /// <summary>
    /// The address in the post ends before the exclamation mark, so a page that shows it without
    /// the mark still pays. A post without an address can't be verified, even if the page repeats
    /// its text.
    /// </summary>
    [Theory]
    [InlineData(Post, "I play https://tessaly.example/play", true)]
    [InlineData(Post, "I play chess", false)]
    [InlineData("No address here", "No address here", false)]
    public void A_post_pays_if_its_address_is_on_the_players_page(string post, string page, bool pays)
    {
        // The account name is escaped as a whole, so its slash and question mark can't lead to
        // another page.
        _web.Pages["/mira%2F..%3Fx"] = page;
        Take("twitter_post", post, accountName: "mira/..?x");
        Assert.StartsWith($"{_web.Address}/intent/tweet?text={Uri.EscapeDataString(post)}&lang=", Assert.Single(_opened));
        ExpectOutcome(pays, CoinsGainFailedReason.CheckTweetProblem);
    }

    /// <summary>
    /// Each case replaces one answer in the chain of token, user lookup and follower pages -1, 5
    /// and 9, which makes five requests in full. The ids 9007199254740992 and 9007199254740993
    /// differ only above 2^53, where a double can't tell them apart, so they have to be read as
    /// whole numbers. In the third case page 9 points back to page 5, and the search has to stop
    /// instead of going round for ever.
    /// </summary>
    [Theory]
    [InlineData(Followers + "9", """{"ids":[9007199254740993],"next_cursor":4}""", true, 5)]
    [InlineData(Followers + "9", """{"ids":[9007199254740992],"next_cursor":0}""", false, 5)]
    [InlineData(Followers + "9", """{"ids":[],"next_cursor":5}""", false, 5)]
    [InlineData(Followers + "5", "<html>", false, 4)]
    [InlineData("/1.1/users/lookup.json?screen_name=mira%26x", "[]", false, 2)]
    [InlineData("/oauth2/token", "{}", false, 1)]
    public void A_follower_is_looked_for_page_by_page(string path, string answer, bool pays, int requests)
    {
        _web.Pages["/oauth2/token"] = """{"access_token":"t0ken"}""";
        // Id 1 is on the first follower page, yet the search is expected to go on from there: the
        // id that counts is the later one, and the entry without an id is passed over.
        _web.Pages["/1.1/users/lookup.json?screen_name=mira%26x"] = """[{"id":1},{"id":9007199254740993},{}]""";
        _web.Pages[Followers + "-1"] = """{"ids":[1,2],"next_cursor":5}""";
        _web.Pages[Followers + "5"] = """{"ids":[3],"next_cursor":9}""";
        _web.Pages[path] = answer;

        Take("twitter_follow", "tessaly", accountName: "mira&x");

        Assert.Equal([_web.Address + "/tessaly"], _opened);
        ExpectOutcome(pays, CoinsGainFailedReason.CheckTwitterFollowProblem);
        Assert.Equal(requests, _web.Requests.Count);
        // The space in the secret is percent-encoded before key and secret are joined and turned
        // into Base64.
        Assert.Contains("Authorization: Basic " + Convert.ToBase64String("key:se%20cret"u8), _web.Requests.First());
        Assert.Contains("application/x-www-form-urlencoded; charset=UTF-8", _web.Requests.First());
        Assert.EndsWith("grant_type=client_credentials", _web.Requests.First());
        Assert.All(_web.Requests.Skip(1), static request => Assert.Contains("Authorization: Bearer t0ken", request));
    }

    /// <summary>
    /// A pair [n:coins] sets the pay of the nth video, and the last pair holds for all later ones,
    /// so the fourth video pays 20 again. Without pairs the purchased amount of 50 from Offer
    /// applies.
    /// </summary>
    [Theory]
    [InlineData("[1:10][2:15][3:20]", new[] { 10, 15, 20, 20 })]
    [InlineData("no brackets", new[] { 50, 50 })]
    public void Videos_pay_by_their_number(string description, int[] amounts)
    {
        FreeCoinsItem offer = Offer("sponsored_video", description);
        foreach (int amount in amounts)
        {
            // Starting from zero makes the balance equal to this one payment.
            Account.Instance.Coins = 0;
            offer.UpdateInfo();
            FreeCoinsManager.Instance.Purchase(offer);
            Assert.Equal(amount, Account.Instance.Coins);
        }
    }

    [Fact]
    public void Without_an_ad_the_video_hides_itself_and_pays_nothing()
    {
        Take("sponsored_video", "[1:10]");
        Assert.False(StoreManager.Instance.IsFreeCoinsStoreAvailable);
        ExpectOutcome(pays: false, CoinsGainFailedReason.NoRewardedAds);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Closing_a_video_pays_once_and_the_next_one_is_listed(bool isWatchedToItsEnd)
    {
        File.AppendAllText(Path.Combine(_application.DataFolder, "settings.txt"), "RewardedAdUnitId = house-rewarded\n");
        AdLayer.Start();
        StoreManager.Instance.LoadBuiltInItems();
        StoreManager.Instance.RestorePurchaseCoroutine();
        StoreTemplates.FreeCoins.Clone<FreeCoinsWnd>(new SceneObject("UI"), isActive: false).Show();
        for (int video = 1; video <= 2; video++)
        {
            _application.WaitFor("a video", static () => Shopper.Listed.Length > 0);
            Shopper.Choose("sponsored_video");
            // If the video isn't to be watched, the condition holds at once and it is closed
            // early, which pays all the same.
            _application.WaitFor("its end", () => !isWatchedToItsEnd || Shows(Language.Get("Ads_REWARD_EARNED")));
            Shopper.Click("Ads_CLOSE");
            // The built-in offer pays 10 for the first video and 15 for the second, so the balance
            // goes from 10 to 25 with one outcome each.
            Assert.Equal((video, video == 1 ? 10 : 25), (_outcomes.Count, Account.Instance.Coins));
        }
    }

    private static FreeCoinsItem Offer(string id, string description)
    {
        // The amount of 50 is what ExpectOutcome looks for when an offer pays.
        StoreManager.Instance.LoadItems(PriceListTests.Record(id, "FREE_COINS", amount: 50, description: description));
        return (FreeCoinsItem)StoreManager.Instance.GetItem(id)!;
    }

    private void Take(string id, string description, string accountName = "")
    {
        Offer(id, description).GetFreeCoins(accountName);
        _application.WaitFor("the outcome", () => _outcomes.Count > 0);
    }

    private void ExpectOutcome(bool pays, CoinsGainFailedReason failure)
    {
        // Coming back a second time starts no second check.
        int requests = _web.Requests.Count;
        // Minimising and restoring imitates a player who comes back from the browser again.
        // Neither a request nor an outcome may be added.
        Application.SetPaused(PauseReasons.Minimised, true);
        Application.SetPaused(PauseReasons.Minimised, false);
        _application.Step(10);
        Assert.Equal([pays ? null : failure], _outcomes);
        Assert.Equal((pays ? 50 : 0, requests), (Account.Instance.Coins, _web.Requests.Count));
    }
}
