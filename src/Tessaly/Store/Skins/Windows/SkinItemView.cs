using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>One cell of the skins window.</summary>
public sealed class SkinItemView : Component
{
    public event Action<SkinItemView>? Clicked;

    public required UIButtonAdv Button { get; init; }

    public required Label Name { get; init; }

    public required SceneObject PriceField { get; init; }

    public required Label PriceLabel { get; init; }

    public required Sprite Selection { get; init; }

    public required Sprite SkinIcon { get; init; }

    public Skin Skin { get; private set; } = null!;

    public bool IsSelected
    {
        get => Selection.IsEnabled;
        set => Selection.IsEnabled = value;
    }

    public void Init(Skin skin, SkinPack pack)
    {
        Skin = skin;
        Name.Text = skin.Name;
        PriceLabel.Text = skin.Price.ToString();
        PriceField.SetActive(!skin.IsUnlocked);
        IsSelected = false;
        SkinIcons.ShowFigure(SkinIcon, pack, skin);
    }

    public void OnItemClicked(SkinItemView cell) => Clicked?.Invoke(cell);

    protected override void OnCreated() => Button.Clicked += () => OnItemClicked(this);

    protected override void OnFrame() => PriceField.SetActive(!Skin.IsUnlocked);
}
