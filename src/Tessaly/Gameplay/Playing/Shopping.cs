using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>The store during a game: the ways into it and back, and the goods that end up in the player's hands.</summary>
internal sealed class Shopping(Game game)
{
    /// <summary>Where the player goes when the store closes; null while it is not open.</summary>
    private Action? _afterStore;

    /// <summary>The resource that a recipe lacks, while the dialog offers it.</summary>
    private byte? _offeredResource;

    private StoreWnd? _storeWnd;

    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    private StoreWnd StoreWnd
    {
        get
        {
            if (_storeWnd != null)
                return _storeWnd;
            _storeWnd = Hud.StoreWnd;
            _storeWnd.Closed += OnStoreClosed;
            _storeWnd.PreviewStoreItem.Closed += OnBuyDialogClosed;
            return _storeWnd;
        }
    }

    /// <summary>Call it once the overlay is laid out.</summary>
    public void Subscribe()
    {
        Hud.StoreBtnClick += () => ShowStoreWnd(StoreItemType.None, 0);
        Hud.RemoveAdsBtnClick += () => ShowStoreWnd(StoreItemType.RemoveAds, 0);
        if (!Globals.IsSurvival)
            return;
        Hud.Toolbox.Craft.CraftShortageRsources += OnCraftShortage;
        (Account account, StoreManager store) = (Account.Instance, StoreManager.Instance);
        account.ResourcePurchased += OnResourcePurchased;
        game.AtEnd(() => account.ResourcePurchased -= OnResourcePurchased);
        store.PurchaseSucceeded += SaveGame;
        game.AtEnd(() => store.PurchaseSucceeded -= SaveGame);
    }

    /// <summary>Pauses the game for the store, which offers an item of this type at once.</summary>
    public void ShowStoreWnd(StoreItemType type, byte resource) => PauseFor(type, resource, BackToGame);

    /// <summary>Lets a dead player shop; the death window comes back afterwards.</summary>
    public void ShowStoreAfterDeath(StoreItemType type) => Open(type, 0, game.ShowDieWnd);

    /// <summary>Tells a dead player that no resurrection is left, and offers more.</summary>
    public void OfferResurrections()
    {
        Hud.DialogWnd.OnceClosed(OnResurrectionDialogClosed);
        Hud.DialogWnd.Show(LangResources.Store.NotEnoughResurrectionsTitle, LangResources.Store.NotEnoughResurrectionsHint,
            LangResources.Store.BuyMore, LangResources.Windows.Cancel, 1f);
        Hud.SetEnabled(HUD.HUDComponents.Chat, false);
    }

    public void CloseStore()
    {
        if (_storeWnd is { IsOpen: true })
            _storeWnd.Close();
    }

    /// <summary>The offer of a missing resource ends with the crafting window.</summary>
    public void WithdrawOffer()
    {
        if (_offeredResource != null)
            StoreWnd.CloseBuyDialog();
    }

    private void PauseFor(StoreItemType type, byte resource, Action afterwards)
    {
        if (_afterStore != null || Player.IsDead || game.Departure.IsLeaving)
            return;
        game.PauseMenu.StopWorld();
        game.Belongings.CloseToolbox();
        Open(type, resource, afterwards);
    }

    private void Open(StoreItemType type, byte resource, Action afterwards)
    {
        _afterStore = afterwards;
        StoreWnd.SetEnableState(true, inGame: true, type, resource);
    }

    private void OnStoreClosed(bool inGame)
    {
        Action? next = _afterStore;
        _afterStore = null;
        next?.Invoke();
    }

    private void BackToGame()
    {
        game.InitOptions(withHUD: false);
        game.BackToGame();
    }

    private void BackToCrafting()
    {
        BackToGame();
        game.ShowToolbox(Toolbox.WindowType.Craft);
        Hud.Toolbox.Craft.Initialize();
    }

    private void OnResurrectionDialogClosed(DefaultWnd.Result result)
    {
        if (result == DefaultWnd.Result.LeftButton)
            ShowStoreAfterDeath(StoreItemType.Resurrections);
        else
            game.ShowDieWnd();
    }

    private void OnCraftShortage(List<ItemStack> missing)
    {
        if (!StoreManager.Instance.IsResourcesAvailable
            || missing.Find(static stack => stack.ItemId is BlockSet.DIAMOND_INGOT_ID or BlockSet.GOLD_INGOT_ID) is not { } stack)
        {
            return;
        }
        BuyItemWnd dialog = StoreWnd.PreviewStoreItem;
        dialog.Init(LangResources.Store.NotEnoughResourcesTitle,
            Language.Format("Store_NeedXResources", stack.StackSize, stack.DisplayItemName),
            stack.ItemId == BlockSet.GOLD_INGOT_ID ? "gold_small_pack" : "diamond_small_pack", BuyItemWnd.DialogType.MoreResources);
        dialog.Enabled = true;
        _offeredResource = stack.ItemId;
    }

    private void OnBuyDialogClosed(BuyItemWnd.Result result)
    {
        if (_offeredResource is not { } resource)
            return;
        _offeredResource = null;
        if (result == BuyItemWnd.Result.BuyItem)
            PauseFor(StoreItemType.Resources, resource, BackToCrafting);
    }

    private void OnResourcePurchased(ItemStack stack)
    {
        Player.Inventory.AddItemStackToInventory(stack);
        Hud.Toolbox.SyncWithInventory();
    }

    // The coins are spent on the disk right after this, so the goods must be there.
    private void SaveGame(StoreItem item)
    {
        if (item is ResourcesStoreItem)
            game.AutoSaver?.SaveNow();
    }
}
