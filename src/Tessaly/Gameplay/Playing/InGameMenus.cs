using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>
/// The pages of the menus that open over a running game: the pause panel on the key P, and the options. The escape key opens
/// another menu: see <see cref="PauseMenu"/>.
/// </summary>
internal sealed class InGameMenus(Game game) : Component
{
    private OptionsWnd? _optionsWnd;
    private PauseMenuController? _pause;
    private MenuKeys _keys = null!;

    public OptionsWnd OptionsWnd =>
        _optionsWnd ??= OptionsTemplates.InGame.CloneHidden<OptionsWnd>(SceneObject, window => window.Closed += OnOptionsClosed);

    public PauseMenuController Pause => _pause ??= MakePause();

    private bool CanPause => !Globals.IsMultiplayerMode && game.UserInput.Enabled && !Input.IsTextFocused;

    public void ShowOptions()
    {
        OptionsWnd.Enabled = true;
        OptionsWnd.EnableBackground();
    }

    /// <summary>Takes the options and their windows away, as when the connection is lost.</summary>
    public void HideOptions() => _optionsWnd?.HideAll();

    protected override void OnCreated()
    {
        SceneObject.Add(new PageFit { Banners = game.Hud.AdsService });
        _keys = new SceneObject("Keys", SceneObject).Add<MenuKeys>();
    }

    protected override void OnFrame()
    {
        _keys.IsEnabled = WindowStack.Top is not (null or ToolboxWnd or ChatInputMessageWindow);
        if (!Input.WentDown(Key.P))
            return;
        if (CanPause || (_pause != null && WindowStack.Top == _pause.PausePanel))
            Pause.TogglePause(Pause.PausePanel.Enabled);
    }

    private void OnOptionsClosed()
    {
        game.InitOptions(withHUD: true);
        game.BackToGame();
    }

    private PauseMenuController MakePause()
    {
        PauseMenuController pause = PauseMenuController.Build(SceneObject);
        pause.QuitRequested += game.QuitToTitle;
        return pause;
    }
}
