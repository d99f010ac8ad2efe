/*
 * Runs the pause menu: each button's click becomes a Result, raised through Closed. OnCreated
 * settles once which buttons exist, depending on whether this is a multiplayer game, and fills in
 * the texts. The Enabled setter shows and hides the window, keeps the window stack in step and has
 * the background fitted to the rows that are left.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The pause menu. Whoever shows it does what its buttons ask for.</summary>
public sealed class GameMenuWnd : Component, IAnswered
{
    /// <summary>
    /// Becomes true only when a fit has run to its end, so a showing before that starts another.
    /// One fit is enough because the rows are settled in OnCreated.
    /// </summary>
    private bool _recalculated;

    /// <summary>
    /// PlayersList and ClearChat are raised in multiplayer only, where their buttons are bound.
    /// </summary>
    public enum Result
    {
        BackToGame = 0,
        PlayersList = 1,
        Options = 2,
        QuitToTitle = 3,
        ReportAbuse = 4,
        ClearChat = 5,
    }

    public static bool IsShowing => WindowStack.IsShowing<GameMenuWnd>();

    public required UIButtonAdv BackToGameBtn { get; init; }

    public UIButtonAdv EnterButton => BackToGameBtn;

    public required UIButtonAdv QuitBtn { get; init; }

    public required UIButtonAdv OptionsBtn { get; init; }

    public required UIButtonAdv PlayersListBtn { get; init; }

    public required UIButtonAdv ReportAbuseBtn { get; init; }

    public required UIButtonAdv ClearChatBtn { get; init; }

    public required Label Title { get; init; }

    public required UITablePositioned Content { get; init; }

    public required Sprite Background { get; init; }

    /// <summary>What the background is higher than its content.</summary>
    public int Border { get; set; } = 7;

    /// <summary>Shows while the world is saved.</summary>
    public SceneObject? LoadingPanel { get; set; }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            // Only showing asks for a banner; the steps after it run for hiding as well.
            if (value)
                AdsManager.ShowBannerAd(LocationType.GameMenu);
            SceneObject.ChangeLabelFont();
            SceneObject.SetActive(value);
            WindowStack.Set(this, value);
            if (value && !_recalculated)
                StartRoutine(FitBackground());
        }
    }

    public event Action<Result>? Closed;

    /// <summary>Asks for the way back to the game. The window stays until its owner hides it.</summary>
    public void Close() => OnClosed(Result.BackToGame);

    protected override void OnCreated()
    {
        ReportAbuseBtn.SceneObject.Destroy();
        // Outside multiplayer these two buttons are destroyed, not just hidden, so no later code
        // may count on them there.
        if (Globals.IsMultiplayerMode)
        {
            PlayersListBtn.Clicked += () => OnClosed(Result.PlayersList);
            ClearChatBtn.Clicked += () => OnClosed(Result.ClearChat);
        }
        else
        {
            PlayersListBtn.SceneObject.Destroy();
            ClearChatBtn.SceneObject.Destroy();
        }
        // Listeners are called first and still find the window active. Only the scene object is
        // switched off here; the entry on the window stack goes when Enabled is set to false.
        BackToGameBtn.Clicked += () =>
        {
            OnClosed(Result.BackToGame);
            SceneObject.SetActive(false);
        };
        // The listeners hear of the choice before the window goes dark. After that the loading
        // panel, if one was set, appears in single player and stays hidden in multiplayer.
        QuitBtn.Clicked += () =>
        {
            OnClosed(Result.QuitToTitle);
            SceneObject.SetActive(false);
            // In a room there are questions first.
            LoadingPanel?.SetActive(!Globals.IsMultiplayerMode);
        };
        OptionsBtn.Clicked += () => OnClosed(Result.Options);
        OptionsBtn.Enabled = false;
        InitLocalization();
    }

    /// <summary>
    /// Runs once, from OnCreated, so a later change of language does not reach a window that
    /// already exists.
    /// </summary>
    private void InitLocalization()
    {
        QuitBtn.Text = Language.Get("GameMenuWnd_QUIT_TITLE");
        OptionsBtn.Text = Language.Get("MainMenu_OPTIONS");
        BackToGameBtn.Text = Language.Get("GameMenuWnd_BACK_GAME");
        PlayersListBtn.Text = Language.Get("GameMenuWnd_PLAYERS_LIST");
        ReportAbuseBtn.Text = Language.Get("HUD_REPORT_ABUSE");
        ClearChatBtn.Text = Language.Get("GameMenuWnd_ClearChat");
        Title.Text = Language.Get("GameMenuWnd_GAME_MENU");
        SceneObject.ChangeLabelFont();
    }

    /// <summary>
    /// Close comes through here too, so it makes the click sound without any button being pressed.
    /// </summary>
    private void OnClosed(Result result)
    {
        Audio.PlayButtonClick();
        Closed?.Invoke(result);
    }

    private IEnumerator<Wait?> FitBackground()
    {
        // Waits for the inner routine, or the flag would be raised before the background has its
        // size.
        yield return StartRoutine(Background.FitTo(Content, Border));
        _recalculated = true;
    }
}
