/*
 * Packs the arguments of a client's request into a ClientGameEvent whose Data holds the finished
 * body. Most methods give Request a type number, a player id and a delegate that writes the body;
 * Request runs the delegate on a fresh memory buffer and keeps a copy of the bytes. Without a
 * delegate, Data stays as the event creates it. The order of the writes is the layout that the
 * server reads. Nothing is sent here: Frames.Encode turns the result into bytes for the
 * connection.
 */
using System.Text;
using static Protocol.BufferUtils;
using static Protocol.GameEvent;

namespace Protocol;

/// <summary>Builds every request that a client sends.</summary>
public static class EventFactory
{
    /// <summary>
    /// Counted in UTF-16 units, as string.Length does, not in the bytes that are sent.
    /// </summary>
    public const int MaxAbuseTextLength = 300;

    /// <summary>
    /// A null name gives a request without a body, while an empty name still gives the full list of
    /// fields. The other texts may be null and are then written as empty.
    /// </summary>
    public static ClientGameEvent Login(
        string? playerName, short skin, string? clientVersion, string? deviceId, string? deviceName, string? osVersion, string? marketName) =>
        Request(C_LOGIN_REQ, 0, playerName is null ? null : body =>
        {
            WriteStr(body, playerName);
            body.Write(skin);
            WriteStr(body, clientVersion);
            WriteStr(body, deviceId);
            WriteStr(body, deviceName);
            WriteStr(body, osVersion);
            WriteStr(body, ""); // The system's API level, which nobody fills in.
            WriteStr(body, marketName);
        });

    /// <summary>
    /// The body is the bare text without a count, so its end is the end of the body.
    /// </summary>
    public static ClientGameEvent Chat(int playerId, string message) =>
        Request(C_CHAT_MSG, playerId, body => body.Write(Encoding.UTF8.GetBytes(message)));

    public static ClientGameEvent CreateRoom(int playerId, string? roomName, string? password, bool isReadOnly) =>
        Request(C_CREATE_ROOM_REQ, playerId, body =>
        {
            WriteStr(body, roomName);
            WriteStr(body, password);
            body.Write(isReadOnly);
        });

    /// <summary>
    /// Takes over the body of CreateRoom with the read-only flag off, so a change to that layout
    /// changes this request too.
    /// </summary>
    public static ClientGameEvent JoinRoom(int playerId, string? roomName, string? password) =>
        new(C_JOIN_ROOM_REQ, roomName) { PlayerId = playerId, Data = CreateRoom(playerId, roomName, password, isReadOnly: false).Data };

    public static ClientGameEvent CheckVersion(string? marketName, int buildNumber) =>
        Request(C_CHECK_VERSION_REQ, 0, body =>
        {
            WriteStr(body, marketName);
            body.Write(buildNumber);
        });

    /// <summary>
    /// The type takes one byte and the index four, so the body is 5 bytes long.
    /// </summary>
    public static ClientGameEvent RoomList(int playerId, RoomType type, int fromIndex) =>
        Request(C_ROOM_LIST_REQ, playerId, body =>
        {
            body.Write((byte)type);
            body.Write(fromIndex);
        });

    public static ClientGameEvent BlockType(
        int playerId, int x, int y, int z, int chunkX, int chunkZ, byte type, byte prevType, byte data, byte prevData) =>
        Request(C_SET_BLOCK_TYPE_REQ, playerId, body =>
        {
            // Coordinates are narrowed to 16 bits, so they have to lie between -32768 and 32767.
            // The shared record leaves out the previous block, which is why its type and data
            // follow: 12 + 2 = 14 bytes.
            ObjectCodec.Encode(body, new BlockInfo((short)x, (short)y, (short)z, (short)chunkX, (short)chunkZ, type, data));
            body.Write(prevType);
            body.Write(prevData);
        });

    /// <summary>
    /// Differs from GraphicsInited in the type number only; both bodies come from Pmove.
    /// </summary>
    public static ClientGameEvent Move(int playerId, Vector3 at, Vector3 eye, Vector3 up) => Pmove(C_PLAYER_MOVE_REQ, playerId, at, eye, up);

