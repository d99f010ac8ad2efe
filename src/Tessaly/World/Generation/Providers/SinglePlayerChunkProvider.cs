using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.World;

/// <summary>Loads the chunks that were saved and generates all others. A world from the network has no others.</summary>
public sealed class SinglePlayerChunkProvider : ChunkProviderBase
{
    private readonly MapGenerator? _generator;
    private readonly FileProcessor _files;
    private readonly PositionSet _saved;

    public SinglePlayerChunkProvider(MapGenerator? generator, FileProcessor files)
    {
        _generator = generator;
        _files = files;
        bool isGenerated = !Globals.IsMultiplayerMode && Globals.MapType != MapType.Saved;
        _saved = isGenerated ? files.SavedChunks!.Load() : FindStoredPositions();
    }

    public override void SaveChunks(IReadOnlyList<Chunk> chunks)
    {
        Chunk[] changed = [.. chunks.Where(static chunk => !chunk.IsStub && (chunk.WasChanged || chunk.Entities.Length > 0))];
        foreach (Chunk chunk in _files.ChunkProcessor.SaveChunks(changed))
            _saved.Add(chunk.Position);
    }

    /// <summary>First the loaded chunks, then the generated ones.</summary>
    protected override List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions)
    {
        var chunks = new List<Chunk>(positions.Count);
        var missing = new List<Vector2i>(positions.Count);
        Load([.. positions.Where(_saved.Contains)], chunks, missing);
        missing.AddRange(positions.Where(position => !_saved.Contains(position)));
        if (_generator != null && missing.Count > 0)
            chunks.AddRange(_generator.GetChunks(missing));
        return chunks;
    }

    private void Load(Vector2i[] positions, List<Chunk> chunks, List<Vector2i> missing)
    {
        if (positions.Length == 0)
            return;
        try
        {
            List<Chunk> loaded = _files.ChunkProcessor.LoadChunks(positions);
            chunks.AddRange(loaded);
            missing.AddRange(positions.Except(loaded.Select(static chunk => chunk.Position)));
        }
        catch (Exception) when (positions.Length > 1)
        {
            // One bad record must not cost the others.
            foreach (Vector2i position in positions)
                Load([position], chunks, missing);
        }
        catch (InvalidOperationException)
        {
            missing.AddRange(positions);
        }
        catch (Exception error)
        {
            // A hole in the land. A new chunk in its place would be saved over what may still be rescued.
            EngineLog.Error($"The chunk {positions[0]} can't be loaded: {error.Message}");
        }
    }

    private PositionSet FindStoredPositions()
    {
        var positions = new PositionSet();
        Vector2i largest = _files.ChunkProcessor.GetMapSize();
        for (int x = 0; x <= largest.X; x++)
            for (int z = 0; z <= largest.Z; z++)
                positions.Add(new Vector2i(x, z));
        return positions;
    }
}
