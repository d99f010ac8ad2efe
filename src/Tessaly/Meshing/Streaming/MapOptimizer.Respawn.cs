using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

// A dead player starts again, perhaps far away.
public sealed partial class MapOptimizer
{
    private const double PollTime = 0.1;

    private static bool IsWorking => ThreadProcessor.Instance is { IsIdle: false };

    /// <summary>Loads the world around a cell afresh and puts the player there.</summary>
    public void LoadRespawnChunks(Vector3? position)
    {
        Vector3i target = position is { } cell ? (Vector3i)cell : DefaultPlayerPosition;
        StartRoutine(Respawn(target));
    }

    private IEnumerator<Wait?> Respawn(Vector3i target)
    {
        // Nothing is taken out of the queues: among what waits there are objects to be given back. Rebuilds end by themselves.
        _newestRebuild++;
        while (IsWorking)
            yield return Wait.RealSeconds(PollTime);

        Bounds2i square = GetLoadBounds(target);
        ChunkProvider.DropChunks([.. Map.OfType<Chunk>()]);
        Map.Clear();
        Map.Resize(square.Min, square.Max);
        LoadSquare(square);
        // Where land is missing, nobody can tell where the ground is.
        for (int looks = 1; ChunkProvider.LateFile is { } file; looks++)
        {
            if (looks == PatientLooks)
                LandMissed?.Invoke(file);
            yield return Wait.RealSeconds(LookPeriod);
            LoadSquare(square);
        }
        LightSurroundings();
        while (IsWorking)
            yield return Wait.RealSeconds(PollTime);
        Player.RestorePlayerPosition(Player.GetRespawnPosition(target));
        Rebuild(GetPlayerTransform());
        Player.DoPlayerRespawn();
    }
}
