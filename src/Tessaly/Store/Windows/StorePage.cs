using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// One of the large windows of the store: goods, skins or free coins. They lead to each other, and each waits hidden behind
/// its successor until that one closes.
/// </summary>
public abstract class StorePage : Component
{
    private StorePage? _successor;

    public required StoreFrame Frame { get; init; }

    protected static StoreManager Store => StoreManager.Instance;

    protected static bool HasMoreCoins => Store.IsCoinsStoreAvailable || Store.IsFreeCoinsStoreAvailable;

    protected bool HasSuccessor => _successor != null;

    protected Prompts Prompts => field ??= new Prompts(SceneObject.Parent);

    /// <summary>Closes the window, with its dialogs and with whatever window it has led to.</summary>
    public abstract void Close();

    /// <summary>A player who shops is not idle, whatever the server of a room may think.</summary>
    protected static void MarkActive() => Multiplayer.Instance.IsUserActive = true;

    protected override void OnDisabled() => Store.ConfigLoaded -= RestorePurchases;

    protected T MakeBeside<T>(Template template, Action<T> wire) where T : Component => template.CloneHidden(SceneObject.Parent, wire);

    protected void WaitBehind(StorePage successor) => _successor = successor;

    /// <summary>False where the successor was closed from here: then this window must not come back.</summary>
    protected bool StopWaiting() => Interlocked.Exchange(ref _successor, null) != null;

    protected void CloseSuccessor() => Interlocked.Exchange(ref _successor, null)?.Close();

    /// <summary>For as long as the window shows, it hears of failed purchases, of another wallet, and of a server that refuses this build.</summary>
    protected void ListenToStore(Action<StoreManager.FailedReason, object?> onPurchaseFailed)
    {
        Store.PurchaseFailed += onPurchaseFailed;
        AtDisable(() => Store.PurchaseFailed -= onPurchaseFailed);
        Account.Instance.PurchasesRestored += OnPurchasesRestored;
        AtDisable(() => Account.Instance.PurchasesRestored -= OnPurchasesRestored);
        Store.UpdateAvailable += OnUpdateAvailable;
        AtDisable(() => Store.UpdateAvailable -= OnUpdateAvailable);
    }

    /// <summary>The server's copy has replaced the wallet: the player may own what is still on offer here.</summary>
    protected virtual void OnWalletReplaced()
    {
    }

    /// <summary>Starts a sync of the wallet, as soon as the price list is there.</summary>
    protected void RestorePurchases()
    {
        Store.ConfigLoaded -= RestorePurchases;
        if (Store.IsConfigLoaded)
            Store.RestorePurchaseCoroutine();
        else
            Store.ConfigLoaded += RestorePurchases;
    }

    protected void TellOfFailedPurchase(string? why = null, Action? then = null) =>
        Prompts.Tell(LangResources.Store.PurchaseFailedTitle, why ?? LangResources.Store.PurchaseFailedHint, then);

    private void OnPurchasesRestored(bool isReplaced)
    {
        if (isReplaced)
            OnWalletReplaced();
    }

    /// <summary>A build that the server refuses can't shop: the window closes after either button.</summary>
    private void OnUpdateAvailable(sbyte errorId, string? message)
    {
        if (errorId != WalletSync.UpdateRequired)
            return;
        Prompts.Ask(Language.Get("MainMenu_UPDATE_AVAILABLE"),
            string.IsNullOrEmpty(message) ? LangResources.Messages.CriticalUpdateAvailable : message,
            Language.Get("MainMenu_DOWNLOAD"), Language.Get("Common_CANCEL"), Download, Close);

        void Download()
        {
            StoreLinks.Open(PlatformDependentConstants.UpdateLinkAtStore);
            Close();
        }
    }
}
