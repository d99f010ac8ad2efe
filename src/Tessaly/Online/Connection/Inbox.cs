using Protocol;

namespace Tessaly.Online;

/// <summary>
/// The messages of one connection on their way from the reader's thread to the main thread. While the gate is closed it keeps
/// only what a game needs when it arrives in its room.
/// </summary>
public sealed class Inbox
{
    /// <summary>In bytes. It is also the most that one frame has to handle.</summary>
    private const int Capacity = 2 << 20;

    /// <summary>What even the shortest message counts as.</summary>
    private const int LeastWeight = 1 << 10;

    private readonly Lock _lock = new();
    private readonly Queue<ClientGameEvent> _messages = new();
    private Dictionary<int, PlayerInfo>? _playerInfos;
    private volatile int _weight;
    private volatile bool _isGateOpen = true;

    public bool IsGateOpen { get => _isGateOpen; set => _isGateOpen = value; }

    public int Count => _messages.Count;

    /// <summary>The server sends faster than the game works, and has to wait.</summary>
    public bool IsFull => _weight >= Capacity;

    public void Add(ClientGameEvent message)
    {
        lock (_lock)
        {
            // Read under the lock: players gathered just after the opening gate has taken its list would never be shown.
            bool isGateOpen = _isGateOpen;
            if (isGateOpen || IsKept(message))
            {
                _messages.Enqueue(message);
                _weight += Weigh(message);
            }
            if (isGateOpen)
                return;
            if (message is PlayersInfoEvent list)
            {
                _playerInfos ??= [];
                foreach (PlayerInfo player in list.PlayersInfo.TakeWhile(_ => _playerInfos.Count <= Multiplayer.MostEnemies))
                    _playerInfos[player.Id] = player;
            }
            else if (message is PlayerDisconnectedEvent departure)
            {
                _playerInfos?.Remove(departure.EnemyId);
            }
        }
    }

    /// <summary>The oldest message, or null.</summary>
    public ClientGameEvent? Take()
    {
        lock (_lock)
        {
            if (_messages.TryDequeue(out ClientGameEvent? message))
                _weight -= Weigh(message);
            return message;
        }
    }

    /// <summary>The players that were listed while the gate was closed, once; null if no list came.</summary>
    public List<PlayerInfo>? TakePlayerInfos()
    {
        lock (_lock)
            return Interlocked.Exchange(ref _playerInfos, null)?.Values.ToList();
    }

    public void Clear()
    {
        lock (_lock)
        {
            _messages.Clear();
            (_playerInfos, _weight) = (null, 0);
        }
    }

    private static int Weigh(ClientGameEvent message) => Math.Max(LeastWeight, (message.Data?.Length ?? message.ByteArrayLength) + (message.Message?.Length ?? 0));

    // A departure is kept for the arrival that may wait before it. On a fast line, the room's answer beats the opening gate.
    private static bool IsKept(ClientGameEvent message) =>
        message is PlayerJoinedRoomEvent or PlayerDisconnectedEvent or GraphicsInitedResponseEvent or ModifiedBlocksEvent or SetBlockTypeEvent
            or PopupMessageEvent { Kind: PopupMessageType.PlaysElsewhere };
}
