using System.Collections.Concurrent;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Where the chunks of the map come from, and where they go when they leave it.</summary>
public abstract class ChunkProviderBase
{
    private readonly ConcurrentDictionary<Vector2i, DroppedChunks> _dropped = [];

    /// <summary>The chunks at these positions, in any order. One that can't be had is missing.</summary>
    public List<Chunk> GetChunks(IReadOnlyList<Vector2i> positions)
    {
        // The edits of a chunk that has just left the map must be on disk before it is read again.
        foreach (Vector2i position in positions)
            if (_dropped.TryGetValue(position, out DroppedChunks? dropped))
                dropped.Finish();
        return CreateChunks(positions);
    }

    public Chunk? GetChunk(Vector2i position) => GetChunks([position]).FirstOrDefault();

    /// <summary>Saves those chunks that differ from what would be loaded or generated.</summary>
    public abstract void SaveChunks(IReadOnlyList<Chunk> chunks);

    /// <summary>Takes chunks that have left the map: a worker saves them, unless the game is online, and disposes of them.</summary>
    public void DropChunks(IReadOnlyList<Chunk> chunks)
    {
        var dropped = new DroppedChunks(this, [.. chunks.Where(static chunk => !chunk.IsStub)]);
        foreach (Chunk chunk in dropped.Chunks)
            _dropped[chunk.Position] = dropped;
        if (!ThreadProcessor.AddTask(dropped.Finish, ThreadProcessor.Priority.BelowNormal, type: ThreadProcessor.TaskType.Save))
            dropped.Finish();
    }

    protected abstract List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions);

    /// <summary>
    /// Chunks on their way out. The work is done once, by the worker or by whoever needs one of their places before:
    /// waiting for the worker could block it, since some ask from that very thread.
    /// </summary>
    private sealed class DroppedChunks(ChunkProviderBase provider, Chunk[] chunks)
    {
        private readonly Lock _lock = new();
        private bool _isDone;

        public Chunk[] Chunks => chunks;

        public void Finish()
        {
            lock (_lock)
            {
                if (_isDone)
                    return;
                _isDone = true;
                try
                {
                    if (!Globals.IsMultiplayerMode)
                        provider.SaveChunks(chunks);
                }
                catch (Exception error)
                {
                    EngineLog.Exception(error);
                }
                foreach (Chunk chunk in chunks)
                {
                    chunk.Dispose();
                    provider._dropped.TryRemove(KeyValuePair.Create(chunk.Position, this));
                }
            }
        }
    }
}
