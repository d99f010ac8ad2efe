namespace Protocol;

/// <summary>One room in a list of rooms. Rooms are told apart by their names.</summary>
public sealed class RoomPack : IComparable<RoomPack>
{
    public static readonly IComparer<RoomPack> RoomComparatorByEntranceCount = Descending(room => room.EntrancesNumber);
    public static readonly IComparer<RoomPack> RoomComparatorByRaiting = Descending(room => room.Rating);
    public static readonly IComparer<RoomPack> RoomComparatorByUsers = Descending(room => room.UserCount);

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

    /// <summary>The earlier the key stands in a name, the earlier the room; names without it come first.</summary>
    public static IComparer<RoomPack> RoomComparatorByName(string searchKey) =>
        Descending(room => -(room.Name ?? "").IndexOf(searchKey, StringComparison.OrdinalIgnoreCase));

    public int CompareTo(RoomPack? other) => other is null ? 1 : string.Compare(Name, other.Name, StringComparison.CurrentCulture);

    public override bool Equals(object? obj) => obj is RoomPack other && Name == other.Name;

    public override int GetHashCode() => Name?.GetHashCode() ?? 0;

    private static Comparer<RoomPack> Descending(Func<RoomPack, int> key) => Comparer<RoomPack>.Create((a, b) =>
    {
        int order = key(b).CompareTo(key(a));
        return order != 0 ? order : string.Compare(a.Name, b.Name, StringComparison.OrdinalIgnoreCase);
    });
}
