using System.Globalization;

namespace Engine;

/// <summary>The player's settings by key: whole numbers, floats and texts, kept in one small file.</summary>
public static class Preferences
{
    private static readonly Lock Gate = new();
    private static readonly SortedDictionary<string, string> Values = new(StringComparer.Ordinal);
    private static string _path = "";
    private static bool _isReadOnly;
    private static byte[]? _damaged;
    private static Task _lastSave = Task.CompletedTask;
    private static string _text = "";

    /// <summary>Something that was stored could not be read at the start.</summary>
    public static bool HasLostValues { get; private set; }

    /// <summary>Where the damaged file of this start is kept, or null if there was none.</summary>
    public static string? DamagedCopy { get; private set; }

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

    /// <summary>
    /// Writes all values to disk as they are now, without a pause: a virus scanner may take its time. Where that fails they hold for this
    /// run, and the next save tries again.
    /// </summary>
    public static Task Save()
    {
        lock (Gate)
        {
            // What changes from here on may be the payment for goods that aren't on the disk yet.
            _text = PreferenceLines.Write(Values);
            // One that still waits for the last takes the newest text.
            return _lastSave.Status == TaskStatus.WaitingForActivation
                ? _lastSave
                : _lastSave = _lastSave.ContinueWith(static _ => Write(), TaskScheduler.Default);
        }
    }

    /// <summary>Returns when all values are on the disk, unless that fails.</summary>
    public static void SaveNow() => Save().Wait();

    /// <param name="path">The file. It is only read here.</param>
    /// <param name="isReadOnly">The file belongs to another game, and no save touches it.</param>
    internal static void Open(string path, bool isReadOnly)
    {
        lock (Gate)
        {
            (_path, _isReadOnly) = (path, isReadOnly);
            (_damaged, DamagedCopy) = (null, null);
            HasFailedToSave = false;
            Values.Clear();
            byte[]? stored = Disk.Read(() => SafeFile.Read(path, static beside => PreferenceLines.IsWhole(beside)));
            HasLostValues = stored != null && !PreferenceLines.Read(stored, Values);
            if (!HasLostValues)
                return;
            if (stored is { Length: > 0 })
            {
                _damaged = stored;
                DamagedCopy = $"{path}.damaged.{ShortSum.Of(stored)}";
            }
            EngineLog.Warning($"The preferences are damaged. {Values.Count} values could be read.");
        }
    }

    private static void Write()
    {
        if (_isReadOnly)
            return;
        string text;
        lock (Gate)
            text = _text;
        try
        {
            SetDamagedAside();
            SafeFile.WriteAllText(_path, text);
            HasFailedToSave = false;
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            if (!HasFailedToSave)
                EngineLog.Warning($"The preferences can't be saved: {error.Message}");
            HasFailedToSave = true;
        }
    }

    // Somebody may still rescue it, so it is never overwritten before there is a copy.
    private static void SetDamagedAside()
    {
        if (_damaged == null)
            return;
        SafeFile.WriteAllBytes(DamagedCopy!, _damaged);
        _damaged = null;
    }

    private static string? Find(string key)
    {
        lock (Gate)
            return Values.GetValueOrDefault(key);
    }
}
