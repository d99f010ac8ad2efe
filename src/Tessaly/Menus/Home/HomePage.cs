using Tessaly.Saves;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The page that every road of the menus starts from and leads back to. Others wire its buttons.</summary>
public sealed class HomePage : MenuPage
{
    /// <summary>The page was shown (true) or hidden.</summary>
    public event Action<bool>? Shown;

    public required UIButtonAdv SinglePlayerButton { get; init; }

    public required UIButtonAdv NewWorldButton { get; init; }

    public required UIButtonAdv MultiplayerButton { get; init; }

    public required UIButtonAdv OptionsButton { get; init; }

    public required UIButtonAdv SkinsButton { get; init; }

    public required UIButtonAdv ExportSkinButton { get; init; }

    public required UIButtonAdv StoreButton { get; init; }

    public required UIButtonAdv ControlsButton { get; init; }

    public required UIButtonAdv MoreButton { get; init; }

    public required UIButtonAdv HelpButton { get; init; }

    public required UIButtonAdv ProfileButton { get; init; }

    public required UIButtonAdv LeaveButton { get; init; }

    /// <summary>Shows the world that was played last on the button of the list.</summary>
    public required WorldPicture LastWorld { get; init; }

    /// <summary>Makes way for another page.</summary>
    public void Open(MenuPage page)
    {
        Enabled = false;
        page.Enabled = true;
    }

    /// <summary>Takes over from another page.</summary>
    public void ReturnFrom(MenuPage page)
    {
        page.Enabled = false;
        Enabled = true;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SavedGame? last = FileHelper.Instance?.FindLastGame();
        LastWorld.Show(last, atOnce: true);
        DefaultButton = last != null ? SinglePlayerButton : NewWorldButton;
        Shown?.Invoke(true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (!IsDestroyed && !SceneObject.IsDestroyed)
            Shown?.Invoke(false);
    }
}
