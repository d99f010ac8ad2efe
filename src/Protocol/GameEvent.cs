/*
 * Holds what requests and answers have in common: a type number, an error code, a player id and
 * possibly a player. EventFactory puts the C_ numbers into requests, and EventParser.CreateEvent
 * maps S_ and SB_ numbers to message classes. The type travels as one byte and both sides must
 * agree on it, so a number in use can't be changed on one side alone. Error codes repeat from
 * group to group and mean something only together with the message's type.
 */
namespace Protocol;

/// <summary>A message between game and server, and the numbers of all message types and errors.</summary>
public abstract class GameEvent
{
    // C_ goes from the client to the server, S_ to one client, SB_ to several.
    public const byte C_LOGIN_REQ = 1;
    public const byte S_LOGIN_RESP = 2;
    /// <summary>
    /// CreateEvent has no case for this number, so EventParser would log it and return a plain
    /// ClientGameEvent. A new message class needs a case there as well as a number here.
    /// </summary>
    public const byte SB_LOGIN = 4;
    public const byte C_LOGOUT = 5;
    public const byte SB_LOGOUT = 6;
    public const byte S_DISCONNECT = 7;
    public const byte C_QUIT_GAME = 8;
    /// <summary>
    /// The body is the bare text, whereas SB_CHAT_MSG carries a kind and two counted texts.
    /// </summary>
    public const byte C_CHAT_MSG = 10;
    public const byte SB_CHAT_MSG = 11;
    /// <summary>
    /// EventFactory.Move sends C_PLAYER_MOVE_REQ, not this number.
    /// </summary>
    public const byte C_MOVE_REQ = 12;
    public const byte S_MOVE_RESP = 13;
    public const byte C_CREATE_ROOM_REQ = 14;
    public const byte S_CREATE_ROOM_RESP = 15;
    public const byte SB_CREATE_ROOM = 16;
    public const byte SBNIR_CREATE_ROOM = 17;
    /// <summary>
    /// Its body has the layout of C_CREATE_ROOM_REQ, with the read-only flag off.
    /// </summary>
    public const byte C_JOIN_ROOM_REQ = 18;
    public const byte S_JOIN_ROOM_RESP = 19;
    public const byte SB_JOIN_ROOM = 20;
    public const byte C_CHECK_VERSION_REQ = 21;
    public const byte S_CHECK_VERSION_RESP = 22;
    public const byte C_ROOM_LIST_REQ = 24;
    public const byte S_ROOM_LIST_RESP = 25;
    /// <summary>
    /// Not the answer that fills a RoomlistEvent; that is S_ROOM_LIST_RESP.
    /// </summary>
    public const byte S_ROOM_LIST = 26;
    public const byte C_SET_BLOCK_TYPE_REQ = 27;
    public const byte S_SET_BLOCK_TYPE_RESP = 28;
    /// <summary>
    /// Reports a changed block, while S_SET_BLOCK_TYPE_RESP merely acknowledges the client's own
    /// request.
    /// </summary>
    public const byte S_SET_BLOCK_TYPE = 29;
    public const byte C_PLAYER_MOVE_REQ = 30;
    public const byte S_PLAYER_MOVE_RESP = 31;
    public const byte S_PLAYER_MOVE = 32;
    public const byte S_PLAYER_DISCONNECTED = 33;
    public const byte C_PLAYER_ACTION_REQ = 34;
    public const byte S_PLAYER_ACTION_RESP = 35;
    public const byte S_PLAYER_ACTION = 36;
    public const byte C_PLAYER_GRAPHICS_INITED_REQ = 37;
    public const byte S_PLAYER_GRAPHICS_INITED_RESP = 38;
    /// <summary>
    /// CreateEvent knows only the acknowledgement, 38, and treats this number as unknown.
    /// </summary>
    public const byte S_PLAYER_GRAPHICS_INITED = 39;
    public const byte S_MODIFIED_BLOCKS = 40;
    public const byte SUBCLASS_FIRST_CMD_ID = 41;
    public const byte S_PLAYERS_INFO = 45;
    public const byte SB_PLAYER_JOINED_ROOM = 46;
    public const byte C_PING_REQ = 47;
    public const byte S_PING_RESP = 48;
    public const byte C_LIKE_WORLD_REQ = 49;
    public const byte C_DISLIKE_WORLD_REQ = 50;
    public const byte C_ROOM_SEARCH_REQ = 51;
    public const byte C_REPORT_ABUSE_REQ = 52;
    public const byte S_REPORT_ABUSE_RES = 53;
    public const byte S_POPUP_MESSAGE = 54;
    public const byte C_UPDATE_PROFILE_REQ = 55;
    public const byte S_UPDATE_PROFILE_RES = 56;
    public const byte SB_PLAYER_UPDATED = 57;
    public const byte C_SAVE_PURCHASES_REQ = 58;
    public const byte S_SAVE_PURCHASES_RES = 59;
    public const byte C_LOAD_PURCHASES_REQ = 60;
    public const byte S_LOAD_PURCHASES_RES = 61;

