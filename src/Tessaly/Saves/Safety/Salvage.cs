using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>What the game can't use is set aside, never overwritten: somebody may still rescue it.</summary>
public static class Salvage
{
    /// <summary>Holds whole worlds in the data folder, and single files in the folder of their world.</summary>
    public const string FolderName = "Damaged";

    public static bool HoldsLand(string world)
    {
        string regions = Path.Combine(world, Constants.RegionDirName);
        // A Mac adds files of its own to a copy, and their names begin with a dot.
        return Directory.Exists(regions) && Directory.EnumerateFiles(regions).Any(static file => !Path.GetFileName(file).StartsWith('.'));
    }

    /// <summary>Region files, or copies of them, lie somewhere in a folder, whatever its shape.</summary>
    public static bool HoldsRegionFiles(string folder) => new DirectoryInfo(folder).Holds("r.*.mcr*");

    /// <summary>Moves what a world's folder holds out of the way, and returns where it lies now. The folder and its lock stay.</summary>
    public static string SetAside(string world)
    {
        string folder = Path.Combine(OptionsStorage.PersistentDataPath, FolderName);
        string target = Directory.CreateDirectory(WorldFolders.FindFreePath(folder, Path.GetFileName(world))).FullName;
        foreach (string entry in Directory.GetFileSystemEntries(world).Where(static entry => Path.GetFileName(entry) != WorldLock.FileName))
            Disk.Rename(entry, Path.Combine(target, Path.GetFileName(entry)));
        return target;
    }

    /// <summary>Keeps a copy of one file of a world, once for each content.</summary>
    /// <returns>False when there is no such file.</returns>
    public static bool KeepCopy(string world, string file)
    {
        if (!File.Exists(file))
            return false;
        byte[] contents;
        lock (RegionFile.FileLocker)
            contents = File.ReadAllBytes(file);
        string folder = Directory.CreateDirectory(Path.Combine(world, FolderName)).FullName;
        string copy = Path.Combine(folder, $"{Path.GetFileName(file)}.{ShortSum.Of(contents)}");
        if (!File.Exists(copy))
            SafeFile.WriteAllBytes(copy, contents);
        return true;
    }
}
