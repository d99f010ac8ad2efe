using Tessaly.Foundation;

namespace Tessaly.World;

// Very many edits in one go, as a player gets them who comes into a room where others have built for weeks.
public sealed partial class Map
{
    /// <summary>
    /// Stores the cells, then lights the whole world anew, which is far less work than lighting around each of them. It raises
    /// no events. The bottom of the world and what is not loaded stay as they are.
    /// </summary>
    public void SetBlocksAndRecompute(IEnumerable<(Vector3i Position, BlockData Cell)> edits)
    {
        lock (_editLock)
        {
            foreach ((Vector3i position, BlockData cell) in edits)
            {
                if (GetBlockData(position) is { IsStub: true } or { IsUndestroyable: true })
                    continue;
                SetBlock(cell, position);
                foreach (Vector3i direction in Vector3i.Directions)
                    ShowNeighbour(position + direction);
            }
            List<Chunk> chunks = [.. this.OfType<Chunk>()];
            LightComputer.ComputeAllLight(chunks);
            foreach (Chunk chunk in chunks)
                foreach (Chunklet chunklet in chunk.Chunklets)
                    chunklet.TryMark(DirtyStatus.Dirty);
        }
    }
}
