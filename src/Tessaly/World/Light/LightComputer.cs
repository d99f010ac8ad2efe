using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// Keeps the two light levels of every loaded cell. Sky light is 15 where the sky is open and loses a level with each
/// step below; block light spreads from luminous blocks in the same way. Any thread may run a pass.
/// </summary>
public static partial class LightComputer
{
    /// <summary>The level under the open sky.</summary>
    public const byte MaxLight = 15;

    /// <summary>The lowest level that a pass writes.</summary>
    public const byte MinLight = 1;

    /// <summary>What an open cell spreads to its neighbours.</summary>
    public const byte MaxSmoothLight = 14;

    /// <summary>A sky level that nobody has computed yet.</summary>
    public const byte UnknownLight = 0;

    /// <summary>A pass changes nothing that is further away from its start, counted along the axes.</summary>
    private const int Radius = 15;

    /// <summary>Lights a cell from its neighbours, and onwards from there as long as levels change.</summary>
    public static void RecomputeLight(Vector3i start, Vector3i position)
    {
        if (Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        Pull<SkyLight>(area, start, position);
    }

    /// <summary>The same for the six neighbours of a cell.</summary>
    public static void RecomputeNearestLights(Vector3i position)
    {
        if (Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        foreach (Vector3i direction in Vector3i.Directions)
            Pull<SkyLight>(area, position + direction, position + direction);
    }

    /// <summary>Lets the sky into the cells of a column that were under cover until now.</summary>
    public static void OpenColumn(Vector3i top, int bottom)
    {
        if (Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        for (int y = bottom; y <= top.Y; y++)
            area.Queue.Add(new LightStep(top.X, y, top.Z, MaxSmoothLight));
        Spread<SkyLight>(area);
        for (int y = bottom; y <= top.Y; y++)
            Pull<SkyLight>(area, new Vector3i(top.X, y, top.Z), new Vector3i(top.X, y, top.Z));
    }

    /// <summary>
    /// Takes back the sky light that the cells of a column gave to others, now that something stands in its way.
    /// <see cref="RecomputeLight"/> comes to the same in the end, but step by step where a whole cave goes dark.
    /// </summary>
    /// <param name="top">The highest of the cells.</param>
    /// <param name="bottom">The y of the lowest.</param>
    /// <param name="level">How bright they were.</param>
    public static void TakeBackSkyLight(Vector3i top, int bottom, int level)
    {
        if (level <= MinLight || Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        for (int y = bottom; y <= top.Y; y++)
        {
            WriteLevel(ref area.Word(top.X, y, top.Z, out _), BlockData.SkyLightShift, MinLight);
            area.Queue.Add(new LightStep(top.X, y, top.Z, level));
        }
        TakeBack<SkyLight>(area);
    }

    /// <summary>Spreads block light from a cell.</summary>
    public static void SmoothBlockLight(Vector3i position, int light)
    {
        if (Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        area.Queue.Add(new LightStep(position.X, position.Y, position.Z, light));
        Spread<TorchLight>(area);
    }

    /// <summary>Computes block light anew around a cell.</summary>
    public static void RecomputeBlockLight(Vector3i start)
    {
        if (Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        Pull<TorchLight>(area, start, start);
    }

    /// <summary>Computes block light anew around each of the six neighbours.</summary>
    public static void RecomputeNearestBlockLights(Vector3i position)
    {
        foreach (Vector3i direction in Vector3i.Directions)
            RecomputeBlockLight(position + direction);
    }

    /// <summary>Takes back the block light that a cell gave to others.</summary>
    public static void TakeBackBlockLight(Vector3i position, int level)
    {
        if (level <= MinLight || Map.Instance is not { } map)
            return;
        using LightArea area = LightArea.Start(map, DirtyStatus.LightDirty);
        area.Queue.Add(new LightStep(position.X, position.Y, position.Z, level));
        TakeBack<TorchLight>(area);
    }

    /// <summary>Asks for new colours on the chunklet that holds a cell.</summary>
    public static void SetLightDirty(int x, int y, int z) =>
        Map.Instance?.GetChunkletData(Chunklet.ToChunkletPosition(x, y, z)).TryMark(DirtyStatus.LightDirty);

    /// <summary>The y of the lowest cell of the column that sees the sky; 128 beyond the edge of the world.</summary>
    public static byte GetHeightFromHeightMap(Vector3i position)
    {
        Vector2i chunkPosition = Chunk.ToChunkPosition(position);
        return Map.Instance is { } map && map.IsCorrectChunkPosition(chunkPosition)
            ? map.GetChunk(chunkPosition).GetHeight(position.X & Chunk.SizeX - 1, position.Z & Chunk.SizeZ - 1)
            : (byte)Chunk.SizeY;
    }

    public static bool IsSunLight(Vector3i position) => position.Y >= GetHeightFromHeightMap(position);
}
