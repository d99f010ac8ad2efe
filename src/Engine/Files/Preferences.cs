using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>The player's settings by key: whole numbers, floats and texts, kept in one small file.</summary>
public static class Preferences
{
    private static readonly Lock Gate = new();
    private static readonly SortedDictionary<string, string> Values = new(StringComparer.Ordinal);
    private static string _path = "";

    /// <summary>True while the disk holds older values than the game.</summary>
    public static bool HasFailedToSave { get; private set; }

    public static bool Has(string key)
    {
        lock (Gate)
            return Values.ContainsKey(key);
    }

    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(Find(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0f) =>
        float.TryParse(Find(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : fallback;

    public static string GetString(string key, string fallback = "") => Find(key) ?? fallback;

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void SetString(string key, string value)
    {
        lock (Gate)
            Values[key] = value;
    }

    public static void Delete(string key)
    {
        lock (Gate)
            Values.Remove(key);
    }

    public static void DeleteAll()
    {
        lock (Gate)
            Values.Clear();
    }

    /// <summary>Writes all values to disk. Where that fails they hold for this run, and the next save tries again.</summary>
    public static void Save()
    {
        lock (Gate)
        {
            var text = new StringBuilder();
            foreach ((string key, string value) in Values)
                text.Append(Escape(key)).Append('=').Append(Escape(value)).Append('\n');
            try
            {
                SafeFile.WriteAllText(_path, text.ToString());
                HasFailedToSave = false;
            }
            catch (Exception error) when (Disk.IsFailure(error))
            {
                if (!HasFailedToSave)
                    EngineLog.Warning($"The preferences can't be saved: {error.Message}");
                HasFailedToSave = true;
            }
        }
    }

    internal static void Open(string path)
    {
        lock (Gate)
        {
            _path = path;
            HasFailedToSave = false;
            Values.Clear();
            if (!File.Exists(path))
                return;
            try
            {
                foreach (string line in File.ReadAllText(path, new UTF8Encoding(false, throwOnInvalidBytes: true)).Split('\n'))
                    if (line.Length > 0)
                        Read(line);
            }
            catch (Exception error) when (error is FormatException or ArgumentException)
            {
                // Defaults are better than half of the settings; the bad file stays for whoever wants to look.
                Values.Clear();
                string kept = path + ".damaged";
                File.Move(path, kept, overwrite: true);
                EngineLog.Warning($"The preferences were corrupt and start afresh; the old file is kept as {Path.GetFileName(kept)}.");
            }
        }
    }

    private static string? Find(string key)
    {
        lock (Gate)
            return Values.GetValueOrDefault(key);
    }

    private static void Read(string line)
    {
        int split = line.IndexOf('=');
        if (split <= 0 || line.Contains('\0'))
            throw new FormatException($"Not a setting: {line}");
        Values[Unescape(line[..split])] = Unescape(line[(split + 1)..]);
    }

    private static string Escape(string text) =>
        text.Replace("%", "%25").Replace("=", "%3D").Replace("\n", "%0A").Replace("\r", "%0D").Replace("\0", "%00");

    private static string Unescape(string text) => Uri.UnescapeDataString(text);
}
