using Protocol;

namespace Tessaly.Online;

/// <summary>Gathers the pages of the lists of rooms. Lists that were asked for together are delivered together.</summary>
internal sealed class RoomListPages
{
    /// <summary>Of one answer. Each room gets a row, so a server that sends more is not heard out.</summary>
    private const int MostRooms = 4 * List.PageSize;

    // In the order of delivery.
    private readonly Gathering[] _lists =
    [
        new(RoomType.RoomsSearch, null),
        new(RoomType.RoomsReadOnly, RoomPack.RoomComparatorByEntranceCount),
        new(RoomType.RoomsByPlayerNumber, RoomPack.RoomComparatorByUsers),
        new(RoomType.RoomsByRating, RoomPack.RoomComparatorByRaiting),
    ];

    /// <summary>Returns true when the page was the last of its list.</summary>
    public bool Add(RoomsPacket page)
    {
        if (Array.Find(_lists, list => list.Type == page.SortType) is not { } list)
            return false;
        list.Rooms.AddRange(page.Rooms.Take(MostRooms - list.Rooms.Count));
        list.IsComplete = ++list.Pages >= page.PacketCount;
        if (list.IsComplete)
            list.Pages = 0;
        return list.IsComplete;
    }

    /// <summary>Hands out the complete lists, empty ones too, unless one still lacks a page. The search is always among them.</summary>
    public void Deliver(Action<RoomType, List<RoomPack>> receiver)
    {
        if (Array.Exists(_lists, static list => list.Pages > 0))
            return;
        foreach (Gathering list in _lists.Where(static list => list.IsComplete || list.Type == RoomType.RoomsSearch))
        {
            List<RoomPack> rooms = [.. list.Rooms];
            list.Clear();
            if (list.Order != null)
                rooms.Sort(list.Order);
            receiver(list.Type, rooms);
        }
    }

    public void Clear() => Array.ForEach(_lists, static list => list.Clear());

    private sealed record Gathering(RoomType Type, IComparer<RoomPack>? Order)
    {
        public List<RoomPack> Rooms { get; } = [];

        public int Pages { get; set; }

        public bool IsComplete { get; set; }

        public void Clear()
        {
            Rooms.Clear();
            (Pages, IsComplete) = (0, false);
        }
    }
}
