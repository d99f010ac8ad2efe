using System.Numerics;
using Server.Access;
using Server.Connections;
using Server.Storage;

namespace Server.Rooms;

/// <summary>
/// A world and the players in it. Under the room's lock each message is handled and queued for all who get it,
/// so that everybody sees one order of events. Nothing in here waits for a socket or the disk.
/// </summary>
internal sealed class Room(RoomDetails details, RoomStore store, int entrances = 0, int rating = 0)
{
    private const int RememberedPlayers = 2 * Limits.PlayersPerRoom;

    private readonly Lock _lock = new();
    private readonly List<Member> _members = [];
    private readonly List<(Player Player, Deadline ReturnEnd)> _departed = [];
    private WorldSize? _size;
    private bool _isKept;
    private bool _isGivenUp;
    private int _entrances = entrances;
    private int _rating = rating;

    public RoomDetails Details => details;

    /// <summary>Null for a room that an earlier run of the server knew.</summary>
    public Player? Creator { get; init; }

    /// <summary>Whether the room's world has been uploaded. Until then only its creator knows of it.</summary>
    public bool IsOpen => _size is not null;

    /// <summary>The world is there, but its creator hasn't arrived, and nobody else has entered.</summary>
    public bool IsUntouched => IsOpen && !_isKept;

    /// <param name="isKept">Whether the database knows the room. It hears of a new one when that is no longer untouched.</param>
    public void Open(WorldSize size, bool isKept = true)
    {
        lock (_lock)
            (_size, _isKept) = (_isGivenUp ? null : size, isKept);
    }

    public RoomPack Describe()
    {
        lock (_lock)
        {
            return new RoomPack
            {
                Id = details.Id,
                Name = details.Name,
                HasPassword = details.Password is not null,
                UserCount = (short)_members.Count,
                MaxUserCount = Limits.PlayersPerRoom,
                EntrancesNumber = _entrances,
                Rating = _rating,
                IsReadOnly = details.IsReadOnly,
            };
        }
    }

    public bool HasPlayerAt(IPAddress address)
    {
        lock (_lock)
            return _members.Exists(member => member.Player.Address.Equals(address));
    }

    /// <summary>Also finds a player who has left while a report about them was being written.</summary>
    public Player? FindRecentPlayer(int id)
    {
        lock (_lock)
            return _members.Select(member => member.Player).Concat(_departed.Select(left => left.Player)).FirstOrDefault(player => player.Id == id);
    }

    /// <summary>Keeps the seat of a player who fetches the world, which can take long. Each download excuses one at its address.</summary>
    public void KeepSeat(IPAddress address)
    {
        lock (_lock)
        {
            _members.Where(member => member.Presence == Presence.Loading && member.Player.Address.Equals(address))
                .MinBy(member => member.SeatEnd.Milliseconds)?.SeatEnd = Deadline.After(Limits.TimeToFetchWorld);
        }
    }

    /// <summary>Lets a player in; null if the room is full. Its owner always finds a place, and so does whoever was just in it.</summary>
    public Member? Enter(Player player, Outbox outbox)
    {
        var member = new Member(this, player, outbox);
        lock (_lock)
        {
            if (_isGivenUp)
                return null;
            Keep();
            // A player who reconnects may be back before the old connection is known to be dead. If it is alive, there is a
            // second game with the same device id, and the two would throw each other out for ever: this one hears why.
            if (_members.Find(other => other.Player.Device == player.Device) is { } replaced)
            {
                Leave(replaced);
                replaced.Outbox.Drop(ServerFrames.Popup(PopupMessageType.PlaysElsewhere));
            }
            if (_members.Count >= Limits.PlayersPerRoom)
                _members.FindAll(other => other.IsMissing).ForEach(SendAway);
            if (_members.Count >= Limits.PlayersPerRoom && !member.Rights.IsOwner && !WasJustHere(player))
                return null;
            if (IsOpen)
                store.SetEntrances(details.Id, ++_entrances);
            _members.Add(member);
            return member;
        }
    }

    /// <summary>The player's game is ready: tells it all that is not in the package, and the others of the player.</summary>
    public void Arrive(Member member, Vector3 position)
    {
        lock (_lock)
        {
            if (member.Presence == Presence.Gone || !IsOpen)
                return;
            Keep();
            member.Outbox.Send(ServerFrames.Empty(GameEvent.S_PLAYER_GRAPHICS_INITED_RESP));
            if (member.Presence == Presence.Present)
                return;
            member.Position = position;
            member.Outbox.Send(ServerFrames.Players(_members.Where(other => other.Presence == Presence.Present).Select(other => other.Info)));
            member.Outbox.Send(DescribeChanges(store.LoadChanges(details.Id, last: null)), heldBytes: 32 * Limits.BlocksPerPage);
            Relay(ServerFrames.PlayerJoined(member.Info));
            Relay(ServerFrames.Chat(ChatMessageType.PlayerJoinedRoom, member.Player));
            member.Presence = Presence.Present;
        }
    }

