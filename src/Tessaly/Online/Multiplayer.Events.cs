using Protocol;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Store;

namespace Tessaly.Online;

// What the server says, as events on the main thread, and the way back into the room after a reconnection.
public sealed partial class Multiplayer
{
    /// <summary>So many changed cells are handed on even if pages are still to come.</summary>
    private const int MostGatheredBlocks = 1 << 20;

    private readonly RoomListPages _roomPages = new();
    private List<BlockInfo> _blocks = [];
    private int _getBlockPacketCount;
    private bool _reconnecting;

    public event Action? CheckVersionOk;

    public event Action<sbyte, string?>? CheckVersionFail;

    public event Action<int>? LoginOk;

    /// <summary>The login was refused, or no connection was made.</summary>
    public event Action<sbyte, string?>? LoginFail;

    public event Action<RoomType, List<RoomPack>>? RoomListed;

    /// <summary>Comes with every listing, empty where nothing was searched for.</summary>
    public event Action<List<RoomPack>>? SearchRoomListed;

    public event Action? RoomJoined;

    public event Action<sbyte, string?>? RoomJoinFailed;

    /// <summary>After a reconnection the room has let the player in again, and waits to hear that the game is ready.</summary>
    public event Action? RoomRejoined;

    /// <summary>Brings the token for the upload of the room's world.</summary>
    public event Action<string>? CreateRoomOk;

    public event Action<sbyte>? CreateRoomFailed;

    public event Action? GraphicsInitializedResponse;

    public event Action<List<PlayerInfo>>? PlayersListReceived;

    public event Action<PlayerInfo>? PlayerJoinedRoom;

    public event Action<int>? PlayerLeftRoom;

    public event Action<PlayerInfo>? PlayerInfoUpdated;

    public event Action<MultiplayerCamera>? EnemyMoved;

    public event Action<PlayerAction>? EnemyActioned;

    public event Action? PlayerMovedResponse;

    /// <summary>All cells that were changed since the room's world was uploaded.</summary>
    public event Action<List<BlockInfo>>? ModifiedBlocks;

    /// <summary>A cell has changed, and whether it was this player who changed it.</summary>
    public event Action<BlockInfo, bool>? ModifiedBlock;

    /// <summary>A line, and the id of the player who wrote it; null for one of the server's own.</summary>
    public event Action<string, int?>? ChatMsgReceived;

    public event Action<string>? PopupMessage;

    /// <summary>The connection is gone and won't be made again.</summary>
    public event Action? ConnectionLost;

    /// <summary>Why the server ended the connection: a ban, or another game with this one's device id that has taken its place.</summary>
    public string? ReasonOfLoss { get; private set; }

    public override void OnReceived(ClientGameEvent message)
    {
        base.OnReceived(message);
        // An answer that nobody asked for could start a download, or the upload of whichever world is selected.
        if (Worker?.Awaited.Accept(message) == false)
            return;
        switch (message)
        {
            case CheckVersionResponseEvent { HasError: true } check: CheckVersionFail?.Invoke(check.Error, ServerText.Notice(check.ClientMessage)); break;
            case CheckVersionResponseEvent: CheckVersionOk?.Invoke(); break;
            case LoginResponseEvent { HasError: true }: OnRefused(LoginFail, message); break;
            case LoginResponseEvent login: OnLoggedIn(login); break;
            case RoomlistEvent list: RoomListResponse(list.RoomsPacket); break;
            case CreateRoomResponseEvent { HasError: true }: CreateRoomFailed?.Invoke(message.Error); break;
            case CreateRoomResponseEvent created: CreateRoomOk?.Invoke(created.UploadToken); break;
            case JoinRoomResponseEvent { HasError: true }: OnRefused(RoomJoinFailed, message); break;
            case JoinRoomResponseEvent joined: OnJoined(joined); break;
            case GraphicsInitedResponseEvent: GraphicsInitializedResponse?.Invoke(); break;
            case PlayersInfoEvent list: RefreshEnemies(list.PlayersInfo); break;
            case PlayerJoinedRoomEvent { Player: { } player }: OnPlayerJoined(player); break;
            case PlayerDisconnectedEvent departure: OnPlayerLeft(departure.EnemyId); break;
            case UpdatePlayerInfoResponse { Player: { } player }: PlayerInfoUpdated?.Invoke(WithShortName(player)); break;
            case PlayerMoveEvent move: OnEnemyMoved(move.Camera); break;
            case PlayerActionEvent action: EnemyActioned?.Invoke(action.PlayerAction); break;
            case MoveResponseEvent: PlayerMovedResponse?.Invoke(); break;
            case ModifiedBlocksEvent page: GetModifiedBlocks(page.Blocks); break;
            case SetBlockTypeEvent edit: ModifiedBlock?.Invoke(edit.BlockInfo, edit.PlayerId == PlayerId); break;
            case ChatEvent { ChatMessage: { } line, IsSystemMessage: true }: ChatMsgReceived?.Invoke(ServerText.Line(line), null); break;
            case ChatEvent { ChatMessage: { } line }: ChatMsgReceived?.Invoke(ServerText.Line(line), message.PlayerId); break;
            case PopupMessageEvent { Kind: PopupMessageType.PlaysElsewhere, Message: { } text }: OnReplaced(text); break;
            case PopupMessageEvent { Message: { } text }: PopupMessage?.Invoke(ServerText.Notice(text)); break;
            case UpdateProfileResponseEvent { HasError: true }: PopupMessage?.Invoke(GetErrorLoginMessage(message.Error)); break;
            case UpdateProfileResponseEvent: Logger.Log(Logger.LogComponents.Player, "Profile updated"); break;
            case SavePurchasedItemResponseEvent: Logger.Log(Logger.LogComponents.Market, "All purchases saved"); break;
            case LoadPurchasesResponseEvent wallet: OnWalletLoaded(wallet.Purchases); break;
        }
    }

