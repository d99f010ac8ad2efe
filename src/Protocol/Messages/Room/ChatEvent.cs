namespace Protocol;

/// <summary>A line of chat, from a player or from the server.</summary>
public sealed class ChatEvent() : ClientGameEvent(SB_CHAT_MSG)
{
    private ChatMessageType _kind;
    private string _subject = "";

    /// <summary>The line to show; null for a kind that this build doesn't know.</summary>
    public string? ChatMessage { get; private set; }

    public bool IsSystemMessage => _kind != ChatMessageType.Player;

    public override void Parse(BEBinaryParser parser)
    {
        _kind = (ChatMessageType)parser.ReadByte();
        _subject = IOUtils.GetString(parser, parser.ReadInt16());
        Message = IOUtils.GetString(parser, parser.ReadInt16());
    }

    public override void ChooseText(TextLookup texts) => ChatMessage = _kind switch
    {
        ChatMessageType.Player => Message,
        ChatMessageType.PlayerJoinedRoom => string.Format(texts("ChatMessageType.PLAYER_JOINED_ROOM"), _subject),
        ChatMessageType.PlayerGetsAWarning => string.Format(texts("ChatMessageType.PLAYER_GETS_A_WARNING"), _subject),
        ChatMessageType.PlayerLeftRoom => string.Format(texts("ChatMessageType.PLAYER_LEFT_ROOM_MESSAGE"), _subject),
        ChatMessageType.PermissionForArea => texts("ChatMessageType.PERMISSION_FOR_AREA"),
        _ => null,
    };
}
