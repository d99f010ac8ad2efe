using System.Collections.Concurrent;
using System.Security.Cryptography;
using Server.Access;
using Server.Connections;
using Server.Storage;
using static Protocol.GameEvent;

namespace Server.Rooms;

/// <summary>All rooms: lists them, lets players in, and sees a new one through from its name to its uploaded world.</summary>
internal sealed class Lobby(RoomStore store, DataFolder folder, HourlyCaps caps, ILogger<Lobby> log)
{
    private const int TokenLength = 32;

    private readonly ConcurrentDictionary<string, Room> _byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<int, Room> _byId = new();
    private readonly ConcurrentDictionary<string, (Room Room, Deadline End)> _awaitedUploads = new();
    private readonly Passwords _passwords = new();
    private int _lastId;

    public async Task Load()
    {
        _lastId = await store.LastId().ConfigureAwait(false);
        foreach (StoredRoom stored in await store.LoadRooms().ConfigureAwait(false))
        {
            var room = new Room(stored.Details, store, stored.Entrances, stored.Rating);
            room.Open(stored.Size);
            _byId[stored.Details.Id] = _byName[stored.Details.Name] = room;
        }
    }

    public Room? Find(int id) => _byId.GetValueOrDefault(id);

    public RoomsPacket List(RoomType type, int from) => type switch
    {
        RoomType.RoomsByPlayerNumber => Page(type, from, _ => true, RoomPack.RoomComparatorByUsers),
        RoomType.RoomsByRating => Page(type, from, _ => true, RoomPack.RoomComparatorByRaiting),
        RoomType.RoomsReadOnly => Page(type, from, room => room.IsReadOnly, RoomPack.RoomComparatorByEntranceCount),
        _ => new RoomsPacket { SortType = type, PacketCount = 1 },
    };

    public RoomsPacket Search(string text, int from) =>
        Page(RoomType.RoomsSearch, from, room => room.Name.Contains(text, StringComparison.OrdinalIgnoreCase), RoomPack.RoomComparatorByName(text));

    public async Task<(Member? Member, sbyte Error)> Join(Player player, Outbox outbox, string name, string password, CancellationToken closed)
    {
        if (!_byName.TryGetValue(name, out Room? room) || !room.IsOpen)
            return (null, ERROR_JOIN_ROOM_DOESNT_EXIST);
        // The owner is not asked: a game that reconnects knows only the password of the last room it joined.
        if (room.Details.Password is { } stored && room.Details.Owner != player.Device
            && !await _passwords.Check(password, stored, player.Address, closed))
        {
            return (null, ERROR_JOIN_ROOM_WRONG_PASSWORD);
        }
        return room.Enter(player, outbox) is { } member ? (member, (sbyte)0) : (null, ERROR_JOIN_ROOM_FAILED);
    }

    /// <summary>Reserves the name and puts the owner into the room. The token is for uploading its world.</summary>
    public async Task<(Member? Member, string Token, sbyte Error)> Create(Player owner, Outbox outbox, string name, string password, bool isReadOnly)
    {
        // Looked up here too, so that trying names that are taken uses up nobody's share.
        if (_byName.ContainsKey(name))
            return (null, "", ERROR_CREATE_ROOM_NAME_EXISTS);
        if (_byName.Count >= Limits.Rooms)
        {
            if (caps.LogLines.TryTake(owner.Address))
                log.LogWarning("{Player} can't open \"{Name}\": all {Rooms} rooms are used up. Remove some", owner, name, Limits.Rooms);
            return (null, "", ERROR_CREATE_ROOM_FAILED);
        }
        if (!caps.Rooms.TryTake(owner.Address))
            return (null, "", ERROR_CREATE_ROOM_FAILED);
        byte[]? hash = password == "" ? null : await Passwords.Hash(password);
        var room = new Room(new RoomDetails(Interlocked.Increment(ref _lastId), name, owner.Device, hash, isReadOnly), store) { Creator = owner };
        if (!_byName.TryAdd(name, room))
            return (null, "", ERROR_CREATE_ROOM_NAME_EXISTS);
        _byId[room.Details.Id] = room;
        string token = RandomNumberGenerator.GetHexString(TokenLength, lowercase: true);
        _awaitedUploads[token] = (room, Deadline.After(Limits.TimeToUpload));
        return (room.Enter(owner, outbox), token, 0);
    }

    public void Leave(Member member)
    {
        member.Room.Leave(member);
        if (!member.Room.IsOpen)
            Abandon(member.Room);
    }

    /// <summary>Returns the token's room, only once, unless it was abandoned. The caller then opens or abandons it.</summary>
    public Room? Redeem(string token) => _awaitedUploads.TryRemove(token, out var upload) ? Find(upload.Room.Details.Id) : null;

    public void Open(Room room, WorldSize size)
    {
        room.Open(size, isKept: false);
        if (room.IsOpen)
            log.LogInformation("Room {Id} \"{Name}\" was opened by {Player}", room.Details.Id, room.Details.Name, room.Creator);
    }

    /// <summary>Frees the name of a room whose world never came, or whose creator has given it up.</summary>
    public void Abandon(Room room)
    {
        _byName.TryRemove(KeyValuePair.Create(room.Details.Name, room));
        _byId.TryRemove(room.Details.Id, out _);
        File.Delete(folder.PackagePath(room.Details.Id));
    }

    public void AbandonLateUploads()
    {
        foreach ((string token, (_, Deadline end)) in _awaitedUploads)
        {
            if (end.HasPassed && Redeem(token) is { } room)
                Abandon(room);
        }
    }

    private RoomsPacket Page(RoomType type, int from, Func<RoomDetails, bool> isListed, IComparer<RoomPack> order)
    {
        RoomPack[] rooms = [.. _byId.Values.Where(room => room.IsOpen && isListed(room.Details)).Select(room => room.Describe())];
        return new RoomsPacket
        {
            Rooms = [.. rooms.Order(order).Skip(from).Take(Limits.RoomsPerPage)],
            PacketCount = 1,
            SortType = type,
            InitRoomlistSize = short.CreateSaturating(rooms.Length),
        };
    }
}
