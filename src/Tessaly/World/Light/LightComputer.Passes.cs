using System.Runtime.CompilerServices;
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

// How light gets from cell to cell.
public static partial class LightComputer
{
    /// <summary>The six neighbours in the order of <see cref="Vector3i.Directions"/>.</summary>
    private static ReadOnlySpan<sbyte> StepsX => [0, 0, -1, 1, 0, 0];

    private static ReadOnlySpan<sbyte> StepsY => [0, 0, 0, 0, 1, -1];

    private static ReadOnlySpan<sbyte> StepsZ => [1, -1, 0, 0, 0, 0];

    /// <summary>The block light that a kind of block gives off by itself; 0 for most.</summary>
    public static int Emission(byte blockId) => BlockSet.Luminous[blockId];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static (int X, int Y, int Z) Neighbour(int x, int y, int z, int direction) =>
        (x + StepsX[direction], y + StepsY[direction], z + StepsZ[direction]);

    /// <summary>
    /// A cell takes its level from its neighbours, and where that changes it, they come next, one after the other with all
    /// that follows from them.
    /// </summary>
    private static void Pull<TLight>(LightArea area, Vector3i start, Vector3i position) where TLight : ILight
    {
        List<LightStep> stack = area.Stack;
        stack.Add(new LightStep(position.X, position.Y, position.Z));
        while (stack.Count > 0)
        {
            (int x, int y, int z, _) = stack[^1];
            stack.RemoveAt(stack.Count - 1);
            ref uint word = ref area.Word(x, y, z, out int height);
            var cell = new BlockData(Volatile.Read(ref word));
            if (!Visit(area, cell, x, y, z) || IsFar(start, x, y, z))
                continue;
            int old = GetStored<TLight>(cell);
            int level = TLight.CanBeRaised(y, height) ? TLight.GetLevel(area, cell, x, y, z) : MaxLight;
            if (level == old)
                continue;
            WriteLevel(ref word, TLight.Shift, level);
            TLight.OnChanged(area, x, z);
            if (level > old)
            {
                // Cell by cell a dark cave would brighten again and again.
                area.Queue.Add(new LightStep(x, y, z, level - 1));
                Spread<TLight>(area);
            }
            for (int i = 0; i < 6; i++)
            {
                (int nx, int ny, int nz) = Neighbour(x, y, z, TLight.BottomFirst ? i : 5 - i);
                stack.Add(new LightStep(nx, ny, nz));
            }
        }
    }

    /// <summary>Raises the neighbours of all queued cells to the level that is queued with them, and goes on from there.</summary>
    private static void Spread<TLight>(LightArea area) where TLight : ILight
    {
        List<LightStep> queue = area.Queue;
        for (int i = 0; i < queue.Count; i++)
        {
            LightStep step = queue[i];
            if (step.Level < MinLight || (uint)step.Y >= Chunk.SizeY)
                continue;
            for (int d = 0; d < 6; d++)
            {
                (int x, int y, int z) = Neighbour(step.X, step.Y, step.Z, d);
                ref uint word = ref area.Word(x, y, z, out int height);
                if (!Visit(area, new BlockData(Volatile.Read(ref word)), x, y, z)
                    || !TLight.CanBeRaised(y, height) || !RaiseLevel(ref word, TLight.Shift, step.Level))
                    continue;
                TLight.OnChanged(area, x, z);
                queue.Add(new LightStep(x, y, z, step.Level - 1));
            }
        }
        queue.Clear();
    }

