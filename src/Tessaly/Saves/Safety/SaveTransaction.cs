using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>
/// Changes several files of a world in one step. They are written into a folder of their own, and renaming that folder commits
/// them all; then they move to their places. <see cref="Recover"/> finishes or drops whatever was cut off on the way.
/// </summary>
internal sealed class SaveTransaction
{
    private const string OpenName = "save.open";
    private const string CommittedName = "save.committed";
    private readonly string _world;
    private readonly string _open;

    public SaveTransaction(string world)
    {
        _world = world;
        _open = Path.Combine(world, OpenName);
        Recover(world);
        // An empty folder in it is named after the level file whose place the save takes.
        Directory.CreateDirectory(Path.Combine(_open, SumLevel(world)));
    }

    public static bool NeedsRecovery(string world) =>
        Directory.Exists(Path.Combine(world, CommittedName)) || Directory.Exists(Path.Combine(world, OpenName));

    /// <summary>The level file of the last save, also while it isn't in its place yet.</summary>
    public static FileInfo FindLevel(string world) =>
        new FileInfo(Path.Combine(world, CommittedName, Constants.LevelDatName)) is { Exists: true } saved
            ? saved
            : new FileInfo(Path.Combine(world, Constants.LevelDatName));

    /// <summary>Leaves the world as its last committed save. Only for whoever has the world to themselves.</summary>
    /// <exception cref="InvalidDataException">Its land is a link to that of another world, which a save would overwrite.</exception>
    public static void Recover(string world)
    {
        if (HasForeignLand(world))
            throw new InvalidDataException($"The land of {world} belongs to another world.");
        string open = Path.Combine(world, OpenName);
        if (Directory.Exists(open))
            Disk.Delete(open);
        var committed = new DirectoryInfo(Path.Combine(world, CommittedName));
        // No save ever makes a link. One that came with a copied world may lead to the player's own files.
        if (committed.LinkTarget != null || IsOvertaken(world))
        {
            // What a deletion that is cut off leaves must not pass for a save.
            Disk.Rename(committed.FullName, open);
            Disk.Delete(open);
        }
        else if (committed.Exists)
        {
            MoveIntoPlace(world);
        }
    }

    /// <summary>Adds the level, the list of chunks or a region file, by its bare name.</summary>
    public void Add(string name, ReadOnlySpan<byte> contents) => Disk.Write(Path.Combine(_open, name), contents);

    public void Commit()
    {
        Disk.SyncFolder(_open);
        Disk.Rename(_open, Path.Combine(_world, CommittedName));
        try
        {
            Disk.SyncFolder(_world);
            MoveIntoPlace(_world);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            // Another program holds a file. The save is safe, and the next one or the next game puts it into place.
            EngineLog.Warning($"A save is not in its place yet: {error.Message}");
        }
    }

    /// <summary>
    /// While a save was kept from its place, the world was played on another machine, and has come back. Also true where only the note is
    /// left of a save, because all else is in its place.
    /// </summary>
    private static bool IsOvertaken(string world) =>
        new DirectoryInfo(Path.Combine(world, CommittedName)) is { Exists: true } committed
        && committed.GetDirectories() is [var replaced]
        && SumLevel(world) is { Length: > 0 } there && there != replaced.Name;

    /// <summary>Tells the level file in its place from all others. Empty where there is none.</summary>
    private static string SumLevel(string world)
    {
        string level = Path.Combine(world, Constants.LevelDatName);
        return File.Exists(level) ? ShortSum.Of(Disk.Read(() => File.ReadAllBytes(level))) : "";
    }

    // The land alone may lie on another disk, but not in another folder of worlds.
    private static bool HasForeignLand(string world) =>
        new DirectoryInfo(Path.Combine(world, Constants.RegionDirName)) is { LinkTarget: not null } link
        && link.ResolveLinkTarget(returnFinalTarget: true)!.FullName is var land
        && !IsInside(land, world) && IsInside(land, OptionsStorage.PersistentDataPath);

    private static bool IsInside(string path, string folder) =>
        Path.GetRelativePath(folder, path) is var way && !Path.IsPathRooted(way) && way.Split(Path.DirectorySeparatorChar)[0] != "..";

    private static void MoveIntoPlace(string world)
    {
        string committed = Path.Combine(world, CommittedName);
        // Also when no chunk has changed: without this folder the world would count as broken.
        string regions = Directory.CreateDirectory(Path.Combine(world, Constants.RegionDirName)).FullName;
        // The level comes last: in a copy that is made just now, it is never newer than the land.
        foreach (string file in Directory.GetFiles(committed).OrderBy(static file => Path.GetFileName(file) == Constants.LevelDatName))
        {
            string name = Path.GetFileName(file);
            if (RegionFile.IsRegionName(name))
                RegionFile.Replace(Path.Combine(regions, name), file);
            else
                Disk.Rename(file, Path.Combine(world, name));
        }
        Disk.SyncFolder(regions);
        Disk.SyncFolder(world);
        Disk.Delete(committed);
    }
}
