using System.Diagnostics.CodeAnalysis;
using Tessaly.Saves;

namespace Tessaly.Foundation;

public static class Extensions
{
    /// <summary>Replaces a world folder by the source's files with certain endings, subfolders included.</summary>
    public static void CopyTo(this DirectoryInfo source, DirectoryInfo destination, IReadOnlyList<string> endings)
    {
        // Looked up first: without its source the copy must not cost the player the old folder.
        FileInfo[] files = source.GetFiles();
        DirectoryInfo[] folders = source.GetDirectories();
        WorldFolders.Delete(destination.FullName);
        CopyFiles(files, folders, destination, endings);
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? FirstLetterToUpper(this string? text) =>
        string.IsNullOrEmpty(text) ? text : char.ToUpperInvariant(text[0]) + text[1..];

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

    private static void CopyFiles(
        FileInfo[] files, DirectoryInfo[] folders, DirectoryInfo destination, IReadOnlyList<string> endings)
    {
        destination.Create();
        foreach (FileInfo file in files)
            if (endings.Any(ending => file.Name.EndsWith(ending, StringComparison.Ordinal)))
                file.CopyTo(Path.Combine(destination.FullName, file.Name));
        foreach (DirectoryInfo folder in folders)
            CopyFiles(folder.GetFiles(), folder.GetDirectories(), destination.CreateSubdirectory(folder.Name), endings);
    }
}
