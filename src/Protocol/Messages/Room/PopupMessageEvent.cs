/*
 * Turns a notice into the text to show, in two steps. Parse stores the kind, a time in
 * milliseconds, a subject and the message as sent; ChooseText then replaces Message with a text
 * from the lookup. Parse must run first, because ChooseText builds on those stored fields.
 */
namespace Protocol;

/// <summary>A notice that the player is shown in a window. Its text is null for a kind that this build doesn't know.</summary>
public sealed class PopupMessageEvent() : ClientGameEvent(S_POPUP_MESSAGE)
{
    private long _milliseconds;
    private string _subject = "";

    public PopupMessageType Kind { get; private set; }

    /// <summary>
    /// Whole minutes, rounded down: 119,999 ms gives 1.
    /// </summary>
    private long Minutes => _milliseconds / 1000 / 60;

    public override void Parse(BEBinaryParser parser)
    {
        Kind = (PopupMessageType)parser.ReadByte();
        // Each string below follows its own 16-bit length, so the reads must keep this order.
        _milliseconds = parser.ReadInt64();
        _subject = IOUtils.GetString(parser, parser.ReadInt16());
        Message = IOUtils.GetString(parser, parser.ReadInt16());
    }

    /// <summary>
    /// Message is input as well as result, so call this once after each Parse.
    /// </summary>
    public override void ChooseText(TextLookup texts) => Message = Kind switch
    {
        PopupMessageType.Text => Message,
        PopupMessageType.ReadOnly => texts("Constants.Messages.ReadOnly"),
        PopupMessageType.ReportedAbuse => string.Format(texts("PopupMessageType.REPORTED_ABUSE"), _subject),
        PopupMessageType.AbuseAndRemoved => string.Format(texts("PopupMessageType.ABUSE_AND_REMOVED"), _subject, Minutes),
        PopupMessageType.PlayerWillBeBanned => BanText(texts),
        PopupMessageType.AbuseTooOften => texts("PopupMessageType.ABUSE_TOO_OFTEN"),
        PopupMessageType.AbuseTextIsTooLong => texts("PopupMessageType.ABUSE_TEXT_IS_TOO_LONG"),
        PopupMessageType.AbuserIsUnknown => texts("PopupMessageType.ABUSER_IS_UNKNOWN"),
        PopupMessageType.PlaysElsewhere => texts("PopupMessageType.PLAYS_ELSEWHERE"),
        _ => null,
    };

    /// <summary>
    /// The subject doubles as the reason's number: "1" selects BadWords, while a subject that isn't
    /// a number from 0 to 255 selects the text without a reason.
    /// </summary>
    private string BanText(TextLookup texts)
    {
        string time = BanTime.Describe(_milliseconds, texts);
        // A server of an earlier version sends no reason.
        return byte.TryParse(_subject, out byte reason)
            ? string.Format(texts("PopupMessageType.PLAYER_IS_BANNED_FOR"), BanReasons.Describe((BanReason)reason, Message ?? "", texts), time)
            : string.Format(texts("PopupMessageType.PLAYER_WILL_BE_BANNED"), Minutes, time);
    }
}
