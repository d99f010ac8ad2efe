using Protocol;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>From the home page to the server: a name, the build check and the login. It leads back when the server is gone.</summary>
public sealed class MultiplayerRoad
{
    /// <summary>The menus notice a dead line sooner than a game does.</summary>
    private const int PingSeconds = 15;

    private readonly MainMenu _menu;
    private readonly Multiplayer _server = Multiplayer.Instance;
    private readonly Subscriptions _subscriptions = new();

    public MultiplayerRoad(MainMenu menu)
    {
        _menu = menu;
        Lobby = new LobbyRoad(menu, this);
        Join = new JoinRoad(menu, this);
        Share = new ShareRoad(menu, this);
        NetworkWorker.PingTimeout = NetworkWorker.ConnectTimeout = PingSeconds;
        menu.MultiplayerRequested += Start;
        menu.HandingOver += MultiplayerUnsubscribe;
        menu.AtEnd(MultiplayerUnsubscribe);
    }

    public LobbyRoad Lobby { get; }

    public JoinRoad Join { get; }

    public ShareRoad Share { get; }

    /// <summary>Leaves the road. The connection stays, for the store.</summary>
    public void ShowMainMenu()
    {
        OptionsStorage.LoadPlayerName();
        MultiplayerUnsubscribe();
        Lobby.Hide();
        _menu.SetLoaderState(false);
        _menu.ShowMainPage();
    }

    /// <summary>Ends whatever the player was waiting for, and says why. A title is given where nothing went wrong.</summary>
    public void Fail(string text, Action then, string? title = null)
    {
        FileHelper.Instance!.StopDownloadMapFile();
        _menu.ProgressBar.Enabled = false;
        _menu.ProgressBar.Reset();
        _menu.SetLoaderState(false);
        _menu.SetFadeSpriteState(true, MainMenu.LightFade);
        _menu.Prompts.Tell(title ?? LangResources.Errors.Error, text, then);
    }

    /// <summary>A world did not make its way up or down: the player is back at the lists.</summary>
    public void FailTransfer(string text, bool isUnanswered = false)
    {
        if (isUnanswered)
        {
            var web = new Uri(Constants.WorldWebURL);
            text += "\n\n" + Language.Format("MainMenu_NO_SERVER", web.Host, web.Port);
        }
        _server.ProcessEvents = true;
        _server.StartPing();
        Fail(text, Lobby.ShowAnew);
    }

    /// <summary>Plays the world that was unpacked into a folder as the room's.</summary>
    public void Play(DirectoryInfo world)
    {
        _menu.SavedGame = new SavedGame(world.FullName, Globals.WorldName!);
        // Until the game is ready, also for the host.
        _server.ProcessEvents = false;
        _menu.LoadGameLevel(isMultiplayer: true);
    }

    private static string OrElse(string? text, string fallback) => string.IsNullOrEmpty(text) ? fallback : text;

    private void Start(SavedGame? worldToShare)
    {
        CreateRoomWnd.SelectedItemGame = worldToShare;
        if (OptionsStorage.PlayerName.Length == 0)
            AskForName(LangResources.Messages.EnterNameMessage);
        else if (!Multiplayer.CanSendName)
            AskForName(Language.Format("MainMenu_NAME_LETTERS", OptionsStorage.PlayerName));
        else
            Connect();
    }

    private void AskForName(string why) =>
        new NamePrompt(_menu.Prompts, onStored: Connect, onCancel: ShowMainMenu).Show(LangResources.Messages.EnterNameLabel, why);

