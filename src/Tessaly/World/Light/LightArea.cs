using System.Runtime.CompilerServices;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// The chunks around a light pass, each looked up once. It holds them until it is disposed of, so that their arrays
/// stay theirs, and remembers which chunklets the pass touched. Each thread has one, but only one at a time is in use:
/// passes see each other's half-done work as wrong levels.
/// </summary>
internal sealed class LightArea : IDisposable
{
    // A pass reaches 17 cells at most, so its chunks all find a place of their own.
    private const int Side = 4;

    [ThreadStatic]
    private static LightArea? _ofThread;

    private static readonly BlockData[] StubBlocks = Enumerable.Repeat(BlockData.Stub, Chunk.BlocksCount).ToArray();
    private static readonly byte[] ClosedColumns = Enumerable.Repeat((byte)Chunk.SizeY, Chunk.ColumnsCount).ToArray();

    private readonly Place[] _places = new Place[Side * Side];
    private Map _map = null!;
    private DirtyStatus _status;
    private bool _isEdit;

    private LightArea()
    {
    }

    /// <summary>Held by whoever works on light. It may be taken again for several passes that belong together.</summary>
    public static Lock Gate { get; } = new();

    /// <summary>The cells from which light has yet to spread, in order.</summary>
    public List<LightStep> Queue { get; } = new(1024);

    /// <summary>The cells that have yet to take their level from their neighbours, the last one first.</summary>
    public List<LightStep> Stack { get; } = new(256);

    /// <summary>The half slabs that take their light from what is around them when the pass is over.</summary>
    public List<LightStep> Slabs { get; } = [];

    /// <param name="map">The scene's map.</param>
    /// <param name="status">How the touched chunklets are marked in the end.</param>
    /// <param name="isEdit">Whether the world itself has changed, and not just what is loaded of it.</param>
    public static LightArea Start(Map map, DirtyStatus status, bool isEdit = true)
    {
        Gate.Enter();
        LightArea area = _ofThread ??= new LightArea();
        area._map = map;
        area._status = status;
        area._isEdit = isEdit;
        return area;
    }

    /// <summary>Lights the slabs, lets go of the chunks and marks what was touched.</summary>
    public void Dispose()
    {
        LightComputer.LightSlabs(this);
        Queue.Clear();
        Stack.Clear();
        foreach (ref Place place in _places.AsSpan())
            Leave(ref place);
        _map = null!;
        Gate.Exit();
    }

    /// <summary>
    /// A cell as it is stored, and the height of its column. Outside the loaded world it is the stub, which nobody may write.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ref uint Word(int x, int y, int z, out int height)
    {
        ref Place place = ref At(x, z);
        int column = (x & Chunk.SizeX - 1) << Chunk.SizeZBits | z & Chunk.SizeZ - 1;
        height = place.Heights[column];
        return ref Unsafe.As<BlockData, uint>(ref (uint)y < Chunk.SizeY
            ? ref place.Blocks[Chunk.Index(x & Chunk.SizeX - 1, y, z & Chunk.SizeZ - 1)]
            : ref StubBlocks[0]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public BlockData Read(int x, int y, int z, out int height) => new(Volatile.Read(ref Word(x, y, z, out height)));

    /// <summary>The height of a column, or 0 where none is loaded.</summary>
    public int Height(int x, int z)
    {
        ref Place place = ref At(x, z);
        return place.Chunk == null ? 0 : place.Heights[(x & Chunk.SizeX - 1) << Chunk.SizeZBits | z & Chunk.SizeZ - 1];
    }

    /// <summary>Remembers the chunklet of a loaded cell for the end of the pass.</summary>
    public void Touch(int x, int y, int z) => At(x, z).Touched |= 1 << (y >> Chunklet.SizeYBits);

    /// <summary>After an edit the cell's chunk has to be saved.</summary>
    public void SetChanged(int x, int z)
    {
        if (_isEdit && At(x, z).Chunk is { WasChanged: false } chunk)
            chunk.WasChanged = true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref Place At(int x, int z)
    {
        int chunkX = x >> Chunk.SizeXBits;
        int chunkZ = z >> Chunk.SizeZBits;
        ref Place place = ref _places[(chunkX & Side - 1) * Side + (chunkZ & Side - 1)];
        if (place.Heights == null || (place.X ^ chunkX | place.Z ^ chunkZ) != 0)
            Enter(ref place, new Vector2i(chunkX, chunkZ));
        return ref place;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void Enter(ref Place place, Vector2i position)
    {
        Leave(ref place);
        (place.X, place.Z) = (position.X, position.Z);
        Chunk chunk = _map.GetChunk(position);
        if (chunk.TryHold())
        {
            place.Chunk = chunk;
            place.Blocks = chunk.Blocks;
            place.Heights = chunk.HeightMap;
            return;
        }
        // No light comes from there. Land that isn't loaded yet brings its own.
        place.Blocks = StubBlocks;
        place.Heights = ClosedColumns;
    }

    private void Leave(ref Place place)
    {
        if (place.Chunk is { } chunk)
        {
            for (int i = 0; i < Chunk.ChunkletsCount; i++)
                if ((place.Touched & 1 << i) != 0)
                    chunk.Chunklets[i].TryMark(_status);
            chunk.LetGo();
        }
        place = default;
    }

    private struct Place
    {
        public int X;
        public int Z;
        public int Touched;
        public Chunk? Chunk;
        public BlockData[] Blocks;
        public byte[] Heights;
    }
}
