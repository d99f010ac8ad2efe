/*
 * Runs the first build of the world as a routine that hands back control between steps, so that
 * progress can be shown. It loads the chunks around the start, finds ground for a new player, puts
 * the player where a body fits, lights the columns in view and builds meshes from near to far. The
 * order matters: the searches for ground and walls read loaded blocks, and meshes come after
 * light. Setting _isBuilt at the end lets OnFrame begin to follow the player.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

// The first view of the world, behind the loading panel.
public sealed partial class MapOptimizer
{
    /// <summary>
    /// Lighting takes the progress from 20 to 95: at a quarter of the columns it is 20 + 25 * 75 /
    /// 100 = 38, by integer division.
    /// </summary>
    private const int StartProgress = 20;
    private const int LightProgress = 75;
    private const int ProgressStep = 25;
    private const int HighestStart = 126;
    private const float LiftStep = 0.125f;
    private const double LastLook = 2d;

    private static readonly Vector3i[] HeightSearch = [new(0, 0, 1), new(0, 0, -1), new(1, 0, 0), new(-1, 0, 0)];
    private static readonly Vector3i[] PushSearch = [new(0, 0, 1), new(0, 0, -1), new(-1, 0, 0), new(1, 0, 0)];

    /// <summary>Where one can stand on the ground of the cell's column, or 0.</summary>
    public int CalculateYPos(Vector3i cell)
    {
        Vector3i local = Chunk.ToLocalPosition(cell);
        return Map.GetChunk(Chunk.ToChunkPosition(cell)).FindGround(local.X, local.Z, stopsAtWood: true);
    }

    /// <summary>Whether there is room for a body.</summary>
    public bool CheckPosition(Vector3i cell) =>
        Map.GetBlockData(cell).IsTransparent && Map.GetBlockData(cell + Vector3i.Up).IsTransparent;

    private IEnumerator<Wait?> InitialBuild(Vector3? playerPosition)
    {
        Vector3i startCell = playerPosition is { } saved ? Vector3i.Scene2MapPosition(saved) : DefaultPlayerPosition;
        LoadSquare(GetLoadBounds(startCell));
        Vector3 position = playerPosition ?? FindStart(ref startCell);
        position = PlacePlayer(position);

        // The player may have been lifted into another cell, so the centre for light and meshes is
        // taken again from the final position.
        startCell = Vector3i.Scene2MapPosition(position);
        Vector3i startChunklet = Chunklet.ToChunkletPosition(startCell);
        _prevTransform = _prevTransform with { Position = startCell };
        yield return null;
        OnInitialBuildProgressChanged(StartProgress);
        yield return null;

        List<Vector2i> columns = [];
        new Bounds2i((Vector2i)startChunklet, _lookDistance).GetVectorsIntoList(columns);
        int lastPercent = 0;
        for (int i = 0; i < columns.Count; i++)
        {
            LightComputer.ComputeLightForChunk(columns[i]);
            int percent = (int)MathF.Ceiling((float)(i + 1) / columns.Count * 100f);
            // Percentages are rounded up, so columns can share one: of 441, the 106th to 110th all
            // give 25, and the first of them reports. With few columns a quarter can be skipped: 9
            // of them hit only 100.
            if (percent % ProgressStep != 0 || percent == lastPercent)
                continue;
            lastPercent = percent;
            OnInitialBuildProgressChanged(Math.Min(StartProgress + LightProgress, StartProgress + percent * LightProgress / 100));
            yield return null;
        }

        LightSurroundings();
        List<Chunklet> chunklets = GetChunklets(GetLookBox(startChunklet));
        // What is near comes first: there may be too much to show all of it.
        BuildAll(chunklets.OrderBy(chunklet => Vector3i.DistanceSquared(chunklet.Position, startChunklet)));
        InitialMeshesStarted?.Invoke();
        yield return Wait.Seconds(LastLook);
        OnInitialBuildProgressChanged(100);
        yield return null;

        LogCounts(chunklets);
        _isBuilt = true;
        StartRoutine(LookForLateLand());
        InitialBuildCompleted?.Invoke();
    }

    private void OnInitialBuildProgressChanged(int percent) => InitialBuildProgressChanged?.Invoke(percent);

    /// <summary>Loads and generates what the window lacks, on this thread.</summary>
    private void LoadSquare(Bounds2i square)
    {
        List<Vector2i> positions = [];
        square.GetVectorsIntoList(positions);
        positions.RemoveAll(Map.IsChunkPresent);
        // Cleared first, so that a name found afterwards belongs to this load. Respawn repeats the
        // call while there is one, and chunks already present are not asked for again.
        ChunkProvider.LateFile = null;
        lock (_loadLock)
            foreach (Chunk chunk in ChunkProvider.GetChunks(positions))
                Map.SetChunk(chunk);
    }

    /// <summary>Lights what is loaded and not yet lit. Light from beyond the view reaches into it.</summary>
    private void LightSurroundings()
    {
        foreach (Chunk chunk in Map.OfType<Chunk>())
            LightComputer.ComputeLightForChunk(chunk.Position);
    }

    /// <summary>The ground near the cell where new players start.</summary>
    private Vector3 FindStart(ref Vector3i startCell)
    {
        int y = CalculateYPos(startCell);
        // The first neighbour with ground wins. startCell moves only then, and y ends the loop
        // before another offset could be added to the moved cell.
        for (int i = 0; y == 0 && i < HeightSearch.Length; i++)
        {
            y = CalculateYPos(startCell + HeightSearch[i]);
            if (y != 0)
                startCell += HeightSearch[i];
        }
        // None of the five columns has ground, so the height of the first one is used, where
        // startCell still is.
        if (y == 0)
        {
            Vector3i local = Chunk.ToLocalPosition(startCell);
            y = Map.GetChunk(Chunk.ToChunkPosition(startCell)).GetHeight(local.X, local.Z);
        }
        var spawn = new Vector3i(startCell.X, y, startCell.Z);
        Player.SpawnWorldPosition = spawn;
        Player.SpawnBedPosition = PlayerEntity.NoBed;
        return Vector3i.Map2ScenePosition(spawn);
    }

    /// <summary>Puts the player there, lifted out of the ground and pushed out of walls.</summary>
    private Vector3 PlacePlayer(Vector3 position)
    {
        Vector3 lifted = position;
        Vector3i cell = Vector3i.Scene2MapPosition(lifted);
        // Climbs an eighth of a cell at a time until there is room. Past 126 the climb is given up
        // and the position stays as it came.
        while (cell.Y <= HighestStart && !CheckPosition(cell))
        {
            lifted.Y += LiftStep;
            cell = Vector3i.Scene2MapPosition(lifted);
        }
        if (cell.Y <= HighestStart)
            position = lifted;
        // The overlap test below reads the player's bounding box, so the player is moved first.
        Player.SetPosition(position);

        cell = Vector3i.Scene2MapPosition(position);
        foreach (Vector3i direction in PushSearch)
        {
            Vector3i side = cell + direction;
            BlockData neighbour = Map.GetBlockData(side);
            if (!neighbour.IsObstacle || !neighbour.Block!.GetCollisionBoundingBox(neighbour, side, Map).IntersectWith(Player.BoundingBox))
                continue;
            // One touching wall is enough: the player snaps to the scene position of their own
            // cell, which drops the offset within it, and the other sides are not tried.
            position = Vector3i.Map2ScenePosition(cell);
            Player.SetPosition(position);
            break;
        }
        return position;
    }

    private List<Chunklet> GetChunklets(ChunkletsBounds3i box)
    {
        List<Vector3i> positions = [];
        box.GetVectorsIntoList(positions);
        return positions.ConvertAll(Map.GetChunkletData);
    }

    private static void BuildAll(IEnumerable<Chunklet> chunklets)
    {
        // There is no yield in here, so InitialMeshesStarted is raised only after the whole list
        // has been gone through.
        foreach (ChunkletReal chunklet in chunklets.OfType<ChunkletReal>())
        {
            chunklet.Enable();
            chunklet.BuildSync();
        }
    }

    private static void LogCounts(List<Chunklet> chunklets) => Logger.Log(
        Logger.LogComponents.Map,
        $"Total: {chunklets.Count}, empty: {chunklets.Count(chunklet => chunklet.IsEmpty)}",
        $", solids: {chunklets.Count(chunklet => chunklet.IsSolid)}",
        $", surr: {chunklets.Count(chunklet => chunklet.IsSurroundedBySolids)}");
}
