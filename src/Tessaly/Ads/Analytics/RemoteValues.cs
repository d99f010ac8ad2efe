using System.Globalization;
using System.Text.Json;
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Reads the texts of the remote configuration as the types that the game wants.</summary>
internal static class RemoteValues
{
    /// <summary>The default says which type is wanted. It is returned for a missing key and for a value that can't be read.</summary>
    public static T Read<T>(IReadOnlyDictionary<string, string> values, string key, T fallback)
    {
        if (!values.TryGetValue(key, out string? text))
        {
            EngineLog.Information($"Remote Config key '{key}' not found.");
            return fallback;
        }
        if (fallback is not (bool or string or int or long or float or double or List<string>))
        {
            EngineLog.Information("Unsupported type requested for Remote Config value.");
            return fallback;
        }
        object? value = fallback switch
        {
            bool => ReadBoolean(text),
            string => text,
            List<string> => ReadList(text),
            _ => ReadWholeNumber(text) is { } number ? Convert.ChangeType(number, fallback.GetType()) : null,
        };
        if (value == null)
        {
            EngineLog.Warning($"Remote Config key '{key}' can't be read; its default stays.");
            return fallback;
        }
        // The one list there is holds the identifiers of devices.
        string shown = value is List<string> list ? $"{list.Count} entries" : text;
        EngineLog.Information($"Remote Config key '{key}' found its value'{shown}'.");
        return (T)value;
    }

    private static bool? ReadBoolean(string text) => text.Trim().ToLowerInvariant() switch
    {
        "true" or "1" or "yes" or "on" => true,
        "false" or "0" or "no" or "off" => false,
        _ => null,
    };

    private static int? ReadWholeNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && Math.Abs(number) <= int.MaxValue
            ? (int)number
            : null;

    private static List<string>? ReadList(string text)
    {
        try
        {
            return [.. JsonHelper.FromJson<string>(text)];
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