    private void Connect()
    {
        // What is left of the store's connection has nothing to say on this road.
        StoreManager.Instance.AbandonSync();
        _server.HardDisconnect();
        _subscriptions.Clear();
        _subscriptions.Add(() => _server.CheckVersionOk += _server.LoginWithProfile, () => _server.CheckVersionOk -= _server.LoginWithProfile);
        _subscriptions.Add(() => _server.CheckVersionFail += OnCheckVersionFail, () => _server.CheckVersionFail -= OnCheckVersionFail);
        _subscriptions.Add(() => _server.LoginOk += OnLoginOk, () => _server.LoginOk -= OnLoginOk);
        _subscriptions.Add(() => _server.LoginFail += OnLoginFail, () => _server.LoginFail -= OnLoginFail);
        _subscriptions.Add(() => _server.RoomListed += Lobby.OnRoomListed, () => _server.RoomListed -= Lobby.OnRoomListed);
        _subscriptions.Add(() => _server.RoomJoined += Join.OnRoomJoined, () => _server.RoomJoined -= Join.OnRoomJoined);
        _subscriptions.Add(() => _server.RoomJoinFailed += OnRoomJoinFailed, () => _server.RoomJoinFailed -= OnRoomJoinFailed);
        _subscriptions.Add(() => _server.CreateRoomOk += Share.OnCreateRoomOk, () => _server.CreateRoomOk -= Share.OnCreateRoomOk);
        _subscriptions.Add(() => _server.CreateRoomFailed += Share.OnCreateRoomFailed, () => _server.CreateRoomFailed -= Share.OnCreateRoomFailed);
        _subscriptions.Add(() => _server.ConnectionLost += OnConnectionLost, () => _server.ConnectionLost -= OnConnectionLost);
        _menu.SetLoaderState(true, withFade: true);
        _server.Greet();
    }

    private void MultiplayerUnsubscribe()
    {
        CreateRoomWnd.SelectedItemGame = null;
        _subscriptions.Clear();
    }

    private void OnCheckVersionFail(sbyte error, string? text)
    {
        _server.StopPing();
        _menu.SetLoaderState(false);
        if (error == GameEvent.ERROR_UPDATE_AVAILABLE)
        {
            OfferUpdate(OrElse(text, LangResources.Messages.UpdateAvailable), LogInAnyway);
            return;
        }
        _server.HardDisconnect();
        if (error == GameEvent.ERROR_UPDATE_REQUIRED)
            OfferUpdate(OrElse(text, LangResources.Messages.CriticalUpdateAvailable), ShowMainMenu);
        else
            Fail(OrElse(text, LangResources.Errors.ErrorLoginUnknownError), ShowMainMenu);
    }

    private void OfferUpdate(string text, Action declined) => _menu.Prompts.Ask(
        Language.Get("MainMenu_UPDATE_AVAILABLE"), text, Language.Get("MainMenu_DOWNLOAD"), Language.Get("Common_CANCEL"), () =>
        {
            StoreLinks.Open(PlatformDependentConstants.UpdateLinkAtStore);
            ShowMainMenu();
        }, declined);

    private void LogInAnyway()
    {
        _menu.SetLoaderState(true);
        _server.StartPing();
        _server.LoginWithProfile();
    }

    private void OnLoginOk(int playerId)
    {
        _menu.SetLoaderState(false);
        if (CreateRoomWnd.SelectedItemGame != null)
            Share.Start();
        else
            Lobby.ShowAnew();
    }

    private void OnLoginFail(sbyte error, string? text)
    {
        _server.Disconnect();
        text = OrElse(text, Multiplayer.GetErrorLoginMessage(error));
        if (error is GameEvent.ERROR_LOGIN_BAD_WORD or GameEvent.ERROR_LOGIN_TOO_LONG or GameEvent.ERROR_LOGIN_NAME_FORBIDDEN)
        {
            // With another name the road goes on from here, and a world to share with it.
            _subscriptions.Clear();
            _menu.SetLoaderState(false);
            AskForName(text);
            return;
        }
        MultiplayerUnsubscribe();
        if (error == GameEvent.ErrorLoginConnection)
            text += "\n\n" + Language.Format("MainMenu_NO_SERVER", Constants.MultiplayerServerIp, Constants.Port);
        Fail(text, ShowMainMenu);
    }

    /// <summary>Unless only the password was wrong, the room is full by now, or gone, and the lists have to say so.</summary>
    private void OnRoomJoinFailed(sbyte error, string? text) => Fail(OrElse(text, Multiplayer.GetErrorJoinRoomMessage(error)),
        error == GameEvent.ERROR_JOIN_ROOM_WRONG_PASSWORD ? Lobby.Show : Lobby.ShowAnew);

    private void OnConnectionLost()
    {
        MultiplayerUnsubscribe();
        Share.Stop();
        _menu.CloseAllWnd();
        Fail(_server.ReasonOfLoss ?? LangResources.Errors.ErrorConnection, ShowMainMenu);
    }
}
