using System.Collections;
using System.Text;
using Engine.Widgets;

namespace Tessaly.Foundation;

/// <summary>Small helpers. The random ones share a generator seeded by the clock, so they are never for world generation.</summary>
public static class Tools
{
    private const string DeniedChars = "<>:\"/\\|?*";

    /// <summary>Units of the interface in a screen pixel.</summary>
    public static float Ratio => Interface.Ratio;

    /// <summary>The size of the screen in units of the interface.</summary>
    public static Vector2 Resolution => Interface.Size;

    public static float SmallMargin => Interface.Width * 0.00625f;

    public static float BigMargin => 2f * SmallMargin;

    /// <summary>So many random capital letters.</summary>
    public static string RandomString(int count) =>
        string.Create(count, 0, static (text, _) =>
        {
            foreach (ref char letter in text)
                letter = (char)Chance.Range('A', 'Z' + 1);
        });

    public static bool IsASCIIString(string text) => Ascii.IsValid(text);

    public static bool GetBoolWithProbability(float probability) => Chance.Value <= probability;

    /// <summary>False for an empty text, for dots alone, and where a character can't stand in a file name.</summary>
    public static bool IsAllowedName(string text) =>
        text.AsSpan().Trim(" .").Length > 0 && !text.Any(static c => char.IsControl(c) || DeniedChars.Contains(c));

    /// <summary>Keeps an angle of 0 to 360 degrees within the limit on either side of 0.</summary>
    public static float ClampAngle(float angle, float limit)
    {
        if (angle > 180f && angle < 360f - limit)
            return 360f - limit;
        if (angle < 180f && limit < angle && angle < 360f - limit)
            return limit;
        return angle;
    }

    /// <summary>Brings the value into 0 to count - 1.</summary>
    public static long RepeatIndex(long value, long count) => count <= 0 ? 0 : (value % count + count) % count;

    public static T EnumTryParse<T>(string text, T fallback) where T : struct, Enum
    {
        if (Enum.TryParse(text.Trim(), ignoreCase: true, out T value))
            return value;
        Logger.LogWarning(Logger.LogComponents.Ads, $"{text.Trim()} is not found in {typeof(T).Name}");
        return fallback;
    }

    public static T GetRandomItem<T>(IEnumerable<T> items) => GetRandomItem(items, Chance.Source);

    public static T GetRandomItem<T>(IEnumerable<T>? items, Random random)
    {
        IReadOnlyList<T> list = items as IReadOnlyList<T> ?? items?.ToArray() ?? [];
        return list.Count > 0 ? list[random.Next(list.Count)] : throw new ArgumentNullException(nameof(items), "List is empty");
    }

    /// <summary>A dump of an object's readable properties, for a developer's eyes.</summary>
    public static string PrintProperties(object? value, int indent = 0)
    {
        var text = new StringBuilder();
        try
        {
            Print(text, value, indent);
        }
        catch (Exception error)
        {
            Logger.LogException(error);
        }
        return text.ToString();
    }

    private static void Print(StringBuilder text, object? value, int indent)
    {
        if (value == null)
            return;
        string blanks = new(' ', indent);
        foreach (System.Reflection.PropertyInfo property in value.GetType().GetProperties())
        {
            object? content = property.GetValue(value);
            if (content is IList list)
            {
                foreach (object? element in list)
                    Print(text, element, indent + 3);
            }
            else if (property.PropertyType.Assembly == value.GetType().Assembly)
            {
                text.AppendLine($"{blanks}{property.Name}:");
                Print(text, content, indent + 2);
            }
            else
            {
                text.AppendLine($"{blanks}{property.Name}: {content}");
            }
        }
    }

    /// <summary>Measures one stretch of time, or the average of several.</summary>
    public sealed class Timer
    {
        private readonly System.Diagnostics.Stopwatch _watch = new();
        private int _samples;
        private long _lastTime;

        public float ElapsedTime => _lastTime;

        public float AverageTime => _lastTime / (float)_samples;

        public void StartTimer() => _watch.Restart();

        public float StopTimer()
        {
            _watch.Stop();
            _lastTime = _watch.ElapsedMilliseconds;
            return _lastTime;
        }

        /// <summary>Goes on where the last sample stopped.</summary>
        public void StartAverageTimer() => _watch.Start();

        public float StopAverageTimer()
        {
            _samples++;
            StopTimer();
            return AverageTime;
        }
    }
}