    protected override void OnConnectFailed() => LoginFail?.Invoke(GameEvent.ErrorLoginConnection, null);

    protected override void WorkerOnConnectionLost()
    {
        GraphicsInnited = _reconnecting = false;
        ConnectionLost?.Invoke();
    }

    /// <summary>To the server this is a new player, who has to log in, join and arrive. It lists the others anew.</summary>
    protected override void WorkerOnReconnected()
    {
        (_reconnecting, GraphicsInnited) = (true, false);
        foreach (int id in Enemies.Keys.ToArray())
            OnPlayerLeft(id);
        Login();
    }

    private static PlayerInfo WithShortName(PlayerInfo player)
    {
        player.Name = ServerText.Name(player.Name ?? "");
        return player;
    }

    private void OnLoggedIn(LoginResponseEvent login)
    {
        (PlayerId, IsLoggedIn) = (login.LoginId, true);
        if (login.PlayerName is { } name && name != OptionsStorage.PlayerName)
            OptionsStorage.SetPlayerName(ServerText.Name(name));
        LoginOk?.Invoke(PlayerId);
        if (_reconnecting)
            JoinRoom();
    }

    private void OnJoined(JoinRoomResponseEvent joined)
    {
        (IsOwner, IsReadOnly) = (joined.IsOwner, joined.IsReadOnly);
        RoomJoined?.Invoke();
        if (!_reconnecting)
            return;
        _reconnecting = false;
        RoomRejoined?.Invoke();
    }

    /// <summary>Who is not let back into the room must not build on alone without knowing.</summary>
    private void OnRefused(Action<sbyte, string?>? refusal, ClientGameEvent answer)
    {
        string text = ServerText.Notice(answer.Message ?? "");
        refusal?.Invoke(answer.Error, text);
        if (!_reconnecting)
            return;
        // The server has let the player in before: this is a ban, or the name has come to be a forbidden one.
        if (answer is LoginResponseEvent)
            ReasonOfLoss = text;
        Worker!.OnConnectionLost(withReconnect: false);
    }

    /// <summary>To come back would throw the other game out, which then comes back too.</summary>
    private void OnReplaced(string text)
    {
        ReasonOfLoss = ServerText.Notice(text);
        Worker!.OnConnectionLost(withReconnect: false);
    }

    private void OnWalletLoaded(string? copy)
    {
        IsWalletCompared = true;
        Account.Instance.DecodePurchases(copy);
    }

    private void RoomListResponse(RoomsPacket page)
    {
        if (!_roomPages.Add(page))
            return;
        Worker?.Awaited.OnListed(page.SortType);
        _roomPages.Deliver(DoRoomListed);
    }

    private void DoRoomListed(RoomType type, List<RoomPack> rooms)
    {
        if (type == RoomType.RoomsSearch)
            SearchRoomListed?.Invoke(rooms);
        else
            RoomListed?.Invoke(type, rooms);
    }

    private void GetModifiedBlocks(ModifiedBlockPack page)
    {
        _blocks.AddRange(page.Blocks);
        if (++_getBlockPacketCount >= page.PacketCount)
            _getBlockPacketCount = 0;
        else if (_blocks.Count < MostGatheredBlocks)
            return;
        List<BlockInfo> blocks = _blocks;
        _blocks = [];
        ModifiedBlocks?.Invoke(blocks);
    }

    private void ForgetPages()
    {
        _roomPages.Clear();
        (_blocks, _getBlockPacketCount) = ([], 0);
    }

    private void RefreshEnemies(List<PlayerInfo> players)
    {
        foreach (PlayerInfo player in players.Where(player => player.Id != PlayerId))
            AddEnemy(player);
        PlayersListReceived?.Invoke(players);
    }

    private void OnPlayerJoined(PlayerInfo player)
    {
        AddEnemy(player);
        PlayerJoinedRoom?.Invoke(player);
    }

    private void AddEnemy(PlayerInfo player)
    {
        if (Enemies.Count < MostEnemies)
            Enemies.TryAdd(player.Id, WithShortName(player));
    }

    private void OnPlayerLeft(int id)
    {
        Enemies.Remove(id);
        PlayerLeftRoom?.Invoke(id);
    }

    private void OnEnemyMoved(MultiplayerCamera camera)
    {
        Enemies.GetValueOrDefault(camera.PlayerId)?.Camera = camera;
        EnemyMoved?.Invoke(camera);
    }
}
