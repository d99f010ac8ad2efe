using System.Globalization;

namespace Engine.Models;

/// <summary>The words of one line of a text that people write, taken one by one. A # begins a comment.</summary>
public sealed class Words(string line)
{
    private readonly string[] _words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    private int _next;

    public bool HasMore => _next < _words.Length;

    public bool HasNumber => HasMore && TryParse(_words[_next], out _);

    /// <summary>Hands each line that isn't empty to a reader, which must use it up, and adds the place to what it finds wrong.</summary>
    public static void ReadLines(string file, string[] lines, Action<Words> read)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            var words = new Words(lines[i]);
            try
            {
                if (words.HasMore)
                    read(words);
                if (words.HasMore)
                    throw new FormatException($"\"{words.Next()}\" is one word too many.");
            }
            catch (FormatException error)
            {
                throw new InvalidDataException($"{file}, line {i + 1}: {error.Message}");
            }
        }
    }

    public string Next() => HasMore ? _words[_next++] : throw new FormatException("The line ends too early.");

    public float Number()
    {
        string word = Next();
        return TryParse(word, out float number) ? number : throw new FormatException($"\"{word}\" is not a number.");
    }

    public float Positive() => Number() is var number and > 0f ? number : throw new FormatException("The number must be above 0.");

    public Vector3 Vector() => new(Number(), Number(), Number());

    /// <summary>The numbers up to the next word that is none.</summary>
    public float[] Numbers()
    {
        List<float> numbers = [Number()];
        while (HasNumber)
            numbers.Add(Number());
        return [.. numbers];
    }

    public string[] Rest()
    {
        string[] rest = _words[_next..];
        _next = _words.Length;
        return rest;
    }

    private static bool TryParse(string word, out float number) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}
