using Engine.Widgets;

namespace Tessaly.Store;

/// <summary>One row of the list of packs.</summary>
public sealed class SkinPackItemView : ChoiceView<SkinPackItemView>
{
    /// <summary>Two tones, of which the rows show one in turn.</summary>
    public required Sprite[] Backgrounds { get; init; }

    public required Sprite Icon { get; init; }

    public required Label SkinCountLabel { get; init; }

    public required Sprite ChechkIcon { get; init; }

    public SkinPack SkinPack { get; private set; } = null!;

    public void Init(SkinPack pack, int index)
    {
        IsSelected = false;
        SkinPack = pack;
        Name.Text = pack.Name;
        Icon.SpriteName = pack.Id;
        Backgrounds[index % 2].IsEnabled = false;
        UpdateSkinPackAppearance();
    }

    /// <summary>Shows a check mark when the player has all skins, and how many when there are some.</summary>
    public void UpdateSkinPackAppearance()
    {
        SkinPack.Update();
        int available = SkinPack.Skins.Count(skin => skin.IsAvailable);
        int unlocked = SkinPack.Skins.Count(skin => skin.IsUnlocked);
        SkinCountLabel.Text = $"{unlocked}/{available}";
        SkinCountLabel.IsEnabled = unlocked > 0 && unlocked < available;
        ChechkIcon.IsEnabled = unlocked == available;
    }
}
