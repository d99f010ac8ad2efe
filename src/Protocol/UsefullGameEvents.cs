using static Protocol.GameEvent;

namespace Protocol;

/// <summary>The requests that show a player at work: only after one of these is a lost connection made again.</summary>
public static class UsefullGameEvents
{
    public static readonly IReadOnlyList<byte> Events =
    [
        C_LOGIN_REQ, C_CHAT_MSG, C_MOVE_REQ, C_CREATE_ROOM_REQ, C_JOIN_ROOM_REQ, C_ROOM_LIST_REQ, C_SET_BLOCK_TYPE_REQ,
        C_PLAYER_MOVE_REQ, C_PLAYER_ACTION_REQ, C_PLAYER_GRAPHICS_INITED_REQ, C_ROOM_SEARCH_REQ,
    ];

    public static bool Contains(GameEvent message) => Events.Contains(message.EventType);
}
