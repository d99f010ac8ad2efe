using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// Lists the chunks of a generated world that have been saved. All others are generated again when they are needed.
/// </summary>
public sealed class SavedChunks : FileBase
{
    private const int MaxNames = 3;

    private readonly NbtFileProcessor _nbtFileProcessor = new();
    private readonly PositionSet _savedChunks = new();
    private NbtFile? _file;

    /// <summary>The first region files that lack chunks of the list, by name. Empty where none does.</summary>
    public string MissingFiles { get; private set; } = "";

    public bool Exists => SavedGame.SavedChunks.Exists;

    /// <summary>
    /// Reads what the region files hold, so that a list that is missing or corrupt costs no building. The list tells what is missing
    /// there, and without it the files that are empty do. What is added later shows in the same set.
    /// </summary>
    public PositionSet Load()
    {
        _savedChunks.AddRange(ChunkProcessor.ReadTables());
        try
        {
            if (Exists)
                ReadFile();
        }
        catch (Exception error) when (!Disk.IsFailure(error))
        {
            EngineLog.Warning($"The list of saved chunks is corrupt and is made anew: {error.Message}");
            Salvage.KeepCopy(SavedGame.Path.FullName, SavedGame.SavedChunks.FullName);
        }
        if (_file == null)
            Name(ChunkProcessor.FindEmptyFiles());
        return _savedChunks;
    }

    public void Add(IEnumerable<Chunk> changedChunks) => _savedChunks.AddRange(changedChunks.Select(static chunk => chunk.Position));

    public bool Contains(Vector2i coord) => _savedChunks.Contains(coord);

    /// <summary>Writes the list by itself.</summary>
    public void Save() => _nbtFileProcessor.SaveCompressedFile(SavedGame.SavedChunks.FullName, UpdateTree());

    /// <summary>Adds the chunks of a save, and the list to its files.</summary>
    internal void Save(SaveTransaction transaction, List<Vector2i> chunks)
    {
        _savedChunks.AddRange(chunks);
        transaction.Add(Constants.SavedChunksName, _nbtFileProcessor.Pack(UpdateTree()));
    }

    private void ReadFile()
    {
        NbtFile file = _nbtFileProcessor.LoadFile(SavedGame.SavedChunks.FullName);
        Vector2i[] coords =
            [.. file.Query<NbtList>("//Data/Coords").Cast<NbtList>().Select(static pair => new Vector2i(pair.Get<int>(0), pair.Get<int>(1)))];
        Name(coords.Where(chunk => !Contains(chunk)).Select(GetFileOf).Distinct());
        _file = file;
    }

    private void Name(IEnumerable<string> missing) => MissingFiles = string.Join(", ", missing.Take(MaxNames));

    private NbtFile UpdateTree()
    {
        var coords = new NbtList("Coords");
        foreach (Vector2i chunk in _savedChunks.ToArray())
            coords.Add(new NbtList("", new NbtInt("", chunk.X), new NbtInt("", chunk.Z)));
        _file ??= new NbtFile([new NbtCompound("Data")]);
        _file.Query<NbtCompound>("//Data").Set(coords);
        return _file;
    }
}
