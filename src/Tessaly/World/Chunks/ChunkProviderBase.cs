using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Where the chunks of the map come from, and where they go when they leave it.</summary>
public abstract class ChunkProviderBase
{
    // Workers move the map's window while the main thread saves, so the map alone does not know all that a save must see.
    private readonly Lock _lock = new();
    private readonly Dictionary<Vector2i, Chunk> _handedOut = [];
    private readonly Dictionary<Vector2i, Chunk> _leaving = [];

    /// <summary>
    /// The file that some land waits for, or null. Another program has taken it away, or holds it. Whoever asks for the land again
    /// clears this before.
    /// </summary>
    public string? LateFile { get; set; }

    /// <summary>The chunks that were handed out and not yet put away, in the map or on their way in or out.</summary>
    public List<Chunk> LiveChunks
    {
        get
        {
            lock (_lock)
                return [.. _handedOut.Values.Where(static chunk => !chunk.IsDisposed)];
        }
    }

    /// <summary>The chunks at these positions, in any order. One that can't be had is missing.</summary>
    public List<Chunk> GetChunks(IReadOnlyList<Vector2i> positions)
    {
        var chunks = new List<Chunk>(positions.Count);
        var others = new List<Vector2i>(positions.Count);
        lock (_lock)
            foreach (Vector2i position in positions)
                if (_leaving.Remove(position, out Chunk? returning))
                    chunks.Add(returning);
                else
                    others.Add(position);
        chunks.AddRange(CreateChunks(others));
        lock (_lock)
            foreach (Chunk chunk in chunks)
                _handedOut[chunk.Position] = chunk;
        return chunks;
    }

    public Chunk? GetChunk(Vector2i position) => GetChunks([position]).FirstOrDefault();

    /// <summary>Keeps those chunks that differ from what would be loaded or generated. Main thread only.</summary>
    public abstract void SaveChunks(IReadOnlyList<Chunk> chunks);

    /// <summary>
    /// Takes chunks that have left the map. They are saved, unless the game is online, and disposed of on the main thread, between
    /// two steps of whatever lives in them. One whose place is asked for before that comes back as it is.
    /// </summary>
    public void DropChunks(IReadOnlyList<Chunk> chunks)
    {
        Chunk[] dropped = [.. chunks.Where(static chunk => !chunk.IsStub)];
        lock (_lock)
            foreach (Chunk chunk in dropped)
                _leaving[chunk.Position] = chunk;
        if (ThreadProcessor.IsMainThread)
            PutAway();
        else if (dropped.Length > 0)
            ThreadProcessor.AddTask(PutAway, ThreadProcessor.Priority.MainThread);
    }

    protected abstract List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions);

    private void PutAway()
    {
        lock (_lock)
        {
            if (!Globals.IsMultiplayerMode)
                SaveChunks([.. _leaving.Values]);
            foreach ((Vector2i position, Chunk chunk) in _leaving)
            {
                _handedOut.Remove(position);
                chunk.Dispose();
            }
            _leaving.Clear();
        }
    }
}