    public static ClientGameEvent GraphicsInited(int playerId, Vector3 at, Vector3 eye, Vector3 up) =>
        Pmove(C_PLAYER_GRAPHICS_INITED_REQ, playerId, at, eye, up);

    /// <summary>A request that carries a camera. The record has room for <paramref name="up"/>, but it is sent as zeros.</summary>
    public static ClientGameEvent Pmove(byte type, int playerId, Vector3 at, Vector3 eye, Vector3 up) =>
        Request(type, playerId, body => ObjectCodec.Encode(body, new MultiplayerCamera(playerId, at, eye)));

    /// <summary>
    /// The player's id is set on the request and written into the body as well, since the action
    /// record contains it.
    /// </summary>
    public static ClientGameEvent Action(int playerId, ActionType action) =>
        Request(C_PLAYER_ACTION_REQ, playerId, body => ObjectCodec.Encode(body, new PlayerAction(playerId, action)));

    public static ClientGameEvent Ping(int playerId, bool isPlayerActive) => Request(C_PING_REQ, playerId, body => body.Write(isPlayerActive));

    /// <summary>
    /// Needs no body: the type and the player's id say it all.
    /// </summary>
    public static ClientGameEvent Like(int playerId) => Request(C_LIKE_WORLD_REQ, playerId);

    public static ClientGameEvent Dislike(int playerId) => Request(C_DISLIKE_WORLD_REQ, playerId);

    public static ClientGameEvent RoomSearch(int playerId, string? searchText, int fromIndex) =>
        Request(C_ROOM_SEARCH_REQ, playerId, body =>
        {
            WriteStr(body, searchText);
            body.Write(fromIndex);
        });

    public static ClientGameEvent ReportAbuse(int playerId, int reportedPlayerId, string? text) =>
        Request(C_REPORT_ABUSE_REQ, playerId, body =>
        {
            // A text of 350 characters is cut to its first 300. The variable itself is replaced,
            // so both copies written below are the short one. Null isn't longer than the limit and
            // stays null.
            text = text?.Length > MaxAbuseTextLength ? text[..MaxAbuseTextLength] : text;
            body.Write(reportedPlayerId);
            // One byte per character turns 'Ł' (U+0141) into 0x41, an 'A'; hence the second copy
            // in UTF-8. That one has no count and must stay last, where it reaches to the end of
            // the body.
            WriteStr(body, text);
            // Of such letters that carries one byte only. A server of an earlier version doesn't look behind it.
            if (text.AsSpan().ContainsAnyExceptInRange('\0', '\xFF'))
                body.Write(Encoding.UTF8.GetBytes(text!));
        });

    /// <summary>
    /// As in Login, a null name gives a request without a body, whatever the skin is.
    /// </summary>
    public static ClientGameEvent UpdatePlayerInfo(int playerId, string? name, short skin) =>
        Request(C_UPDATE_PROFILE_REQ, playerId, name is null ? null : body =>
        {
            WriteStr(body, name);
            body.Write(skin);
        });

    /// <summary>
    /// The count in front of the text has 16 bits, so the wallet has to stay within 32767
    /// characters.
    /// </summary>
    public static ClientGameEvent SavePurchasedItems(int playerId, string? wallet) =>
        Request(C_SAVE_PURCHASES_REQ, playerId, body => WriteStr(body, wallet));

    public static ClientGameEvent LoadPurchasedItems(int playerId) => Request(C_LOAD_PURCHASES_REQ, playerId);

    private static ClientGameEvent Request(byte type, int playerId, Action<BEBinaryWriter>? writeBody = null)
    {
        var request = new ClientGameEvent(type) { PlayerId = playerId };
        if (writeBody is null)
            return request;
        using BEBinaryWriter body = ObjectCodec.PreparePackBuffer();
        // Runs before the method returns, so an exception while writing reaches the caller of the
        // factory method.
        writeBody(body);
        // Copied while the writer is still open; it is disposed on return.
        request.Data = ObjectCodec.ByteBufferToArray(body);
        return request;
    }
}
