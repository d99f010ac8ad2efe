using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Finds what there is to build in a chunklet, a row of sixteen cells at a time: ordinary cubes with uncovered faces, and
/// every other block. Rows run along z here, as the cells lie in memory.
/// </summary>
internal sealed class FaceSearch
{
    private const int Size = Chunklet.SizeX;
    private const int Side = Size + 2;

    // Bit z + 1 is set where the cell covers the faces that touch it.
    private readonly uint[] _covers = new uint[Side * Side];

    /// <summary>The uncovered faces of ordinary cubes at z &lt;&lt; 8 | y &lt;&lt; 4 | x. Only cells that were found count.</summary>
    public byte[] Faces { get; } = new byte[Chunklet.BlocksCount];

    /// <summary>At z &lt;&lt; 4 | y, one bit for each x where there is something to build.</summary>
    public ushort[] Found { get; } = new ushort[Size * Size];

    /// <summary>Room for the cubes that are built together.</summary>
    public ushort[] Cubes { get; } = new ushort[Chunklet.BlocksCount];

    /// <summary>What was found and then gave nothing. Whoever builds fills the list.</summary>
    public List<BlockDataPosition> Unseen { get; } = [];

    public void Run(BlockData[] surroundings)
    {
        ReadOnlySpan<uint> cells = MemoryMarshal.Cast<BlockData, uint>(surroundings);
        for (int x = -1; x <= Size; x++)
            for (int y = -1; y <= Size; y++)
                _covers[RowAt(x, y)] = GetCovers(cells, x, y);
        Array.Clear(Found);
        Unseen.Clear();
        for (int x = 0; x < Size; x++)
            for (int y = 0; y < Size; y++)
                SearchRow(cells, x, y);
    }

    /// <summary>How one can see through the chunklet that was searched.</summary>
    public Passages FindPassages()
    {
        Span<ushort> open = stackalloc ushort[Size * Size];
        for (int x = 0; x < Size; x++)
            for (int y = 0; y < Size; y++)
                open[x << 4 | y] = (ushort)~(_covers[RowAt(x, y)] >> 1);
        return Passages.Find(open);
    }

    private static int RowAt(int x, int y) => (x + 1) * Side + y + 1;

    // Two vectors of sixteen cells, one step past either end of the row.
    private static uint GetCovers(ReadOnlySpan<uint> cells, int x, int y)
    {
        int first = ChunkletSurroundings.CellAt(x, y, -1);
        return GetCovers(cells[first..]) | GetCovers(cells[(first + 2)..]) << 2;
    }

    /// <summary>What is opaque covers its neighbours' faces, except a half slab. So does the edge of the loaded world.</summary>
    private static uint GetCovers(ReadOnlySpan<uint> row)
    {
        Vector512<uint> cells = Vector512.Create(row);
        Vector512<uint> ids = cells >>> 24;
        Vector512<uint> isTransparent = Vector512.Equals(cells & Vector512.Create(BlockData.SolidBlockMask), Vector512<uint>.Zero);
        Vector512<uint> isOpen = isTransparent | Vector512.Equals(ids, Vector512.Create((uint)BlockSet.SLAB_ID));
        Vector512<uint> covers = ~isOpen | Vector512.Equals(ids, Vector512.Create((uint)BlockData.Stub.Id));
        return (uint)covers.ExtractMostSignificantBits();
    }

    private static uint GetBlocks(ReadOnlySpan<uint> row)
    {
        Vector512<uint> mask = Vector512.Create(BlockData.VisibleBlockMask);
        return (uint)Vector512.Equals(Vector512.Create(row) & mask, mask).ExtractMostSignificantBits();
    }

    private void SearchRow(ReadOnlySpan<uint> cells, int x, int y)
    {
        int first = ChunkletSurroundings.CellAt(x, y, 0);
        uint blocks = GetBlocks(cells[first..]);
        if (blocks == 0)
            return;
        int row = RowAt(x, y);
        uint front = ~(_covers[row] >> 2);
        uint back = ~_covers[row];
        uint right = ~(_covers[row - Side] >> 1);
        uint left = ~(_covers[row + Side] >> 1);
        uint top = ~(_covers[row + 1] >> 1);
        uint bottom = ~(_covers[row - 1] >> 1);
        uint uncovered = front | back | right | left | top | bottom;
        // What covers others is a whole cube, and shows nothing where it is buried itself.
        for (blocks &= uncovered | ~(_covers[row] >> 1); blocks != 0; blocks &= blocks - 1)
        {
            int z = BitOperations.TrailingZeroCount(blocks);
            uint faces = (front >> z & 1) | (back >> z & 1) << 1 | (right >> z & 1) << 2
                | (left >> z & 1) << 3 | (top >> z & 1) << 4 | (bottom >> z & 1) << 5;
            Faces[z << 8 | y << 4 | x] = (byte)faces;
            Found[z << 4 | y] |= (ushort)(1 << x);
        }
    }
}
