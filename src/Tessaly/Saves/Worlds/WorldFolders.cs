using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>What a player may call a world, and which folders the game may delete.</summary>
public static class WorldFolders
{
    private static readonly TimeSpan LongestPauseInCopy = TimeSpan.FromMinutes(10);
    private static readonly string[] Containers = [Constants.SaveDirName, "Downloaded", "Upload"];
    private static readonly string[] Modes = [Constants.CreativeSaveDirName, Constants.SurvivalSaveDirName];

    // A world of such a name would stand in the way of a folder or file of the game's own.
    private static readonly string[] OwnNames =
    [
        .. Containers, Salvage.FolderName, Constants.ScreenShotName,
        "preferences.txt", "purchases.txt", "settings.txt", "device.txt", "journal.jsonl", "errors.log", "remote-config.json",
        "game.lock",
    ];

    // What lies beside the land of a world, and in a folder whose world was never saved.
    // The last three are left by file managers wherever somebody has looked.
    private static readonly string[] Leftovers =
        [WorldLock.FileName, Constants.SavedChunksName, Constants.ScreenShotName, ".DS_Store", "Thumbs.db", "desktop.ini"];

    // Worlds travel between systems, so what Windows can't use as a folder is refused everywhere.
    private static readonly string[] WindowsDevices =
        ["CON", "PRN", "AUX", "NUL", "CONIN$", "CONOUT$", .. Enumerable.Range(0, 10).SelectMany(static i => new[] { $"COM{i}", $"LPT{i}" })];

    public static bool IsAllowedName(string name) =>
        Tools.IsAllowedName(name) && !IsOwnName(name) && !name.TrimEnd().EndsWith('.')
        && !WindowsDevices.Contains(name.Split('.')[0].Trim(), StringComparer.OrdinalIgnoreCase);

    /// <summary>The name is that of a folder or file of the game's own.</summary>
    public static bool IsOwnName(string name) => OwnNames.Any(own => IsNamedAfter(name, own));

    /// <summary>Nothing of anybody's lies in the folder. One that the game may not look into isn't bare.</summary>
    public static bool IsBare(string folder)
    {
        try
        {
            return Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).All(static file => Leftovers.Contains(Path.GetFileName(file)));
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            return false;
        }
    }

    /// <summary>The folder has files of the player's own, or a world that isn't whole. No new one may take its place.</summary>
    public static bool IsPlayersOwn(string folder) =>
        Directory.Exists(folder) && !SavedGame.CheckIsCorrect(new DirectoryInfo(folder)) && !IsBare(folder);

    /// <summary>What isn't a whole world yet may become one: something has changed here while a copy may still be on its way.</summary>
    public static bool IsArriving(DirectoryInfo folder) =>
        !SavedGame.CheckIsCorrect(folder) && (IsWorld(folder.FullName) || folder.GetDirectories() is [])
        && HasChanged(folder, LongestPauseInCopy);

    /// <summary>Something was written into the folder within that time.</summary>
    public static bool HasChanged(DirectoryInfo folder, TimeSpan time) => folder.EnumerateFileSystemInfos().Prepend(folder)
        .Any(entry => (DateTime.UtcNow - entry.LastWriteTimeUtc).Duration() < time);

    /// <summary>Deletes a world's folder if it is there. Any folder but those of worlds and their packages is refused.</summary>
    public static void Delete(string folder)
    {
        string path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (!Directory.Exists(path))
            return;
        if (!IsDeletable(path))
            throw new UnauthorizedAccessException($"{path} isn't the folder of a saved world.");
        RefuseOpenWorld(path);
        Disk.Delete(path);
    }

    /// <summary>
    /// Moves a world to another folder of worlds. One that is there already makes way, and is deleted only once the new one stands
    /// in its place. Where that fails, it stays under a name of its own.
    /// </summary>
    public static void Replace(string target, string folder)
    {
        target = Path.TrimEndingDirectorySeparator(Path.GetFullPath(target));
        if (!IsDeletable(target))
            throw new UnauthorizedAccessException($"{target} can't be the folder of a saved world.");
        RefuseOpenWorld(target);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        string? old = Directory.Exists(target) ? $"{target} {Guid.NewGuid():N}" : null;
        if (old != null)
            Disk.Rename(target, old);
        try
        {
            Move(folder, target);
        }
        catch (Exception error) when (old != null && Disk.IsFailure(error))
        {
            Disk.Rename(old, target);
            throw;
        }
        try
        {
            if (old != null)
                Delete(old);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(error);
        }
    }

    /// <summary>A path in the folder with this name, numbered where that is taken.</summary>
    public static string FindFreePath(string parent, string name)
    {
        string path = Path.Combine(parent, name);
        for (int i = 2; Directory.Exists(path); i++)
            path = Path.Combine(parent, $"{name} {i}");
        return path;
    }

    /// <summary>
    /// What can't move is copied: the player may keep the worlds on another disk. The next download clears what is left here.
    /// </summary>
    private static void Move(string folder, string target)
    {
        try
        {
            Disk.Rename(folder, target);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            Copy(folder, target);
        }
    }

    private static void Copy(string folder, string target)
    {
        try
        {
            new DirectoryInfo(folder).CopyTo(new DirectoryInfo(target), [".mcr", ".dat"]);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            Disk.Delete(target);
            throw;
        }
    }

    private static void RefuseOpenWorld(string path)
    {
        if (WorldLock.IsTaken(path))
            throw new IOException($"{path} is open in another game.");
    }

    // The game also writes beside its files, under names such as settings.txt.new.
    private static bool IsNamedAfter(string name, string own) =>
        (name.Trim() + '.').StartsWith(own + '.', StringComparison.OrdinalIgnoreCase);

    private static bool IsDeletable(string path)
    {
        string[] steps = Path.GetRelativePath(Path.GetFullPath(Application.DataFolder), path).Split(Path.DirectorySeparatorChar);
        if (steps[0] is "." or ".." || Path.IsPathRooted(steps[0]))
            return false;
        if (!Containers.Contains(steps[0], StringComparer.OrdinalIgnoreCase))
            return steps.Length <= 2 && steps[0] == steps[^1] && IsWorld(path);
        return steps.Length > 2 || (steps.Length == 2 && !Modes.Contains(steps[1], StringComparer.OrdinalIgnoreCase));
    }

    private static bool IsWorld(string path) =>
        File.Exists(Path.Combine(path, Constants.LevelDatName)) || Directory.Exists(Path.Combine(path, Constants.RegionDirName));
}
