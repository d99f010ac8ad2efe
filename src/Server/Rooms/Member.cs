using System.Numerics;
using Server.Access;
using Server.Connections;

namespace Server.Rooms;

internal enum Presence
{
    /// <summary>Let in, and busy with the world's package. The others don't see the player yet.</summary>
    Loading,
    Present,
    Gone,
}

/// <summary>One stay of a player in a room. Only that room changes it.</summary>
internal sealed class Member(Room room, Player player, Outbox outbox)
{
    private const int RememberedRefusals = 1024;

    private readonly Dictionary<Cell, Block> _refused = [];

    public Room Room => room;

    public Outbox Outbox => outbox;

    public Player Player { get; set; } = player;

    public Presence Presence { get; set; }

    /// <summary>How long the seat is kept for a player who doesn't arrive.</summary>
    public Deadline SeatEnd { get; set; } = Deadline.After(Limits.TimeToAskForWorld);

    /// <summary>Makes way for somebody else if the room is full.</summary>
    public bool IsMissing => Presence == Presence.Loading && SeatEnd.HasPassed && !Rights.IsOwner;

    public Vector3 Position { get; set; }

    public Vector3 Look { get; set; } = Vector3.UnitZ;

    public bool WasToldOfReadOnly { get; set; }

    public int Edits { get; set; }

    public RoomResponse Rights { get; } = new(room.Details.Owner == player.Device, room.Details.IsReadOnly);

    public MultiplayerCamera Camera => new(Player.Id, Position, Look);

    public PlayerInfo Info => new() { Id = Player.Id, Name = Player.Name, SkinId = Player.Skin, Camera = Camera };

    /// <summary>
    /// What was in a cell before this player's refused edits. The first of them tells: a quick second one names
    /// the block of the first as its previous one.
    /// </summary>
    public Block BlockBefore(BlockInfo refused)
    {
        if (_refused.Count == RememberedRefusals)
            _refused.Clear();
        byte type = refused.PrevBlockType == BlockInfo.UnknownBlockId ? BlockInfo.EMPTY_BLOCK_ID : refused.PrevBlockType;
        _refused.TryAdd(Cell.Of(refused), new Block(type, refused.PrevBlockData));
        return _refused[Cell.Of(refused)];
    }
}
