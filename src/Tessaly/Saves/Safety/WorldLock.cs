namespace Tessaly.Saves;

/// <summary>Keeps a world to one game.</summary>
public sealed class WorldLock : IDisposable
{
    internal const string FileName = "open.lock";
    private readonly string _world;
    private readonly FileLock? _file;

    private WorldLock(string world, FileLock? file) => (_world, _file) = (world, file);

    /// <summary>Null while another game has the world.</summary>
    public static WorldLock? TryTake(string world)
    {
        try
        {
            Directory.CreateDirectory(world);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            return new WorldLock(world, null);
        }
        return FileLock.TryTake(Path.Combine(world, FileName)) is { } file ? new WorldLock(world, file) : null;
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
            // Of a link to a world that lies elsewhere, the link itself would go.
            if (new DirectoryInfo(_world).LinkTarget == null)
                Directory.Delete(_world);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            // It holds a world.
        }
    }
}
