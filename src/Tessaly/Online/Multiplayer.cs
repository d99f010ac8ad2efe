using System.Runtime.InteropServices;
using Protocol;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Online;

/// <summary>The game's one client of the server: who is logged in, in which room and with whom, and one method for each request.</summary>
public sealed partial class Multiplayer : Client
{
    public const string MarketName = "GooglePlay";
    public const string ClientVersion = "2.9";

    /// <summary>Far more than a room holds. Whoever a server lists beyond that is not shown.</summary>
    public const int MostEnemies = 100;

    /// <summary>
    /// So many milliseconds without a byte from the server count as a lost connection. A wireless line may hang for seconds, and the
    /// system pauses ever longer before it sends anew: what didn't get through after six seconds is tried again after thirteen.
    /// </summary>
    private const int ReceiveTimeout = 15_000;

    private static readonly PerRun<Multiplayer> Current = new(static () => new Multiplayer());

    private (string Name, short Skin, string ClientVersion, string DeviceId) _login;
    private string? _joinedRoomPass;

    private Multiplayer()
    {
    }

    public static Multiplayer Instance => Current.Value;

    /// <summary>-1 until the first login. It stays when the connection ends.</summary>
    public int PlayerId { get; private set; } = -1;

    /// <summary>The server at the other end of the present connection knows who this is.</summary>
    public bool IsLoggedIn { get => field && IsConnected; private set; }

    /// <summary>The game's wallet was compared with the server's copy. Until then it may be the older one.</summary>
    public bool IsWalletCompared { get; private set; }

    /// <summary>The player did something since the last ping.</summary>
    public bool IsUserActive { get; set; }

    /// <summary>The room that was last joined or created.</summary>
    public string JoinedRoomName { get; private set; } = "";

    /// <summary>Only its owner may build in the joined room.</summary>
    public bool IsReadOnly { get; private set; }

    public bool IsOwner { get; private set; }

    /// <summary>The running game is a room in which this player may only look around.</summary>
    public bool IsReadOnlyGuest => Globals.IsMultiplayerMode && IsReadOnly && !IsOwner;

    /// <summary>The room was told that this game is ready.</summary>
    public bool GraphicsInnited { get; private set; }

    /// <summary>The room hears what the player does.</summary>
    public bool IsInRoom => GraphicsInnited && IsConnected;

    /// <summary>The room hears the player now, and not only when the line is better.</summary>
    public bool IsRoomAnswering => IsInRoom && !Worker!.IsSilent;

    /// <summary>The player stands in a room, or is on the way back into it.</summary>
    public bool IsPlayingInRoom => GraphicsInnited || _reconnecting;

    /// <summary>The server has not answered the last search yet.</summary>
    public bool IsSearching => Worker?.Awaited.IsAwaited(RoomType.RoomsSearch) == true;

    /// <summary>Of the room's list of changes only the first pages have arrived.</summary>
    public bool IsTellingChanges => _getBlockPacketCount > 0;

    /// <summary>The other players of the room, by id.</summary>
    public Dictionary<int, PlayerInfo> Enemies { get; } = [];

    /// <summary>A name travels in ASCII, and with any other letter would arrive as another one.</summary>
    public static bool CanSendName => Tools.IsASCIIString(OptionsStorage.PlayerName);

    /// <summary>The player's id, for the requests that need one.</summary>
    private int Id => PlayerId != -1 ? PlayerId : throw new InvalidOperationException("The player is not logged in.");

    public static string GetErrorLoginMessage(sbyte errorCode) => errorCode switch
    {
        GameEvent.ErrorLoginConnection => LangResources.Errors.ErrorConnection,
        GameEvent.ERROR_LOGIN_IP_BLACKLISTED => LangResources.Errors.ErrorLoginIpBlacklisted,
        GameEvent.ERROR_LOGIN_DEVICE_ID_BLACKLISTED => LangResources.Errors.ErrorLoginDeviceIdBlacklisted,
        GameEvent.ERROR_LOGIN_BAD_WORD => LangResources.Errors.ErrorLoginBadWord,
        GameEvent.ERROR_LOGIN_TOO_LONG => LangResources.Errors.ErrorLoginTooLong,
        GameEvent.ERROR_LOGIN_NAME_FORBIDDEN => LangResources.Errors.ErrorLoginNameForbidden,
        GameEvent.ERROR_LOGIN_NULL_PLAYER_NAME => LangResources.Errors.ErrorLoginNullPlayerName,
        _ => LangResources.Errors.ErrorLoginUnknownError,
    };

    public static string GetErrorJoinRoomMessage(sbyte errorCode) => errorCode == GameEvent.ERROR_JOIN_ROOM_WRONG_PASSWORD
        ? LangResources.Errors.EnterRoomFailedWrongPassword
        : LangResources.Errors.EnterRoomFailed;

    public static string GetErrorCreateRoomMessage(sbyte errorCode) => errorCode switch
    {
        GameEvent.ERROR_CREATE_ROOM_NAME_EXISTS => LangResources.Errors.CreateRoomFailedExist,
        GameEvent.ERROR_CREATE_ROOM_BAD_WORD => LangResources.Errors.CreateRoomFailedNameContainsBadWord,
        GameEvent.ERROR_CREATE_ROOM_TOO_LONG => LangResources.Errors.CreateRoomFailedNameIsTooLong,
        GameEvent.ERROR_CREATE_ROOM_NAME_FORBIDDEN => LangResources.Errors.CreateRoomFailedNameContainsForbiddenCharacters,
        _ => LangResources.Errors.CreateRoomFailed,
    };

