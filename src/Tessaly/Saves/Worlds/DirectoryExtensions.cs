namespace Tessaly.Saves;

public static class DirectoryExtensions
{
    private static readonly EnumerationOptions Here = new() { IgnoreInaccessible = true, AttributesToSkip = 0 };

    /// <summary>The folders in this one, or none if the game may not look into it.</summary>
    public static DirectoryInfo[] FindFolders(this DirectoryInfo folder) => folder.GetDirectories("*", Here);

    /// <summary>A file of such a name lies somewhere below, as far as the game may look. A link could lead through the whole disk.</summary>
    public static bool Holds(this DirectoryInfo folder, string pattern) =>
        folder.EnumerateFiles(pattern, Here).Any() || folder.FindFolders().Any(inner => inner.LinkTarget == null && inner.Holds(pattern));

    /// <summary>Replaces a world folder by the source's files with certain endings, subfolders included.</summary>
    public static void CopyTo(this DirectoryInfo source, DirectoryInfo destination, IReadOnlyList<string> endings)
    {
        // Looked up first: without its source the copy must not cost the player the old folder.
        FileInfo[] files = source.GetFiles();
        DirectoryInfo[] folders = source.GetDirectories();
        WorldFolders.Delete(destination.FullName);
        CopyFiles(files, folders, destination, endings);
    }

    private static void CopyFiles(
        FileInfo[] files, DirectoryInfo[] folders, DirectoryInfo destination, IReadOnlyList<string> endings)
    {
        destination.Create();
        foreach (FileInfo file in files)
            if (endings.Any(ending => file.Name.EndsWith(ending, StringComparison.Ordinal)))
                file.CopyTo(Path.Combine(destination.FullName, file.Name)).IsReadOnly = false;
        foreach (DirectoryInfo folder in folders)
            CopyFiles(folder.GetFiles(), folder.GetDirectories(), destination.CreateSubdirectory(folder.Name), endings);
    }
}
