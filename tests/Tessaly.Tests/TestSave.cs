using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests;

/// <summary>A running survival game whose world lies in a folder and can be loaded from there again.</summary>
internal sealed class TestSave : IDisposable
{
    private readonly TestPlayer _game = new();

    public TestSave(string? folder = null)
    {
        Folder = folder ?? Path.Combine(Application.DataFolder, "Saved", "Survival", "Home");
        Restart();
    }

    public string Folder { get; }

    public TestPlayer Game => _game;

    public Map Map => _game.World.Map;

    public ChunkProcessor Chunks { get; private set; } = null!;

    public Level Level { get; private set; } = null!;

    public SavedChunks SavedChunks { get; private set; } = null!;

    /// <summary>Opens the files afresh, as the next game does. The map keeps its chunks.</summary>
    public void Restart()
    {
        SaveTransaction.Recover(Folder);
        var scene = new SceneObject("Files");
        Chunks = scene.Add<ChunkProcessor>();
        Level = scene.Add<Level>();
        SavedChunks = scene.Add<SavedChunks>();
        FileProcessor.Instance.Init(new SavedGame(Folder, "Home"), Chunks, Level);
        FileProcessor.Instance.SetSavedChunks(SavedChunks);
        SavedChunks.Load();
    }

    public void Save(params Vector2i[] chunks) => FileProcessor.Instance.Save([.. chunks.Select(Map.GetChunk)]);

    public Chunk Load(int x, int z) => Assert.Single(Chunks.LoadChunks([new Vector2i(x, z)]));

    /// <summary>Opens the world with the tree of a chunk that some other program might have written.</summary>
    public void Write(NbtCompound level, int x, int z)
    {
        string path = RegionPath(x, z);
        RegionFile region = RegionFile.Load(path) ?? new RegionFile([]);
        Assert.True(new NbtFileProcessor().SaveFile(region, new Vector2i(x, z), new NbtFile([level])));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, region.Contents);
        Restart();
    }

    public NbtFile Read(int x, int z) =>
        new NbtFileProcessor().LoadFile(RegionFile.Load(RegionPath(x, z))!, new Vector2i(x, z))!;

    public string RegionPath(int x, int z) => $"{Folder}/region{FileBase.GetFileName(FileBase.GetFileCoords(new Vector2i(x, z)))}";

    public void Dispose() => _game.Dispose();
}
