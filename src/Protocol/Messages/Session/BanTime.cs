namespace Protocol;

/// <summary>Says how long a ban still lasts, as people would: nobody counts a month in minutes.</summary>
internal static class BanTime
{
    private const double MostMinutes = 120d;
    private const double MostHours = 48d;

    public static string Describe(long milliseconds, TextLookup texts)
    {
        double minutes = milliseconds / 60_000d;
        (string unit, double count) = minutes switch
        {
            <= MostMinutes => ("MINUTES", minutes),
            <= MostHours * 60d => ("HOURS", minutes / 60d),
            _ => ("DAYS", minutes / (24d * 60d)),
        };
        // Rounded up: who comes back then is let in.
        return string.Format(texts("BanTime." + unit), Math.Ceiling(count));
    }
}
