using System.Runtime.CompilerServices;

namespace Tessaly.Meshing;

/// <summary>
/// From which sides of a chunklet one can see through it to which others: six bits for each side, both numbered like the
/// directions. It is enough that open cells lead from one side to the other, so now and then it says yes too often.
/// </summary>
internal readonly record struct Passages(ulong Bits)
{
    public const int AllSides = 63;
    public static readonly Passages Everywhere = new((1ul << 36) - 1);

    private const int Size = 16;

    // A wall that parts two sides has at least as many cells as one layer.
    private const int SmallestWall = Size * Size;

    /// <summary>The sides that are in sight for a look that comes in through some sides.</summary>
    public int GetExits(int entries)
    {
        int exits = 0;
        for (; entries != 0; entries &= entries - 1)
            exits |= (int)(Bits >> 6 * BitOperations.TrailingZeroCount(entries)) & AllSides;
        return exits;
    }

    /// <summary>Follows the open cells from the sides inwards.</summary>
    /// <param name="open">At x &lt;&lt; 4 | y, one bit for each z where the cell is open. The search empties it.</param>
    [SkipLocalsInit]
    public static Passages Find(Span<ushort> open)
    {
        int openCount = 0;
        foreach (ushort row in open)
            openCount += BitOperations.PopCount(row);
        if (openCount > Size * Size * Size - SmallestWall)
            return Everywhere;

        ulong bits = 0;
        for (int row = 0; row < open.Length; row++)
        {
            bool isOuter = row >> 4 is 0 or 15 || (row & 15) is 0 or 15;
            while ((open[row] & (isOuter ? 0xFFFF : 0x8001)) is not 0 and var starts)
            {
                int sides = Flood(open, row, starts & -starts);
                for (int side = 0; side < 6; side++)
                    if ((sides >> side & 1) != 0)
                        bits |= (ulong)sides << 6 * side;
            }
        }
        return new Passages(bits);
    }

    /// <summary>Takes out all open cells that hang together with the first one, and returns which sides they touch.</summary>
    [SkipLocalsInit]
    private static int Flood(Span<ushort> open, int row, int first)
    {
        Span<ushort> waiting = stackalloc ushort[Size * Size];
        Span<byte> rows = stackalloc byte[Size * Size];
        waiting.Clear();
        waiting[row] = (ushort)first;
        rows[0] = (byte)row;
        int sides = 0;
        for (int count = 1; count > 0;)
        {
            row = rows[--count];
            int cells = Spread(waiting[row], open[row]);
            waiting[row] = 0;
            open[row] &= (ushort)~cells;
            int x = row >> 4;
            int y = row & 15;
            sides |= cells >> 15 | (cells & 1) << 1;
            if (x > 0)
                Add(row - Size, cells, open, waiting, rows, ref count);
            else
                sides |= 1 << 2;
            if (x < Size - 1)
                Add(row + Size, cells, open, waiting, rows, ref count);
            else
                sides |= 1 << 3;
            if (y < Size - 1)
                Add(row + 1, cells, open, waiting, rows, ref count);
            else
                sides |= 1 << 4;
            if (y > 0)
                Add(row - 1, cells, open, waiting, rows, ref count);
            else
                sides |= 1 << 5;
        }
        return sides;
    }

    private static void Add(int row, int cells, Span<ushort> open, Span<ushort> waiting, Span<byte> rows, ref int count)
    {
        cells &= open[row];
        if (cells == 0)
            return;
        if (waiting[row] == 0)
            rows[count++] = (byte)row;
        waiting[row] |= (ushort)cells;
    }

    /// <summary>Widens the cells along their row, as far as it is open.</summary>
    private static int Spread(int cells, int open)
    {
        while (((cells | cells << 1 | cells >> 1) & open) is var wider && wider != cells)
            cells = wider;
        return cells;
    }
}
