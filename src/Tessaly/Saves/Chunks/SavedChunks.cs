using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// Lists the chunks of a generated world that have been saved. All others are generated again when they are needed.
/// </summary>
public sealed class SavedChunks : FileBase
{
    private readonly NbtFileProcessor _nbtFileProcessor = new();
    private readonly PositionSet _savedChunks = new();
    private NbtFile? _file;

    public bool Exists => SavedGame.SavedChunks.Exists;

    /// <summary>Reads the list, if there is one. What is added later shows in the same set.</summary>
    public PositionSet Load()
    {
        if (!Exists)
            return _savedChunks;
        _file = _nbtFileProcessor.LoadCompressedFile(SavedGame.SavedChunks.FullName);
        foreach (NbtList pair in _file.Query<NbtList>("//Data/Coords").Cast<NbtList>())
            _savedChunks.Add(new Vector2i(pair.Get<int>(0), pair.Get<int>(1)));
        return _savedChunks;
    }

    public void Add(IEnumerable<Chunk> changedChunks)
    {
        foreach (Chunk chunk in changedChunks)
            _savedChunks.Add(chunk.Position);
    }

    public bool Contains(Vector2i coord) => _savedChunks.Contains(coord);

    public void Save()
    {
        var coords = new NbtList("Coords");
        foreach (Vector2i chunk in _savedChunks.ToArray())
            coords.Add(new NbtList("", new NbtInt("", chunk.X), new NbtInt("", chunk.Z)));

        _file ??= new NbtFile([new NbtCompound("Data")]);
        _file.Query<NbtCompound>("//Data").Set(coords);
        _nbtFileProcessor.SaveCompressedFile(SavedGame.SavedChunks.FullName, _file);
    }
}
