using System.Globalization;

namespace Tessaly.Store;

/// <summary>Reads the wallet's backup and the price list. They only resemble JSON: each line is a brace or a "key: value".</summary>
public static class JsonUtils
{
    /// <summary>Strips a key or a value of its blanks, and of its quotes or its trailing comma.</summary>
    /// <exception cref="FormatException">There is a single quote.</exception>
    public static string ClearString(string str)
    {
        string text = str.Trim();
        int first = text.IndexOf('"');
        int last = text.LastIndexOf('"');
        if (first < 0)
            return text.EndsWith(',') ? text[..^1] : text;
        return first < last ? text[(first + 1)..last] : throw new FormatException("A quote is not closed.");
    }

    /// <summary>The values of a wallet by key. Inside groups a key follows their names, the innermost first: "B_A_key".</summary>
    /// <exception cref="FormatException">A key or a value has a single quote.</exception>
    public static Dictionary<string, string> ParseSavedPurchases(string json)
    {
        var values = new Dictionary<string, string>();
        var groups = new Stack<string>();
        foreach (string line in Lines(json))
        {
            if (CutClean(line) is not var (key, value))
            {
                if (line.Contains('}'))
                    groups.TryPop(out _);
            }
            else if (value == "{")
            {
                groups.Push(key);
            }
            else
            {
                Append(values, string.Join('_', groups.Append(key)), value);
            }
        }
        return values;
    }

    /// <summary>The records of a price list. A line with a single quote is skipped.</summary>
    public static List<Dictionary<string, string>> ParsePurchaesList(string purchasesList)
    {
        var records = new List<Dictionary<string, string>>();
        var record = new Dictionary<string, string>();
        foreach (string line in Lines(purchasesList))
        {
            if (line == "{")
                record = [];
            else if (line == "}")
                records.Add(record);
            else
                ReadInto(record, line);
        }
        return records;
    }

    /// <summary>The bracketed pairs of a text, such as "[1:50][2:70]", in their order.</summary>
    /// <exception cref="FormatException">A key is repeated.</exception>
    public static OrderedDictionary<string, string> ParseAdditionalParams(string additionalParams)
    {
        var parameters = new OrderedDictionary<string, string>();
        int open = 0;
        for (int i = 1; i < additionalParams.Length; i++)
        {
            if (additionalParams[i] == '[')
                open = i;
            else if (additionalParams[i] == ']' && Cut(additionalParams[(open + 1)..i]) is var (key, value)
                && !parameters.TryAdd(key, value))
                throw new FormatException($"The parameter {key} is given twice.");
        }
        return parameters;
    }

    /// <summary>The whole number under a key.</summary>
    /// <exception cref="FormatException">The value is no 32-bit number.</exception>
    public static int GetInt(this IReadOnlyDictionary<string, string> values, string key, int fallback)
    {
        if (!values.TryGetValue(key, out string? text))
            return fallback;
        return int.TryParse(text, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new FormatException($"{key} is no number.");
    }

    /// <summary>The count under a key; 0 when the key is missing.</summary>
    /// <exception cref="FormatException">The value is negative, or no 32-bit number.</exception>
    public static int GetCount(this IReadOnlyDictionary<string, string> values, string key) =>
        values.GetInt(key, 0) is >= 0 and var count ? count : throw new FormatException($"{key} is negative.");

    private static string[] Lines(string text) => text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    private static (string Key, string Value)? Cut(string line)
    {
        int colon = line.IndexOf(':');
        return colon > 0 && line[colon..].TrimStart(':') is { Length: > 0 } value ? (line[..colon], value) : null;
    }

    private static (string Key, string Value)? CutClean(string line) =>
        Cut(line) is var (key, value) ? (ClearString(key), ClearString(value)) : null;

    private static void ReadInto(Dictionary<string, string> record, string line)
    {
        try
        {
            if (CutClean(line) is var (key, value))
                Append(record, key, value);
        }
        catch (FormatException)
        {
            // The rest of the record still counts.
        }
    }

    private static void Append(Dictionary<string, string> values, string key, string value) =>
        values[key] = values.TryGetValue(key, out string? earlier) ? $"{earlier}&{value}" : value;
}
