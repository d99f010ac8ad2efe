namespace Protocol;

/// <summary>Says why somebody is banned.</summary>
internal static class BanReasons
{
    /// <param name="reason">One of the reasons that each player reads in their own language, or that there is a text.</param>
    /// <param name="text">What the operator wrote.</param>
    /// <param name="texts">The player's language.</param>
    public static string Describe(BanReason reason, string text, TextLookup texts) => reason switch
    {
        BanReason.Text => text,
        BanReason.BadWords => texts("Constants.BanMessages.BadWords"),
        BanReason.InappropriateBehavior => texts("Constants.BanMessages.InappropriateBehavior"),
        BanReason.BadWordsInName => texts("Constants.BanMessages.BadWordsInName"),
        BanReason.AbuseReported => texts("Constants.BanMessages.AbuseReported"),
        _ => "",
    };
}
