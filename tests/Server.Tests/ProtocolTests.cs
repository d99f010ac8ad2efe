/*
 * Checks the message code in memory, without a server. Requests go through Frames.Encode and are
 * compared with the table; received bytes go through FrameBuffer, which cuts the stream into
 * payloads, and then through EventParser. Bytes are written in the notation of Hex.Bytes: hex
 * digits, with plain text in quotes. The private Parse skips the framing and hands EventParser one
 * payload with a header of its own making.
 */
namespace Server.Tests;

/// <summary>The client's side of the protocol, against bytes written out by hand.</summary>
public sealed class ProtocolTests
{
    /// <summary>
    /// Each frame is a length, a type byte, a zero byte, the player id, a string with a two-byte
    /// length, the body's length and the body. The first number counts what follows it: Like has 1
    /// + 1 + 4 + 2 + 4 = 12 bytes, so 0000000C. Lengths and numbers have the high byte first, and
    /// negative ones are in two's complement, so -1 is FFFF. BlockType writes type, data, prevType,
    /// prevData, which is not the order of its arguments.
    /// </summary>
    private static readonly (ClientGameEvent Request, string Frame)[] Requests =
    [
        (EventFactory.Login("Al", 258, "2.9", "77", "PC", "OS", "M"),
            "00000028 01 00 00000000 0000 0000001C 0002'Al' 0102 0003'2.9' 0002'77' 0002'PC' 0002'OS' 0000 0001'M'"),
        (EventFactory.Login(null, 1, "2.9", "77", "", "", ""), "0000000C 01 00 00000000 0000 00000000"),
        (EventFactory.Chat(7, "hé"), "0000000F 0A 00 00000007 0000 00000003 'h' C3A9"),
        (EventFactory.CreateRoom(7, "ab", null, true), "00000013 0E 00 00000007 0000 00000007 0002'ab' 0000 01"),
        (EventFactory.JoinRoom(7, "éЖ", "p"), "00000016 12 00 00000007 0002 E916 00000008 0002 E916 0001'p' 00"),
        (EventFactory.CheckVersion("M", 28), "00000013 15 00 00000000 0000 00000007 0001'M' 0000001C"),
        (EventFactory.RoomList(7, RoomType.RoomsReadOnly, 50), "00000011 18 00 00000007 0000 00000005 04 00000032"),
        (EventFactory.BlockType(7, 3, 64, 15, -1, 5, type: 1, prevType: 2, data: 3, prevData: 4),
            "0000001A 1B 00 00000007 0000 0000000E 0003 0040 000F FFFF 0005 01 03 02 04"),
        (EventFactory.Move(7, new Vector3(0.5f, 1, 2), -Vector3.UnitZ, Vector3.One),
            "00000034 1E 00 00000007 0000 00000028 00000007 3F000000 3F800000 40000000 80000000 80000000 BF800000 00000000 00000000 00000000"),
        (EventFactory.Action(7, ActionType.HoldStart), "00000011 22 00 00000007 0000 00000005 00000007 02"),
        (EventFactory.Ping(7, true), "0000000D 2F 00 00000007 0000 00000001 01"),
        (EventFactory.Like(7), "0000000C 31 00 00000007 0000 00000000"),
        (EventFactory.RoomSearch(7, "a", 1), "00000013 33 00 00000007 0000 00000007 0001'a' 00000001"),
        (EventFactory.ReportAbuse(7, 8, new string('x', 301)), $"0000013E 34 00 00000007 0000 00000132 00000008 012C'{new string('x', 300)}'"),
        (EventFactory.ReportAbuse(7, 8, "né"), "00000014 34 00 00000007 0000 00000008 00000008 0002'n'E9"),
        (EventFactory.ReportAbuse(7, 8, "Ж"), "00000015 34 00 00000007 0000 00000009 00000008 0001 16 D096"),
        (EventFactory.UpdatePlayerInfo(7, "Al", -2), "00000012 37 00 00000007 0000 00000006 0002'Al' FFFE"),
        (EventFactory.SavePurchasedItems(7, "{}"), "00000010 3A 00 00000007 0000 00000004 0002'{}'"),
    ];

