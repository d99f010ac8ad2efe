using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

// A dead player starts again, perhaps far away.
public sealed partial class MapOptimizer
{
    private const double PollTime = 0.1;

    /// <summary>Loads the world around a cell afresh and puts the player there.</summary>
    public void LoadRespawnChunks(Vector3? position) => StartRoutine(RespawnRoutine(position));

    private IEnumerator<Wait?> RespawnRoutine(Vector3? position)
    {
        // Nothing is taken out of the queues: among what waits there are objects to be given back. Rebuilds end by themselves.
        _newestRebuild++;
        while (IsWorking)
            yield return Wait.RealSeconds(PollTime);

        Vector3i target = position is { } cell ? (Vector3i)cell : DefaultPlayerPosition;
        SetChunks(GetLoadBounds(target));
        target = Player.GetRespawnPosition(target);
        while (IsWorking)
            yield return Wait.RealSeconds(PollTime);

        Player.RestorePlayerPosition(target);
        Rebuild(GetPlayerTransform());
        Player.DoPlayerRespawn();
    }

    private static bool IsWorking => ThreadProcessor.Instance is { IsIdle: false };

    /// <summary>Saves and drops every chunk, and loads the square.</summary>
    private void SetChunks(Bounds2i square)
    {
        ChunkProvider.DropChunks([.. Map.OfType<Chunk>()]);
        Map.Clear();
        Map.Resize(square.Min, square.Max);
        LoadSquare(square);
        LightSurroundings();
    }
}
