using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

// Following the player. Each step asks whether a newer rebuild waits behind this one, and gives up if so.
public sealed partial class MapOptimizer
{
    private volatile int _newestRebuild;

    /// <summary>Moves the loaded window to the player and shows what is near, on the workers.</summary>
    public void Rebuild(PlayerTransform transform)
    {
        _prevTransform = transform;
        int number = ++_newestRebuild;
        Frustum? frustum = Player.Camera?.Frustum;
        ThreadProcessor.AddTask(() =>
        {
            MoveWindow(GetLoadBounds(transform.Position));
            // Above and below the world there are no chunklets, but what lies next to them is to be seen all the same.
            Vector3i center = Chunklet.ToChunkletPosition(transform.Position);
            center.Y = Math.Clamp(center.Y, 0, Map.MaxChunkletY - 1);
            ChunkletsBounds3i lookBox = GetLookBox(center);
            List<Vector3i> order = VisibilityOrder.GetVisibleChunklets(center, transform.Rotation, frustum, lookBox);
            if (VisualiseChunklets(order, number))
                HideChunklets(lookBox, number);
        });
    }

    private bool HasMovedOn(int rebuild) => rebuild != _newestRebuild || ThreadProcessor.Instance == null;

    private void MoveWindow(Bounds2i bounds)
    {
        lock (_loadLock)
            ChunkProvider.DropChunks(Map.Resize(bounds.Min, bounds.Max).Old);
    }

    /// <summary>Loads and shows the chunklets in order. False when the player moved on.</summary>
    private bool VisualiseChunklets(List<Vector3i> order, int rebuild)
    {
        foreach (Vector3i position in order)
        {
            if (HasMovedOn(rebuild))
                return false;
            // Light comes from all sides, also round the corners.
            LoadChunksAround((Vector2i)position, rebuild);
            if (HasMovedOn(rebuild))
                return false;
            if (Map.GetChunkletData(position) is not ChunkletReal chunklet)
                continue;
            chunklet.Enable();
            if (chunklet.IsVisible && chunklet.IsMeshEmpty && !chunklet.IsBuilding)
                chunklet.BuildSync();
        }
        return !HasMovedOn(rebuild);
    }

    /// <summary>
    /// Switches off what is loaded but too far away to be seen, also what earlier rebuilds left because the player was too
    /// fast for them.
    /// </summary>
    private void HideChunklets(ChunkletsBounds3i lookBox, int rebuild)
    {
        if (HasMovedOn(rebuild))
            return;
        foreach (Chunk? chunk in Map)
            foreach (Chunklet chunklet in chunk?.Chunklets ?? [])
            {
                if (chunklet is not ChunkletReal { IsDisabled: false } || lookBox.Contains(chunklet.Position))
                    continue;
                chunklet.NearPlayer = false;
                chunklet.Disable();
            }
    }

    private void LoadChunksAround(Vector2i position, int rebuild)
    {
        LoadChunk(position, rebuild);
        foreach (Vector2i side in Vector2i.Directions)
            LoadChunk(position + side, rebuild);
        foreach (Vector2i corner in Vector2i.DiagonalDirections)
            LoadChunk(position + corner, rebuild);
    }

    private void LoadChunk(Vector2i position, int rebuild)
    {
        if (HasMovedOn(rebuild) || Map.IsChunkPresent(position))
            return;
        lock (_loadLock)
        {
            if (!Map.IsCorrectChunkPosition(position) || Map.IsChunkPresent(position)
                || ChunkProvider.GetChunk(position) is not { } chunk || !Map.SetChunk(chunk))
                return;
            LightComputer.ComputeLightForChunk(position, DirtyStatus.LightDirty);
            // Whoever turns back at once finds the land beside it still shown. What was built meanwhile has no faces towards it.
            foreach (Vector2i side in Vector2i.Directions)
                foreach (Chunklet neighbour in Map.GetChunk(position + side).Chunklets)
                    neighbour.TryMark(DirtyStatus.Dirty);
        }
    }
}
