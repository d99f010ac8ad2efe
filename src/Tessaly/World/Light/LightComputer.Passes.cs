using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

// How light gets from cell to cell. The order of the neighbours and the early ends of the scans decide the levels.
public static partial class LightComputer
{
    /// <summary>Neighbours in the order of <see cref="Vector3i.Directions"/>.</summary>
    private static ReadOnlySpan<sbyte> StepsX => [0, 0, -1, 1, 0, 0];

    private static ReadOnlySpan<sbyte> StepsY => [0, 0, 0, 0, 1, -1];

    private static ReadOnlySpan<sbyte> StepsZ => [1, -1, 0, 0, 0, 0];

    /// <summary>The block light that a kind of block gives off by itself; 0 for most.</summary>
    public static int Emission(byte blockId) => BlockSet.Luminous[blockId];

    /// <summary>
    /// Depth first: each cell takes its level from its neighbours, and where that changes it, they come next, one after
    /// the other with all that follows from them.
    /// </summary>
    private static void PullSkyLight(LightArea area, Vector3i start, Vector3i position)
    {
        List<LightStep> stack = area.Steps;
        stack.Add(new LightStep(position.X, position.Y, position.Z));
        while (stack.Count > 0)
        {
            (int x, int y, int z, _) = stack[^1];
            stack.RemoveAt(stack.Count - 1);
            ref uint word = ref area.Word(x, y, z);
            var cell = new BlockData(Volatile.Read(ref word));
            if (!Visit(area, cell, x, y, z, BlockData.SkyLightShift) || IsFar(start, x, y, z))
                continue;
            int level = SkyLevel(area, x, y, z);
            if (level == cell.SkyLight)
                continue;
            WriteLevel(ref word, BlockData.SkyLightShift, level);
            PushNeighbours(stack, x, y, z, forwardOnTop: true);
        }
    }

    private static void PullBlockLight(LightArea area, Vector3i start)
    {
        List<LightStep> stack = area.Steps;
        stack.Add(new LightStep(start.X, start.Y, start.Z));
        while (stack.Count > 0)
        {
            (int x, int y, int z, _) = stack[^1];
            stack.RemoveAt(stack.Count - 1);
            ref uint word = ref area.Word(x, y, z);
            var cell = new BlockData(Volatile.Read(ref word));
            if (!Visit(area, cell, x, y, z, BlockData.BlockLightShift) || IsFar(start, x, y, z))
                continue;
            int level = BlockLevel(area, cell, x, y, z);
            if (level == cell.BlockLight)
                continue;
            WriteLevel(ref word, BlockData.BlockLightShift, level);
            area.SetChanged(x, z);
            PushNeighbours(stack, x, y, z, forwardOnTop: false);
        }
    }

    /// <summary>Notes the chunklet and deals with what takes no level of its own.</summary>
    /// <returns>Whether light passes through the cell.</returns>
    private static bool Visit(LightArea area, BlockData cell, int x, int y, int z, int shift)
    {
        if (cell.IsAir)
            return true;
        if (cell.IsStub)
            return false;
        area.Touch(x, y, z);
        if (!cell.IsPartlyTransparent)
            return cell.IsTransparent;
        CopyBrightestNeighbour(area, x, y, z, shift);
        return false;
    }

    private static int SkyLevel(LightArea area, int x, int y, int z)
    {
        if (y >= area.Height(x, z))
            return MaxLight;
        int level = MinLight;
        for (int i = 0; i < 6; i++)
        {
            int nx = x + StepsX[i], ny = y + StepsY[i], nz = z + StepsZ[i];
            int light = MaxLight;
            if (ny < area.Height(nx, nz))
            {
                BlockData neighbour = area.Read(nx, ny, nz);
                light = neighbour.IsStub || !neighbour.IsTransparent ? MinLight : neighbour.SkyLight;
            }
            if (level < light)
                level = light - 1;
            if (level == SkyScanEnd)
                break;
        }
        return level;
    }