    /// <summary>Connects to the server of the settings, opens the gate and asks whether this build may log in.</summary>
    /// <param name="connected">Called just before the question. Where nobody answers, <see cref="LoginFail"/> is raised instead.</param>
    public void Greet(Action? connected = null) => Connect(Constants.MultiplayerServerIp, Constants.Port, ReceiveTimeout, isConnected =>
    {
        ProcessEvents = true;
        if (!isConnected)
            return;
        connected?.Invoke();
        CheckVersion(MarketName, Constants.BuildNumber);
    });

    /// <summary>When nobody answers, <see cref="LoginFail"/> is raised first.</summary>
    public override void Connect(string host, int port, int recvTimeout, Action<bool> ended)
    {
        IsLoggedIn = IsWalletCompared = false;
        ReasonOfLoss = null;
        ForgetPages();
        base.Connect(host, port, recvTimeout, ended);
    }

    public override void Disconnect()
    {
        LeaveRoom();
        base.Disconnect();
    }

    public override void HardDisconnect()
    {
        LeaveRoom();
        base.HardDisconnect();
    }

    public void CheckVersion(string marketName, int buildNumber) => Send(EventFactory.CheckVersion(marketName, buildNumber));

    /// <summary>Logs in with the skin and name of the player's profile. Without a name the server only minds the wallet.</summary>
    public void LoginWithProfile() =>
        Login(CanSendName ? OptionsStorage.PlayerName : "", OptionsStorage.Skin, ClientVersion, OptionsStorage.DeviceId);

    public void Login(string name, short skin, string clientVersion, string deviceId)
    {
        _login = (name, skin, clientVersion, deviceId);
        Login();
    }

    /// <summary>Logs in as the last time.</summary>
    public void Login() => Send(EventFactory.Login(_login.Name, _login.Skin, _login.ClientVersion, _login.DeviceId,
        RuntimeInformation.RuntimeIdentifier, RuntimeInformation.OSDescription, MarketName));

    public void ListRooms(RoomType type, int fromIndex) => Send(EventFactory.RoomList(Id, type, fromIndex));

    public void RoomSearch(string searchText, int fromIndex) => Send(EventFactory.RoomSearch(Id, searchText, fromIndex));

    public void JoinRoom(string roomName, string? password)
    {
        (JoinedRoomName, _joinedRoomPass) = (roomName, password);
        JoinRoom();
    }

    /// <summary>Joins the last room again.</summary>
    public void JoinRoom() => Send(EventFactory.JoinRoom(Id, JoinedRoomName, _joinedRoomPass));

    public void CreateRoom(string roomName, string? password, bool isReadOnly)
    {
        ClientGameEvent request = EventFactory.CreateRoom(Id, roomName, password, isReadOnly);
        (IsOwner, JoinedRoomName, _joinedRoomPass, IsReadOnly) = (true, roomName, password, isReadOnly);
        Send(request);
    }

    public void SendChatMessage(string message) => Send(EventFactory.Chat(Id, message));

    /// <summary>Tells the room that this game is ready. In this one request the player's position stands in <paramref name="eye"/>.</summary>
    public void GraphicsInitialized(Vector3 at, Vector3 eye, Vector3 up)
    {
        Send(EventFactory.GraphicsInited(Id, at, eye, up));
        GraphicsInnited = IsConnected;
    }

    public void MyLocationChanged(Vector3 at, Vector3 eye) => Send(EventFactory.Move(Id, at, eye, Vector3.UnitY));

    public void ActionPerform(ActionType actionType) => Send(EventFactory.Action(Id, actionType));

    public void SetBlock(Vector3i cursorPosition, byte blockId, byte prevBlockId, byte blockData, byte prevBlockData)
    {
        var cell = BlockInfo.At(cursorPosition.X, cursorPosition.Y, cursorPosition.Z, blockId, blockData);
        Send(EventFactory.BlockType(Id, cell.X, cell.Y, cell.Z, cell.ChunkX, cell.ChunkZ, blockId, prevBlockId, blockData, prevBlockData));
    }

    public void Like() => Send(EventFactory.Like(Id));

    public void Dislike() => Send(EventFactory.Dislike(Id));

    public void ReportAbuse(int enemyId, string abuseText) => Send(EventFactory.ReportAbuse(Id, enemyId, abuseText));

    public void UpdateProfile(string name, short skin)
    {
        Send(EventFactory.UpdatePlayerInfo(Id, name, skin));
        _login = _login with { Name = name, Skin = skin };
    }

    public void SavePurchasedItems(string purchasedItems) => Send(EventFactory.SavePurchasedItems(Id, purchasedItems));

    public void LoadPurchasedItems()
    {
        IsWalletCompared = false;
        Send(EventFactory.LoadPurchasedItems(Id));
    }

    private void LeaveRoom()
    {
        Enemies.Clear();
        IsLoggedIn = GraphicsInnited = _reconnecting = false;
    }
}
