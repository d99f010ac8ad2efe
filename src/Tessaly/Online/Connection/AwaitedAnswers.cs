using Protocol;
using static Protocol.GameEvent;

namespace Tessaly.Online;

/// <summary>
/// The requests that somebody waits behind. A server that is there but never answers them is as good as gone, and an answer
/// to none of them is not believed.
/// </summary>
public sealed class AwaitedAnswers
{
    public const double Patience = 20d;

    private static readonly Dictionary<byte, byte> AnswerTo = new()
    {
        [C_CHECK_VERSION_REQ] = S_CHECK_VERSION_RESP,
        [C_LOGIN_REQ] = S_LOGIN_RESP,
        [C_ROOM_LIST_REQ] = S_ROOM_LIST_RESP,
        [C_ROOM_SEARCH_REQ] = S_ROOM_LIST_RESP,
        [C_CREATE_ROOM_REQ] = S_CREATE_ROOM_RESP,
        [C_JOIN_ROOM_REQ] = S_JOIN_ROOM_RESP,
        [C_PLAYER_GRAPHICS_INITED_REQ] = S_PLAYER_GRAPHICS_INITED_RESP,
        [C_LOAD_PURCHASES_REQ] = S_LOAD_PURCHASES_RES,
    };

    private readonly List<(byte Answer, RoomType? List, double Deadline)> _awaited = [];

    public bool IsOverdue => _awaited.Count > 0 && Time.RealNow > _awaited[0].Deadline;

    public void OnSent(ClientGameEvent request)
    {
        RoomType? list = request.EventType switch
        {
            C_ROOM_LIST_REQ => (RoomType)request.Data![0],
            C_ROOM_SEARCH_REQ => RoomType.RoomsSearch,
            _ => null,
        };
        if (AnswerTo.TryGetValue(request.EventType, out byte answer))
            _awaited.Add((answer, list, Time.RealNow + Patience));
    }

    /// <summary>Ends the wait for a message. Returns false for an answer that was not awaited.</summary>
    public bool Accept(ClientGameEvent message) => message is RoomlistEvent page
        ? IsAwaited(page.RoomsPacket.SortType)
        : !AnswerTo.ContainsValue(message.EventType) || Remove(message.EventType, list: null);

    public bool IsAwaited(RoomType list) => IndexOf(S_ROOM_LIST_RESP, list) >= 0;

    /// <summary>A list of rooms is awaited up to its last page.</summary>
    public void OnListed(RoomType list) => Remove(S_ROOM_LIST_RESP, list);

    public void Clear() => _awaited.Clear();

    private int IndexOf(byte answer, RoomType? list) => _awaited.FindIndex(awaited => awaited.Answer == answer && awaited.List == list);

    private bool Remove(byte answer, RoomType? list)
    {
        int index = IndexOf(answer, list);
        if (index >= 0)
            _awaited.RemoveAt(index);
        return index >= 0;
    }
}
