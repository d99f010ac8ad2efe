using System.Diagnostics.CodeAnalysis;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Saves;

/// <summary>
/// The folder of one saved world, as it was when <see cref="Init"/> last looked. Two records of one folder are equal.
/// </summary>
public sealed class SavedGame
{
    /// <exception cref="IOException">The level file can't be read.</exception>
    /// <exception cref="InvalidDataException">The level file is corrupt.</exception>
    public SavedGame(string path, string gameName)
        : this(path, gameName, mayBeCorrupt: false)
    {
    }

    public SavedGame(DirectoryInfo path, string gameName)
        : this(path.FullName, gameName)
    {
    }

    private SavedGame(string path, string gameName, bool mayBeCorrupt)
    {
        Path = new DirectoryInfo(System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(path)));
        GameName = gameName;
        FindEntries();
        try
        {
            // The menus look at all worlds, and shall not stand still for one that a backup holds.
            ReadLevel(isPatient: !mayBeCorrupt);
        }
        catch (Exception error) when (mayBeCorrupt && error is (IOException or InvalidDataException or UnauthorizedAccessException))
        {
            IsCorrupt = !Disk.IsHeld(error);
        }
    }

    public DirectoryInfo Path { get; private set; }

    /// <summary>The world's name as the player sees it.</summary>
    public string GameName { get; }

    public FileInfo LevelFile { get; private set; }

    public FileInfo SavedChunks { get; private set; }

    public FileInfo Screenshot { get; private set; }

    public DirectoryInfo RegionDirectory { get; private set; }

    /// <summary>When the level file was written last.</summary>
    public DateTime DateTime { get; private set; }

    public GameType GameType { get; private set; }

    public MobType MobType { get; private set; }

    /// <summary>The level file was no good when <see cref="Inspect"/> made this record. One that is held may be.</summary>
    public bool IsCorrupt { get; private set; }

    public bool Exists => Path.Exists;

    /// <summary>The folder holds a world that can be loaded.</summary>
    public bool IsCorrect => RegionDirectory.Exists && LevelFile.Exists;

    /// <summary>The record of a folder, whatever state its level file is in.</summary>
    public static SavedGame Inspect(string path, string gameName) => new(path, gameName, mayBeCorrupt: true);

    /// <summary>
    /// The player's worlds of a name, wherever they lie. Case makes no difference, since it makes none in the folders of some systems.
    /// </summary>
    public static IEnumerable<SavedGame> FindAll(string name)
    {
        string data = OptionsStorage.PersistentDataPath;
        string saved = System.IO.Path.Combine(data, Constants.SaveDirName);
        string[] parents =
            [data, System.IO.Path.Combine(saved, Constants.CreativeSaveDirName), System.IO.Path.Combine(saved, Constants.SurvivalSaveDirName)];
        return parents.Where(Directory.Exists)
            .SelectMany(static parent => new DirectoryInfo(parent).FindFolders())
            .Where(folder => folder.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && CheckIsCorrect(folder))
            .Select(static folder => Inspect(folder.FullName, folder.Name));
    }

    public static bool CheckIsCorrect(DirectoryInfo directory) =>
        Directory.Exists(System.IO.Path.Combine(directory.FullName, Constants.RegionDirName))
        && SaveTransaction.FindLevel(directory.FullName).Exists;

    /// <summary>Looks at the folder again.</summary>
    public void Init()
    {
        FindEntries();
        ReadLevel(isPatient: true);
    }

    /// <summary>Deletes the world for good.</summary>
    public void Delete()
    {
        WorldFolders.Delete(Path.FullName);
        Init();
    }

    public override bool Equals(object? other) => other is SavedGame game && game.Path.FullName == Path.FullName;

    public override int GetHashCode() => Path.FullName.GetHashCode();

    public override string ToString() => Path.FullName;

    [MemberNotNull(nameof(RegionDirectory), nameof(LevelFile), nameof(SavedChunks), nameof(Screenshot))]
    private void FindEntries()
    {
        Path = new DirectoryInfo(Path.FullName);
        RegionDirectory = new DirectoryInfo(PathOf(Constants.RegionDirName));
        LevelFile = SaveTransaction.FindLevel(Path.FullName);
        SavedChunks = new FileInfo(PathOf(Constants.SavedChunksName));
        Screenshot = new FileInfo(PathOf(Constants.ScreenShotName));
        if (Path.Exists)
            GameType = Path.Parent?.Name == Constants.CreativeSaveDirName ? GameType.Creative : GameType.Survival;
    }

    private void ReadLevel(bool isPatient)
    {
        if (!LevelFile.Exists)
            return;
        DateTime = LevelFile.LastWriteTime;
        NbtFile level = new NbtFileProcessor().LoadFile(isPatient ? Disk.Read(LevelFile.OpenRead) : LevelFile.OpenRead());
        if (level.TryQuery<NbtInt>("//Data/MobType") is { } mobType)
            MobType = (MobType)mobType.Value;
        // The folder of a world that lies directly in the data folder says nothing of its kind.
        if (level.TryQuery<NbtInt>("//Data/GameType") is { } gameType)
            GameType = gameType.Value == (int)GameType.Creative ? GameType.Creative : GameType.Survival;
    }

    private string PathOf(string name) => System.IO.Path.Combine(Path.FullName, name);
}
