/*
 * Reads one of two layouts, chosen by HasError: a refusal carries a ban's time, reason and reason
 * text, a success the id and name. ChooseText then sets Message from Error, and uses the ban's
 * fields only for the two blacklist errors.
 */
namespace Protocol;

/// <summary>The player's id and name, or why they were refused.</summary>
public sealed class LoginResponseEvent() : ClientGameEvent(S_LOGIN_RESP)
{
    private long _banMilliseconds;
    private BanReason _reason;
    private string _reasonText = "";

    public int LoginId { get; private set; }

    public string? PlayerName { get; private set; }

    public override void Parse(BEBinaryParser parser)
    {
        if (HasError)
        {
            _banMilliseconds = parser.ReadInt64();
            _reason = (BanReason)parser.ReadByte();
            _reasonText = IOUtils.GetString(parser, parser.ReadInt16());
            // Nothing of a success follows in a refusal, so LoginId and PlayerName keep their
            // defaults.
            return;
        }
        LoginId = parser.ReadInt32();
        PlayerName = BufferUtils.ReadStr(parser);
        parser.ReadByte();
    }

    public override void ChooseText(TextLookup texts) => Message = Error switch
    {
        0 => null,
        ERROR_LOGIN_NAME_FORBIDDEN => texts("Constants.Errors.ErrorLoginNameForbidden"),
        ERROR_LOGIN_TOO_LONG => texts("Constants.Errors.ErrorLoginTooLong"),
        ERROR_LOGIN_BAD_WORD => texts("Constants.Errors.ErrorLoginBadWord"),
        ERROR_LOGIN_DEVICE_ID_BLACKLISTED => BanText(texts, "Constants.Errors.ErrorLoginDeviceIdBlacklistedFormat"),
        ERROR_LOGIN_IP_BLACKLISTED => BanText(texts, "Constants.Errors.ErrorLoginIpBlacklistedFormat"),
        _ => texts("Constants.Errors.ErrorLoginUnknownError"),
    };

    private string BanText(TextLookup texts, string key)
    {
        // The format gets the time twice: 150,500 ms gives 2 minutes and 30 seconds here, while
        // BanTime rounds the same value up to 3 minutes.
        long seconds = _banMilliseconds / 1000;
        return string.Format(texts(key), seconds / 60, seconds % 60, BanReasons.Describe(_reason, _reasonText, texts), BanTime.Describe(_banMilliseconds, texts));
    }
}
