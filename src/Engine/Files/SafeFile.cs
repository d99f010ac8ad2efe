using System.Text;

namespace Engine;

/// <summary>Writes files so that a reader, or a crash, sees the old content or the new, never a half.</summary>
public static class SafeFile
{
    public static void WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes beside the old file, then renames over it.</summary>
    public static void WriteAllBytes(string path, ReadOnlySpan<byte> bytes)
    {
        string beside = path + ".new";
        Disk.Write(beside, bytes);
        Disk.Rename(beside, path);
        Disk.SyncFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }
}
