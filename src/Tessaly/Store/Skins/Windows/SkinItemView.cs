/*
 * Shows a skin's figure, name and price for SkinListWnd, which clones the cell, calls Init at once
 * and listens to the inherited Clicked.
 */
using Engine.Widgets;

namespace Tessaly.Store;

/// <summary>One cell of the skins window.</summary>
public sealed class SkinItemView : ChoiceView<SkinItemView>
{
    public required SceneObject PriceField { get; init; }

    public required Label PriceLabel { get; init; }

    public required Sprite SkinIcon { get; init; }

    public Skin Skin { get; private set; } = null!;

    public void Init(Skin skin, SkinPack pack)
    {
        Skin = skin;
        Name.Text = skin.Name;
        PriceLabel.Text = skin.Price.ToString();
        PriceField.SetActive(!skin.IsUnlocked);
        IsSelected = false;
        SkinIcons.ShowFigure(SkinIcon, pack, skin);
    }

    /// <summary>
    /// Polled, so the price goes without an event once IsUnlocked changes; Skin must be set by
    /// then.
    /// </summary>
    protected override void OnFrame() => PriceField.SetActive(!Skin.IsUnlocked);
}