    public const byte CLIENT_VERSION_LESS_THAN_2_3 = 0;
    public const byte CLIENT_VERSION_2_3 = 1;

    /// <summary>
    /// The same number differs in meaning by message: -3 is a blacklisted address here, a wrong
    /// password when joining a room and a name already taken when creating one.
    /// </summary>
    public const sbyte ERROR_LOGIN_IP_BLACKLISTED = -3;
    public const sbyte ERROR_LOGIN_DEVICE_ID_BLACKLISTED = -4;
    public const sbyte ERROR_LOGIN_BAD_WORD = -5;
    public const sbyte ERROR_LOGIN_TOO_LONG = -6;
    public const sbyte ERROR_LOGIN_NAME_FORBIDDEN = -7;
    public const sbyte ERROR_LOGIN_NULL_PLAYER_NAME = -8;

    /// <summary>The client's own code for a connection that was not made; it is never sent.</summary>
    public const sbyte ErrorLoginConnection = -100;

    public const sbyte ERROR_JOIN_ROOM_DOESNT_EXIST = -1;
    public const sbyte ERROR_JOIN_ROOM_FAILED = -2;
    public const sbyte ERROR_JOIN_ROOM_WRONG_PASSWORD = -3;

    public const sbyte ERROR_CREATE_ROOM_NULL_USER = -1;
    public const sbyte ERROR_CREATE_ROOM_NON_LOGGED_IN_USER = -2;
    public const sbyte ERROR_CREATE_ROOM_NAME_EXISTS = -3;
    public const sbyte ERROR_CREATE_ROOM_IS_NULL = -4;
    public const sbyte ERROR_CREATE_ROOM_FAILED = -5;
    public const sbyte ERROR_CREATE_ROOM_BAD_WORD = -6;
    public const sbyte ERROR_CREATE_ROOM_TOO_LONG = -7;
    public const sbyte ERROR_CREATE_ROOM_NAME_FORBIDDEN = -8;

    /// <summary>
    /// Four constants in this group are -1, so they can't be cases of one switch. Look at the
    /// message's type first.
    /// </summary>
    public const sbyte ERROR_SET_BLOCK_TYPE_FAILED = -1;
    public const sbyte ERROR_UPLOAD_FILE_NOT_IN_ROOM = -1;
    public const sbyte ERROR_UPDATE_AVAILABLE = -1;
    public const sbyte ERROR_UPDATE_REQUIRED = -2;
    public const sbyte ERROR_SAVE_PURCHASES_FAILED = -1;

    /// <summary>
    /// Not restricted to the constants above: EventParser also builds a message for a number that
    /// it doesn't know.
    /// </summary>
    public byte EventType { get; set; }

    /// <summary>0, or one of the negative codes of the message's type.</summary>
    public abstract sbyte Error { get; set; }

    /// <summary>
    /// 0 in the requests for login and version check, which EventFactory builds without an id.
    /// </summary>
    public abstract int PlayerId { get; set; }

    /// <summary>
    /// Null unless a message brings a player along, as PlayerJoinedRoomEvent does.
    /// </summary>
    public abstract PlayerInfo? Player { get; set; }
}
