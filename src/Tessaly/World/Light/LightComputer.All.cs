using Tessaly.Foundation;

namespace Tessaly.World;

// The light of whole chunks, from nothing but their blocks.
public static partial class LightComputer
{
    /// <summary>Forgets the heights and the light of all loaded chunks, and finds them again.</summary>
    public static void ComputeAllLight(IReadOnlyList<Chunk> chunks)
    {
        lock (LightArea.Gate)
        {
            foreach (Chunk chunk in chunks)
                PutOut(chunk);
            foreach (Chunk chunk in chunks)
                ComputeLightForChunk(chunk.Position);
        }
    }

    /// <summary>
    /// Lights a chunk that has come into the map: what shines in it reaches its neighbours, and their light reaches it. It needs
    /// that once. When all its neighbours have had it too, nothing is missing.
    /// </summary>
    public static void ComputeLightForChunk(Vector2i position, DirtyStatus status = DirtyStatus.None)
    {
        if (Map.Instance is not { } map || map.GetChunk(position) is not { LightCalculated: false } chunk)
            return;
        using LightArea area = LightArea.Start(map, status, isEdit: false);
        Vector3i corner = Chunk.ToWorldPosition(position, Vector3i.Zero);
        QueueOpenSky(area, corner);
        QueueNeighbours<SkyLight>(area, corner);
        Spread<SkyLight>(area);
        QueueLamps(area, chunk, corner);
        QueueNeighbours<TorchLight>(area, corner);
        Spread<TorchLight>(area);
        chunk.LightCalculated = true;
    }

    /// <summary>Finds the heights of a chunk, and leaves each cell only the light that it has by itself.</summary>
    internal static void PutOut(Chunk chunk)
    {
        if (!chunk.TryHold())
            return;
        BlockData[] cells = chunk.Blocks;
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
            {
                int height = 0;
                for (int y = Chunk.SizeY - 1; y >= 0; y--)
                {
                    ref BlockData cell = ref cells[Chunk.Index(x, y, z)];
                    if (height == 0 && !cell.IsTransparent)
                        height = y + 1;
                    cell = cell.WithLight(height == 0 ? MaxLight : MinLight, Math.Max(Emission(cell.Id), (int)MinLight));
                }
                chunk.SetHeight(x, z, height);
            }
        chunk.LightCalculated = false;
        chunk.LetGo();
    }

    private static void QueueOpenSky(LightArea area, Vector3i corner)
    {
        for (int x = corner.X; x < corner.X + Chunk.SizeX; x++)
            for (int z = corner.Z; z < corner.Z + Chunk.SizeZ; z++)
            {
                // From the highest column around upwards there is nothing but open sky.
                int top = Math.Max(
                    Math.Max(area.Height(x - 1, z), area.Height(x + 1, z)),
                    Math.Max(area.Height(x, z - 1), area.Height(x, z + 1)));
                int height = area.Height(x, z);
                for (int y = height; y < Math.Min(Math.Max(top, height + 1), Chunk.SizeY); y++)
                    area.Queue.Add(new LightStep(x, y, z, MaxSmoothLight));
            }
    }

    private static void QueueLamps(LightArea area, Chunk chunk, Vector3i corner)
    {
        if (!chunk.TryHold())
            return;
        ReadOnlySpan<BlockData> cells = chunk.Blocks;
        for (int i = 0; i < cells.Length; i++)
            if (Emission(cells[i].Id) is > 0 and var light)
                area.Queue.Add(new LightStep(
                    corner.X + (i >> Chunk.SizeYZBits), i >> Chunk.SizeZBits & Chunk.SizeY - 1, corner.Z + (i & Chunk.SizeZ - 1), light - 1));
        chunk.LetGo();
    }

    /// <summary>Queues the cells across the four borders that are bright enough to change something here.</summary>
    private static void QueueNeighbours<TLight>(LightArea area, Vector3i corner) where TLight : ILight
    {
        const int last = Chunk.SizeX - 1;
        for (int i = 0; i <= last; i++)
        {
            QueueColumn<TLight>(area, corner.X - 1, corner.Z + i, corner.X, corner.Z + i);
            QueueColumn<TLight>(area, corner.X + last + 1, corner.Z + i, corner.X + last, corner.Z + i);
            QueueColumn<TLight>(area, corner.X + i, corner.Z - 1, corner.X + i, corner.Z);
            QueueColumn<TLight>(area, corner.X + i, corner.Z + last + 1, corner.X + i, corner.Z + last);
        }
    }

    private static void QueueColumn<TLight>(LightArea area, int fromX, int fromZ, int toX, int toZ) where TLight : ILight
    {
        for (int y = 0; y < Chunk.SizeY; y++)
        {
            BlockData from = area.Read(fromX, y, fromZ, out int height);
            if (from.IsStub)
                return;
            int level = Math.Max(from.IsTransparent ? GetStored<TLight>(from) : 0, TLight.GetOwnLevel(from, y, height)) - 1;
            if (level < MinLight && !from.IsPartlyTransparent)
                continue;
            BlockData to = area.Read(toX, y, toZ, out height);
            if (to.IsPartlyTransparent)
                area.Slabs.Add(new LightStep(toX, y, toZ));
            else if (to.IsTransparent && TLight.CanBeRaised(y, height) && GetStored<TLight>(to) < level)
                area.Queue.Add(new LightStep(fromX, y, fromZ, level));
        }
    }
}
