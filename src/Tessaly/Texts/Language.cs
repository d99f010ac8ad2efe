namespace Tessaly.Texts;

/// <summary>Looks texts up by key in the sheets of the current language. Any thread may call it.</summary>
public static class Language
{
    internal const string First = "English";
    private const string Preference = "Language";
    private static readonly Lock Gate = new();
    private static volatile TextSheet? _sheet;

    static Language() => Application.Stopped += static () => _sheet = null;

    /// <summary>Another language was chosen.</summary>
    public static event Action? Changed;

    /// <summary>The languages that can be chosen, English first.</summary>
    public static IReadOnlyList<string> Names { get; } = FindNames();

    /// <summary>The current language, one of <see cref="Names"/>. The next start of the game begins with it.</summary>
    public static string Current
    {
        get => Sheet.Language;
        set
        {
            lock (Gate)
                _sheet = Load(value);
            if (Application.IsRunning)
                Preferences.SetString(Preference, value);
            Changed?.Invoke();
        }
    }

    private static string Folder => Path.Combine(AppContext.BaseDirectory, "data", "texts");

    private static TextSheet Sheet
    {
        get
        {
            if (_sheet is { } sheet)
                return sheet;
            lock (Gate)
                return _sheet ??= Load(StartLanguage());
        }
    }

    /// <summary>The text of a key. A key that the sheets don't hold shows itself between marks, so that it gets noticed.</summary>
    public static string Get(string key) => Sheet.Get(key);

    /// <summary>The text of a key, or null if the sheets don't hold it.</summary>
    public static string? Find(string key) => Sheet.Find(key);

    /// <summary>The text of a key with values in its numbered places.</summary>
    public static string Format(string key, params ReadOnlySpan<object?> values) => string.Format(Get(key), values);

    /// <summary>What a language calls itself.</summary>
    public static string GetOwnName(string language) => Load(language).Find("Language_NAME") ?? language;

    /// <summary>Unless a language was chosen before, it is the first of the system's that the game speaks. Of "de_AT" the "de" counts.</summary>
    public static void FollowSystem()
    {
        if (Preferences.Has(Preference))
            return;
        ILookup<string?, string> names = Names.ToLookup(static name => Load(name).Find("Language_CODE"));
        Current = Device.Languages.SelectMany(code => names[code.Split('_', '-')[0]]).FirstOrDefault(First);
    }

    internal static TextSheet Load(string language) => TextSheet.Load(language, Path.Combine(Folder, language));

    private static string StartLanguage()
    {
        string chosen = Application.IsRunning ? Preferences.GetString(Preference, First) : First;
        return Names.Contains(chosen) ? chosen : First;
    }

    private static string[] FindNames()
    {
        if (!Directory.Exists(Folder))
            return [First];
        return [.. Directory.GetDirectories(Folder).Select(folder => Path.GetFileName(folder)!)
            .OrderBy(name => name != First).ThenBy(name => name, StringComparer.Ordinal)];
    }
}
