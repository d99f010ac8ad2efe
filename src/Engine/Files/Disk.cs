using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The few steps that all safe writing is made of. Each one is on the disk itself only after a sync.</summary>
public static partial class Disk
{
    // A good second together.
    private const int PauseMilliseconds = 20;
    private const int Tries = 60;

    /// <summary>Tests hear of each step with its path before it is taken, and may throw in its place.</summary>
    internal static Action<string, string>? BeforeStep { get; set; }

    /// <summary>What a full, missing or locked disk throws.</summary>
    public static bool IsFailure(Exception error) => error is IOException or UnauthorizedAccessException;

    /// <summary>
    /// What passes once another program lets go: a sharing violation, access denied, a locked part, and a folder that isn't empty yet.
    /// </summary>
    public static bool IsHeld(Exception error) =>
        FileLock.IsSharingViolation(error) || (error.HResult ^ unchecked((int)0x80070000)) is 5 or 33 or 145;

    /// <summary>Writes a new file and syncs it.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        // A link that came with a copied world would lead out of it.
        if (new FileInfo(path).LinkTarget != null)
            File.Delete(path);
        using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        BeforeStep?.Invoke("write", path);
        stream.Write(bytes);
        BeforeStep?.Invoke("sync", path);
        stream.Flush(flushToDisk: true);
    }

    /// <summary>Renames a folder, or a file over whatever file has its new name, in one atomic step.</summary>
    public static void Rename(string path, string newPath) => Insist("rename", path, newPath, () =>
    {
        if (Directory.Exists(path))
            Directory.Move(path, newPath);
        else
            File.Move(path, newPath, overwrite: true);
    });

    /// <summary>Deletes a folder with all that it holds, or a file if it is there.</summary>
    public static void Delete(string path) => Insist("delete", path, path, () =>
    {
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
        else
            File.Delete(path);
    });

    /// <summary>Opens or reads a file that may have been written a moment ago: a virus scanner may keep it to itself.</summary>
    public static T Read<T>(Func<T> read)
    {
        for (int i = 1; ; i++)
            try
            {
                return read();
            }
            catch (Exception error) when (i < Tries && IsHeld(error))
            {
                Thread.Sleep(PauseMilliseconds);
            }
    }

    /// <summary>Asks again until the answer is yes, or for as long as a file is waited for.</summary>
    public static void WaitFor(Func<bool> isDone)
    {
        for (int i = 1; !isDone() && i < Tries; i++)
            Thread.Sleep(PauseMilliseconds);
    }

    /// <summary>Makes the names in a folder outlast a power cut. Windows has no such call, and some file systems refuse it.</summary>
    public static void SyncFolder(string path)
    {
        const int InputOutputError = 5;
        const int NoSpace = 28;
        BeforeStep?.Invoke("sync", path);
        if (OperatingSystem.IsWindows() || Open(path, 0) is not (>= 0 and var folder))
            return;
        int error = Sync(folder) == 0 ? 0 : Marshal.GetLastPInvokeError();
        _ = Close(folder);
        if (error is InputOutputError or NoSpace)
            throw new IOException($"{Marshal.GetPInvokeErrorMessage(error)}: {path}");
    }

    /// <summary>
    /// Virus scanners look into whatever was just written, and meanwhile Windows lets nobody move or delete it. That passes within
    /// half a second, and is no failure before a whole one has gone. Nor does it touch what is marked as read-only, like all that was
    /// copied from a disc.
    /// </summary>
    private static void Insist(string name, string path, string victim, Action step)
    {
        for (int i = 1; ; i++)
            try
            {
                if (i > 1)
                    AllowWriting(Directory.Exists(victim) ? new DirectoryInfo(victim) : new FileInfo(victim));
                BeforeStep?.Invoke(name, path);
                step();
                return;
            }
            catch (Exception error) when (i < Tries && IsHeld(error))
            {
                Thread.Sleep(PauseMilliseconds);
            }
    }

    private static void AllowWriting(FileSystemInfo entry)
    {
        // A link may lead to the player's other files.
        if (!entry.Exists || entry.LinkTarget != null)
            return;
        if (entry.Attributes.HasFlag(FileAttributes.ReadOnly))
            entry.Attributes &= ~FileAttributes.ReadOnly;
        if (entry is DirectoryInfo folder)
            foreach (FileSystemInfo inner in folder.EnumerateFileSystemInfos())
                AllowWriting(inner);
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int Sync(int descriptor);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int descriptor);
}
