using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// What the store and the free coins have in common: a title, the player's coins, a list that scrolls, a back button, and a veil
/// for while they wait.
/// </summary>
public sealed class StoreFrame : Component
{
    private static readonly Color Clear = new(0f, 0f, 0f, 0f);
    private static readonly Color Dim = new(0f, 0f, 0f, 0.4f);

    /// <summary>Darkens a running game. The menus darken their land themselves.</summary>
    public required Sprite Shade { get; init; }

    public required PageFit Fit { get; init; }

    public required Sprite Background { get; init; }

    public required Label Title { get; init; }

    public required Label CoinsLabel { get; init; }

    public required UIButtonAdv BackButton { get; init; }

    public required ScrollView ScrollView { get; init; }

    public required Grid Grid { get; init; }

    /// <summary>Lies over the list. While its touch box is on, no click gets through.</summary>
    public required TweenColor FadeSprite { get; init; }

    public required Loader Loader { get; init; }

    public bool IsBusy { get; private set; }

    /// <summary>Dims the list and locks it, or lifts that.</summary>
    public void SetLoaderState(bool state, bool showSpinner = true)
    {
        Loader.Enabled = state && showSpinner;
        FadeSprite.SceneObject.Get<TouchBox>()!.IsEnabled = state;
        if (state != IsBusy)
            FadeSprite.FadeTo(state ? Clear : Dim, state ? Dim : Clear);
        IsBusy = state;
    }

    public void ClearList()
    {
        foreach (SceneObject cell in Grid.SceneObject.Children.ToArray())
            cell.DestroyNow();
    }

    /// <summary>Puts the cells in their places, scaled so that a line fills the list, and scrolls to the top.</summary>
    public void LayOutList(int cellsPerLine)
    {
        float scale = ScrollView.Panel.ClipSize.X / (cellsPerLine * Grid.CellWidth);
        Grid.MaxPerLine = cellsPerLine;
        Grid.SceneObject.LocalScale = new Vector3(scale);
        Grid.SceneObject.LocalPosition = new Vector3(Grid.CellWidth, -Grid.CellHeight, 0f) * (scale * 0.5f);
        Grid.Reposition();
        ScrollView.ResetPosition();
    }

    protected override void OnEnabled()
    {
        Fit.Banners = Scenes.Find<AdsService>();
        Shade.Color = Globals.IsGameMode ? Look.Shade : Clear;
        BackButton.Text = Language.Get("HelpWnd_BACK");
        Account.Instance.CoinsValueChanged += OnCoinsValueChanged;
        AtDisable(() => Account.Instance.CoinsValueChanged -= OnCoinsValueChanged);
        OnCoinsValueChanged(Account.Instance.Coins);
    }

    private void OnCoinsValueChanged(int coins) => CoinsLabel.Text = coins.ToString();
}
