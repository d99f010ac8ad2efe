namespace Tessaly.Saves;

/// <summary>Keeps a world to one game. The system lets go of it when the process ends, however it ends.</summary>
public sealed class WorldLock : IDisposable
{
    internal const string FileName = "open.lock";
    private readonly string _world;
    private readonly FileStream? _file;

    private WorldLock(string world, FileStream? file) => (_world, _file) = (world, file);

    /// <summary>Null while another game has the world. Where nothing can be written there is nothing to guard, so that is no refusal.</summary>
    public static WorldLock? TryTake(string world)
    {
        try
        {
            Directory.CreateDirectory(world);
            return new WorldLock(world, new FileStream(
                Path.Combine(world, FileName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 0, FileOptions.DeleteOnClose));
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            return IsSharingViolation(error) ? null : new WorldLock(world, null);
        }
    }

    public static bool IsTaken(string world)
    {
        if (!File.Exists(Path.Combine(world, FileName)))
            return false;
        using WorldLock? probe = TryTake(world);
        return probe == null;
    }

    /// <summary>A new world that was never saved leaves no folder behind.</summary>
    public void Dispose()
    {
        _file?.Dispose();
        try
        {
            Directory.Delete(_world);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            // It holds a world.
        }
    }

    // What Windows, Linux and macOS report for a file that is locked.
    private static bool IsSharingViolation(Exception error) => error.HResult is unchecked((int)0x80070020) or 11 or 35;
}
