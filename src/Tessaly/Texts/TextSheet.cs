namespace Tessaly.Texts;

/// <summary>
/// All texts of one language: a folder of files with one <c>Key = text</c> a line. <c>\n</c> breaks a line of the text;
/// empty lines and those that begin with <c>//</c> don't count.
/// </summary>
public sealed class TextSheet
{
    private readonly Dictionary<string, string>? _texts;

    private TextSheet(string language, Dictionary<string, string>? texts)
    {
        Language = language;
        _texts = texts;
    }

    public string Language { get; }

    public IEnumerable<string> Keys => _texts?.Keys ?? Enumerable.Empty<string>();

    /// <summary>Reads every file of the folder. A missing folder is an error in the log and gives empty texts.</summary>
    public static TextSheet Load(string language, string folder)
    {
        if (!Directory.Exists(folder))
        {
            EngineLog.Error($"There are no texts for the language {language}.");
            return new TextSheet(language, null);
        }
        var texts = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (string file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
            foreach (string line in File.ReadLines(file))
                Add(texts, line);
        return new TextSheet(language, texts);
    }

    public string Get(string key)
    {
        if (_texts == null)
            return "";
        return _texts.TryGetValue(key, out string? text) ? text : $"#!#{key}#!#";
    }

    public string? Find(string key) => _texts?.GetValueOrDefault(key);

    private static void Add(Dictionary<string, string> texts, string line)
    {
        int equals = line.IndexOf('=');
        if (equals < 0 || line.StartsWith("//", StringComparison.Ordinal))
            return;
        texts[line[..equals].Trim()] = line[(equals + 1)..].Trim().Replace("\\n", "\n");
    }
}
