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
    private int _stops;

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
        game.UserInput.Lock = false;
        if (game.Departure.IsLeaving || GameMenuWnd.IsShowing || Player.IsDead)
            return;
        game.Belongings.CloseToolbox();
        Hud.GameMenuWnd.Closed += OnGameMenuClosed;
        game.DelayedStart(
            () =>
            {
                if (GameMenuWnd.IsShowing)
                    StopWorld();
            },
            0.1f);
        Hud.GameMenuWnd.Enabled = true;
    }

    /// <summary>Stops the world under a window of the game, unless others live in it, until <see cref="BackToGame"/>.</summary>
    public void StopWorld()
    {
        _stops++;
        if (!Globals.IsMultiplayerMode)
            TimeController.PauseTime(game);
    }

    /// <summary>A moment later the world goes on, unless it was stopped anew by then.</summary>
    public void BackToGame()
    {
        int stops = _stops;
        game.DelayedStartPause(
            () =>
            {
                if (stops == _stops)
                    TimeController.ResumeTime(game);
            },
            0.1f);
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
        }
        else if (GameMenuWnd.IsShowing)
        {
            OnGameMenuClosed(GameMenuWnd.Result.BackToGame);
        }
        else if (!Player.IsDead)
        {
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
