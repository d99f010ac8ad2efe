namespace Tessaly.Online;

/// <summary>One room in a list of rooms.</summary>
public sealed class RoomPack
{
    public int Id { get; set; }

    public string? Name { get; set; }

    /// <summary>What the player typed; lists of rooms don't carry it.</summary>
    public string? Password { get; set; }

    public bool HasPassword { get; set; }

    public short UserCount { get; set; }

    public short MaxUserCount { get; set; }

    public int EntrancesNumber { get; set; }

    public int Rating { get; set; }

    public bool IsReadOnly { get; set; }
}
