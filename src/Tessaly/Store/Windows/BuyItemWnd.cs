/*
 * Shows either a store item with its price or a message about missing coins or resources;
 * StoreItem decides which, and null means a message. The Init overloads set that mode and then
 * call Fill, which reads it through IsDialog. They fill the window without showing it; Enabled
 * does that. Both buy buttons lead to OnBuyBtnClicked, which hides the window, has StoreManager
 * sell the item or raises DialogBuyPressed, and raises Closed last.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// Offers one item, or tells that coins or resources are short. It hides itself only on a purchase: on <see cref="Result.Close"/>
/// its opener does that.
/// </summary>
public sealed class BuyItemWnd : Component, IAnswered
{
    public enum Result
    {
        Close,
        BuyItem,
    }

    public enum DialogType
    {
        MoreCoins,
        MoreResources,
    }

    /// <summary>Whether a purchase went through is told by the <see cref="StoreManager"/>, not here.</summary>
    public event Action<Result>? Closed;

    /// <summary>The player took up the offer of a message.</summary>
    public event Action<DialogType>? DialogBuyPressed;

    public required UIButtonAdv BuyBtn { get; init; }

    public required UIButtonAdv CloseBtn { get; init; }

    public required UIButtonAdv BuyMoreCoinsBtn { get; init; }

    public required Sprite ItemIcon { get; init; }

    public required Sprite CurrencyIcon { get; init; }

    public required Label Name { get; init; }

    public required Label Description { get; init; }

    public required Label Price { get; init; }

    public required TweenColor FadeSprite { get; init; }

    /// <summary>The item that was offered last, unless a message has taken its place.</summary>
    public StoreItem? StoreItem { get; private set; }

    public bool IsDialog => StoreItem == null;

    /// <summary>
    /// Fill enables one of the two buy buttons and disables the other, so this is the one in use.
    /// </summary>
    public UIButtonAdv EnterButton => BuyBtn.Enabled ? BuyBtn : BuyMoreCoinsBtn;

    public DialogType PreviewDialogType { get; private set; }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            // The callback only raises Closed with Close; it does not hide the window.
            WindowStack.Set(this, value, () => OnClose(Result.Close));
        }
    }

    public void Init(StoreItem item)
    {
        // If no connection may be made now, the sync ends inside this call, and MarketUpdated is
        // raised before StoreItem is set below.
        StoreManager.Instance.RestorePurchaseCoroutine();
        // Must come before Fill, which shows the price and currency only while StoreItem is set.
        StoreItem = item;
        Price.Text = item.Price.ToString();
        CurrencyIcon.SpriteName = item.IsGameMarketItem ? Constants.SpritesName.CoinsSpriteName : Constants.SpritesName.DollarSpriteName;
        Fill(item.Name, item.Description, item.Id, offersCoins: false);
    }

    public void Init(string title, string message, string spriteName, DialogType type)
    {
        StoreItem = null;
        PreviewDialogType = type;
        // Only MoreCoins swaps in the other button. MoreResources keeps BuyBtn, whose click raises
        // DialogBuyPressed because StoreItem is null.
        Fill(title, message, spriteName, offersCoins: type == DialogType.MoreCoins);
    }

    /// <summary>Tells how many coins are missing, and offers more.</summary>
    public void InitNotEnoughCoins(float shortfall) => Init(LangResources.Store.NotEnoughCoinsTitle,
        string.Format(LangResources.Store.NeedXCoins, MathF.Round(shortfall)), "coins3", DialogType.MoreCoins);

    public void OnClose(Result result) => Closed?.Invoke(result);

    public void OnBuyBtnClicked()
    {
        // Purchase reports its outcome by events before it returns. Hiding first means that a
        // handler which shows this window again, say with a message about missing coins, is not
        // undone here.
        Enabled = false;
        if (StoreItem is { } item)
            StoreManager.Instance.Purchase(item);
        else
            DialogBuyPressed?.Invoke(PreviewDialogType);
        // Comes after the purchase events or DialogBuyPressed, and also when the purchase failed.
        OnClose(Result.BuyItem);
    }

    protected override void OnCreated()
    {
        BuyBtn.Clicked += OnBuyBtnClicked;
        BuyMoreCoinsBtn.Clicked += OnBuyBtnClicked;
        CloseBtn.Clicked += () => OnClose(Result.Close);
        BuyBtn.Collider.IsAnswer = BuyMoreCoinsBtn.Collider.IsAnswer = CloseBtn.Collider.IsAnswer = true;
    }

    protected override void OnEnabled() => FadeSprite.Fade();

    private void Fill(string name, string description, string sprite, bool offersCoins)
    {
        Name.Text = name;
        Description.Text = description;
        StoreIcons.Show(ItemIcon, sprite);
        Price.SceneObject.SetActive(!IsDialog);
        CurrencyIcon.SceneObject.SetActive(!IsDialog);
        BuyBtn.Enabled = !offersCoins;
        BuyMoreCoinsBtn.Enabled = offersCoins;
        BuyBtn.Text = Language.Get("Store_BUY");
        CloseBtn.Text = Language.Get("Common.Close");
        BuyMoreCoinsBtn.Text = Language.Get("Store_BUY_MORE_COINS");
    }
}
