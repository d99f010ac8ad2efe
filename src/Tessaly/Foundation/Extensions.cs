using System.Diagnostics.CodeAnalysis;

namespace Tessaly.Foundation;

public static class Extensions
{
    [return: NotNullIfNotNull(nameof(text))]
    public static string? FirstLetterToUpper(this string? text) =>
        string.IsNullOrEmpty(text) ? text : char.ToUpperInvariant(text[0]) + text[1..];

    public static string GetFullName(this FileSystemInfo info) => info.FullName.GetFullName();

    /// <summary>Restores an address that was taken for a path: "/file:/data" becomes "file:///data".</summary>
    public static string GetFullName(this string fullPath) => fullPath[1..].Replace(":/", ":///");

    /// <summary>The first free place before the last index, or -1.</summary>
    public static int FirstEmpty<T>(this IEnumerable<T?> items, int lastIndex)
    {
        IReadOnlyList<T?> list = items as IReadOnlyList<T?> ?? items.ToArray();
        if (list.Count < lastIndex)
            throw new IndexOutOfRangeException();
        for (int i = 0; i < lastIndex; i++)
            if (EqualityComparer<T>.Default.Equals(list[i], default))
                return i;
        return -1;
    }

    /// <summary>Adds all pairs. A key that is there already is an error, and the pairs before it stay.</summary>
    public static void AddRange<TKey, TValue>(this IDictionary<TKey, TValue> target, IDictionary<TKey, TValue> source)
    {
        foreach ((TKey key, TValue value) in source)
            target.Add(key, value);
    }
}
