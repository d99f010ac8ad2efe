using System.Globalization;

namespace Bench;

internal static class Options
{
    /// <summary>The number after an option's name on the command line.</summary>
    public static T Read<T>(this string[] options, string name, T preset) where T : IParsable<T> =>
        Array.IndexOf(options, name) is >= 0 and int at && at + 1 < options.Length
            ? T.Parse(options[at + 1], CultureInfo.InvariantCulture)
            : preset;
}
