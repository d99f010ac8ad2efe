/*
 * Fills one store cell from an item and reports a click as Clicked with that item. Init sets the
 * price text and the currency icon's visibility before it calls CenterPrice, which measures both.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>One cell of the store: picture, name, price, and a badge for a bonus.</summary>
public sealed class StoreItemView : Component
{
    private const float IconGap = 4f;

    public event Action<StoreItem>? Clicked;

    public required UIButtonAdv Button { get; init; }

    public required Sprite Icon { get; init; }

    public required Sprite CurrencyIcon { get; init; }

    public required Label NameLabel { get; init; }

    public required Label PriceLabel { get; init; }

    public required Label FreeLabel { get; init; }

    /// <summary>The badge.</summary>
    public required SceneObject FreeGroup { get; init; }

    public StoreItem StoreItem { get; private set; } = null!;

    public void Init(StoreItem item)
    {
        StoreItem = item;
        SceneObject.Name = item.Id;
        NameLabel.Text = item.Name;
        StoreIcons.Show(Icon, item.Id);

        // Goods not sold for coins are free in the free edition: their price is struck through,
        // and the badge says so instead of naming a bonus.
        bool isGivenAway = Constants.IsFreeEdition && !item.IsGameMarketItem;
        // A coin price of 1500 shows as 1,500. Zero gives an empty text, and the icon is hidden
        // below as well.
        string price = item.IsGameMarketItem ? item.Price.ToString("##,###") : $"{CurrencySymbol(item.CurrencyISO)} {item.Price}";
        PriceLabel.Text = isGivenAway ? $"[s]{price}[/s]" : price;
        CurrencyIcon.SceneObject.SetActive(item.IsGameMarketItem && item.Price != 0f);
        CenterPrice();

        FreeGroup.SetActive(isGivenAway || item.DiscountPercent > 0);
        FreeLabel.Text = isGivenAway ? Language.Get("Store_FOR_FREE") : Language.Format("Store_BONUS", item.DiscountPercent);
    }

    protected override void OnCreated() => Button.Clicked += () => Clicked?.Invoke(StoreItem);

    /// <summary>
    /// A code without a symbol here is shown as it is, as in "CHF 5".
    /// </summary>
    private static string CurrencySymbol(string code) => code switch
    {
        "USD" => "$",
        "EUR" => "€",
        "GBP" => "£",
        _ => code,
    };

    private void CenterPrice()
    {
        // Centres icon and price as one group. With an icon 28 wide and a label 60 wide, the label
        // moves to 16 and the icon to -32; with centred pivots they span -46 to 46, with a gap of
        // 4 between them.
        float icon = CurrencyIcon.SceneObject.IsActiveSelf ? CurrencyIcon.Width + IconGap : 0f;
        PriceLabel.SceneObject.LocalPosition = PriceLabel.SceneObject.LocalPosition with { X = icon * 0.5f };
        CurrencyIcon.SceneObject.LocalPosition = CurrencyIcon.SceneObject.LocalPosition with { X = (PriceLabel.Width + IconGap) * -0.5f };
    }
}
