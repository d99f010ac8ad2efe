/*
 * Runs the skins window: it lists the cells of one pack, lets an unlocked skin be worn and leads a
 * locked one to a purchase. Show enables the window and has the drop-down select a row, whose
 * ItemSelected comes back to ShowPack to build the cells. Preview and Offer open a dialog and lock
 * the controls, and Resume unlocks them. The item on offer stays in _lastClickedStoreItem, so that
 * ShowSelection can open it again after a detour to the coins windows; whatever settles or drops
 * the offer must clear that field.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// The window in which the player picks and buys skins. While the player fetches coins it is hidden; then it comes back with the
/// purchase that was left.
/// </summary>
public sealed class SkinListWnd : StorePage
{
    /// <summary>A smaller discount is not worth a badge.</summary>
    private const int LeastDiscount = 10;

    private readonly Dictionary<int, SkinItemView> _skinsViews = [];
    /// <summary>
    /// Null until the drop-down first selects a row; it outlasts hiding, so ComeBack can return to
    /// the same pack.
    /// </summary>
    private SkinPack? _selectedSkinPack;
    private bool _inGame;

    /// <summary>The skin or pack that was offered last and not bought.</summary>
    private StoreItem? _lastClickedStoreItem;

    private SkinPreviewWnd? _skinPreviewWnd;
    private BuyItemWnd? _storeItemPreviewWnd;
    private StoreWnd? _coinsStoreWnd;
    private FreeCoinsWnd? _freeCoinsWnd;
    private ExportPrompt? _exportPrompt;

    /// <summary>Tells whether the window had been opened from a game.</summary>
    public event Action<bool>? Closed;

    public static bool IsShowing => WindowStack.IsShowing<SkinListWnd>();

    public static int SelectedSkinId => SkinHelper.GetCurrentSkinIndx();

    public required SkinPackDropDownMenu SkinPackDropDownMenu { get; init; }

    public required UIButtonAdv BuySkinPackBtn { get; init; }

    public required UIButtonAdv MoreCoinsButton { get; init; }

    public required UIButtonAdv ExportToVedezezuzButton { get; init; }

    /// <summary>The badge that tells how much cheaper the pack is than its skins.</summary>
    public required SceneObject FreeGroup { get; init; }

    public required Label FreeLabel { get; init; }

    /// <summary>The cells of the shown pack, by the index of their skin.</summary>
    public IReadOnlyDictionary<int, SkinItemView> SkinsViews => _skinsViews;

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            // These are the fields and not the lazy properties, so hiding does not create a
            // dialog. Setting the preview's Enabled raises no Closed, so Resume does not run
            // halfway through.
            _skinPreviewWnd?.Enabled = false;
            _storeItemPreviewWnd?.Enabled = false;
            Prompts.Hide();
            _exportPrompt?.Hide();
            SceneObject.SetActive(value);
            WindowStack.Set(this, value, OnEscapePressed);
            SkinPackDropDownMenu.SetEnabled(value);
            // The dialogs that may have locked the controls have just been hidden, so nothing else
            // would unlock them.
            if (value)
                SetControlsState(true);
        }
    }

    /// <summary>
    /// Made on first use and then kept, so that Closed is subscribed once, however many skins are
    /// previewed.
    /// </summary>
    private SkinPreviewWnd SkinPreviewWnd =>
        _skinPreviewWnd ??= MakeBeside<SkinPreviewWnd>(SkinTemplates.Preview, window => window.Closed += Resume);

    private BuyItemWnd StoreItemPreviewWnd => _storeItemPreviewWnd ??= MakeBeside<BuyItemWnd>(StoreTemplates.BuyItem, window =>
    {
        window.Closed += OnBuyDialogClosed;
        // Unlike OnMoreCoinsClicked this keeps _lastClickedStoreItem, so the offer is back when
        // the player returns with coins.
        window.DialogBuyPressed += _ => ShowMoreCoins();
    });

    /// <summary>Opens the window on a pack; for an empty key on that of the skin that the player wears.</summary>
    public void Show(string skinPackId, bool inGame)
    {
        // Must come before ShowSelection: enabling makes the drop-down list its rows, among which
        // the selection is looked up.
        SetEnabledState(true, inGame);
        Frame.Title.Text = Language.Get("OptionsWnd_SKIN");
        BuySkinPackBtn.Text = Language.Get("SkinListWnd_BuySkinPack");
        MoreCoinsButton.Text = Language.Get("Store_BUY_MORE_COINS");
        ExportToVedezezuzButton.Text = Language.Get("MainMenu_EXPORT_SKIN");
        RestorePurchases();
        if (Store.IsInitialized)
        {
            ShowSelection(skinPackId);
            return;
        }
        Store.MarketUpdated += OnMarketUpdated;
        SetControlsState(false, showSpinner: true);
    }

    /// <summary>Shows or hides the window, and tells nobody. A coins window that it has led to is closed.</summary>
    public void SetEnabledState(bool state, bool inGame = false)
    {
        CloseSuccessor();
        Enabled = state;
        _inGame = inGame;
    }

    public override void Close()
    {
        _lastClickedStoreItem = null;
        // Handing _inGame back keeps it; the default false would overwrite the field before Closed
        // reports it.
        SetEnabledState(false, _inGame);
        Audio.PlayButtonClick();
        Closed?.Invoke(_inGame);
    }

    /// <summary>How many percent the pack is cheaper than its skins that are still locked.</summary>
    internal static int GetDiscount(SkinPack pack)
    {
        // Locked skins at 100, 100 and 200 make a sum of 400; a pack at 300 then gives (1 - 0.75)
        // * 100 = 25. Fractions are cut off. A skin that the store does not list counts as 0, and
        // a sum of 0 gives 0 instead of a division by zero. A pack dearer than its skins gives a
        // negative number, which LeastDiscount keeps off the badge.
        float sum = pack.Skins.Where(skin => !skin.IsUnlocked).Sum(skin => Store.GetItem(skin.Id)?.Price ?? 0f);
        return sum > 0f && Store.GetItem(pack.Id) is { } item ? (int)((1f - item.Price / sum) * 100f) : 0;
    }

    protected override void OnCreated()
    {
        Frame.BackButton.Clicked += Close;
        SkinPackDropDownMenu.ItemSelected += row => ShowPack(row.SkinPack);
        BuySkinPackBtn.Clicked += OnBuySkinPackClicked;
        MoreCoinsButton.Clicked += OnMoreCoinsClicked;
        ExportToVedezezuzButton.Clicked += OnExportClicked;
    }

    protected override void OnEnabled()
    {
        Account.Instance.SkinUnlocked += OnSkinUnlocked;
        AtDisable(() => Account.Instance.SkinUnlocked -= OnSkinUnlocked);
        Account.Instance.SkinPackUnlocked += OnSkinPackUnlocked;
        AtDisable(() => Account.Instance.SkinPackUnlocked -= OnSkinPackUnlocked);
        ListenToStore(OnPurchaseFailed);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Show subscribes outside OnEnabled, so no AtDisable covers this one. Removing a handler
        // that is not subscribed does nothing.
        Store.MarketUpdated -= OnMarketUpdated;
    }

    /// <summary>The cells follow by themselves, and an offer stays open unless the player has got it elsewhere.</summary>
    protected override void OnWalletReplaced()
    {
        ShowPackOffer();
        // Goes on only if the item is owned or its key is that of an unlocked pack. The pattern is
        // also met by null, so for a key that belongs to no pack IsOwned alone decides.
        if (_lastClickedStoreItem is not { } item
            || !Store.IsOwned(item) && SkinPackSet.GetSkinPackById(item.Id) is not { IsUnlocked: true })
        {
            return;
        }
        // Cleared before Show, which would otherwise open the settled offer again. The pack below
        // cannot be null, as an item is remembered only from a cell or the button of a selected
        // pack.
        _lastClickedStoreItem = null;
        Show(_selectedSkinPack!.Id, _inGame);
    }

    private void SetControlsState(bool state, bool showSpinner = false)
    {
        Frame.SetLoaderState(!state, showSpinner);
        SkinPackDropDownMenu.SetButtonsState(state);
        foreach (UIButtonAdv button in (UIButtonAdv[])[Frame.BackButton, BuySkinPackBtn, MoreCoinsButton, ExportToVedezezuzButton])
            button.Collider.IsEnabled = state;
    }

    private void Resume()
    {
        SetControlsState(true);
        MarkActive();
    }

    private void OnMarketUpdated()
    {
        // Listens for one update only; a later one would throw the player back to the pack of the
        // worn skin.
        Store.MarketUpdated -= OnMarketUpdated;
        SetControlsState(true);
        ShowSelection("");
    }

    /// <summary>
    /// Selecting a row calls ShowPack before it returns, so the pack and its cells are in place
    /// when the remembered offer is looked at. If the pack has no row, the list drops open and
    /// _selectedSkinPack stays as it was.
    /// </summary>
    private void ShowSelection(string skinPackId)
    {
        SkinPackSet.UpdateSkins();
        MoreCoinsButton.Enabled = HasMoreCoins;
        if (string.IsNullOrEmpty(skinPackId))
            SkinPackDropDownMenu.SetSelectedItemIndex(SkinPackSet.GetSkinPackIndex(SkinHelper.GetSkinPack(OptionsStorage.Skin)));
        else
            SkinPackDropDownMenu.SetSelectedItem(skinPackId);

        if (_lastClickedStoreItem is not { } item)
            return;
        // A skin is previewed only if the selected pack holds it; a null pack or a negative index
        // fails the pattern and opens nothing.
        if (item.Type != StoreItemType.Skin)
            Offer(item);
        else if (_selectedSkinPack?.GetSkinIndx(item.Id) is >= 0 and int skinIndx)
            Preview(skinIndx);
    }

    private void ShowPack(SkinPack pack)
    {
        _selectedSkinPack = pack;
        ShowPackOffer();
        Frame.ClearList();
        _skinsViews.Clear();
        Skin worn = SkinHelper.GetSkin(OptionsStorage.Skin);
        foreach (Skin skin in pack.Skins.Where(skin => skin.IsAvailable))
        {
            // Keyed by the skin's own index and not by the cell's position: if skin 3 is not
            // available, the keys run 0, 1, 2, 4.
            SkinItemView cell = _skinsViews[skin.Index] = SkinTemplates.Cell.Clone<SkinItemView>(Frame.Grid.SceneObject);
            cell.Init(skin, pack);
            cell.IsSelected = skin == worn;
            cell.Clicked += OnSkinClicked;
        }
        // A whole pack fits the list, so the worn skin is always in view.
        Frame.LayOutList(SkinTemplates.Columns);
        MarkActive();
    }

    private void ShowPackOffer()
    {
        if (_selectedSkinPack is not { } pack)
            return;
        BuySkinPackBtn.Enabled = !pack.IsUnlocked;
        int discount = GetDiscount(pack);
        FreeLabel.Text = string.Format(LangResources.Store.Free, discount);
        FreeGroup.SetActive(discount >= LeastDiscount);
    }

    private void OnEscapePressed()
    {
        // The first press closes an open list, the next one the window.
        if (SkinPackDropDownMenu.IsShoving)
            SkinPackDropDownMenu.HideDropDown();
        else
            Close();
    }

    private void OnSkinClicked(SkinItemView cell)
    {
        Audio.PlayButtonClick();
        SkinPackDropDownMenu.HideDropDown();
        MarkActive();
        if (!cell.Skin.IsUnlocked)
        {
            // Remembered so that ShowSelection can bring the preview back after the coins window.
            _lastClickedStoreItem = Store.GetItem(cell.Skin.Id);
            Preview(cell.Skin.Index);
            return;
        }
        foreach (SkinItemView other in _skinsViews.Values)
            other.IsSelected = other == cell;
        // Both numbers are places, the pack's in SkinPacks and the skin's in its pack;
        // SelectedIndex is not the number of the row.
        SkinHelper.SaveSkin(SkinPackDropDownMenu.SelectedIndex, cell.Skin.Index);
        Preferences.Save();
    }

    private void OnBuySkinPackClicked()
    {
        SkinPackDropDownMenu.HideDropDown();
        MarkActive();
        _lastClickedStoreItem = _selectedSkinPack == null ? null : Store.GetItem(_selectedSkinPack.Id);
        if (_lastClickedStoreItem is { } item)
            Offer(item);
    }

    private void Preview(int skinIndx)
    {
        SkinPreviewWnd.Init(skinIndx, SkinPackDropDownMenu.SelectedIndex);
        SkinPreviewWnd.Enabled = true;
        SetControlsState(false);
    }

    private void Offer(StoreItem item)
    {
        StoreItemPreviewWnd.Init(item);
        StoreItemPreviewWnd.Enabled = true;
        SetControlsState(false);
    }

    private void OnBuyDialogClosed(BuyItemWnd.Result result)
    {
        MarkActive();
        if (result != BuyItemWnd.Result.Close)
            return;
        StoreItemPreviewWnd.Enabled = false;
        SetControlsState(true);
    }

    private void OnSkinUnlocked(string id)
    {
        _lastClickedStoreItem = null;
        if (_skinsViews.Values.FirstOrDefault(cell => cell.Skin.Id == id) is { } bought)
        {
            // Must be set before OnSkinClicked, which would otherwise take the skin for locked and
            // preview it again. This way a bought skin is worn at once.
            bought.Skin.IsUnlocked = true;
            OnSkinClicked(bought);
        }
        // Needed even without a matching cell: the discount counts locked skins only, so each
        // unlocking can change it.
        ShowPackOffer();
    }

    private void OnSkinPackUnlocked(string id)
    {
        _lastClickedStoreItem = null;
        SetControlsState(true);
        ShowPackOffer();
    }

    private void OnPurchaseFailed(StoreManager.FailedReason reason, object? parameter)
    {
        // The preview has closed before its purchase began and so unlocked the controls; they are
        // locked again while the failure is told.
        SetControlsState(false);
        if (reason != StoreManager.FailedReason.NotEnoughMoney)
        {
            TellOfFailedPurchase(then: Resume);
            return;
        }
        // For this reason the parameter must be a boxed float; unboxing null or another number
        // type throws.
        StoreItemPreviewWnd.InitNotEnoughCoins((float)parameter!);
        StoreItemPreviewWnd.Enabled = true;
    }

    private void OnMoreCoinsClicked()
    {
        _lastClickedStoreItem = null;
        ShowMoreCoins();
    }

    private void ShowMoreCoins()
    {
        // Unlocks the controls first, so that the window stays usable if neither kind of coins
        // store is available.
        Resume();
        if (Store.IsCoinsStoreAvailable)
        {
            _coinsStoreWnd ??= MakeBeside<StoreWnd>(StoreTemplates.Coins, window => window.Closed += _ => ComeBack(Audio.PlaySounds));
            StepBehind(_coinsStoreWnd);
            _coinsStoreWnd.SetEnableState(true, inGame: false);
        }
        else if (Store.IsFreeCoinsStoreAvailable)
        {
            _freeCoinsWnd ??= MakeBeside<FreeCoinsWnd>(
                StoreTemplates.FreeCoins, window => window.Closed += () => ComeBack(Audio.PlayButtonClick));
            StepBehind(_freeCoinsWnd);
            _freeCoinsWnd.Show();
        }
    }

    private void StepBehind(StorePage successor)
    {
        WaitBehind(successor);
        // Sets Enabled directly, because SetEnabledState would close the successor that has just
        // been registered and reset _inGame.
        Enabled = false;
    }

    private void ComeBack(Action playSound)
    {
        // When the page is no longer waiting, the closing of a coins window must not bring it
        // back.
        if (!StopWaiting())
            return;
        playSound();
        Show(_selectedSkinPack?.Id ?? "", _inGame);
    }

    private void OnExportClicked()
    {
        if (DefaultWnd.IsShowing)
            return;
        Audio.PlayButtonClick();
        SetControlsState(false);
        if (_exportPrompt == null)
        {
            _exportPrompt = new ExportPrompt(SceneObject.Parent);
            // The controls stay locked whether the prompt is busy or not, and only the spinner
            // changes; Resume unlocks them on Closed.
            _exportPrompt.BusyChanged += isBusy => SetControlsState(false, showSpinner: isBusy);
            _exportPrompt.Closed += Resume;
        }
        _exportPrompt.Show();
    }
}
