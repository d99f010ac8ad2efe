/*
 * Splits a line into words and keeps for each feature a style and, where one is given, a ramp. The
 * constructor fills both dictionaries, and the other methods only look things up.
 */
using Art.Drawing;

namespace Art.Skins;

/// <summary>What one figure looks like, read from a line of features.</summary>
public sealed class Figure
{
    private static readonly Ramp _ink = new("2b2129", 0.12f);

    private readonly Dictionary<string, string> _features = [];
    private readonly Dictionary<string, Ramp> _ramps = [];

    public Figure(string text)
    {
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // For example, "hair:bun:6f4226" gives the style "bun" and a ramp. With "hair:6f4226"
            // the colour also stands as the style. A repeated feature overwrites the earlier one.
            string[] parts = word.Split(':');
            _features[parts[0]] = parts.Length > 1 ? parts[1] : "";
            if (parts[^1].Length == 6 && parts[^1].All(Uri.IsHexDigit))
                _ramps[parts[0]] = new Ramp(parts[^1], 0.14f);
        }
    }

    public bool Has(string feature) => _features.ContainsKey(feature);

    public string Style(string feature) => _features.GetValueOrDefault(feature, "");

    public Ramp Ramp(string feature) => _ramps.GetValueOrDefault(feature, _ink);
}
