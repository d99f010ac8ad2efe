using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// A chunk as it was at one moment of the main thread, laid out as its record keeps it. What lives in it is copied at once. Its
/// cells are copied later, by a worker, or by whoever is about to change one of them first: no frame pays for all of them.
/// </summary>
internal sealed class ChunkSnapshot
{
    private readonly Lock _copying = new();
    private readonly Action _copyCells;
    private Chunk? _held;

    private ChunkSnapshot(Chunk chunk)
    {
        _held = chunk;
        _copyCells = CopyCells;
        Position = chunk.Position;
        LightCalculated = chunk.LightCalculated;
        Entities = EntityRecord.Write(chunk);
        TileEntities = TileEntityRecord.Write(chunk);
        chunk.WasChanged = false;
        chunk.CopyBeforeNextEdit(_copyCells);
    }

    public Vector2i Position { get; }

    public bool LightCalculated { get; }

    public NbtList Entities { get; }

    public NbtList TileEntities { get; }

    public byte[] Blocks { get; private set; } = [];

    public byte[] Data { get; private set; } = [];

    public byte[] SkyLight { get; private set; } = [];

    public byte[] BlockLight { get; private set; } = [];

    public byte[] Biomes { get; private set; } = [];

    /// <summary>Null for a chunk that is gone. Its arrays stay out of the pool until the cells are copied.</summary>
    public static ChunkSnapshot? Take(Chunk chunk) => chunk.TryHold() ? new ChunkSnapshot(chunk) : null;

    /// <summary>Fills the arrays, unless that was done before. Any thread may call this.</summary>
    public void CopyCells()
    {
        lock (_copying)
        {
            if (_held is not { } chunk)
                return;
            (Blocks, Data) = (new byte[Chunk.BlocksCount], new byte[Chunk.BlocksCount]);
            (SkyLight, BlockLight) = (new byte[Chunk.BlocksCount / 2], new byte[Chunk.BlocksCount / 2]);
            Split(chunk.Blocks, Blocks, Data, SkyLight, BlockLight);
            Biomes = [.. chunk.Biomes];
            _held = null;
            chunk.EndCopy(_copyCells);
            chunk.LetGo();
        }
    }

    private static void Split(ReadOnlySpan<BlockData> cells, byte[] blocks, byte[] data, byte[] skyLight, byte[] blockLight)
    {
        BlockSet set = BlockSet.Instance;
        int i = 0;
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
                for (int y = 0; y < Chunk.SizeY; y++, i++)
                {
                    BlockData cell = cells[Chunk.Index(x, y, z)];
                    blocks[i] = set.IsPresent(cell.Id) ? cell.Id : (byte)0;
                    data[i] = cell.Data;
                    int shift = (y & 1) << 2;
                    skyLight[i >> 1] |= (byte)(cell.SkyLight << shift);
                    blockLight[i >> 1] |= (byte)(cell.BlockLight << shift);
                }
    }
}
