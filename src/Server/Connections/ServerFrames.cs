/*
 * Encodes the server's messages into finished byte arrays, ready for an Outbox. The public methods
 * choose a type, the player id for the header and a function that writes the body, and leave the
 * rest to Frame. Frame writes the body first and the header afterwards, when the lengths are
 * known. It reuses one writer per thread, so threads can encode at the same time without a lock.
 */
using System.Text;
using Server.Access;
using static Protocol.GameEvent;

namespace Server.Connections;

/// <summary>Every frame that the server sends. A frame is encoded once, however many get it.</summary>
internal static class ServerFrames
{
    /// <summary>
    /// Made once and shared by all connections, so nobody may write into these arrays.
    /// </summary>
    public static readonly byte[] Pong = Empty(S_PING_RESP);
    public static readonly byte[] MoveAccepted = Empty(S_PLAYER_MOVE_RESP);

    /// <summary>
    /// The 12 bytes are type (1), error (1), player id (4), text length (2) and body length (4), as
    /// Frame writes them.
    /// </summary>
    private const int HeaderBytes = ClientGameEvent.EVENT_HEADER_SIZE + 12;

    /// <summary>
    /// An initializer would run for one thread only, so Frame creates the writer on first use in
    /// each thread.
    /// </summary>
    [ThreadStatic]
    private static BEBinaryWriter? _writer;

    public static byte[] Empty(byte type, sbyte error = 0) => Frame(type, 0, 0, static (_, _) => { }, error);

    public static byte[] LoggedIn(Player player) => Frame(S_LOGIN_RESP, player.Id, player, static (body, player) =>
    {
        body.Write(player.Id);
        BufferUtils.WriteStr(body, player.Name);
        body.Write(false);
    });

    /// <summary>
    /// Without a ban the body keeps its layout, with a time of 0 and BanReason.Text as fillers; the
    /// error in the header tells the cause.
    /// </summary>
    public static byte[] LoginRefused(sbyte error, Ban? ban = null) => Frame(S_LOGIN_RESP, 0, ban, static (body, ban) =>
    {
        body.Write((long)(ban?.Remaining.TotalMilliseconds ?? 0));
        body.Write((byte)(ban?.Reason ?? BanReason.Text));
        NIOUtils.PutStr(body, ban?.ReasonText);
    }, error);

    public static byte[] RoomList(RoomsPacket page) => Frame(S_ROOM_LIST_RESP, 0, page, ObjectCodec.Encode);

    /// <summary>
    /// The token has no length in front of it: it fills the whole body.
    /// </summary>
    public static byte[] RoomCreated(string uploadToken) =>
        Frame(S_CREATE_ROOM_RESP, 0, uploadToken, static (body, token) => body.Write(Encoding.UTF8.GetBytes(token)));

    public static byte[] RoomJoined(RoomResponse rights) => Frame(S_JOIN_ROOM_RESP, 0, rights, static (body, rights) =>
    {
        body.Write(rights.IsOwner);
        body.Write(rights.IsReadOnly);
    });

    /// <summary>
    /// No count is written, so the list ends where the body does. The sequence is walked while the
    /// thread's writer is in use, so it must not build another frame as it goes.
    /// </summary>
    public static byte[] Players(IEnumerable<PlayerInfo> players) => Frame(S_PLAYERS_INFO, 0, players, static (body, players) =>
    {
        foreach (PlayerInfo player in players)
            ObjectCodec.Encode(body, player);
    });

    public static byte[] PlayerJoined(PlayerInfo player) => Frame(SB_PLAYER_JOINED_ROOM, player.Id, player, ObjectCodec.Encode);

    public static byte[] PlayerUpdated(PlayerInfo player) => Frame(SB_PLAYER_UPDATED, player.Id, player, ObjectCodec.EncodeInfo);

    public static byte[] PlayerLeft(int playerId) => Frame(S_PLAYER_DISCONNECTED, playerId, playerId, static (body, id) => body.Write(id));

    public static byte[] Move(MultiplayerCamera camera) => Frame(S_PLAYER_MOVE, camera.PlayerId, camera, ObjectCodec.Encode);

    public static byte[] Action(PlayerAction action) => Frame(S_PLAYER_ACTION, action.PlayerId, action, ObjectCodec.Encode);

    public static byte[] Block(int playerId, BlockInfo block) => Frame(S_SET_BLOCK_TYPE, playerId, block, ObjectCodec.Encode);

    /// <summary>A client has all pages when it has as many as the one that came last says.</summary>
    public static byte[] BlockPage(IReadOnlyList<BlockInfo> blocks, int index, bool isLast) =>
        Frame(S_MODIFIED_BLOCKS, 0, new ModifiedBlockPack(blocks, index, isLast ? index + 1 : index + 2), ObjectCodec.Encode);

    /// <summary>
    /// The subject's name travels apart from the text. For a player's own line, Session.Chat has
    /// put the name into the text as well.
    /// </summary>
    public static byte[] Chat(ChatMessageType kind, Player subject, string text = "") =>
        Frame(SB_CHAT_MSG, subject.Id, (kind, subject.Name, text), static (body, line) =>
        {
            body.Write((byte)line.kind);
            NIOUtils.PutStr(body, line.Name);
            NIOUtils.PutStr(body, line.text);
        });

    /// <summary>
    /// The reason travels as a number written out in the subject, so a reason of value 2 is sent as
    /// "2".
    /// </summary>
    public static byte[] Banned(Ban ban) =>
        Popup(PopupMessageType.PlayerWillBeBanned, ((int)ban.Reason).ToString(), ban.Remaining, ban.ReasonText);

    public static byte[] Popup(PopupMessageType kind, string subject = "", TimeSpan time = default, string text = "") =>
        Frame(S_POPUP_MESSAGE, 0, (kind, subject, time, text), static (body, notice) =>
        {
            body.Write((byte)notice.kind);
            // The time goes out before the two texts, unlike the order of the parameters, and
            // loses fractions of a millisecond.
            body.Write((long)notice.time.TotalMilliseconds);
            NIOUtils.PutStr(body, notice.subject);
            NIOUtils.PutStr(body, notice.text);
        });

    public static byte[] Wallet(string text) => Frame(S_LOAD_PURCHASES_RES, 0, text, NIOUtils.PutStr);

    private static byte[] Frame<T>(byte type, int playerId, T content, Action<BEBinaryWriter, T> writeBody, sbyte error = 0)
    {
        BEBinaryWriter writer = _writer ??= ObjectCodec.PreparePackBuffer();
        Stream buffer = writer.BaseStream;
        // Leaves room for the header, whose two lengths depend on where the body ends.
        buffer.Position = HeaderBytes;
        writeBody(writer, content);
        int end = (int)buffer.Position;

        buffer.Position = 0;
        writer.Write(Frames.Marker);
        // Counts everything after the frame's own header. A body of 4 bytes gives 16 here and 4 in
        // the body length below, which is the same layout that Request checks on the way in.
        writer.Write(end - ClientGameEvent.EVENT_HEADER_SIZE);
        writer.Write(type);
        writer.Write(error);
        writer.Write(playerId);
        writer.Write((short)0); // No client reads a header's text.
        writer.Write(end - HeaderBytes);

        // Writing the header left the position at the start of the body.
        buffer.Position = end;
        return ObjectCodec.ByteBufferToArray(writer);
    }
}