    private static int BlockLevel(LightArea area, BlockData cell, int x, int y, int z)
    {
        int level = Math.Max((int)MinLight, Emission(cell.Id));
        for (int i = 0; i < 6 && level < BlockScanEnd; i++)
        {
            BlockData neighbour = area.Read(x + StepsX[i], y + StepsY[i], z + StepsZ[i]);
            int light = neighbour.IsTransparent ? neighbour.BlockLight - 1 : Math.Max(MinLight, Emission(neighbour.Id) - 1);
            level = Math.Max(level, light);
        }
        return level;
    }

    /// <summary>Breadth first from all steps at once, brightest first, so that each cell gets its final level right away.</summary>
    private static void SpreadSkyLight(LightArea area)
    {
        List<LightStep> queue = area.Steps;
        for (int i = 0; i < queue.Count; i++)
        {
            LightStep step = queue[i];
            if (step.Level <= MinLight || (uint)step.Y >= Chunk.SizeY)
                continue;
            for (int d = 0; d < 6; d++)
            {
                int x = step.X + StepsX[d], y = step.Y + StepsY[d], z = step.Z + StepsZ[d];
                ref uint word = ref area.Word(x, y, z);
                if (Visit(area, new BlockData(Volatile.Read(ref word)), x, y, z, BlockData.SkyLightShift)
                    && y < area.Height(x, z) && RaiseLevel(ref word, BlockData.SkyLightShift, step.Level))
                    queue.Add(new LightStep(x, y, z, step.Level - 1));
            }
        }
    }

    private static void SpreadBlockLight(LightArea area)
    {
        List<LightStep> queue = area.Steps;
        for (int i = 0; i < queue.Count; i++)
        {
            LightStep step = queue[i];
            if (step.Level <= MinLight || (uint)step.Y >= Chunk.SizeY)
                continue;
            for (int d = 0; d < 6; d++)
            {
                int x = step.X + StepsX[d], y = step.Y + StepsY[d], z = step.Z + StepsZ[d];
                ref uint word = ref area.Word(x, y, z);
                if (!Visit(area, new BlockData(Volatile.Read(ref word)), x, y, z, BlockData.BlockLightShift)
                    || !RaiseLevel(ref word, BlockData.BlockLightShift, step.Level))
                    continue;
                area.SetChanged(x, z);
                queue.Add(new LightStep(x, y, z, step.Level - 1));
            }
        }
    }

    /// <summary>A half slab shows the brightest of its neighbours, the one below aside.</summary>
    private static void CopyBrightestNeighbour(LightArea area, int x, int y, int z, int shift)
    {
        int level = MinLight;
        for (int i = 0; i < 5; i++)
        {
            BlockData neighbour = area.Read(x + StepsX[i], y + StepsY[i], z + StepsZ[i]);
            if (!neighbour.IsStub && neighbour.IsTransparent)
                level = Math.Max(level, (int)(neighbour.Word >> shift) & 0xF);
        }
        WriteLevel(ref area.Word(x, y, z), shift, level);
    }

    private static void PushNeighbours(List<LightStep> stack, int x, int y, int z, bool forwardOnTop)
    {
        for (int i = 0; i < 6; i++)
        {
            int d = forwardOnTop ? 5 - i : i;
            stack.Add(new LightStep(x + StepsX[d], y + StepsY[d], z + StepsZ[d]));
        }
    }

    private static bool IsFar(Vector3i start, int x, int y, int z) =>
        Math.Abs(start.X - x) + Math.Abs(start.Y - y) + Math.Abs(start.Z - z) > Radius;

    /// <summary>Changes one light level of a cell and leaves the rest as it is by then.</summary>
    private static void WriteLevel(ref uint word, int shift, int level)
    {
        uint old = Volatile.Read(ref word);
        while (true)
        {
            uint found = Interlocked.CompareExchange(ref word, BlockData.WithLevel(old, shift, level), old);
            if (found == old)
                return;
            old = found;
        }
    }

    /// <summary>The same, unless the level is as high already.</summary>
    private static bool RaiseLevel(ref uint word, int shift, int level)
    {
        uint old = Volatile.Read(ref word);
        while ((int)(old >> shift & 0xF) < level)
        {
            uint found = Interlocked.CompareExchange(ref word, BlockData.WithLevel(old, shift, level), old);
            if (found == old)
                return true;
            old = found;
        }
        return false;
    }
}
