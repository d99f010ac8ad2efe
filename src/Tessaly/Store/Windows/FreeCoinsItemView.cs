/*
 * Shows one free-coin offer and passes a click on as Clicked with the offer from Init, which must
 * run first because StoreItem is null until then.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>One row of the free-coins window.</summary>
public sealed class FreeCoinsItemView : Component
{
    public event Action<FreeCoinsItem>? Clicked;

    public required UIButtonAdv Button { get; init; }

    public required Sprite Icon { get; init; }

    public required Label Name { get; init; }

    public required Label CoinsLabel { get; init; }

    public FreeCoinsItem StoreItem { get; private set; } = null!;

    public void Init(FreeCoinsItem offer)
    {
        StoreItem = offer;
        SceneObject.Name = offer.Id;
        Name.Text = offer.Name;
        // Groups thousands, as in 1,500 for 1500; zero gives an empty text.
        CoinsLabel.Text = offer.PurchasedAmount.ToString("##,###");
        StoreIcons.Show(Icon, offer.Id);
    }

    protected override void OnCreated() => Button.Clicked += () => Clicked?.Invoke(StoreItem);
}