    /// <summary>
    /// The marker 0000001C in front is added here. Text differs by message: Chat sends UTF-8 (é is
    /// C3A9), while JoinRoom keeps the low byte of each character, so Ж (U+0416) becomes 16.
    /// ReportAbuse does that as well, but appends the UTF-8 form if a character does not fit a
    /// byte, and cuts 301 characters to 300. Move sends zeros in place of its last vector.
    /// </summary>
    [Fact]
    public void Requests_are_written_byte_for_byte() =>
        Assert.All(Requests, row => Assert.Equal(Hex.Bytes("0000001C" + row.Frame), Frames.Encode(row.Request)));

    /// <summary>
    /// Pieces of 1 split every number, and 1000 is more than the whole stream, so everything
    /// arrives in one Append.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(1000)]
    public void Frames_are_parsed_however_they_are_split(int piece)
    {
        byte[] stream = Hex.Bytes(
            "0000001C 00000019 39 00 00000001 0003'abc' 0000000A 00000009 0001 C3A9 0005" // A name of one character in two bytes.
            + "0000001C 00000000" // An empty frame.
            + "00000063 0000000F 63 00 00000000 0001'x' 00000002 0102" // An unknown type, and a marker that nobody reads.
            + "0000001C 00000012 21 00 00000000 FFFF 00000006 00000009 EEEE" // More than the message needs.
            + "0000001C 00000010 24 00 00000000 0000 00000004 00000009"); // Less.
        var buffer = new FrameBuffer();
        List<ClientGameEvent> messages = [];
        foreach (byte[] received in stream.Chunk(piece))
        {
            buffer.Append(received);
            // One piece may complete several frames, so this runs until nothing whole is left.
            // TryTake has to step over the empty frame and go on, or the frames behind it would be
            // lost when all arrive together.
            while (buffer.TryTake(out ArraySegment<byte> payload))
                messages.Add(EventParser.Parse(payload, Peer.ShowKey));
        }

        // Five frames give four messages, as the empty one yields none. The last body ends after
        // the player id, and the action that should follow reads as 0.
        Assert.Collection(messages,
            message => Assert.Equal((9, "é", 5), (message.PlayerId, message.Player!.Name, message.Player.SkinId)),
            message => Assert.Equal((99, "x", "0102"), (message.EventType, message.Message, Convert.ToHexString(message.Data!))),
            message => Assert.Equal(9, Assert.IsType<PlayerDisconnectedEvent>(message).EnemyId),
            message => Assert.Equal(new PlayerAction(9, 0), Assert.IsType<PlayerActionEvent>(message).PlayerAction));
        Assert.Equal(0, buffer.BufferEnd);
    }

    /// <summary>
    /// The second byte is the error, signed, so FD is -3. 1E848 is 125,000 milliseconds, shown as
    /// 2:5, and 36EE7F is 3,599,999, shown as 59 because the part of a minute is dropped. Ban kind
    /// 04 puts a fixed text in place of the one sent. Chat kind 07 has no text, hence null.
    /// </summary>
    [Theory]
    [InlineData("02 FD", "000000000001E848 00 0004'rude'", "Constants.Errors.ErrorLoginIpBlacklistedFormat 2:5 rude")]
    [InlineData("02 FC", "000000000001E848 04 0001'x'",
        "Constants.Errors.ErrorLoginDeviceIdBlacklistedFormat 2:5 Constants.BanMessages.AbuseReported")]
    [InlineData("02 F8", "0000000000000000 00 0000", "Constants.Errors.ErrorLoginUnknownError")]
    [InlineData("16 FE", "'the server says'", "Constants.Messages.CriticalUpdateAvailable")]
    [InlineData("13 FE", "'full'", "full")]
    [InlineData("0B 00", "00 0000 0002'hi'", "hi")]
    [InlineData("0B 00", "03 0002'Al' 0000", "ChatMessageType.PLAYER_LEFT_ROOM_MESSAGE Al")]
    [InlineData("0B 00", "07 0000 0002'hi'", null)]
    [InlineData("36 00", "04 000000000036EE7F 0000 0000", "PopupMessageType.PLAYER_WILL_BE_BANNED 59")]
    public void Messages_choose_their_texts(string typeAndError, string body, string? text) =>
        Assert.Equal(text, Parse(typeAndError, body) switch
    {
        ChatEvent chat => chat.ChatMessage,
        CheckVersionResponseEvent build => build.ClientMessage,
        var other => other.Message,
    });

