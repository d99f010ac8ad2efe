namespace Protocol;

/// <summary>A player as the others in the room know them.</summary>
public sealed class PlayerInfo
{
    public int Id { get; set; }

    public string? Name { get; set; }

    /// <summary>Pack and skin in one number; 16 bits of it are sent.</summary>
    public int SkinId { get; set; }

    /// <summary>Null where a message tells only name and skin.</summary>
    public MultiplayerCamera? Camera { get; set; }
}
