/*
 * Reads one payload: a type byte, a header and a body whose length the header gives. The public
 * Parse wraps the bytes in a reader and translates failures; the private one picks a class through
 * CreateEvent, lets it read its header and then its body through a parser of its own. Texts are
 * chosen last, because the choice depends on parsed fields.
 */
using static Protocol.GameEvent;

namespace Protocol;

/// <summary>Turns the payloads that a server sends into messages.</summary>
public static class EventParser
{
    /// <summary>Returns an empty message of the type, or null if the client has no use for that type.</summary>
    public static ClientGameEvent? CreateEvent(byte type) => type switch
    {
        S_LOGIN_RESP => new LoginResponseEvent(),
        SB_CHAT_MSG => new ChatEvent(),
        S_CREATE_ROOM_RESP => new CreateRoomResponseEvent(),
        S_JOIN_ROOM_RESP => new JoinRoomResponseEvent(),
        S_CHECK_VERSION_RESP => new CheckVersionResponseEvent(),
        S_ROOM_LIST_RESP => new RoomlistEvent(),
        S_SET_BLOCK_TYPE_RESP => new BlockTypeResponseEvent(),
        S_SET_BLOCK_TYPE => new SetBlockTypeEvent(),
        S_PLAYER_MOVE_RESP => new MoveResponseEvent(),
        S_PLAYER_MOVE => new PlayerMoveEvent(),
        S_PLAYER_DISCONNECTED => new PlayerDisconnectedEvent(),
        S_PLAYER_ACTION_RESP => new ActionResponseEvent(),
        S_PLAYER_ACTION => new PlayerActionEvent(),
        S_PLAYER_GRAPHICS_INITED_RESP => new GraphicsInitedResponseEvent(),
        S_MODIFIED_BLOCKS => new ModifiedBlocksEvent(),
        S_PLAYERS_INFO => new PlayersInfoEvent(),
        SB_PLAYER_JOINED_ROOM => new PlayerJoinedRoomEvent(),
        S_PING_RESP => new PingResponseEvent(),
        S_POPUP_MESSAGE => new PopupMessageEvent(),
        S_UPDATE_PROFILE_RES => new UpdateProfileResponseEvent(),
        SB_PLAYER_UPDATED => new UpdatePlayerInfoResponse(),
        S_SAVE_PURCHASES_RES => new SavePurchasedItemResponseEvent(),
        S_LOAD_PURCHASES_RES => new LoadPurchasesResponseEvent(),
        _ => null,
    };

    /// <summary>Parses one payload. It is read by itself, so that a faulty message can't spoil the next frame.</summary>
    /// <exception cref="InvalidDataException">The payload is corrupt.</exception>
    public static ClientGameEvent Parse(ArraySegment<byte> payload, TextLookup texts)
    {
        ClientGameEvent message;
        try
        {
            // Decoders signal cut or impossible data by these two exception types. A chat text
            // with a length of -1, for example, fails in IOUtils.GetString with an
            // ArgumentOutOfRangeException, which is an ArgumentException.
            message = Parse(ObjectCodec.PrepareUnpackBuffer(payload));
        }
        catch (Exception failure) when (failure is EndOfStreamException or ArgumentException)
        {
            throw new InvalidDataException($"A message of {payload.Count} bytes is corrupt.", failure);
        }
        // Must follow parsing: ChatEvent picks its text by the kind it has read. Outside the try,
        // a failing lookup isn't mistaken for a corrupt payload.
        message.ChooseText(texts);
        return message;
    }

    private static ClientGameEvent Parse(BEBinaryReader reader)
    {
        byte type = reader.ReadByte();
        if (CreateEvent(type) is not { } message)
        {
            // An unknown type is no failure: the caller gets a plain ClientGameEvent.
            ProtocolLog.LogWarning($"UNPARSED EVENT: {type}");
            var unknown = new ClientGameEvent(type);
            unknown.Read(reader);
            return unknown;
        }

        message.ReadHeader(reader);
        // A header that announces 100 bytes when 40 remain is refused before the body is touched.
        // A length of 0 is allowed.
        if (message.ByteArrayLength < 0 || message.ByteArrayLength > reader.Remaining)
            throw new EndOfStreamException("The body does not fit its frame.");
        var parser = new BEBinaryParser(reader.BaseStream) { PackageLength = message.ByteArrayLength };
        message.Parse(parser);
        // Skips what the message class didn't read: of a 20-byte body with 12 bytes read, 8 are
        // passed over.
        if (parser.CurrentIndex < parser.PackageLength)
            parser.ReadBytes(parser.PackageLength - parser.CurrentIndex);
        // A mismatch is only logged, and the message is still returned.
        if (!parser.Check())
            ProtocolLog.LogError($"Don't pass binary parser Check! Event ID={type}. {parser.PackageLength}!={parser.CurrentIndex}");
        return message;
    }
}