    /// <summary>Whoever creates a room and leaves it untouched has given it up: it closes.</summary>
    public void Leave(Member member)
    {
        lock (_lock)
        {
            if (!_members.Remove(member))
                return;
            if (member.Presence == Presence.Present)
                AnnounceDeparture(member.Player);
            member.Presence = Presence.Gone;
            if (!_isKept)
                (_size, _isGivenUp) = (null, true);
        }
    }

    public void Move(Member member, Vector3 position, Vector3 look)
    {
        lock (_lock)
        {
            (member.Position, member.Look) = (position, look);
            Show(member, ServerFrames.Move(member.Camera));
        }
    }

    public void Act(Member member, ActionType action)
    {
        if (!Enum.IsDefined(action))
            return;
        lock (_lock)
            Show(member, ServerFrames.Action(new PlayerAction(member.Player.Id, action)));
    }

    public void UpdateProfile(Member member, Player player)
    {
        lock (_lock)
        {
            member.Player = player;
            Show(member, ServerFrames.PlayerUpdated(member.Info));
        }
    }

    public void Say(Member member, byte[] line)
    {
        lock (_lock)
        {
            if (member.Presence == Presence.Present)
                Relay(line);
        }
    }

    /// <summary>Ends when the player may go on: who edits faster than the disk can follow has to wait for it.</summary>
    public Task Edit(Member member, BlockInfo edit)
    {
        lock (_lock)
        {
            // Who can't be seen can't be reported either. A game that comes back says first that it is ready.
            if (member.Presence != Presence.Present || _size is not { } size)
                return Task.CompletedTask;
            bool isAllowed = size.Contains(edit) && member.Rights is not { IsReadOnly: true, IsOwner: false };
            Task done = isAllowed ? Build(member, edit) : Undo(member, edit, size);
            return ++member.Edits % Limits.EditsAheadOfDisk == 0 ? done : Task.CompletedTask;
        }
    }

    /// <summary>A like is +1 and a dislike -1. A device's last vote is the one that counts.</summary>
    public Task Vote(Member member, int vote) =>
        _isKept ? store.Vote(details.Id, member.Player.Device, vote, rating => _rating = rating) : Task.CompletedTask;

    private void Keep()
    {
        if (_isKept || _size is not { } size)
            return;
        _isKept = true;
        store.Add(details, size);
    }

    private bool WasJustHere(Player player) => _departed.Exists(left => left.Player.Device == player.Device && !left.ReturnEnd.HasPassed);

    private void SendAway(Member member)
    {
        Leave(member);
        member.Outbox.Drop();
    }

    private Task Build(Member member, BlockInfo edit)
    {
        (Cell cell, Block block) = (Cell.Of(edit), new Block(edit.BlockType, edit.BlockData));
        Task saved = store.SaveChange(details.Id, cell, block);
        // To the sender too: another's edit of this cell may be on its way there, and would have the last word.
        Relay(ServerFrames.Block(member.Player.Id, cell.With(block)));
        return saved;
    }

    private Task Undo(Member member, BlockInfo edit, WorldSize size)
    {
        bool isInside = size.Contains(edit);
        Task<Block?> changed = isInside ? store.LoadChange(details.Id, Cell.Of(edit)) : Task.FromResult<Block?>(null);
        member.Outbox.Send(DescribeCell(edit, changed, member.BlockBefore(edit)), heldBytes: 1000);
        if (isInside && !member.WasToldOfReadOnly)
        {
            member.WasToldOfReadOnly = true;
            member.Outbox.Send(ServerFrames.Popup(PopupMessageType.ReadOnly));
        }
        return changed;
    }

    private static async IAsyncEnumerable<byte[]> DescribeCell(BlockInfo cell, Task<Block?> changed, Block uploaded)
    {
        Block block = await changed ?? uploaded;
        yield return ServerFrames.Block(0, cell with { BlockType = block.Type, BlockData = block.Data });
    }

    /// <summary>
    /// Every cell changed since the upload, also those changed back: who reconnects downloads nothing. A later page may hold
    /// edits that were made after the player came. They were relayed, too, and have the last word.
    /// </summary>
    private async IAsyncEnumerable<byte[]> DescribeChanges(Task<List<BlockInfo>> first)
    {
        List<BlockInfo> page = await first;
        for (int index = 0; page.Count > 0; index++)
        {
            List<BlockInfo> next = await store.LoadChanges(details.Id, page[^1]);
            yield return ServerFrames.BlockPage(page, index, isLast: next.Count == 0);
            page = next;
        }
    }

    private void AnnounceDeparture(Player player)
    {
        Relay(ServerFrames.PlayerLeft(player.Id));
        Relay(ServerFrames.Chat(ChatMessageType.PlayerLeftRoom, player));
        _departed.RemoveAll(left => left.Player.Device == player.Device);
        _departed.Add((player, Deadline.After(Limits.TimeToComeBack)));
        if (_departed.Count > RememberedPlayers)
            _departed.RemoveAt(0);
    }

    /// <summary>Tells the others what a player does, once they can see that player.</summary>
    private void Show(Member member, byte[] frame)
    {
        if (member.Presence == Presence.Present)
            Relay(frame, except: member);
    }

    private void Relay(byte[] frame, Member? except = null)
    {
        foreach (Member member in _members)
        {
            if (member.Presence == Presence.Present && member != except)
                member.Outbox.Send(frame);
        }
    }
}
