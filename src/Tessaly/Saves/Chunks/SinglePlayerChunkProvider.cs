using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>Loads the chunks that were saved and generates all others. A world from the network has no others.</summary>
public sealed class SinglePlayerChunkProvider : ChunkProviderBase
{
    private readonly MapGenerator? _generator;
    private readonly ChunkProcessor _files;

    // Places that stay empty for the rest of the game, and are not read again at each turn of the head.
    private readonly PositionSet _holes = new();

    // A creative world does, once it was saved, and one from the network. All others list what they have stored.
    private readonly bool _fillsRectangle = Globals.IsMultiplayerMode || (Globals.MapType == MapType.Saved && !Globals.IsSurvival);

    public SinglePlayerChunkProvider(MapGenerator? generator, FileProcessor files)
    {
        _generator = generator;
        _files = files.ChunkProcessor;
        files.SavedChunks?.Load();
        var rectangle = new List<Vector2i>();
        if (_fillsRectangle)
            new Bounds2i(Vector2i.Zero, _files.GetMapSize()).GetVectorsIntoList(rectangle);
        _files.Stored.AddRange(rectangle);
    }

    /// <summary>A saved chunk is corrupt or gone. Raised on the thread that asked for it.</summary>
    public event Action? ChunkLost;

    public override void SaveChunks(IReadOnlyList<Chunk> chunks)
    {
        _files.Keep(chunks.Where(static chunk => chunk.NeedsSaving));
        ThreadProcessor.AddTask(_files.CopyKeptCells, ThreadProcessor.Priority.BelowNormal);
    }

    /// <summary>First the loaded chunks, then the generated ones.</summary>
    protected override List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions)
    {
        ILookup<bool, Vector2i> byStored = positions.Where(position => !_holes.Contains(position)).ToLookup(_files.HasRecord);
        var chunks = new List<Chunk>(positions.Count);
        var lost = new List<Vector2i>();
        foreach (IGrouping<Vector2i, Vector2i> region in ChunkProcessor.GroupCoordsByRegion(byStored[true]))
            Load([.. region], chunks, lost);
        List<Vector2i> missing = [.. lost, .. byStored[false]];
        if (_generator == null || missing.Count == 0)
            return chunks;
        foreach (Chunk chunk in _generator.GetChunks(missing))
        {
            // Saved in the place of the lost one, so that the loss is reported once.
            chunk.WasChanged |= lost.Contains(chunk.Position);
            chunks.Add(chunk);
        }
        return chunks;
    }

    private void Load(Vector2i[] positions, List<Chunk> chunks, List<Vector2i> lost)
    {
        try
        {
            List<Chunk> loaded = _files.LoadChunks(positions);
            chunks.AddRange(loaded);
            foreach (Vector2i position in positions.Except(loaded.Select(static chunk => chunk.Position)))
                Load([position], chunks, lost);
        }
        catch (Exception) when (positions.Length > 1)
        {
            // One bad record must not cost the others.
            foreach (Vector2i position in positions)
                Load([position], chunks, lost);
        }
        catch (Exception error) when (!_fillsRectangle && (error is InvalidOperationException || Disk.IsFailure(error)))
        {
            // Another program has taken the file away, put an old one in its place, or holds it.
            LateFile = FileBase.GetFileOf(positions[0]);
        }
        catch (Exception error)
        {
            GiveUp(positions[0], error.Message, lost);
        }
    }

    /// <summary>New land takes the place of a chunk that can't be loaded, once a copy of its file is safe. Otherwise it is a hole.</summary>
    private void GiveUp(Vector2i position, string reason, List<Vector2i> lost)
    {
        EngineLog.Error($"The chunk {position} can't be loaded: {reason}");
        if (_generator != null && TrySalvage(position))
            lost.Add(position);
        else
            _holes.Add(position);
        ChunkLost?.Invoke();
    }

    private bool TrySalvage(Vector2i position)
    {
        try
        {
            return _files.SalvageRegionOf(position);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(error);
            return false;
        }
    }
}
