using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

public sealed partial class FileHelper
{
    /// <summary>
    /// The saved worlds, the one played last first; damaged ones too, unless only creative ones are asked for. Folders that can't
    /// hold a world are deleted on the way.
    /// </summary>
    public List<SavedGame> GetSavedGames(bool onlyCreative) =>
    [
        .. FindWorlds().Select(static folder => SavedGame.Inspect(folder.FullName, folder.Name))
            .Where(game => !onlyCreative || game is { IsDamaged: false, GameType: GameType.Creative })
            .OrderByDescending(static game => game.DateTime),
    ];

    /// <summary>The world that was played last, or null. No other one is read.</summary>
    public SavedGame? FindLastGame() =>
        FindWorlds().MaxBy(static folder => File.GetLastWriteTime(Path.Combine(folder.FullName, Constants.LevelDatName))) is { } last
            ? SavedGame.Inspect(last.FullName, last.Name)
            : null;

    private static List<DirectoryInfo> FindWorlds()
    {
        // Whatever else lies directly in the data folder is left alone.
        List<DirectoryInfo> games =
        [
            .. new DirectoryInfo(OptionsStorage.PersistentDataPath).GetDirectories()
                .Where(static folder => WorldFolders.IsAllowedName(folder.Name) && SavedGame.CheckIsCorrect(folder)),
        ];
        var root = new DirectoryInfo(Path.Combine(OptionsStorage.PersistentDataPath, Constants.SaveDirName));
        if (!root.Exists)
            return games;
        var creative = new DirectoryInfo(Path.Combine(root.FullName, Constants.CreativeSaveDirName));
        var survival = new DirectoryInfo(Path.Combine(root.FullName, Constants.SurvivalSaveDirName));
        if (!OptionsStorage.CreativeGamesMoved)
        {
            MoveOldWorlds(root, creative, survival);
            OptionsStorage.CreativeGamesMoved = true;
        }

        // These two hold worlds and are never worlds themselves, whatever the worlds are called.
        foreach (DirectoryInfo mode in new[] { creative, survival })
            if (Directory.Exists(mode.FullName))
                foreach (DirectoryInfo folder in mode.GetDirectories())
                    Collect(folder, games);
        return games;
    }

    /// <summary>Early versions kept all worlds side by side in one folder, and all were creative.</summary>
    private static void MoveOldWorlds(DirectoryInfo root, DirectoryInfo creative, DirectoryInfo survival)
    {
        // An old world that bears the very name of the folder it has to go into makes way for that first.
        foreach (DirectoryInfo folder in root.GetDirectories().OrderByDescending(folder => folder.FullName == creative.FullName))
        {
            string name = folder.Name;
            bool isMode = folder.FullName == creative.FullName || folder.FullName == survival.FullName;
            if (isMode && !IsOldWorld(folder))
                continue;
            if (folder.FullName == creative.FullName)
                folder.MoveTo(WorldFolders.FindFreePath(root.FullName, name));
            creative.Create();
            folder.MoveTo(WorldFolders.FindFreePath(creative.FullName, name));
        }
    }

    // A world that is called "region" lies in a folder of that name too, but has a level file of its own there.
    private static bool IsOldWorld(DirectoryInfo folder) =>
        SavedGame.CheckIsCorrect(folder)
        && !File.Exists(Path.Combine(folder.FullName, Constants.RegionDirName, Constants.LevelDatName));

    private static void Collect(DirectoryInfo folder, List<DirectoryInfo> games)
    {
        if (SavedGame.CheckIsCorrect(folder))
            games.Add(folder);
        else if (Directory.Exists(Path.Combine(folder.FullName, Constants.RegionDirName)) || folder.GetDirectories() is [])
            WorldFolders.Delete(folder.FullName);
        else
            foreach (DirectoryInfo inner in folder.GetDirectories())
                Collect(inner, games);
    }
}
