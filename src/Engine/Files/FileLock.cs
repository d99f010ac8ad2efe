namespace Engine;

/// <summary>
/// Keeps a folder to one game by a file that is held open. The system lets go of it when the process ends, however it ends.
/// </summary>
public sealed class FileLock : IDisposable
{
    private readonly FileStream? _file;

    private FileLock(FileStream? file) => _file = file;

    /// <summary>
    /// Null while another game has the lock. Where nothing can be written there is nothing to guard, so that is no refusal.
    /// </summary>
    public static FileLock? TryTake(string path)
    {
        // A file that another user has left behind can only be read, and holds the lock as well.
        foreach (FileAccess access in new[] { FileAccess.Write, FileAccess.Read })
            try
            {
                return new FileLock(new FileStream(path, FileMode.OpenOrCreate, access, FileShare.None, 0, FileOptions.DeleteOnClose));
            }
            catch (Exception error) when (Disk.IsFailure(error))
            {
                if (IsSharingViolation(error))
                    return null;
            }
        return new FileLock(null);
    }

    public void Dispose() => _file?.Dispose();

    /// <summary>Another program holds the file, as Windows, Linux and macOS report it.</summary>
    public static bool IsSharingViolation(Exception error) => error.HResult is unchecked((int)0x80070020) or 11 or 35;
}
