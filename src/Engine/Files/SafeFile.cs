using System.Text;

namespace Engine;

/// <summary>Writes files so that a reader, or a crash, sees the old content or the new, never a half.</summary>
public static class SafeFile
{
    /// <summary>
    /// The file's newest content, or null if it was never written. While another program holds the file, a save can't put the new
    /// content in its place, and some file systems can lose a name in the middle of that: it still lies beside then. So does an
    /// empty file or a half, if a full disk or a kill cut off the writing.
    /// </summary>
    /// <param name="path">The file.</param>
    /// <param name="isWhole">Whether a content is complete beyond doubt.</param>
    public static byte[]? Read(string path, Func<byte[], bool> isWhole)
    {
        string beside = GetBeside(path);
        byte[] newer = File.Exists(beside) ? File.ReadAllBytes(beside) : [];
        if (!File.Exists(path))
            return newer is [] ? null : newer;
        // Somebody may have changed the file by hand since.
        bool isNewer = File.GetLastWriteTimeUtc(beside) >= File.GetLastWriteTimeUtc(path) && isWhole(newer);
        return isNewer ? newer : File.ReadAllBytes(path);
    }

    public static void WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes beside the old file, then renames over it.</summary>
    public static void WriteAllBytes(string path, ReadOnlySpan<byte> bytes)
    {
        string beside = GetBeside(path);
        Disk.Write(beside, bytes);
        // Later than the old one, also if the clock has been set back since: it may have to stay there, and backups go by dates.
        // Some drives count in steps of two seconds.
        DateTime last = File.GetLastWriteTimeUtc(path);
        if (File.GetLastWriteTimeUtc(beside) <= last)
            TrySetDate(beside, last.AddSeconds(2));
        Disk.Rename(beside, path);
        Disk.SyncFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }

    private static void TrySetDate(string path, DateTime time)
    {
        try
        {
            File.SetLastWriteTimeUtc(path, time);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            // Some drives let nobody do that.
        }
    }

    private static string GetBeside(string path) => path + ".new";
}