    /// <summary>
    /// Times are rounded up: 20 seconds are 1 minute. Minutes serve up to 120 and hours up to 48,
    /// and one millisecond more changes the unit, so 7,200,001 is already 3 hours. The largest long
    /// makes sure that the rounding does not overflow.
    /// </summary>
    [Theory]
    [InlineData(20_000, "MINUTES 1")]
    [InlineData(7_200_000, "MINUTES 120")]
    [InlineData(7_200_001, "HOURS 3")]
    [InlineData(172_800_001, "DAYS 3")]
    [InlineData(413_273_100_000, "DAYS 4784")]
    [InlineData(long.MaxValue, "DAYS 106751991168")]
    public void A_ban_is_told_in_the_unit_that_suits_it(long milliseconds, string time)
    {
        Assert.Equal(time, Read("02 FC", "00 0000"));
        Assert.Equal(time, Read("36 00", "0000 0000", "04"));

        // The lookup swaps the real texts for format strings that let only the time through: a
        // BanTime key gives its unit and the number, and the message around it just repeats that
        // argument.
        string? Read(string typeAndError, string rest, string kind = "") => Parse(typeAndError, $"{kind} {milliseconds:X16} {rest}",
            static key => key.StartsWith("BanTime.") ? key[8..] + " {0}" : key.StartsWith("Popup") ? "{1}" : "{3}").Message;
    }

    /// <summary>
    /// A body may stop after a whole field, as the short action message above does, but not inside
    /// a record or a string. FFFF announces a string with nothing behind it.
    /// </summary>
    [Theory]
    [InlineData("28 00", "00000000 00000001 0001 0002 0003")]
    [InlineData("2D 00", "00000001 0002'Al' 0000 00000001")]
    [InlineData("0B 00", "00 FFFF")]
    public void A_body_that_ends_within_a_record_is_corrupt(string typeAndError, string body) =>
        Assert.Throws<InvalidDataException>(() => Parse(typeAndError, body));

    [Fact]
    public void An_absurd_length_is_refused()
    {
        var buffer = new FrameBuffer();
        // The marker is not checked, so "HTTP" passes as one, and "/1.1" is read as a length of
        // 791,752,241. It must be refused at once, or the buffer would wait for bytes that do not
        // come.
        buffer.Append("HTTP/1.1 400"u8);
        Assert.Throws<InvalidDataException>(() => buffer.TryTake(out _));
    }

    /// <summary>
    /// The position sent is 10.5, 64, 3.5: x becomes -10, y stays and z becomes 3. The direction 1,
    /// 0, 0 is taken as it is, and the last three numbers do not show in the camera.
    /// </summary>
    [Fact]
    public void A_received_camera_is_turned_into_scene_space() => Assert.Equal(
        new MultiplayerCamera(7, new Vector3(-10, 64, 3), Vector3.UnitX),
        ((PlayerMoveEvent)Parse(
            "20 00", "00000007 41280000 42800000 40600000 3F800000 00000000 00000000 00000000 00000000 00000000")).Camera);

    [Fact]
    public void A_parser_counts_characters_by_their_bytes_and_stops_at_the_end_of_its_body()
    {
        // The body is three bytes, C3 A9 and 'a'; the 'b' lies beyond it. Two characters use the
        // body up, and the next read returns 0 and leaves the stream at 3, so that whatever
        // follows is not eaten.
        using var parser = new BEBinaryParser(new MemoryStream(Hex.Bytes("C3A9 'ab'"))) { PackageLength = 3 };
        char[] text = new char[2];
        Assert.Equal((2, "éa", true), (parser.Read(text, 0, 2), new string(text), parser.Check()));
        Assert.Equal((0, 3L), (parser.Read(text, 0, 1), parser.BaseStream.Position));
    }

    /// <summary>
    /// Fills in player id 0, an empty header string and the true byte length of the body. Without a
    /// lookup, texts appear as their keys and arguments.
    /// </summary>
    private static ClientGameEvent Parse(string typeAndError, string body, TextLookup? texts = null) =>
        EventParser.Parse(Hex.Bytes($"{typeAndError} 00000000 0000 {Hex.Bytes(body).Length:X8} {body}"), texts ?? Peer.ShowKey);
}
