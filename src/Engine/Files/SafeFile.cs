using System.Text;

namespace Engine;

/// <summary>Writes files so that a reader, or a crash, sees the old content or the new, never a half.</summary>
public static class SafeFile
{
    /// <summary>
    /// The file's content, or null if it was never written. Some file systems can lose a name in the middle of a renaming; the
    /// new content is whole then, and still lies beside. A first write that a full disk or a kill cut off leaves an empty file there.
    /// </summary>
    public static byte[]? Read(string path)
    {
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        var beside = new FileInfo(GetBeside(path));
        return beside is { Exists: true, Length: > 0 } ? File.ReadAllBytes(beside.FullName) : null;
    }

    public static void WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes beside the old file, then renames over it.</summary>
    public static void WriteAllBytes(string path, ReadOnlySpan<byte> bytes)
    {
        string beside = GetBeside(path);
        Disk.Write(beside, bytes);
        Disk.Rename(beside, path);
        Disk.SyncFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }

    private static string GetBeside(string path) => path + ".new";
}
