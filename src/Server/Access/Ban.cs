/*
 * Holds one ban and reads it from a line of text. Parse checks the end time, starts with a ban
 * that has no target, and then fills in either the device or the network, so a parsed ban has
 * exactly one of them.
 */
using System.Globalization;

namespace Server.Access;

/// <summary>Keeps a device, or the addresses of a network, out until a time.</summary>
internal sealed record Ban(string? Device, IPNetwork? Network, DateTimeOffset End, BanReason Reason, string ReasonText)
{
    private const int MaxReasonLength = 200;
    private static readonly string[] EndFormats = ["yyyy-MM-dd", "yyyy-MM-dd'T'HH:mm"];

    /// <summary>
    /// Zero or less once the ban is over, which BanList.Find takes as no ban.
    /// </summary>
    public TimeSpan Remaining => End - DateTimeOffset.UtcNow;

    /// <summary>Reads "device HASH END REASON" or "address ADDRESS END REASON"; null for anything else.</summary>
    public static Ban? Parse(string line)
    {
        // At most four parts, so that the reason keeps its spaces; a line without a reason gives
        // three and is refused.
        string[] fields = line.Split([' ', '\t'], 4, StringSplitOptions.RemoveEmptyEntries);
        if (fields is not [var kind, var who, var until, var reason]
            || !DateTimeOffset.TryParseExact(until, EndFormats, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out DateTimeOffset end))
        {
            return null;
        }
        var ban = new Ban(null, null, end, ReasonOf(reason), PlainText.OneLine(reason, MaxReasonLength));
        // A device is 2 * 16 = 32 hex digits, put in lower case because BanList compares it
        // exactly with Doorman's lower-case hash.
        return kind switch
        {
            "device" when who.Length == 2 * Doorman.DeviceHashBytes && who.All(char.IsAsciiHexDigit) => ban with { Device = who.ToLowerInvariant() },
            "address" when IPAddress.TryParse(who, out IPAddress? address) => ban with { Network = Alone(Addresses.Normalize(address)) },
            "address" when IPNetwork.TryParse(who, out IPNetwork network) => ban with { Network = network },
            _ => null,
        };
    }

    /// <summary>
    /// Only the exact word counts: "bad-words again" becomes Text.
    /// </summary>
    private static BanReason ReasonOf(string text) => text switch
    {
        "bad-words" => BanReason.BadWords,
        "behaviour" => BanReason.InappropriateBehavior,
        "bad-name" => BanReason.BadWordsInName,
        "reported" => BanReason.AbuseReported,
        _ => BanReason.Text,
    };

    /// <summary>
    /// The prefix spans the whole address, 32 bits for IPv4 and 128 for IPv6.
    /// </summary>
    private static IPNetwork Alone(IPAddress address) => new(address, 8 * address.GetAddressBytes().Length);
}
