using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The escape key and the menu that it opens. The key P opens another one: see <see cref="InGameMenus"/>.</summary>
internal sealed class PauseMenu(Game game)
{
    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    /// <summary>The windows of the game itself leave the escape key to it.</summary>
    private static bool IsAnyWindowShowing =>
        AdsManager.IsDisplayingFullscreenAds || WindowStack.Top is not (null or DieWnd or ToolboxWnd or GameMenuWnd);

    public void Subscribe()
    {
        Hud.MenuBtnClick += Open;
        PlayerInput.EscapePressed += OnEscapePressed;
        game.AtEnd(() => PlayerInput.EscapePressed -= OnEscapePressed);
    }

    public void Open()
    {
        if (game.Departure.IsLeaving || game.RoomExit.HasBegun || GameMenuWnd.IsShowing || Player.IsDead)
            return;
        if (ToolboxWnd.IsShowing)
            game.Belongings.CloseToolbox();
        Hud.GameMenuWnd.Closed += OnGameMenuClosed;
        game.SetInputState(false);
        if (!Globals.IsMultiplayerMode)
            game.DelayedStart(TimeController.PauseTime, 0.1f);
        Hud.GameMenuWnd.Enabled = true;
    }

    public void BackToGame()
    {
        game.SetInputState(true);
        game.UserInput.Lock = false;
        game.DelayedStartPause(TimeController.ResumeTime, 0.1f);
    }

    private void OnEscapePressed()
    {
        if (IsAnyWindowShowing || game.Sleeping.IsAsleep || game.Departure.IsLeaving)
            return;
        if (DieWnd.IsShowing)
        {
            game.Vitality.OnDieWndClosed(DieWnd.Result.QuitToTitle);
        }
        else if (ToolboxWnd.IsShowing)
        {
            game.Belongings.CloseToolbox();
            game.SetInputState(true);
        }
        else if (GameMenuWnd.IsShowing)
        {
            OnGameMenuClosed(GameMenuWnd.Result.BackToGame);
        }
        else if (!Player.IsDead)
        {
            game.InputSwitch.Lock();
            game.UserInput.Lock = true;
            game.DelayedStart(Open, 0.1f);
        }
    }

    private void OnGameMenuClosed(GameMenuWnd.Result result)
    {
        Hud.GameMenuWnd.Closed -= OnGameMenuClosed;
        Hud.GameMenuWnd.Enabled = false;
        switch (result)
        {
            case GameMenuWnd.Result.QuitToTitle: game.QuitToTitle(); break;
            case GameMenuWnd.Result.Options: game.Menus!.ShowOptions(); break;
            case GameMenuWnd.Result.PlayersList: MultiplayerGame.Instance!.Windows.ShowPlayers(); break;
            case GameMenuWnd.Result.ReportAbuse: Hud.OnReportAbuseBtnClick(); break;
            case GameMenuWnd.Result.ClearChat:
                BackToGame();
                Hud.ChatWnd.Clear();
                break;
            default: BackToGame(); break;
        }
    }
}