    /// <summary>
    /// Follows light downhill from the queued cells, which had the level that is queued with them and give no more, and puts
    /// it out. Where the way meets other light, that flows back in.
    /// </summary>
    private static void TakeBack<TLight>(LightArea area) where TLight : ILight
    {
        List<LightStep> queue = area.Queue;
        List<LightStep> met = area.Stack;
        for (int i = 0; i < queue.Count; i++)
        {
            LightStep step = queue[i];
            for (int d = 0; d < 6; d++)
            {
                (int x, int y, int z) = Neighbour(step.X, step.Y, step.Z, d);
                ref uint word = ref area.Word(x, y, z, out int height);
                var cell = new BlockData(Volatile.Read(ref word));
                int level = GetStored<TLight>(cell);
                if (cell.IsStub || (level <= MinLight && cell.IsAir))
                    continue;
                if (!cell.IsAir)
                    area.Touch(x, y, z);
                int own = TLight.GetOwnLevel(cell, y, height);
                if (own == 0 && cell.IsTransparent && level > MinLight && level < step.Level)
                {
                    WriteLevel(ref word, TLight.Shift, MinLight);
                    TLight.OnChanged(area, x, z);
                    queue.Add(new LightStep(x, y, z, level));
                }
                else if (own > 0 || cell.IsTransparent)
                {
                    met.Add(new LightStep(x, y, z));
                }
                else if (cell.IsPartlyTransparent)
                {
                    area.Slabs.Add(new LightStep(x, y, z));
                }
            }
        }

        queue.Clear();
        foreach ((int x, int y, int z, _) in met)
        {
            // The other light may have been put out as well by now.
            BlockData cell = area.Read(x, y, z, out int height);
            int level = cell.IsTransparent ? GetStored<TLight>(cell) : 0;
            queue.Add(new LightStep(x, y, z, Math.Max(level, TLight.GetOwnLevel(cell, y, height)) - 1));
        }
        queue.Sort(static (a, b) => b.Level.CompareTo(a.Level));
        Spread<TLight>(area);
        met.Clear();
    }

    /// <summary>Notes the chunklet, and the half slabs for the end of the pass.</summary>
    /// <returns>Whether light passes through the cell.</returns>
    private static bool Visit(LightArea area, BlockData cell, int x, int y, int z)
    {
        if (cell.IsAir)
            return true;
        if (cell.IsStub)
            return false;
        area.Touch(x, y, z);
        if (cell.IsPartlyTransparent)
            area.Slabs.Add(new LightStep(x, y, z));
        return cell.IsTransparent;
    }

    /// <summary>
    /// A half slab shows the brightest of its neighbours, the one below aside. What stands on a floor of them leaves a gap, and
    /// nothing to light it but the slabs around, less one level.
    /// </summary>
    internal static void LightSlabs(LightArea area)
    {
        List<LightStep> slabs = area.Slabs;
        for (int i = 0; i < slabs.Count; i++)
        {
            (int x, int y, int z, _) = slabs[i];
            if (!(CopyBrightestNeighbour<SkyLight>(area, x, y, z) | CopyBrightestNeighbour<TorchLight>(area, x, y, z)))
                continue;
            for (int d = 0; d < 6; d++)
            {
                (int nx, int ny, int nz) = Neighbour(x, y, z, d);
                area.Touch(nx, ny, nz);
                if (ny == y && area.Read(nx, ny, nz, out _).IsPartlyTransparent)
                    slabs.Add(new LightStep(nx, ny, nz));
            }
        }
        slabs.Clear();
    }

    /// <returns>Whether that changes the level of the slab.</returns>
    private static bool CopyBrightestNeighbour<TLight>(LightArea area, int x, int y, int z) where TLight : ILight
    {
        BlockData above = area.Read(x, y + 1, z, out _);
        int level = above.IsTransparent ? GetStored<TLight>(above) : MinLight;
        for (int i = 0; i < 4; i++)
        {
            (int nx, int ny, int nz) = Neighbour(x, y, z, i);
            BlockData beside = area.Read(nx, ny, nz, out _);
            if (beside.IsTransparent)
                level = Math.Max(level, GetStored<TLight>(beside));
            else if (beside.IsPartlyTransparent && !above.IsTransparent)
                level = Math.Max(level, GetStored<TLight>(beside) - 1);
        }
        ref uint word = ref area.Word(x, y, z, out _);
        if (GetStored<TLight>(new BlockData(Volatile.Read(ref word))) == level)
            return false;
        WriteLevel(ref word, TLight.Shift, level);
        return true;
    }

    private static int GetStored<TLight>(BlockData cell) where TLight : ILight => (int)(cell.Word >> TLight.Shift) & 0xF;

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
