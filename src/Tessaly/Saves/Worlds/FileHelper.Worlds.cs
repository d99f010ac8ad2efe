using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

public sealed partial class FileHelper
{
    /// <summary>A listing has moved what is left of a world out of the way: its name, and where it lies now.</summary>
    public event Action<string, string>? WorldSetAside;

    /// <summary>
    /// The saved worlds, the one played last first; corrupt ones too, unless only creative ones are asked for. Folders that hold
    /// nothing at all are deleted on the way, those that hold a part of a world are set aside, and the player's own are left alone.
    /// </summary>
    public List<SavedGame> GetSavedGames(bool onlyCreative) =>
    [
        .. FindWorlds().Select(static folder => SavedGame.Inspect(folder.FullName, folder.Name))
            .Where(game => !onlyCreative || game is { IsCorrupt: false, GameType: GameType.Creative })
            .OrderByDescending(static game => game.DateTime),
    ];

    /// <summary>The world that was played last, or null. No other one is read.</summary>
    public SavedGame? FindLastGame() =>
        FindWorlds().MaxBy(static folder => SaveTransaction.FindLevel(folder.FullName).LastWriteTime) is { } last
            ? SavedGame.Inspect(last.FullName, last.Name)
            : null;

    private List<DirectoryInfo> FindWorlds()
    {
        var games = new List<DirectoryInfo>();
        // Whatever else lies directly in the data folder is left alone. An archive may have been unpacked into a folder of its name.
        foreach (DirectoryInfo folder in new DirectoryInfo(OptionsStorage.PersistentDataPath).GetDirectories()
            .Where(static folder => !WorldFolders.IsOwnName(folder.Name)))
            if (HoldsPartOfWorld(folder))
                Collect(folder, games);
            else if (new DirectoryInfo(Path.Combine(folder.FullName, folder.Name)) is var unpacked && SavedGame.CheckIsCorrect(unpacked))
                games.Add(unpacked);
        var root = new DirectoryInfo(Path.Combine(OptionsStorage.PersistentDataPath, Constants.SaveDirName));
        if (!root.Exists)
            return games;
        var creative = new DirectoryInfo(Path.Combine(root.FullName, Constants.CreativeSaveDirName));
        var survival = new DirectoryInfo(Path.Combine(root.FullName, Constants.SurvivalSaveDirName));
        if (!OptionsStorage.CreativeGamesMoved)
            MoveOldWorlds(root, creative, survival);

        // These two hold worlds and are never worlds themselves, whatever the worlds are called.
        foreach (DirectoryInfo mode in new[] { creative, survival })
            if (Directory.Exists(mode.FullName))
                foreach (DirectoryInfo folder in mode.FindFolders())
                    Collect(folder, games);
        return games;
    }

    /// <summary>Early versions kept all worlds side by side in one folder, and all were creative.</summary>
    private static void MoveOldWorlds(DirectoryInfo root, DirectoryInfo creative, DirectoryInfo survival)
    {
        OptionsStorage.CreativeGamesMoved = true;
        // An old world that bears the very name of the folder it has to go into makes way for that first.
        foreach (DirectoryInfo folder in root.FindFolders().OrderByDescending(folder => folder.FullName == creative.FullName))
        {
            bool isCreative = folder.FullName == creative.FullName;
            bool isOld = isCreative || folder.FullName == survival.FullName ? IsOldWorld(folder) : HoldsWorlds(folder);
            if (isOld && WorldFolders.IsArriving(folder))
                OptionsStorage.CreativeGamesMoved = false;
            else if (isOld && !TryMoveOldWorld(folder, creative) && isCreative)
                return;
        }
    }

    private static bool TryMoveOldWorld(DirectoryInfo folder, DirectoryInfo creative)
    {
        string name = folder.Name;
        try
        {
            if (folder.FullName == creative.FullName)
                folder.MoveTo(WorldFolders.FindFreePath(folder.Parent!.FullName, name));
            creative.Create();
            folder.MoveTo(WorldFolders.FindFreePath(creative.FullName, name));
            return true;
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            // It hides no other world, and the next listing tries again.
            EngineLog.Warning($"{folder.FullName}, a world of an earlier version, can't be moved: {error.Message}");
            OptionsStorage.CreativeGamesMoved = false;
            return false;
        }
    }

    // A world that is called "region" lies in a folder of that name too, but has a level file of its own there.
    private static bool IsOldWorld(DirectoryInfo folder) =>
        SavedGame.CheckIsCorrect(folder)
        && !File.Exists(Path.Combine(folder.FullName, Constants.RegionDirName, Constants.LevelDatName));

    private static bool HoldsWorlds(DirectoryInfo folder) =>
        Salvage.HoldsRegionFiles(folder.FullName) || folder.Holds(Constants.LevelDatName);

    private static bool HoldsPartOfWorld(DirectoryInfo folder)
    {
        try
        {
            return File.Exists(Path.Combine(folder.FullName, Constants.LevelDatName)) || Salvage.HoldsLand(folder.FullName)
                || SaveTransaction.NeedsRecovery(folder.FullName);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            return true;
        }
    }

    private void Collect(DirectoryInfo folder, List<DirectoryInfo> games)
    {
        try
        {
            if (folder.LinkTarget != null)
            {
                CollectLinked(folder, games);
                return;
            }
            // A save that was cut off is the game's own. Any other half of a world may still be on its way. A whole one is put in order
            // by whoever opens it: another program may hold its files, and the menus shall not stand still for that.
            if (!SavedGame.CheckIsCorrect(folder) && (SaveTransaction.NeedsRecovery(folder.FullName) || !WorldFolders.IsArriving(folder)))
                PutInOrder(folder, games);
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is InvalidDataException)
        {
            // It stays as it is, and hides no other world. Whoever opens it hears of the trouble.
            EngineLog.Warning($"{folder.FullName} can't be put in order: {error.Message}");
        }
        if (SavedGame.CheckIsCorrect(folder))
            games.Add(folder);
    }

    /// <summary>
    /// The player may keep a world elsewhere, or a folder of them. Whatever else a link leads to may be anything, so nothing is put in
    /// order there.
    /// </summary>
    private static void CollectLinked(DirectoryInfo folder, List<DirectoryInfo> games)
    {
        if (SavedGame.CheckIsCorrect(folder))
            games.Add(folder);
        else
            games.AddRange(folder.GetDirectories().Where(SavedGame.CheckIsCorrect));
    }

    private void PutInOrder(DirectoryInfo folder, List<DirectoryInfo> games)
    {
        string path = folder.FullName;
        bool mayHoldWorlds;
        using (WorldLock? held = WorldLock.TryTake(path))
        {
            // Another game may be in the middle of its first save.
            if (held == null)
                return;
            SaveTransaction.Recover(path);
            if (SavedGame.CheckIsCorrect(folder))
                return;
            mayHoldWorlds = !Directory.Exists(Path.Combine(path, Constants.RegionDirName)) && folder.GetDirectories() is not [];
            if (HoldsPartOfWorld(folder) || (!mayHoldWorlds && Salvage.HoldsRegionFiles(path)))
            {
                string place = Salvage.SetAside(path);
                WorldSetAside?.Invoke(folder.Name, place);
            }
        }
        if (!Directory.Exists(path))
            return;
        if (mayHoldWorlds)
            foreach (DirectoryInfo inner in folder.GetDirectories())
                Collect(inner, games);
        else if (WorldFolders.IsBare(path))
            WorldFolders.Delete(path);
    }
}
