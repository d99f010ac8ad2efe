using System.Security.Cryptography;

namespace Server.Storage;

/// <summary>The folder that holds all a server knows. One server at a time can use it.</summary>
internal sealed class DataFolder : IDisposable
{
    private const int KeyBytes = 32;
    private const string Unfinished = ".part";

    private const string WordsHelp = """
        # Words that names and chat may not hold, one a line. Case doesn't matter.
        # A word is also found inside a longer one.

        """;

    private const string BansHelp = """
        # One ban a line:   device HASH END REASON   or   address ADDRESS END REASON
        # The log names hash and address in every report. END is a local time, as in 2040-01-31T18:00.
        # A date alone means the start of that day: a ban until today is over already.
        # REASON is bad-words, bad-name, behaviour, reported, or a text of your own.

        """;

    private readonly string _path;
    private readonly FileStream _lock;

    private DataFolder(string path, FileStream folderLock)
    {
        (_path, _lock) = (path, folderLock);
        foreach (string leftover in Directory.CreateDirectory(In("rooms")).GetFiles("*" + Unfinished).Select(file => file.FullName))
            File.Delete(leftover);
        if (!File.Exists(WordsPath))
            File.WriteAllText(WordsPath, WordsHelp);
        if (!File.Exists(BansPath))
            File.WriteAllText(BansPath, BansHelp);
        DeviceKey = LoadOrMakeKey(In("device.key"));
    }

    /// <summary>The secret under which device ids are hashed. They are so short that a plain hash would hide nothing.</summary>
    public byte[] DeviceKey { get; }

    public string DatabasePath => In("server.db");

    public string WordsPath => In("words.txt");

    public string BansPath => In("bans.txt");

    public string PriceListPath => In("purchases.txt");

    public static DataFolder Open(string path)
    {
        FileStream? folderLock = null;
        try
        {
            path = Directory.CreateDirectory(path).FullName;
            folderLock = TakeLock(Path.Combine(path, "lock"));
            return new DataFolder(path, folderLock);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            folderLock?.Dispose();
            throw new ServerException($"The folder {path} can't be used: {failure.Message}", failure);
        }
    }

    /// <summary>Creates the file that is renamed to <paramref name="path"/> once it is whole. Others may not read it.</summary>
    public static FileStream CreateUnfinished(string path)
    {
        // Without a buffer, closing can't fail on a full disk and keep the file from being deleted.
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.ReadWrite, BufferSize = 0 };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path + Unfinished, options);
    }

    public static void Finish(FileStream file)
    {
        const int Tries = 60, Pause = 20;
        file.Flush(flushToDisk: true);
        file.Dispose();
        // For half a second or so a virus scanner looks into it, and Windows moves nothing meanwhile.
        for (int i = 1; ; i++)
            try
            {
                File.Move(file.Name, file.Name[..^Unfinished.Length], overwrite: true);
                return;
            }
            catch (Exception failure) when (i < Tries && failure is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(Pause);
            }
    }

    public bool IsDiskNearlyFull
    {
        get
        {
            var disk = new DriveInfo(_path);
            return disk.AvailableFreeSpace < Math.Min(Limits.ReservedDiskBytes, disk.TotalSize / 4);
        }
    }

    public string PackagePath(int roomId) => Path.Combine(_path, "rooms", $"{roomId}.tar.gz");

    public void Dispose() => _lock.Dispose();

    private static FileStream TakeLock(string path)
    {
        const int LockedOnLinux = 11, LockedOnMac = 35, LockedOnWindows = unchecked((int)0x80070020);
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException failure) when (failure.HResult is LockedOnLinux or LockedOnMac or LockedOnWindows)
        {
            throw new IOException("Another server is using it. End that one first.", failure);
        }
    }

    private string In(string name) => Path.Combine(_path, name);

    private byte[] LoadOrMakeKey(string path)
    {
        if (!File.Exists(path) && !File.Exists(DatabasePath))
        {
            byte[] made = RandomNumberGenerator.GetBytes(KeyBytes);
            using FileStream file = CreateUnfinished(path);
            file.Write(made);
            Finish(file);
            return made;
        }
        // A new key would quietly part everybody from their wallets and rooms.
        return File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyBytes } key
            ? key
            : throw new IOException("device.key is missing or corrupt. Restore it from a backup.");
    }
}
