using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// The cells of a chunklet with one more on each side, and the heights of their columns, copied at once: looking around
/// from a cell is then a step in one array. Edges and corners of the border are never looked at and stay as they were.
/// </summary>
internal sealed class ChunkletSurroundings
{
    private const int Size = Chunklet.SizeX;
    private const int Side = Size + 2;
    private const int StepX = Side * Side;
    private const int StepY = Side;
    private const int StepZ = 1;

    /// <summary>What to add to the place of a cell to reach the neighbour at each face.</summary>
    public static ReadOnlySpan<int> Steps => [StepZ, -StepZ, -StepX, StepX, StepY, -StepY];

    /// <summary>What to add to the place of a column to reach the one at each face.</summary>
    public static ReadOnlySpan<int> ColumnSteps => [1, -1, -Side, Side, 0, 0];

    public BlockData[] Cells { get; } = new BlockData[Side * Side * Side];

    /// <summary>The lowest height in each column that sees the sky, in the world's count.</summary>
    public byte[] Heights { get; } = new byte[Side * Side];

    /// <summary>The place of a local cell; each coordinate may go from -1 to 16.</summary>
    public static int CellAt(int x, int y, int z) => (x + 1) * StepX + (y + 1) * StepY + z + 1;

    public static int ColumnAt(int x, int z) => (x + 1) * Side + z + 1;

    public void Load(Map map, Chunklet chunklet)
    {
        Vector2i position = chunklet.Chunk.Position;
        int bottom = chunklet.Position.Y * Size;
        LoadMiddle(chunklet.Chunk, bottom);
        LoadSide(map.GetChunk(position + new Vector2i(-1, 0)), bottom, Size - 1, -1);
        LoadSide(map.GetChunk(position + new Vector2i(1, 0)), bottom, 0, Size);
        LoadEnd(map.GetChunk(position + new Vector2i(0, -1)), bottom, Size - 1, -1);
        LoadEnd(map.GetChunk(position + new Vector2i(0, 1)), bottom, 0, Size);
    }

    private void LoadMiddle(Chunk chunk, int bottom)
    {
        for (int x = 0; x < Size; x++)
        {
            for (int y = -1; y <= Size; y++)
                CopyRow(chunk, x, bottom + y, CellAt(x, y, 0));
            for (int z = 0; z < Size; z++)
                Heights[ColumnAt(x, z)] = chunk.GetHeight(x, z);
        }
    }

    // The layer next to the chunklet along x.
    private void LoadSide(Chunk chunk, int bottom, int from, int to)
    {
        bool isHeld = chunk.TryHold();
        for (int y = 0; y < Size; y++)
            CopyRow(isHeld ? chunk : StubChunk.Instance, from, bottom + y, CellAt(to, y, 0));
        for (int z = 0; z < Size; z++)
            Heights[ColumnAt(to, z)] = chunk.GetHeight(from, z);
        if (isHeld)
            chunk.LetGo();
    }

    // The layer next to the chunklet along z.
    private void LoadEnd(Chunk chunk, int bottom, int from, int to)
    {
        bool isHeld = chunk.TryHold();
        for (int x = 0; x < Size; x++)
        {
            for (int y = 0; y < Size; y++)
                Cells[CellAt(x, y, to)] = isHeld ? chunk.Blocks[Chunk.Index(x, bottom + y, from)] : BlockData.Stub;
            Heights[ColumnAt(x, to)] = chunk.GetHeight(x, from);
        }
        if (isHeld)
            chunk.LetGo();
    }

    private void CopyRow(Chunk chunk, int x, int y, int to)
    {
        Span<BlockData> row = Cells.AsSpan(to, Size);
        if (chunk.IsStub || (uint)y >= Chunk.SizeY)
            row.Fill(BlockData.Stub);
        else
            chunk.Blocks.AsSpan(Chunk.Index(x, y, 0), Size).CopyTo(row);
    }
}
