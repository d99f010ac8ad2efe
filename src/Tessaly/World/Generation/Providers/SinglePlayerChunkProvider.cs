using System.Collections.Concurrent;
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.World;

/// <summary>Loads the chunks that were saved and generates all others. A world from the network has no others.</summary>
public sealed class SinglePlayerChunkProvider : ChunkProviderBase
{
    private const double Pause = 2d;
    private readonly MapGenerator? _generator;
    private readonly ChunkProcessor _files;

    // Places that stay empty for the rest of the game, and are not read again at each turn of the head.
    private readonly PositionSet _holes = new();

    // Regions whose files another program keeps from the game, and when to try again. Until then their land is missing.
    private readonly ConcurrentDictionary<Vector2i, double> _closedRegions = [];

    public SinglePlayerChunkProvider(MapGenerator? generator, FileProcessor files)
    {
        _generator = generator;
        _files = files.ChunkProcessor;
        bool isGenerated = !Globals.IsMultiplayerMode && Globals.MapType != MapType.Saved;
        _files.Stored.AddRange(isGenerated ? files.SavedChunks!.Load().ToArray() : FindStoredPositions());
    }

    /// <summary>A saved chunk is corrupt or gone. Raised on the thread that asked for it.</summary>
    public event Action? ChunkLost;

    /// <summary>The files of this name aren't there. Raised on the thread that asked for them.</summary>
    public event Action<string>? FilesMissed;

    public override void SaveChunks(IReadOnlyList<Chunk> chunks)
    {
        _files.Keep(chunks.Where(_files.NeedsSaving));
        ThreadProcessor.AddTask(_files.CopyKeptCells, ThreadProcessor.Priority.BelowNormal);
    }

    /// <summary>First the loaded chunks, then the generated ones.</summary>
    protected override List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions)
    {
        ILookup<bool, Vector2i> byStored = positions.Where(position => !_holes.Contains(position)).ToLookup(_files.Stored.Contains);
        var chunks = new List<Chunk>(positions.Count);
        var lost = new List<Vector2i>();
        // What wasn't saved yet needs no file.
        foreach (IGrouping<(Vector2i Region, bool IsKept), Vector2i> group in
            byStored[true].GroupBy(position => (FileBase.GetFileCoords(position), _files.IsKept(position))))
        {
            if (group.Key.IsKept || Time.RealNow >= _closedRegions.GetValueOrDefault(group.Key.Region))
                LoadRegion(group.Key.Region, [.. group], chunks, lost);
        }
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

    private void LoadRegion(Vector2i region, Vector2i[] positions, List<Chunk> chunks, List<Vector2i> lost)
    {
        try
        {
            Load(positions, chunks, lost);
        }
        catch (Exception error) when (IsOutOfReach(error))
        {
            bool isFirstLook = !_closedRegions.ContainsKey(region);
            _closedRegions[region] = Time.RealNow + Pause;
            // As a rule the next look finds it, and the land comes a moment late.
            if (isFirstLook)
                EngineLog.Error($"The region {region} can't be loaded for now: {error.Message}");
            else if (error is MissingRegionException missing)
                FilesMissed?.Invoke(missing.Files);
            else
                ChunkLost?.Invoke();
        }
    }

    private static bool IsOutOfReach(Exception error) => error is MissingRegionException || Disk.IsFailure(error);

    private void Load(Vector2i[] positions, List<Chunk> chunks, List<Vector2i> lost)
    {
        try
        {
            List<Chunk> loaded = _files.LoadChunks(positions);
            chunks.AddRange(loaded);
            foreach (Vector2i position in positions.Except(loaded.Select(static chunk => chunk.Position)))
                GiveUp(position, "Its record is gone.", lost);
        }
        catch (Exception error) when (positions.Length > 1 && !IsOutOfReach(error))
        {
            // One bad record must not cost the others.
            foreach (Vector2i position in positions)
                Load([position], chunks, lost);
        }
        catch (Exception error) when (!IsOutOfReach(error))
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

    /// <summary>A creative world fills its rectangle. One for survival goes on beyond it, wherever the player has been.</summary>
    private List<Vector2i> FindStoredPositions()
    {
        if (Globals.IsSurvival && !Globals.IsMultiplayerMode)
            return ChunkProcessor.ReadTables();
        var positions = new List<Vector2i>();
        new Bounds2i(Vector2i.Zero, _files.GetMapSize()).GetVectorsIntoList(positions);
        return positions;
    }
}
