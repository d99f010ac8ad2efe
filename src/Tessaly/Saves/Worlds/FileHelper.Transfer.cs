using Protocol;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

// The world of an online room: packed and uploaded by its host, downloaded and unpacked by the guests.
public sealed partial class FileHelper
{
    private const int UploadStart = 15;
    private const int UploadEnd = 20;

    private Routine? _transfer;

    /// <summary>In percent.</summary>
    public event Action<int>? DownloadProgressChanged;

    public event Action<FileInfo>? DownloadFileCompleted;

    public event Action? DownloadFileFailed;

    /// <summary>Once for each unpacked file.</summary>
    public event Action? DecompressProgressEvent;

    /// <summary>What the loading panel is to show.</summary>
    public event Action<int>? UploadProgressChanged;

    public event Action? FileUploadOk;

    public event Action? FileUploadFail;

    /// <summary>The last transfer failed because nobody answered.</summary>
    public bool WasUnanswered { get; private set; }

    /// <summary>Packs a world for the upload.</summary>
    public FileInfo CompressMap(string mapPath)
    {
        if (!WorldLock.IsTaken(mapPath))
            SaveTransaction.Recover(mapPath);
        var package = new FileInfo(string.Format(Constants.UploadPathMap, OptionsStorage.PersistentDataPath, Constants.CompressedWorldName));
        package.Directory!.Create();
        using (FileStream file = package.Create())
            WorldArchive.Write(file, mapPath);
        return package;
    }

    /// <summary>Ends with <see cref="FileUploadOk"/> or <see cref="FileUploadFail"/>.</summary>
    public void UploadMapfile(FileInfo file, string token) => Transfer(
        HttpUploadFile(Constants.WorldUploadURL, file, "file", "gzip", new Dictionary<string, string> { ["uploadToken"] = token }));

    public IEnumerator<Wait?> HttpUploadFile(string url, FileInfo file, string paramName, string contentType, IReadOnlyDictionary<string, string> fields)
    {
        var upload = FileTransfer.Upload(url, file.FullName, paramName, contentType, fields);
        try
        {
            do
            {
                yield return null;
                UploadProgressChanged?.Invoke(GetUploadProgress(upload.Moved, upload.Length));
            }
            while (!upload.IsDone);
        }
        finally
        {
            upload.Cancel();
        }
        if (upload.Error == null)
            Logger.Log(Logger.LogComponents.Network, "File uploaded, server response is: ", upload.Answer);
        if (upload is { Error: null, Answer: "OK" })
        {
            FileUploadOk?.Invoke();
            yield break;
        }
        EngineLog.Warning($"The upload failed: {upload.Error ?? upload.Answer}");
        WasUnanswered = upload.IsUnanswered;
        FileUploadFail?.Invoke();
    }

    /// <summary>Starts to download a room's package. Only one downloaded world stays on the disk.</summary>
    public void DownLoadMapFile(int id, out bool isAccessError)
    {
        isAccessError = false;
        try
        {
            DownloadFile($"{Constants.WorldDownloadURL}{id}/{Constants.CompressedWorldName}", MakeRoomFolder($"{id}"));
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Warning($"There is no place for the download: {error.Message}");
            isAccessError = true;
        }
    }

    /// <summary>Ends with <see cref="DownloadFileCompleted"/> or <see cref="DownloadFileFailed"/>, unless it is stopped.</summary>
    public void DownloadFile(string address, FileInfo tempFile) => Transfer(Download(address, tempFile));

    /// <summary>Ends whatever is on its way, without an event.</summary>
    public void StopDownloadMapFile() => _transfer?.Stop();

    /// <summary>Unpacks a package beside it and deletes it. Of one that is refused nothing is written.</summary>
    /// <exception cref="InvalidDataException">The package is corrupt, too large, or more than a world.</exception>
    public DirectoryInfo DecompressMap(FileInfo gzipFile)
    {
        DirectoryInfo world = gzipFile.Directory!;
        using FileStream package = Disk.Read(() =>
            new FileStream(gzipFile.FullName, FileMode.Open, FileAccess.Read, FileShare.Read, 0, FileOptions.DeleteOnClose));
        WorldArchive.Read(package, (name, contents) =>
        {
            var target = new FileInfo(Path.Combine(world.FullName, name));
            target.Directory!.Create();
            using (FileStream file = target.Create())
                contents.CopyTo(file);
            DecompressProgressEvent?.Invoke();
        });
        return world;
    }

    /// <summary>Unpacks the package that was uploaded, so that the host plays a copy as every guest does.</summary>
    public DirectoryInfo DecompressOwnMap(FileInfo package) =>
        DecompressMap(Disk.Read(() => package.CopyTo(MakeRoomFolder("own").FullName)));

    /// <summary>The panel stands at 15 before the file and goes to 20 with its blocks.</summary>
    internal static int GetUploadProgress(long sent, long length)
    {
        const int first = UploadStart + 1;
        return sent == 0 || length == 0 ? UploadStart : first + (int)(Blocks(sent) * (UploadEnd - first) / Blocks(length));

        static long Blocks(long bytes) => (bytes + FileTransfer.BlockSize - 1) / FileTransfer.BlockSize;
    }

    /// <summary>Returns where the room's package goes.</summary>
    private static FileInfo MakeRoomFolder(string name)
    {
        var room = new DirectoryInfo(string.Format(Constants.DownloadPathMap, OptionsStorage.PersistentDataPath, name));
        // The player may have put a world there, too.
        foreach (DirectoryInfo earlier in room.Parent!.Exists ? room.Parent.GetDirectories() : [])
            if (earlier.Name is "own" or "copy" || int.TryParse(earlier.Name, out _))
                WorldFolders.Delete(earlier.FullName);
        room.Create();
        return new FileInfo(Path.Combine(room.FullName, Constants.CompressedWorldName));
    }

    private void Transfer(IEnumerator<Wait?> steps)
    {
        _transfer?.Stop();
        _transfer = StartRoutine(steps);
    }

    private IEnumerator<Wait?> Download(string address, FileInfo target)
    {
        var download = FileTransfer.Download(address, target.FullName, WorldArchive.MaxBytes);
        try
        {
            for (bool isDone = false; !isDone;)
            {
                yield return null;
                isDone = download.IsDone;
                if (download.Length > 0)
                    DownloadProgressChanged?.Invoke((int)(download.Moved * 100 / download.Length));
            }
        }
        finally
        {
            download.Cancel();
        }
        if (download.Error == null)
        {
            DownloadFileCompleted?.Invoke(target);
            yield break;
        }
        EngineLog.Warning($"The download failed: {download.Error}");
        WasUnanswered = download.IsUnanswered;
        DownloadFileFailed?.Invoke();
    }
}
